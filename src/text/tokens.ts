import { toText } from '@/app/values/values';

// Course content comes with odd spaces, invisible characters and punctuation glued to the next word. From it come
// the text that a learner reads and the tokens that a learner types and is graded by.

const INVISIBLE = /[\u00AD\u200B-\u200F\u202A-\u202E\u2060-\u206F\uFEFF]/g;

/** Not trimmed: a dash is dropped or kept by the spaces around it. */
const textOf = (value: unknown): string => (value ? String(value) : '');

/** Any of the words with its dot. */
const abbreviated = (words: string): string => `\\b(?:${words.replaceAll('.', '\\.').replaceAll(' ', '|')})\\.`;

const TITLES = 'Mr Mrs Ms Messrs Dr Ph.D Prof Rev Capt Sgt Lt Col Gen Hon';
const PLACES_AND_COMPANIES = 'St Mt Ave Rd Blvd Bldg Dept Univ Co Ltd Inc Corp Jr Sr etc vs approx';
const DATES = 'Jan Feb Apr Jun Jul Aug Sept Sep Oct Nov Dec Mon Tues Tue Thurs Thur Thu Fri';

/** Pieces whose inner punctuation belongs to them. Their order counts: a kind sees nothing of what earlier ones took. */
const PROTECTED_KINDS: readonly RegExp[] = [
  /\b\d{1,2}:\d{2}(?::\d{2})?\b/g,
  /\b\d+(?:[.,]\d+)+\b/g,
  /\b[ap]\.m\./g,
  /\b(?:https?:\/\/|www\.)\S*[\w/]|\b[\w.+-]+@[\w-]+(?:\.[\w-]+)+/gi,
  /\b[a-z](?:\.{1,2}[a-z])+\.{0,2}/gi,
  new RegExp(abbreviated(`${TITLES} ${PLACES_AND_COMPANIES} ${DATES}`), 'gi'),
  // In small letters these are words: "in the sun."
  new RegExp(abbreviated('Sat Sun Wed Apt Mar'), 'g'),
  new RegExp(`${abbreviated('No Nos p pp Fig Ch Vol Ex')}(?=\\s*\\d)`, 'g'),
];

const PLACEHOLDER = /__PUNC_SPACE_PROTECTED_(\d+)__/g;

/** Changes the text around its protected pieces. */
function changeUnprotected(text: string, change: (text: string) => string): string {
  const pieces: string[] = [];
  const putBack = (part: string) => part.replace(PLACEHOLDER, (_, number) => pieces[Number(number)] ?? '');
  // A web address may hold a number that was taken out before it.
  const takeOut = (piece: string) => `__PUNC_SPACE_PROTECTED_${pieces.push(putBack(piece)) - 1}__`;
  return putBack(change(PROTECTED_KINDS.reduce((rest, kind) => rest.replace(kind, takeOut), text)));
}

const joinSpaces = (text: string): string => text.replace(/\s{2,}/g, ' ');

/** But for the sign of a number: "It's -5 degrees." */
const dropSpacedDashes = (text: string): string => text.replace(/\s[-–—](?!\d)/g, ' ').replace(/[-–—]\s/g, ' ');

/** "A. M." is the clock's, "Plan A. My plan" isn't: the m must end its word. */
const unifyClockSuffixes = (text: string): string =>
  text.replace(/\b([ap])\s*\.\s*m\b(?:\s*\.)?/gi, (_, letter: string) => `${letter.toLowerCase()}.m.`);

const setPunctuationApart = (text: string): string =>
  joinSpaces(text.replace(/[.,!?;:，。！？；：、…]+/g, ' $& ')).trim();

const spaceAfterPunctuation = (text: string): string =>
  text.replace(/[a-z0-9][.,!?;:，。！？；：、·"]+(?=[a-z0-9])/gi, '$& ');

/** One space to the right of punctuation that is glued to the next word, or on both sides of all punctuation. */
const applyPunctuationRightSpaceRule = (text: unknown, { padPunctuation = false } = {}): string =>
  changeUnprotected(unifyClockSuffixes(joinSpaces(dropSpacedDashes(textOf(text)))), (rest) =>
    spaceAfterPunctuation(padPunctuation ? setPunctuationApart(rest) : rest),
  );

/** "9 : 30" is "9:30". */
const joinClockTimes = (text: string): string => text.replace(/\b(\d{1,2})\s*:\s*(\d{2}(?::\d{2})?)\b/g, '$1:$2');

const normalize = (text: unknown, padPunctuation: boolean): string =>
  joinClockTimes(applyPunctuationRightSpaceRule(textOf(text).replace(INVISIBLE, ''), { padPunctuation })).trim();

/** What every lesson view shows; split at white space it gives the words shown. */
export const normalizeLearnSentenceDisplayText = (text: unknown): string => normalize(text, false);

/** The same with every run of punctuation standing apart. */
const normalizeLearnSentenceTokenText = (text: unknown): string => normalize(text, true);

export const splitLearnSentenceToWordTokens = (text: unknown): string[] =>
  normalizeLearnSentenceTokenText(text).split(/\s+/).filter(Boolean);

const hasLetterOrDigit = (text: string): boolean => /[a-z0-9]/i.test(text);

/** Nothing to type. */
export function isPunctuationOnlyWordToken(token: unknown): boolean {
  const text = toText(token);
  return text !== '' && !hasLetterOrDigit(text);
}

/** One hint for each token, an empty one for punctuation. No hints at all when nobody can tell whose they are. */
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

/** The meaning of each word, as far as the item tells them apart. */
export function resolveDictationFitMeanings(
  { chinese, chinese_split: split }: DictationFitWord,
  words: readonly string[],
): readonly string[] {
  const parts = toText(split) ? toText(split).split(/[，,]/) : [toText(chinese)];
  return alignHintPartsToWordTokens(parts.map((part) => part.trim()).filter(Boolean), words);
}

/** Each word with the marks behind it: drawn as one, no line begins with a question mark. */
export function groupWithMarks<Token>(tokens: readonly Token[], isMark: (token: Token) => boolean): Token[][] {
  const groups: Token[][] = [];
  for (const token of tokens) {
    if (groups.length && isMark(token)) groups.at(-1)!.push(token);
    else groups.push([token]);
  }
  return groups;
}

/** "check-in" stays in one line. Not every font has a hyphen of its own for that, and each can do with a word joiner. */
export const keepHyphenated = (text: string): string => text.replace(/(\w-)(?=\w)/g, '$1\u2060');
