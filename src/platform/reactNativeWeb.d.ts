/**
 * Types the function that turns an HTML tag name and props into a React element.
 */
declare module 'react-native-web' {
  export function unstable_createElement(element: string, props: object): import('react').ReactElement;
}
