import { toText } from '@/app/values/values';

// Cleans up the sentences of lessons, and splits them into the tokens that learners type.

const INVISIBLE = /[\u00AD\u200B-\u200F\u202A-\u202E\u2060-\u206F\uFEFF]/g;

/** Keeps the spaces at both ends, because `dropSpacedDashes` needs them. */
const textOf = (value: unknown): string => (value ? String(value) : '');

/** A pattern for any of these abbreviations, followed by its dot. */
const abbreviated = (words: string): string => `\\b(?:${words.replaceAll('.', '\\.').replaceAll(' ', '|')})\\.`;

const TITLES = 'Mr Mrs Ms Messrs Dr Ph.D Prof Rev Capt Sgt Lt Col Gen Hon';
const PLACES_AND_COMPANIES = 'St Mt Ave Rd Blvd Bldg Dept Univ Co Ltd Inc Corp Jr Sr etc vs approx';
const DATES = 'Jan Feb Apr Jun Jul Aug Sept Sep Oct Nov Dec Mon Tues Tue Thurs Thur Thu Fri';

/** No spaces are added around the punctuation in such texts, as in "3.14". Earlier patterns take precedence. */
const PROTECTED_KINDS: readonly RegExp[] = [
  /\b\d{1,2}:\d{2}(?::\d{2})?\b/g,
  /\b\d+(?:[.,]\d+)+\b/g,
  /\b[ap]\.m\./g,
  /\b(?:https?:\/\/|www\.)\S*[\w/]|\b[\w.+-]+@[\w-]+(?:\.[\w-]+)+/gi,
  /\b[a-z](?:\.{1,2}[a-z])+\.{0,2}/gi,
  new RegExp(abbreviated(`${TITLES} ${PLACES_AND_COMPANIES} ${DATES}`), 'gi'),
  // Only with a capital: "in the sun." ends with a word, not an abbreviation.
  new RegExp(abbreviated('Sat Sun Wed Apt Mar'), 'g'),
  new RegExp(`${abbreviated('No Nos p pp Fig Ch Vol Ex')}(?=\\s*\\d)`, 'g'),
];

const PLACEHOLDER = /__PUNC_SPACE_PROTECTED_(\d+)__/g;

/** Applies `change` to a text, except to the pieces in `PROTECTED_KINDS`. */
function changeUnprotected(text: string, change: (text: string) => string): string {
  const pieces: string[] = [];
  const putBack = (part: string) => part.replace(PLACEHOLDER, (_, number) => pieces[Number(number)] ?? '');
  // A web address can contain a number that already became a placeholder.
  const takeOut = (piece: string) => `__PUNC_SPACE_PROTECTED_${pieces.push(putBack(piece)) - 1}__`;
  return putBack(change(PROTECTED_KINDS.reduce((rest, kind) => rest.replace(kind, takeOut), text)));
}

const joinSpaces = (text: string): string => text.replace(/\s{2,}/g, ' ');

/** Drops a dash next to a space, but keeps a minus: "It's -5 degrees." */
const dropSpacedDashes = (text: string): string => text.replace(/\s[-–—](?!\d)/g, ' ').replace(/[-–—]\s/g, ' ');

/** Writes "A. M." as "a.m.", but leaves "Plan A. My plan" alone. */
const unifyClockSuffixes = (text: string): string =>
  text.replace(/\b([ap])\s*\.\s*m\b(?:\s*\.)?/gi, (_, letter: string) => `${letter.toLowerCase()}.m.`);

const setPunctuationApart = (text: string): string =>
  joinSpaces(text.replace(/[.,!?;:，。！？；：、…]+/g, ' $& ')).trim();

const spaceAfterPunctuation = (text: string): string =>
  text.replace(/[a-z0-9][.,!?;:，。！？；：、·"]+(?=[a-z0-9])/gi, '$& ');

/** With `padPunctuation`, all punctuation gets a space on both sides. */
const applyPunctuationRightSpaceRule = (text: unknown, { padPunctuation = false } = {}): string =>
  changeUnprotected(unifyClockSuffixes(joinSpaces(dropSpacedDashes(textOf(text)))), (rest) =>
    spaceAfterPunctuation(padPunctuation ? setPunctuationApart(rest) : rest),
  );

/** Writes "9 : 30" as "9:30". */
const joinClockTimes = (text: string): string => text.replace(/\b(\d{1,2})\s*:\s*(\d{2}(?::\d{2})?)\b/g, '$1:$2');

const normalize = (text: unknown, padPunctuation: boolean): string =>
  joinClockTimes(applyPunctuationRightSpaceRule(textOf(text).replace(INVISIBLE, ''), { padPunctuation })).trim();

/** The sentence as every lesson shows it. */
export const normalizeLearnSentenceDisplayText = (text: unknown): string => normalize(text, false);

/** The sentence with spaces around all punctuation, ready to be split into tokens. */
const normalizeLearnSentenceTokenText = (text: unknown): string => normalize(text, true);

export const splitLearnSentenceToWordTokens = (text: unknown): string[] =>
  normalizeLearnSentenceTokenText(text).split(/\s+/).filter(Boolean);

const hasLetterOrDigit = (text: string): boolean => /[a-z0-9]/i.test(text);

export function isPunctuationOnlyWordToken(token: unknown): boolean {
  const text = toText(token);
  return text !== '' && !hasLetterOrDigit(text);
}

/** Returns no hints at all if their number differs from the number of words. */
export function alignHintPartsToWordTokens(
  hintParts: readonly string[] = [],
  tokens: readonly string[] = [],
): readonly string[] {
  if (hintParts.length === tokens.length) return hintParts;
  if (!hintParts.length || hintParts.length !== tokens.filter(hasLetterOrDigit).length) return [];
  const rest = [...hintParts];
  return tokens.map((token) => (hasLetterOrDigit(token) ? (rest.shift() ?? '') : ''));
}

export type DictationFitWord = { chinese?: unknown; chinese_split?: unknown };

/** Returns a meaning for each word, or none if the lesson has only one for the whole text. */
export function resolveDictationFitMeanings(
  { chinese, chinese_split: split }: DictationFitWord,
  words: readonly string[],
): readonly string[] {
  const parts = toText(split) ? toText(split).split(/[，,]/) : [toText(chinese)];
  return alignHintPartsToWordTokens(parts.map((part) => part.trim()).filter(Boolean), words);
}

/** Groups each word with the punctuation after it, so that no line begins with a question mark. */
export function groupWithMarks<Token>(tokens: readonly Token[], isMark: (token: Token) => boolean): Token[][] {
  const groups: Token[][] = [];
  for (const token of tokens) {
    if (groups.length && isMark(token)) groups.at(-1)!.push(token);
    else groups.push([token]);
  }
  return groups;
}

/** Keeps "check-in" on one line with a word joiner, since some fonts lack the non-breaking hyphen. */
export const keepHyphenated = (text: string): string => text.replace(/(\w-)(?=\w)/g, '$1\u2060');
