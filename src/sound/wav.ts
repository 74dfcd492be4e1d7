/** Makes a WAV file of mono samples. */
export function makeWav(samples: Int16Array, rate: number): Uint8Array<ArrayBuffer> {
  const file = new DataView(new ArrayBuffer(44 + samples.length * 2));
  const write = (text: string, at: number) =>
    [...text].forEach((letter, index) => file.setUint8(at + index, letter.charCodeAt(0)));
  write('RIFF', 0);
  file.setUint32(4, 36 + samples.length * 2, true);
  write('WAVEfmt ', 8);
  file.setUint32(16, 16, true);
  file.setUint16(20, 1, true); // PCM
  file.setUint16(22, 1, true); // one channel
  file.setUint32(24, rate, true);
  file.setUint32(28, rate * 2, true);
  file.setUint16(32, 2, true);
  file.setUint16(34, 16, true);
  write('data', 36);
  file.setUint32(40, samples.length * 2, true);
  new Int16Array(file.buffer, 44).set(samples); // all devices are little-endian, as WAV is
  return new Uint8Array(file.buffer);
}
