/*
 * Finds which frames of a recording belong to which expected sound, and rates other readings of
 * the same frames. All three searches use one layout: `fits` has STATES log-likelihoods per frame,
 * PARTS for each phoneme, and `transitions` has PARTS rows of PARTS + 1 columns per phoneme, the
 * last column for leaving it. `align` turns the words into a graph, scores it frame by frame and
 * then follows backpointers from the end. The sounds it returns tell `fitOfPronunciation` which
 * frames to compare, while `fitsOfFreeSpeech` needs no text. Scores are logarithms, so they are
 * added, and -Infinity means impossible.
 */
import type { ExpectedWord, Pronunciation } from './expected.ts';
import { PARTS, PHONEMES, SILENCE, STATES, type Model } from './model.ts';

/**
 * `start` is the first frame and `end` the one after the last: 10 and 14 mean four frames. `fit`
 * sums the fits of these frames, without transitions.
 */
export type HeardSound = { phoneme: number; start: number; end: number; fit: number };
export type Alignment = {
  /** The sounds of each expected word. A word that was left out has none. */
  words: HeardSound[][];
  /**
   * The score of the whole best path, with transitions, pauses and the penalties for words left
   * out.
   */
  logLikelihood: number;
};

/**
 * Counts for each sound of the shortest pronunciation: leaving out a word that has forms of three
 * and two sounds costs 40.
 */
const PENALTY_FOR_SKIPPED_SOUND = 20;

/** Everything that a reader can say, as a graph. Words can be left out, and pauses added. */
type ReadingGraph = {
  nodePhonemes: Int32Array;
  /** What can precede each node: other nodes, or junction j (the point before word j), written as -1 - j. */
  entries: number[][];
  /** For each junction (the point before a word), the nodes that can precede it. */
  exits: number[][];
  /**
   * Added when word j is left out. A word without pronunciations gets -Infinity and has no nodes
   * either, so `align` then returns undefined.
   */
  skipScores: number[];
};

function buildGraph(words: readonly ExpectedWord[]): ReadingGraph {
  const nodePhonemes: number[] = [];
  const entries: number[][] = [];
  // Starts with junction 0, which no word precedes, so there is one junction more than there are
  // words.
  const exits: number[][] = [[]];
  const add = (name: number, from: number[]) => {
    entries.push(from);
    return nodePhonemes.push(name) - 1;
  };
  for (const [j, { pronunciations }] of words.entries()) {
    const ends: number[] = [];
    for (const pronunciation of pronunciations) {
      // Junction 0 is -1 and junction 2 is -3, so a junction is never mistaken for node 0.
      let before = [-1 - j];
      // Alternatives for a sound become parallel nodes, each entered from all alternatives of the
      // sound before. After AA or AO, an R has both as entries.
      for (const choice of pronunciation) before = choice.map((name) => add(PHONEMES.indexOf(name), before));
      ends.push(...before);
    }
    exits.push(ends);
  }
  // A pause starts from a junction and leads back to the same one, so it is optional and can
  // repeat.
  for (const [j, ends] of exits.entries()) ends.push(add(SILENCE, [-1 - j]));
  const skipScores = words.map(
    ({ pronunciations }) => -PENALTY_FOR_SKIPPED_SOUND * Math.min(...pronunciations.map(({ length }) => length)),
  );
  return { nodePhonemes: Int32Array.from(nodePhonemes), entries, exits, skipScores };
}

