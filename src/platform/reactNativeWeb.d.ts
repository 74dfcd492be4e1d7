declare module 'react-native-web' {
  /** Creates a DOM element that accepts React Native's styles. */
  export function unstable_createElement(element: string, props: object): import('react').ReactElement;
}
