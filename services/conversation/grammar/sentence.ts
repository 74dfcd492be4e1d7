import { taughtSpelling } from '../../../src/app/values/spellings.ts';
import { inflect, inflectLike, isFunctionWord, KINDS, wordOf } from './wordKinds.ts';

type Token = { start: number; end: number; at: number };
export type Tagged = {
  text: string;
  tags: string;
  tokens: Token[];
  /** The words and, in capitals, their base forms, since grammar rules name both: "went" adds `went` and `GO`. */
  words: ReadonlySet<string>;
};

const FULL_WORDS: Record<string, string> = { m: 'am', re: 'are', ve: 'have', ll: 'will' };

/** Depends on the next word: "he's been" means "has", "he's happy" means "is". */
function fullWordOf(subject: string, part: string, next = ''): string {
  const { kinds } = wordOf(next);
  const isDone = next === 'been' || next === 'got' || (kinds.includes(KINDS.done) && !kinds.includes(KINDS.adj));
  if (part === 's') return subject.toLowerCase() === 'let' ? 'us' : isDone ? 'has' : 'is';
  if (part === 'd') return next === 'better' || (isDone && !kinds.includes(KINDS.do)) ? 'had' : 'would';
  return FULL_WORDS[part]!;
}

const STEMS: Record<string, string> = { ca: 'can', wo: 'will' };
const CONTRACTION =
  /^(i|you|we|they|he|she|it|that|there|what|where|who|how|here|let)['’]?(m|re|ve|ll|d|s)$|^(do|does|did|is|are|was|were|have|has|had|ca|could|wo|would|should|must|need)(n['’]?t)$/i;
/** Without their apostrophe, these contractions are other words. */
const OTHER_WORDS = /^(?:is|hem|whore|ill|well|were|wed|its|id|whom|shed|hell|shell|lets|here)$/i;
/** Also finds contractions without their apostrophe: "dont". */
export const isContraction = (word: string): boolean => CONTRACTION.test(word) && !OTHER_WORDS.test(word);

export const withApostrophes = (text: string): string =>
  text.replace(/(?<!['’])\b[a-z]+\b(?!['’])/gi, (word) =>
    isContraction(word)
      ? word.replace(CONTRACTION, (_, subject?: string, part?: string, helper?: string) =>
          subject ? `${subject}'${part}` : `${helper}n't`,
        )
      : word,
  );

