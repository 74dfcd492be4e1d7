declare module '*.wav' {
  /** The id under which the app's bundle has the file. */
  const asset: number;
  export default asset;
}
declare module '*.mp3' {
  const asset: number;
  export default asset;
}
