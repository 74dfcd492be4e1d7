/** The package `hyphen` has no types for this path. */
declare module 'hyphen/en-us/index.js' {
  const patterns: { hyphenateSync(text: string, options: { minWordLength: number; hyphenChar: string }): string };
  export default patterns;
}
