/** The types that exist for the package don't know this path, and Node needs it; this is what we call of it. */
declare module 'hyphen/en-us/index.js' {
  const patterns: { hyphenateSync(text: string, options: { minWordLength: number; hyphenChar: string }): string };
  export default patterns;
}