/** Forced alignment by the Viterbi algorithm. Undefined if the recording is too short. */
export function align(
  { transitions }: Model,
  fits: Float32Array,
  words: readonly ExpectedWord[],
): Alignment | undefined {
  const { nodePhonemes, entries, exits, skipScores } = buildGraph(words);
  const frames = fits.length / STATES;
  const nodes = nodePhonemes.length;
  const scores = new Float64Array(nodes * PARTS).fill(-Infinity);
  const exitScores = new Float64Array(nodes).fill(-Infinity);
  const junctionScores = new Float64Array(exits.length);
  // Backpointers, to follow the best path back from its end.
  const moved = new Uint8Array(frames * nodes * PARTS);
  const enteredFrom = new Int32Array(frames * nodes);
  // Has one row more than there are frames, since junctions are also reached after the last frame.
  const reachedFrom = new Int32Array((frames + 1) * exits.length);

  // Can't be confused with a node in `reachedFrom`. In `enteredFrom`, however, -1 means junction
  // 0.
  const SKIPPED = -1;
  // Scores each junction just before `frame`. Going upwards lets several words be left out in a
  // row, since junction j builds on the new score of j - 1.
  const reachJunctions = (frame: number) => {
    for (let j = 0; j < exits.length; j++) {
      // The reading starts at junction 0 at no cost. Later, only a pause leads back there.
      let best = j === 0 ? (frame === 0 ? 0 : -Infinity) : junctionScores[j - 1]! + skipScores[j - 1]!;
      let from = SKIPPED;
      for (const node of exits[j]!) {
        if (exitScores[node]! > best) [best, from] = [exitScores[node]!, node];
      }
      junctionScores[j] = best;
      reachedFrom[frame * exits.length + j] = from;
    }
  };

  for (let frame = 0; frame < frames; frame++) {
    reachJunctions(frame);
    for (let node = 0; node < nodes; node++) {
      let entry = -Infinity;
      for (const from of entries[node]!) {
        const score = from < 0 ? junctionScores[-1 - from]! : exitScores[from]!;
        if (score > entry) {
          entry = score;
          enteredFrom[frame * nodes + node] = from;
        }
      }
      const rates = nodePhonemes[node]! * PARTS * (PARTS + 1);
      const row = frame * STATES + nodePhonemes[node]! * PARTS;
      // Goes backwards, so that `scores[i - 1]` still belongs to the previous frame.
      for (let part = PARTS - 1; part >= 0; part--) {
        const i = node * PARTS + part;
        const stayed = scores[i]! + transitions[rates + part * (PARTS + 1) + part]!;
        const came = part ? scores[i - 1]! + transitions[rates + (part - 1) * (PARTS + 1) + part]! : entry;
        if (came > stayed) moved[frame * nodes * PARTS + i] = 1;
        scores[i] = Math.max(came, stayed) + fits[row + part]!;
      }
    }
    // Needs its own loop: entries above read the previous frame's `exitScores`, and updating them
    // earlier would let one frame serve two nodes.
    for (let node = 0; node < nodes; node++) {
      const last = PARTS - 1;
      const rates = nodePhonemes[node]! * PARTS * (PARTS + 1);
      exitScores[node] = scores[node * PARTS + last]! + transitions[rates + last * (PARTS + 1) + PARTS]!;
    }
  }
  reachJunctions(frames);
  const logLikelihood = junctionScores.at(-1)!;
  // With a few frames but fewer than PARTS, not even a pause fits. With no frames at all, the
  // result is that every word was left out.
  if (logLikelihood === -Infinity) return undefined;

  const alignment: HeardSound[][] = words.map(() => []);
  let frame = frames;
  // Walks back from the last junction until no word and no frame is left. `frame` is the number of
  // frames still to be explained.
  for (let j = words.length; j > 0 || frame > 0;) {
    let node = reachedFrom[frame * exits.length + j]!;
    if (node === SKIPPED) {
      j -= 1;
      continue;
    }
    while (node >= 0) {
      const end = frame;
      let fit = 0;
      // Steps back one frame at a time, and one part when that frame had entered its part. It
      // stops at the frame where the node began, which is the frame that `enteredFrom` needs
      // below.
      for (let part = PARTS - 1; part >= 0;) {
        frame -= 1;
        fit += fits[frame * STATES + nodePhonemes[node]! * PARTS + part]!;
        part -= moved[(frame * nodes + node) * PARTS + part]!;
      }
      // The walk goes backwards, hence `unshift`. What ends at junction j belongs to word j - 1.
      if (nodePhonemes[node] !== SILENCE)
        alignment[j - 1]!.unshift({ phoneme: nodePhonemes[node]!, start: frame, end, fit });
      node = enteredFrom[frame * nodes + node]!;
    }
    j = -1 - node;
  }
  return { words: alignment, logLikelihood };
}

