declare module 'react-native-web' {
  /** An element with the styles of React Native, and nothing else of a view. */
  export function unstable_createElement(element: string, props: object): import('react').ReactElement;
}
