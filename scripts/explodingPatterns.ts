// Finds regular expressions that take exponential time (catastrophic backtracking), since a loop can match the same
// text in several ways: (?:\w+ ?)+ matches "ab" as a whole, or as "a" and "b". Each loop is turned into an automaton
// (Glushkov's), which is searched for two ways to match the same text.
import { type AST, RegExpParser, visitRegExpAST } from '@eslint-community/regexpp';
import { type ReadonlyFlags, toUnicodeSet } from 'regexp-ast-analysis';

/** More repetitions of a part, as in {1,20}, are treated as endless. */
const MOST_COPIES = 8;

/**
 * A character with which a part of the pattern can begin or end, as an index in `signs`. `isBorder`: the pattern has
 * `\b` between this character and the neighbouring part.
 */
type End = { sign: number; isBorder?: boolean };
type Part = { first: readonly End[]; last: readonly End[]; isEmpty: boolean; isBorder?: boolean };
const NOTHING: Part = { first: [], last: [], isEmpty: true };
const optional = (part: Part): Part => ({ ...part, isEmpty: true });

const parser = new RegExpParser();

/** Whether a pattern has a loop that may take exponential time. */
export function explodes({ source, flags }: Pick<RegExp, 'source' | 'flags'>): boolean {
  const modes = { unicode: flags.includes('u'), unicodeSets: flags.includes('v'), ignoreCase: flags.includes('i') };
  let isFound = false;
  visitRegExpAST(parser.parsePattern(source, 0, source.length, modes), {
    onQuantifierEnter: (loop) => void (isFound ||= loop.max === Infinity && isAmbiguous(loop, modes)),
  });
  return isFound;
}

function isAmbiguous(loop: AST.Quantifier, modes: ReadonlyFlags): boolean {
  const signs: ReturnType<typeof toUnicodeSet>['chars'][] = [];
  /** For each character of the pattern, the indexes of the characters that may follow it. */
  const next: number[][] = [];
  let hasTwins = false;

  const { chars: letters } = toUnicodeSet(
    parser.parsePattern('\\w').alternatives[0]!.elements[0] as AST.CharacterSet,
    modes,
  );
  const isAtBorder = (one: number, other: number) =>
    [
      [one, other],
      [other, one],
    ].some(([inside, outside]) => !signs[inside!]!.isDisjointWith(letters) && !signs[outside!]!.isSubsetOf(letters));

  function connect({ last }: Part, { first }: Part): void {
    for (const one of last)
      for (const other of first) {
        if ((one.isBorder || other.isBorder) && !isAtBorder(one.sign, other.sign)) continue;
        hasTwins ||= next[one.sign]!.includes(other.sign);
        next[one.sign]!.push(other.sign);
      }
  }

  function join(one: Part, other: Part): Part {
    connect(one, other);
    const across = (ends: readonly End[], { isEmpty, isBorder }: Part) =>
      isEmpty ? ends.map((end) => (isBorder ? { ...end, isBorder } : end)) : [];
    const isEmpty = one.isEmpty && other.isEmpty;
    return {
      first: [...one.first, ...across(other.first, one)],
      last: [...across(one.last, other), ...other.last],
      isEmpty,
      isBorder: isEmpty && (one.isBorder || other.isBorder),
    };
  }

  function repeat({ element, min, max }: AST.Quantifier): Part {
    const isEndless = max > MOST_COPIES;
    let all = isEndless ? read(element) : NOTHING;
    if (isEndless) connect(all, all);
    if (isEndless && !min) all = optional(all);
    for (let copy = min; copy < max && !isEndless; copy++) all = optional(join(read(element), all));
    for (let copy = isEndless ? 1 : 0; copy < Math.min(min, MOST_COPIES); copy++) all = join(read(element), all);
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
          isEmpty: ways.some(({ isEmpty }) => isEmpty),
        };
      }
      case 'Assertion':
        return { ...NOTHING, isBorder: element.kind === 'word' && !element.negate };
      case 'Backreference':
        return NOTHING;
      default: {
        const here = [{ sign: signs.push(toUnicodeSet(element, modes).chars) - 1 }];
        next.push([]);
        return { first: here, last: here, isEmpty: false };
      }
    }
  }

  read(loop);
  if (hasTwins) return true;
  const seen = new Set<number>();
  const readers = signs.map((_, sign) => [sign, sign] as const);
  for (const [one, other] of readers)
    for (const oneNext of next[one]!)
      for (const otherNext of next[other]!) {
        const hasMet = oneNext === otherNext;
        if (hasMet && one === other) continue; // the two readers never parted
        const pair = Math.min(oneNext, otherNext) * signs.length + Math.max(oneNext, otherNext);
        if (seen.has(pair) || signs[oneNext]!.isDisjointWith(signs[otherNext]!)) continue;
        if (hasMet) return true;
        seen.add(pair);
        readers.push([oneNext, otherNext]);
      }
  return false;
}
