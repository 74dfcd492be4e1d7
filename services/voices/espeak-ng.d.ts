/** The package has no types. Only the functions that we call are declared. */
declare module '@echogarden/espeak-ng-emscripten' {
  export interface Speaker {
    rate: number;
    set_voice(name: string, language: string, gender: number, age: number, variant: number): void;
    /** Calls `onPiece` with each piece of sound. If that returns true, the speech ends early. */
    synthesize(text: string, onPiece: (piece: Int16Array | null) => boolean): void;
    /** The phonetic with which a text is spoken. Its sounds are separated by "_". */
    synthesize_ipa(text: string): { ipa: string };
  }
  const open: () => Promise<{ eSpeakNGWorker: new () => Promise<Speaker> }>;
  export default open;
}
