/** The package brings no types; this is what we call of it. */
declare module '@echogarden/espeak-ng-emscripten' {
  export interface Speaker {
    rate: number;
    set_voice(name: string, language: string, gender: number, age: number, variant: number): void;
    /** Calls back with each piece of sound; true ends it early. */
    synthesize(text: string, onPiece: (piece: Int16Array | null) => boolean): void;
    /** How it would say a text, its sounds parted by "_". */
    synthesize_ipa(text: string): { ipa: string };
  }
  const open: () => Promise<{ eSpeakNGWorker: new () => Promise<Speaker> }>;
  export default open;
}
