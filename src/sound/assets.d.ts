declare module '*.wav' {
  /** The number by which the app's package knows the file. */
  const asset: number;
  export default asset;
}
