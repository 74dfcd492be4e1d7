import type { ExpectedWord, Way } from './expected.ts';
import { PARTS, PHONES, SILENCE, STATES, type Model } from './model.ts';

/**
 * A speech sound in the recording: its first frame, the frame after its last one, and how well the recording matches
 * the sound.
 */
export type HeardSound = { phone: number; start: number; end: number; fit: number };
/** The sounds of each expected word, in order. A word that wasn't said has none. */
export type Alignment = {
  words: HeardSound[][];
  /** The log-likelihood of the whole recording, including the cost of words that were left out. */
  likelihood: number;
};

/**
 * The penalty for each sound of a left-out word, as high as for a badly said sound. With a higher penalty, words that
 * the learner never read would be found in the recording.
 */
const SKIPPED_SOUND = -20;

/**
 * The ways in which a text may be read: each word is said or left out, and there may be a pause before it. A junction
 * is the point between two words.
 */
type Net = {
  phone: Int32Array;
  /** For each sound, what may come right before it: other sounds, or the point before word j, written as -1 - j. */
  entries: number[][];
  /** For each point between two words, the sounds that may come right before it. */
  exits: number[][];
  skips: number[];
};

function layOut(words: readonly ExpectedWord[]): Net {
  const phone: number[] = [];
  const entries: number[][] = [];
  const exits: number[][] = [[]];
  const add = (name: number, from: number[]) => {
    entries.push(from);
    return phone.push(name) - 1;
  };
  for (const [j, { ways }] of words.entries()) {
    const ends: number[] = [];
    for (const way of ways) {
      let before = [-1 - j];
      for (const choice of way) before = choice.map((name) => add(PHONES.indexOf(name), before));
      ends.push(...before);
    }
    exits.push(ends);
  }
  for (const [j, ends] of exits.entries()) ends.push(add(SILENCE, [-1 - j]));
  const skips = words.map(({ ways }) => SKIPPED_SOUND * Math.min(...ways.map((way) => way.length)));
  return { phone: Int32Array.from(phone), entries, exits, skips: skips.map((cost) => (isFinite(cost) ? cost : 0)) };
}

/**
 * Forced alignment: finds the likeliest path through the words (Viterbi algorithm). Undefined when the recording is too
 * short.
 */
export function align(
  { transitions }: Model,
  fits: Float32Array,
  words: readonly ExpectedWord[],
): Alignment | undefined {
  const { phone, entries, exits, skips } = layOut(words);
  const frames = fits.length / STATES;
  const places = phone.length;
  const scores = new Float64Array(places * PARTS).fill(-Infinity);
  const left = new Float64Array(places).fill(-Infinity); // the likelihood of each place that ended in the frame before
  const junctions = new Float64Array(exits.length);
  // These arrays keep the best way to reach each point of the reading, so that the best reading can be followed back
  // from its end.
  const moved = new Uint8Array(frames * places * PARTS);
  const enteredFrom = new Int32Array(frames * places);
  const reachedFrom = new Int32Array((frames + 1) * exits.length);

  const SKIPPED = -1;
  const reachJunctions = (frame: number) => {
    for (let j = 0; j < exits.length; j++) {
      let best = j === 0 ? (frame === 0 ? 0 : -Infinity) : junctions[j - 1]! + skips[j - 1]!;
      let from = SKIPPED;
      for (const place of exits[j]!) {
        if (left[place]! > best) [best, from] = [left[place]!, place];
      }
      junctions[j] = best;
      reachedFrom[frame * exits.length + j] = from;
    }
  };

  for (let frame = 0; frame < frames; frame++) {
    reachJunctions(frame);
    for (let place = 0; place < places; place++) {
      let entry = -Infinity;
      for (const from of entries[place]!) {
        const score = from < 0 ? junctions[-1 - from]! : left[from]!;
        if (score > entry) {
          entry = score;
          enteredFrom[frame * places + place] = from;
        }
      }
      const rates = phone[place]! * PARTS * (PARTS + 1);
      const row = frame * STATES + phone[place]! * PARTS;
      for (let part = PARTS - 1; part >= 0; part--) {
        const i = place * PARTS + part;
        const stayed = scores[i]! + transitions[rates + part * (PARTS + 1) + part]!;
        const came = part ? scores[i - 1]! + transitions[rates + (part - 1) * (PARTS + 1) + part]! : entry;
        if (came > stayed) moved[frame * places * PARTS + i] = 1;
        scores[i] = Math.max(came, stayed) + fits[row + part]!;
      }
    }
    for (let place = 0; place < places; place++) {
      const last = PARTS - 1;
      const rates = phone[place]! * PARTS * (PARTS + 1);
      left[place] = scores[place * PARTS + last]! + transitions[rates + last * (PARTS + 1) + PARTS]!;
    }
  }
  reachJunctions(frames);
  const likelihood = junctions.at(-1)!;
  if (likelihood === -Infinity) return undefined;

  const alignment: HeardSound[][] = words.map(() => []);
  let frame = frames;
  for (let j = words.length; j > 0 || frame > 0;) {
    let place = reachedFrom[frame * exits.length + j]!;
    if (place === SKIPPED) {
      j -= 1;
      continue;
    }
    while (place >= 0) {
      const end = frame;
      let fit = 0;
      for (let part = PARTS - 1; part >= 0;) {
        frame -= 1;
        fit += fits[frame * STATES + phone[place]! * PARTS + part]!;
        part -= moved[(frame * places + place) * PARTS + part]!;
      }
      if (phone[place] !== SILENCE) alignment[j - 1]!.unshift({ phone: phone[place]!, start: frame, end, fit });
      place = enteredFrom[frame * places + place]!;
    }
    j = -1 - place;
  }
  return { words: alignment, likelihood };
}

