/** The package has no types for this path, which Node needs. Only the function that we call is declared. */
declare module 'hyphen/en-us/index.js' {
  const patterns: { hyphenateSync(text: string, options: { minWordLength: number; hyphenChar: string }): string };
  export default patterns;
}