/** The log-likelihood of a pronunciation, in the frames where `sounds` were heard. */
export function fitOfPronunciation(
  { transitions }: Model,
  fits: Float32Array,
  pronunciation: Pronunciation,
  sounds: readonly HeardSound[],
): number {
  const phonemes = pronunciation.flat().map((name) => PHONEMES.indexOf(name));
  const scores = new Float64Array(phonemes.length * PARTS).fill(-Infinity);
  const rate = (phoneme: number, part: number, next: number) =>
    transitions[(phoneme * PARTS + part) * (PARTS + 1) + next]!;
  // Only the outer limits of `sounds` matter, and there must be at least one sound. A
  // pronunciation that needs more frames than these gets -Infinity.
  const [start, end] = [sounds[0]!.start, sounds.at(-1)!.end];
  for (let frame = start; frame < end; frame++) {
    // Backwards, since each sound needs its predecessor's score from the previous frame.
    for (let sound = pronunciation.length - 1, after = phonemes.length; sound >= 0; sound--) {
      // The alternatives of this sound lie from `first` up to `after`. For AA or AO followed by R,
      // R has place 2, then the first sound has places 0 and 1.
      const first = after - pronunciation[sound]!.length;
      // Only the first sound can be entered from outside, and only in the first frame, so the
      // pronunciation has to fill the whole range.
      let entry = sound || frame > start ? -Infinity : 0;
      for (let place = first - (pronunciation[sound - 1]?.length ?? 0); place < first; place++)
        entry = Math.max(entry, scores[place * PARTS + PARTS - 1]! + rate(phonemes[place]!, PARTS - 1, PARTS));
      for (let place = first; place < after; place++) {
        const phoneme = phonemes[place]!;
        for (let part = PARTS - 1; part >= 0; part--) {
          const i = place * PARTS + part;
          const came = part ? scores[i - 1]! + rate(phoneme, part - 1, part) : entry;
          scores[i] =
            Math.max(came, scores[i]! + rate(phoneme, part, part)) + fits[frame * STATES + phoneme * PARTS + part]!;
        }
      }
      after = first;
    }
  }
  // Takes the best alternative of the last sound, in its final part: i = 0 is the last place, i =
  // 1 the one before it.
  return Math.max(...pronunciation.at(-1)!.map((_, i) => scores.at(-1 - i * PARTS)!));
}

/** Without this penalty, noise would be taken for a hundred short phonemes. */
const PENALTY_FOR_NEXT_PHONEME = 3;

/** The log-likelihood of each frame in the likeliest sequence of phonemes, whatever the text is. */
export function fitsOfFreeSpeech({ transitions }: Model, fits: Float32Array): Float32Array {
  const frames = fits.length / STATES;
  const scores = new Float64Array(STATES).fill(-Infinity);
  const moved = new Uint8Array(frames * STATES);
  // One byte holds a phoneme's index, so there can be at most 256 phonemes.
  const enteredFrom = new Uint8Array(frames);
  let entry = 0;
  for (let frame = 0; frame < frames; frame++) {
    let best = -Infinity;
    let from = 0;
    for (let phoneme = 0; phoneme < PHONEMES.length; phoneme++) {
      const rates = phoneme * PARTS * (PARTS + 1);
      for (let part = PARTS - 1; part >= 0; part--) {
        const state = phoneme * PARTS + part;
        const stayed = scores[state]! + transitions[rates + part * (PARTS + 1) + part]!;
        const came = part ? scores[state - 1]! + transitions[rates + (part - 1) * (PARTS + 1) + part]! : entry;
        if (came > stayed) moved[frame * STATES + state] = 1;
        scores[state] = Math.max(came, stayed) + fits[frame * STATES + state]!;
      }
      const left = scores[phoneme * PARTS + PARTS - 1]! + transitions[rates + PARTS * (PARTS + 1) - 1]!;
      if (left > best) [best, from] = [left, phoneme];
    }
    // Any phoneme can follow any other, so a single best predecessor serves all of them in the
    // next frame.
    entry = best - PENALTY_FOR_NEXT_PHONEME;
    enteredFrom[frame] = from;
  }
  const result = new Float32Array(frames);
  let state = enteredFrom[frames - 1]! * PARTS + PARTS - 1;
  for (let frame = frames - 1; frame >= 0; frame--) {
    result[frame] = fits[frame * STATES + state]!;
    if (!moved[frame * STATES + state]) continue;
    // From a first part, the path goes back to the phoneme that was left after the previous frame.
    // `Math.max` only keeps the index valid at frame 0, where the loop ends.
    state = state % PARTS ? state - 1 : enteredFrom[Math.max(0, frame - 1)]! * PARTS + PARTS - 1;
  }
  return result;
}
