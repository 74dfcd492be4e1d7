declare module 'react-native-web' {
  /** Creates a DOM element that takes React Native's styles, but is no `View`. */
  export function unstable_createElement(element: string, props: object): import('react').ReactElement;
}
