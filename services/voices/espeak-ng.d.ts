/** The package has no types of its own. */
declare module '@echogarden/espeak-ng-emscripten' {
  export interface Speaker {
    rate: number;
    set_voice(name: string, language: string, gender: number, age: number, variant: number): void;
    /** Ends early if `onPiece` returns true. */
    synthesize(text: string, onPiece: (piece: Int16Array | null) => boolean): void;
    /** The phonetic transcription of a text, with "_" between the sounds. */
    synthesize_ipa(text: string): { ipa: string };
  }
  const open: (options?: {
    getPreloadedPackage(): ArrayBufferLike;
  }) => Promise<{ eSpeakNGWorker: new () => Promise<Speaker> }>;
  export default open;
}
