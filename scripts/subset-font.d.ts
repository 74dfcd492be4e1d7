/**
 * Types one default function that takes font bytes and promises bytes.
 */
declare module 'subset-font' {
  export default function subsetFont(
    font: Uint8Array,
    text: string,
    options: { targetFormat: 'truetype' | 'woff2' | 'woff' },
  ): Promise<Uint8Array>;
}
