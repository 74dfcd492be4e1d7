declare module '*.wav' {
  /** The id under which the app's bundle has the file. */
  const asset: number;
  export default asset;
}
