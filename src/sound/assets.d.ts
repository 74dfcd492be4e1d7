// The id under which the app's bundle has the file.

declare module '*.wav' {
  const asset: number;
  export default asset;
}

declare module '*.mp3' {
  const asset: number;
  export default asset;
}