const OWNER = /^(.+?)(['’]s?)$/;

/** Not every name in -s is a plural: "Germans" is one, "Evans" isn't. */
const isPluralName = (name: string) => {
  const { kinds } = wordOf(name.slice(0, -1));
  return name.endsWith('s') && (kinds.includes(KINDS.thing) || (name.endsWith('ans') && kinds.includes(KINDS.adj)));
};

function inBritishSpelling(written: string): string {
  const word = written.toLowerCase();
  return taughtSpelling(word) ?? word;
}

/** Adds to each word letters for its part of speech (`KINDS`), and base forms: "went" becomes "went/dC=went=go=". */
export function tag(text: string): Tagged {
  const tokens: Token[] = [];
  const words = new Set<string>();
  let tags = '';
  const add = (start: number, written: string, fullWord?: string) => {
    let name = fullWord ?? inBritishSpelling(written);
    const isName =
      /^[A-Z][a-z]/.test(written) &&
      start > 0 &&
      !isFunctionWord(written) &&
      !/[.!?…"“]\s*$/.test(text.slice(0, start));
    const { kinds, bases } = isName
      ? {
          kinds: KINDS.name + (isPluralName(written) ? KINDS.things : '') + wordOf(written).kinds.replace(/[^VC]/g, ''),
          bases: [name],
        }
      : /\w/.test(written)
        ? wordOf(fullWord ?? written)
        : { kinds: '', bases: [] };
    const all = BE.has(name) ? [...bases, 'be'] : bases;
    for (const word of [name, ...all.map((base) => base.toUpperCase())]) words.add(word);
    tokens.push({ start, end: start + written.length, at: tags.length });
    if (written === '/') name = '|';
    if (/^(?:US|IT|WHO)$/.test(written)) name = written;
    tags += `${name}/${kinds}=${all.join('=')}= `;
  };
  for (const { 0: written, index } of text.matchAll(
    // COVID-19 and MP3 are single words.
    /\d+(?:[.,:]\d+)*\w*(?:-[a-z]+)*|[A-Z]+[a-z]*-\d+|[A-Z]+\d+s?|[A-Za-zÀ-ÿ]+(?:['’-][A-Za-zÀ-ÿ]+)*['’]?|[^\s\w]/g,
  )) {
    const [, subject, verb, helper, not] = (!OTHER_WORDS.test(written) && CONTRACTION.exec(written)) || [];
    const owner = OWNER.exec(written);
    const isCannot = written.toLowerCase() === 'cannot';
    if (subject && verb) {
      add(index, written.slice(0, subject.length));
      const next = /^\W+(?:(?:already|just|never|always|only|also) )?([a-z]+)/i.exec(
        text.slice(index + written.length),
      )?.[1];
      add(index + subject.length, written.slice(subject.length), fullWordOf(subject, verb.toLowerCase(), next));
    } else if (helper && not) {
      add(index, written.slice(0, helper.length), STEMS[helper.toLowerCase()]);
      add(index + helper.length, written.slice(helper.length), 'not');
    } else if (isCannot) {
      add(index, written.slice(0, 3));
      add(index + 3, written.slice(3));
    } else if (owner?.[1] && owner[2]) {
      add(index, owner[1]);
      add(index + owner[1].length, owner[2], "'s");
    } else add(index, written);
  }
  return { text, tags, tokens, words };
}
const BE = new Set(['am', 'is', 'are', 'was', 'were', 'been', 'being', "'s"]);

/** A correction can move the first word, which then loses its capital. */
const OPENING_WORD_INSIDE =
  /(?<=[a-z] )(?:He|She|It|We|They|You|My|Your|His|Her|Its|Our|Their|The|This|That|These|Those)\b/g;

export type Found = { start: number; end: number; better: string };

/**
 * `correction` can contain:
 * - `$1`: the first group of the pattern
 * - `$2:doing`: the second group in its -ing form
 * - `take:$1`: "take" in the form of the first group, such as "took" for "ate"
 * - `a(n)`: "a" or "an"
 */
export function findIn({ text, tags, tokens }: Tagged, pattern: RegExp, correction: string): Found[] {
  const written = ([from, to]: [number, number]) => {
    const inside = tokens.filter(({ at }) => at >= from && at < to);
    return { start: inside[0]?.start ?? 0, end: inside.at(-1)?.end ?? 0 };
  };
  // Most patterns don't match, and `search` is much faster than `matchAll`.
  if (tags.search(pattern) < 0) return [];
  return [...tags.matchAll(pattern)].flatMap((match) => {
    const { start, end } = written(match.indices![0]!);
    const groups = match.indices!.map((range) => {
      const place = range && range[1] > range[0] ? written(range) : undefined;
      return place ? text.slice(place.start, place.end) : '';
    });
    const fixed = correction
      .replace(/([a-z]+):\$(\d)/g, (_, word: string, number: string) => inflectLike(groups[Number(number)]!, word))
      .replace(/\$(\d)(?::([a-z]+))?/g, (_, number: string, kind?: string) => {
        const group = groups[Number(number)] ?? '';
        return kind && group ? inflect(group, kind) : group;
      })
      .replace(/a\(n\) (\w+)/g, (_, next: string) => `${wordOf(next).kinds.includes(KINDS.vowel) ? 'an' : 'a'} ${next}`)
      .replace(/\s+/g, ' ')
      // Removes the space in "what he 's doing".
      .replace(/(?<=\w) (?=['’](?:m|re|ve|ll|d|s)\b)/g, '')
      .replace(OPENING_WORD_INSIDE, (word) => word.toLowerCase())
      .trim();
    // Corrections show whole words, even if the pattern matched only the "do" or the "n't" of "don't".
    const before = /\w*$/.exec(text.slice(0, start))![0];
    const after = /^['’\w]*/.exec(text.slice(end))![0];
    const isOwnWord = before !== '' && !/^(?:['’]|n['’]?t\b)/.test(fixed);
    const whole = `${before}${isOwnWord ? ' ' : ''}${fixed}${after}`;
    const [from, to] = [start - before.length, end + after.length];
    const said = text.slice(from, to);
    const better = /^[A-Z]/.test(said) ? whole.charAt(0).toUpperCase() + whole.slice(1) : whole;
    return said === better ? [] : [{ start: from, end: to, better: withApostrophes(better) }];
  });
}