/** The log-likelihood of one way to say a word, in the frames in which `sounds` were heard. */
export function fitOfWay({ transitions }: Model, fits: Float32Array, way: Way, sounds: readonly HeardSound[]): number {
  const phones = way.flat().map((name) => PHONES.indexOf(name));
  const scores = new Float64Array(phones.length * PARTS).fill(-Infinity);
  const rate = (phone: number, part: number, next: number) => transitions[(phone * PARTS + part) * (PARTS + 1) + next]!;
  const [start, end] = [sounds[0]!.start, sounds.at(-1)!.end];
  for (let frame = start; frame < end; frame++) {
    // From the last sound to the first, because each needs the score that the one before it had in the previous frame.
    for (let sound = way.length - 1, after = phones.length; sound >= 0; sound--) {
      const first = after - way[sound]!.length;
      let entry = sound || frame > start ? -Infinity : 0;
      for (let place = first - (way[sound - 1]?.length ?? 0); place < first; place++)
        entry = Math.max(entry, scores[place * PARTS + PARTS - 1]! + rate(phones[place]!, PARTS - 1, PARTS));
      for (let place = first; place < after; place++) {
        const phone = phones[place]!;
        for (let part = PARTS - 1; part >= 0; part--) {
          const i = place * PARTS + part;
          const came = part ? scores[i - 1]! + rate(phone, part - 1, part) : entry;
          scores[i] =
            Math.max(came, scores[i]! + rate(phone, part, part)) + fits[frame * STATES + phone * PARTS + part]!;
        }
      }
      after = first;
    }
  }
  return Math.max(...way.at(-1)!.map((_, i) => scores.at(-1 - i * PARTS)!));
}

/** Each sound after the first lowers the score, so that noise isn't taken for a hundred short sounds. */
const NEXT_PHONE = -3;

/** How well each frame fits the likeliest sequence of phones, whatever text was expected. */
export function freeRun({ transitions }: Model, fits: Float32Array): Float32Array {
  const frames = fits.length / STATES;
  const scores = new Float64Array(STATES).fill(-Infinity);
  const moved = new Uint8Array(frames * STATES);
  const enteredFrom = new Uint8Array(frames);
  let entry = 0;
  for (let frame = 0; frame < frames; frame++) {
    let best = -Infinity;
    let from = 0;
    for (let phone = 0; phone < PHONES.length; phone++) {
      const rates = phone * PARTS * (PARTS + 1);
      for (let part = PARTS - 1; part >= 0; part--) {
        const state = phone * PARTS + part;
        const stayed = scores[state]! + transitions[rates + part * (PARTS + 1) + part]!;
        const came = part ? scores[state - 1]! + transitions[rates + (part - 1) * (PARTS + 1) + part]! : entry;
        if (came > stayed) moved[frame * STATES + state] = 1;
        scores[state] = Math.max(came, stayed) + fits[frame * STATES + state]!;
      }
      const left = scores[phone * PARTS + PARTS - 1]! + transitions[rates + PARTS * (PARTS + 1) - 1]!;
      if (left > best) [best, from] = [left, phone];
    }
    entry = best + NEXT_PHONE;
    enteredFrom[frame] = from;
  }
  const result = new Float32Array(frames);
  let state = enteredFrom[frames - 1]! * PARTS + PARTS - 1;
  for (let frame = frames - 1; frame >= 0; frame--) {
    result[frame] = fits[frame * STATES + state]!;
    if (!moved[frame * STATES + state]) continue;
    state = state % PARTS ? state - 1 : enteredFrom[Math.max(0, frame - 1)]! * PARTS + PARTS - 1;
  }
  return result;
}
