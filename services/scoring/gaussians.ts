// Scoring spends nearly all of its time here, so it uses WebAssembly with SIMD.

/** How many Gaussian densities the acoustic model has for each phoneme and group of features. */
export const DENSITIES = 128;
/** How many features each density compares. */
export const DIMENSIONS = 13;

export type Densities = {
  means: Float32Array;
  /** 1 / (2 · variance). */
  precisions: Float32Array;
  /** The logarithm of each density's highest value. */
  peaks: Float32Array;
};

/** The log-likelihood of the features under each density of a list. The next call overwrites the result. */
export type Compare = (list: number, features: Float32Array, at: number) => Float32Array;

const LANES = 4;
const VECTOR_BYTES = 16;
/** A block has four densities: their means and precisions for each feature, then their `peaks`. */
const BLOCK_BYTES = (2 * DIMENSIONS + 1) * VECTOR_BYTES;
const LIST_BYTES = (DENSITIES / LANES) * BLOCK_BYTES;
const RESULT_BYTES = DENSITIES * 4;
const FEATURES_AT = RESULT_BYTES;
const LISTS_AT = FEATURES_AT + 4 * VECTOR_BYTES;
const PAGE_BYTES = 65_536;

export function comparer({ means, precisions, peaks }: Densities): Compare {
  const pages = Math.ceil((LISTS_AT + (peaks.length / DENSITIES) * LIST_BYTES) / PAGE_BYTES);
  const { memory, fit } = new WebAssembly.Instance(new WebAssembly.Module(assemble(pages))).exports as {
    memory: WebAssembly.Memory;
    fit(features: number, list: number, result: number): void;
  };
  const floats = new Float32Array(memory.buffer);
  for (let density = 0; density < peaks.length; density++) {
    const block = (LISTS_AT + Math.floor(density / LANES) * BLOCK_BYTES) / 4 + (density % LANES);
    for (let i = 0; i < DIMENSIONS; i++) {
      floats[block + 2 * i * LANES] = means[density * DIMENSIONS + i]!;
      floats[block + (2 * i + 1) * LANES] = precisions[density * DIMENSIONS + i]!;
    }
    floats[block + 2 * DIMENSIONS * LANES] = peaks[density]!;
  }
  const result = floats.subarray(0, DENSITIES);
  return (list, features, at) => {
    for (let i = 0; i < DIMENSIONS; i++) floats[FEATURES_AT / 4 + i] = features[at + i]!;
    fit(FEATURES_AT, LISTS_AT + list * LIST_BYTES, 0);
    return result;
  };
}

/** The WebAssembly program computes peak - Σ (feature - mean)² · precision for each density. */
function assemble(pages: number): Uint8Array<ArrayBuffer> {
  const number = (value: number): number[] =>
    value < 0x80 ? [value] : [(value & 0x7f) | 0x80, ...number(Math.floor(value / 0x80))];
  const list = (items: number[][]) => [...number(items.length), ...items.flat()];
  const section = (id: number, items: number[][]) => [id, ...number(list(items).length), ...list(items)];
  const text = (value: string) => list([...value].map((letter) => [letter.charCodeAt(0)]));

  const [i32, v128, func] = [0x7f, 0x7b, 0x60];
  const [loop, isLess, again, end] = [[0x03, 0x40], [0x49], [0x0d, 0], [0x0b]];
  const [features, block, result, sum, difference] = [0, 1, 2, 3, 4];
  const get = (local: number) => [0x20, local];
  const set = (local: number) => [0x21, local];
  const vector = (code: number) => [0xfd, ...number(code)];
  const load = (offset: number) => [...vector(0x00), 4, ...number(offset)];
  const loadIntoAll = (offset: number) => [...vector(0x09), 2, ...number(offset)];
  const store = [...vector(0x0b), 4, 0];
  const subtract = vector(0xe5);
  const multiply = vector(0xe6);
  const constant = (value: number) => [0x41, ...signed(value)];
  const signed = (value: number) => [(value & 0x7f) | 0x80, (value >> 7) & 0x7f]; // up to 8,191
  const advance = (local: number, bytes: number) => [...get(local), ...constant(bytes), 0x6a, ...set(local)];

  const square = [get(difference), get(difference), multiply];
  const dimension = (i: number) => [
    [get(features), loadIntoAll(4 * i), get(block), load(2 * i * VECTOR_BYTES), subtract, set(difference)],
    [get(sum), ...square, get(block), load((2 * i + 1) * VECTOR_BYTES), multiply, subtract, set(sum)],
  ];
  const lines = [
    [[1, 2, v128]], // the local variables: two vectors
    [loop, get(block), load(2 * DIMENSIONS * VECTOR_BYTES), set(sum)],
    ...Array.from({ length: DIMENSIONS }, (_, i) => dimension(i)).flat(),
    [get(result), get(sum), store, advance(block, BLOCK_BYTES), advance(result, VECTOR_BYTES)],
    [get(result), constant(RESULT_BYTES), isLess, again, end, end],
  ];
  const body = lines.flat(2);
  const head = [0x00, 0x61, 0x73, 0x6d, 1, 0, 0, 0];
  return Uint8Array.from([
    ...head,
    ...section(1, [[func, 3, i32, i32, i32, 0]]),
    ...section(3, [[0]]),
    ...section(5, [[0, ...number(pages)]]),
    ...section(7, [
      [...text('memory'), 2, 0],
      [...text('fit'), 0, 0],
    ]),
    ...section(10, [[...number(body.length), ...body]]),
  ]);
}
