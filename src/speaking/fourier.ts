/** Samples of one transform: 32 ms of speech. */
export const SIZE = 512;

const HALF = SIZE / 2;
/**
 * Half a turn is enough, since the largest index read below, `(half - 1) * stride`, stays under
 * `HALF`.
 */
const cosines = Float64Array.from({ length: HALF }, (_, index) => Math.cos((2 * Math.PI * index) / SIZE));
const sines = Float64Array.from({ length: HALF }, (_, index) => Math.sin((2 * Math.PI * index) / SIZE));

const BITS = Math.log2(SIZE);
/**
 * Each index with its 9 bits mirrored: 1 becomes 256, and 3 becomes 384.
 */
const reversed = Uint16Array.from({ length: SIZE }, (_, index) => {
  let result = 0;
  for (let bit = 0; bit < BITS; bit += 1) result |= ((index >> bit) & 1) << (BITS - 1 - bit);
  return result;
});

function swap(values: Float64Array, one: number, other: number): void {
  const kept = values[one]!;
  values[one] = values[other]!;
  values[other] = kept;
}

/** Replaces samples by their spectrum; with `isInverse`, a spectrum by its samples. */
export function transformFft(real: Float64Array, imaginary: Float64Array, isInverse = false): void {
  for (let index = 0; index < SIZE; index += 1) {
    const other = reversed[index]!;
    // Mirroring is its own inverse, so each pair comes up twice; swapping it both times would undo
    // the reordering.
    if (other <= index) continue;
    swap(real, index, other);
    swap(imaginary, index, other);
  }
  const direction = isInverse ? 1 : -1;
  for (let size = 2; size <= SIZE; size *= 2) {
    const half = size / 2;
    // Shorter transforms take wider steps through the same tables: with `size` 8, every 64th
    // entry.
    const stride = SIZE / size;
    for (let start = 0; start < SIZE; start += size) {
      for (let offset = 0; offset < half; offset += 1) {
        const cosine = cosines[offset * stride]!;
        const sine = sines[offset * stride]! * direction;
        const low = start + offset;
        const high = low + half;
        // Both turned values must exist before `high` is overwritten, and `low` keeps its old
        // value until `high` is done.
        const turnedReal = real[high]! * cosine - imaginary[high]! * sine;
        const turnedImaginary = real[high]! * sine + imaginary[high]! * cosine;
        real[high] = real[low]! - turnedReal;
        imaginary[high] = imaginary[low]! - turnedImaginary;
        real[low]! += turnedReal;
        imaginary[low]! += turnedImaginary;
      }
    }
  }
  if (!isInverse) return;
  // Without this division, a transform and its inverse would return the samples 512 times too
  // large.
  for (let index = 0; index < SIZE; index += 1) {
    real[index]! /= SIZE;
    imaginary[index]! /= SIZE;
  }
}
