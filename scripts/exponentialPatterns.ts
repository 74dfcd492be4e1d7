// Finds regular expressions that can take exponential time (catastrophic backtracking). In such a pattern, a loop can
// match the same text in two ways: (?:\w+ ?)+ matches "ab" as a whole, or as "a" and "b". The search uses Glushkov's
// automaton.
import { type AST, RegExpParser, visitRegExpAST } from '@eslint-community/regexpp';
import { type ReadonlyFlags, toUnicodeSet } from 'regexp-ast-analysis';

/** More repetitions, for example {1,20}, are treated as endless. */
const MAX_UNROLLED_REPETITIONS = 8;

/** A character with which a part of the pattern begins or ends. `hasWordBoundary`: there is a `\b` next to it. */
type End = { position: number; hasWordBoundary?: boolean };
/**
 * `isNullable`: the part can match empty text, so its neighbours can touch each other across it. A
 * part's own `hasWordBoundary` is for parts without characters, such as a lone `\b`, which have no
 * end to carry the mark.
 */
type Part = { first: readonly End[]; last: readonly End[]; isNullable: boolean; hasWordBoundary?: boolean };
const NOTHING: Part = { first: [], last: [], isNullable: true };
const optional = (part: Part): Part => ({ ...part, isNullable: true });

const parser = new RegExpParser();

/**
 * Checks loops without an upper limit, including those nested in groups or lookaheads, because the
 * visitor enters each quantifier. After the first hit, the others are no longer analysed.
 */
export function takesExponentialTime({ source, flags }: Pick<RegExp, 'source' | 'flags'>): boolean {
  const modes = { unicode: flags.includes('u'), unicodeSets: flags.includes('v'), ignoreCase: flags.includes('i') };
  let isFound = false;
  visitRegExpAST(parser.parsePattern(source, 0, source.length, modes), {
    onQuantifierEnter: (loop) => void (isFound ||= loop.max === Infinity && isAmbiguous(loop, modes)),
  });
  return isFound;
}

/**
 * Reads the loop into positions and their followers, then looks for two different paths through
 * them that match the same text.
 */
function isAmbiguous(loop: AST.Quantifier, modes: ReadonlyFlags): boolean {
  const characterSets: ReturnType<typeof toUnicodeSet>['chars'][] = [];
  /** For each position in the pattern, the positions that can follow. */
  const followers: number[][] = [];
  // Set when a position gets the same follower twice. In (?:\w+\s*)+ the inner and the outer loop
  // both lead from `\w` back to itself, so no search is needed.
  let isAmbiguousAtOnce = false;

  const { chars: letters } = toUnicodeSet(
    parser.parsePattern('\\w').alternatives[0]!.elements[0] as AST.CharacterSet,
    modes,
  );
  // Whether a `\b` can hold between two positions: one may be a word character while the other may
  // be something else. `\w` beside a blank passes, `\w` beside [A-Z] doesn't.
  const isWordBoundary = (one: number, other: number) =>
    [
      [one, other],
      [other, one],
    ].some(
      ([inside, outside]) =>
        !characterSets[inside!]!.isDisjointWith(letters) && !characterSets[outside!]!.isSubsetOf(letters),
    );

  function connect({ last }: Part, { first }: Part): void {
    for (const one of last)
      for (const other of first) {
        if ((one.hasWordBoundary || other.hasWordBoundary) && !isWordBoundary(one.position, other.position)) continue;
        isAmbiguousAtOnce ||= followers[one.position]!.includes(other.position);
        followers[one.position]!.push(other.position);
      }
  }

  // Puts one part before the other. The ends of a part show through a nullable neighbour, and take
  // on its `\b`. In [A-Z]\w*\b ? this marks the letters before the `\b`, so connect() refuses the
  // way from them straight to the next [A-Z].
  function join(one: Part, other: Part): Part {
    connect(one, other);
    const across = (ends: readonly End[], { isNullable, hasWordBoundary }: Part) =>
      isNullable ? ends.map((end) => (hasWordBoundary ? { ...end, hasWordBoundary } : end)) : [];
    const isNullable = one.isNullable && other.isNullable;
    return {
      first: [...one.first, ...across(other.first, one)],
      last: [...across(one.last, other), ...other.last],
      isNullable,
      hasWordBoundary: isNullable && (one.hasWordBoundary || other.hasWordBoundary),
    };
  }

  function repeat({ element, min, max }: AST.Quantifier): Part {
    // A limited repetition is written out: a{1,3} becomes a(a(a)?)?. An endless one is a single
    // copy connected to itself, with the copies that `min` still asks for put before it: {2,}
    // gives one more, {9,} stops at 8 in all. Each copy calls read() again, since it needs
    // positions of its own.
    const isEndless = max > MAX_UNROLLED_REPETITIONS;
    let all = isEndless ? read(element) : NOTHING;
    if (isEndless) connect(all, all);
    if (isEndless && !min) all = optional(all);
    for (let copy = min; copy < max && !isEndless; copy++) all = optional(join(read(element), all));
    for (let copy = isEndless ? 1 : 0; copy < Math.min(min, MAX_UNROLLED_REPETITIONS); copy++)
      all = join(read(element), all);
    return all;
  }

  function read(element: AST.Element): Part {
    switch (element.type) {
      case 'Quantifier':
        return repeat(element);
      case 'Group':
      case 'CapturingGroup': {
        const ways = element.alternatives.map(({ elements }) => elements.map(read).reduce(join, NOTHING));
        return {
          first: ways.flatMap(({ first }) => first),
          last: ways.flatMap(({ last }) => last),
          isNullable: ways.some(({ isNullable }) => isNullable),
        };
      }
      case 'Assertion':
        // `^`, `$`, lookarounds and `\B` count as empty text. Of the assertions, only `\b`
        // restricts which positions can follow each other.
        return { ...NOTHING, hasWordBoundary: element.kind === 'word' && !element.negate };
      case 'Backreference':
        return NOTHING;
      default: {
        // push() returns the new length, so one less is the index of this set. `followers` has to
        // grow in step, as both lists are indexed by position.
        const here = [{ position: characterSets.push(toUnicodeSet(element, modes).chars) - 1 }];
        followers.push([]);
        return { first: here, last: here, isNullable: false };
      }
    }
  }

  read(loop);
  if (isAmbiguousAtOnce) return true;
  const seen = new Set<number>();
  // Each pair holds where two readers of the same text stand. They start together at every
  // position, and the list grows while it is being walked, so it serves as the queue.
  const pairs = characterSets.map((_, position) => [position, position] as const);
  for (const [one, other] of pairs)
    for (const oneNext of followers[one]!)
      for (const otherNext of followers[other]!) {
        const hasMet = oneNext === otherNext;
        if (hasMet && one === other) continue; // both ways are still the same
        // The smaller position comes first, so (1, 3) and (3, 1) share a key: with 5 positions,
        // both give 1 * 5 + 3 = 8.
        const pair = Math.min(oneNext, otherNext) * characterSets.length + Math.max(oneNext, otherNext);
        if (seen.has(pair) || characterSets[oneNext]!.isDisjointWith(characterSets[otherNext]!)) continue;
        // The readers parted and meet again after the same text. In (?:di|e|die)+ one reads "di"
        // and "e", the other "die", and both can then begin the next round alike.
        if (hasMet) return true;
        seen.add(pair);
        pairs.push([oneNext, otherNext]);
      }
  return false;
}
