import { wholePercent, withoutAccents } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { inCaseOf } from '../../engine/compareAnswers';
import type { Question } from '../../engine/question';

// Punctuation is added automatically, so each typed character has the same index as in the text to copy.

declare module '../../engine/question' {
  interface Question {
    /** The learner's mistakes while copying this text, corrected ones included. */
    copied?: Slips & {
      /** The mistakes that remain if upper and lower case don't matter. */
      inAnyCase: Slips;
      refusedAt: number | null;
      refusals: number;
    };
  }
}

type Slips = { mistypedPositions: readonly number[]; mistypedLetterIndices: readonly number[] };

const NO_SLIPS: Slips = { mistypedPositions: [], mistypedLetterIndices: [] };
const NOTHING_COPIED = { ...NO_SLIPS, inAnyCase: NO_SLIPS, refusedAt: null, refusals: 0 };

const isLetter = (character: string | undefined): boolean =>
  character !== undefined && /[a-z0-9]/i.test(withoutAccents(character));
const isSpace = (character: string | undefined): boolean => character !== undefined && /\s/.test(character);
const isPunctuation = (character: string | undefined): boolean =>
  character !== undefined && !isLetter(character) && !isSpace(character);

/** Removes punctuation and accents, which learners don't have to type. */
const strip = (text: string): string =>
  withoutAccents(text)
    .replace(/[^a-z0-9\s]/gi, '')
    .replace(/\s/g, ' ');

const comparable = (text: string, matchMode: string): string => inCaseOf(strip(text), matchMode);

/** `NFC` makes an accented letter a single character, as in the typed text. */
export const copyTarget = (english: unknown): string => normalizeLearnSentenceDisplayText(english).normalize('NFC');

function isCopyCharMatched(typed: string | undefined, target: string | undefined, matchMode: string): boolean {
  if (typed === undefined || target === undefined) return false;
  return (
    (isSpace(typed) && isSpace(target)) ||
    inCaseOf(withoutAccents(typed), matchMode) === inCaseOf(withoutAccents(target), matchMode)
  );
}

export const isCopyComplete = (text: string, target: string, matchMode: string): boolean =>
  comparable(text, matchMode) === comparable(target, matchMode);

/** Adds the punctuation of `target` to the typed letters. Returns null if there are more of them than in `target`. */
export function buildAutoPunctuatedCopyText(typed: string, target: string, isForward: boolean): string | null {
  if (!typed) return '';
  let result = '';
  let cursor = 0;
  for (let place = 0; place < target.length; place += 1) {
    const character = target[place]!;
    const hasMore = cursor < typed.length;
    if (isPunctuation(character)) {
      if (isForward || hasMore) result += character;
      continue;
    }
    if (!hasMore) break;
    const isBehindPunctuation = isPunctuation(target[place - 1]);
    if (isBehindPunctuation) while (typed[cursor] === ' ') cursor += 1;
    if (isBehindPunctuation && character === ' ') result += ' ';
    else if (cursor === typed.length) break;
    else {
      result += typed[cursor];
      cursor += 1;
    }
  }
  return typed.slice(cursor).trim() ? null : result;
}

const union = (known: readonly number[], more: readonly number[]): readonly number[] => {
  const fresh = more.filter((place) => !known.includes(place));
  return fresh.length ? [...known, ...fresh] : known;
};

/** The indexes at which any of the `texts` differs from the text to copy (`target`). */
function differences(texts: readonly string[], target: string, matchMode: string): number[] {
  const places = Math.max(...texts.map(({ length }) => length));
  return Array.from({ length: places }, (_, place) => place).filter((place) =>
    texts.some((text) => text[place] !== undefined && !isCopyCharMatched(text[place], target[place], matchMode)),
  );
}

/** The indexes of wrong letters, counted without spaces and punctuation. */
function wrongLetters(text: string, target: string, matchMode: string): number[] {
  const [typed, expected] = [comparable(text, matchMode), comparable(target, matchMode)];
  let letter = -1;
  return [...expected].flatMap((character, place) => {
    if (character === ' ') return [];
    letter += 1;
    return typed[place] !== undefined && typed[place] !== character ? [letter] : [];
  });
}

export const typedLength = (text: string): number => text.replace(/[^a-z0-9\s]+\s?/gi, '').length;

type Change = { previous: string; answer: string; target: string };

const addSlips = (known: Slips, { previous, answer, target }: Change, matchMode: string): Slips => ({
  mistypedPositions: union(known.mistypedPositions, differences([previous, answer], target, matchMode)),
  mistypedLetterIndices: union(known.mistypedLetterIndices, wrongLetters(answer, target, matchMode)),
});

/** Forgets mistakes in upper and lower case, after the learner has changed whether these count. */
export const forgiveCapitals = (question: Question): Question => ({
  ...question,
  copied: question.copied && { ...question.copied, ...question.copied.inAnyCase },
});

const countLetters = (text: string): number => strip(text).replace(/\s/g, '').length;

type Typed = { text: string; matchMode: string };

export function applyCommittedTextChange(question: Question, { text, matchMode }: Typed): Question {
  const target = question.words[0] ?? '';
  const previous = question.wordInputs[0] ?? '';
  // A phone keyboard can add a second space of its own.
  const typed = strip(text).trimStart().replace(/ +/g, ' ');
  const added = countLetters(text) - countLetters(previous);
  const isDeleting = added < 0 || (added === 0 && text.length < previous.length);
  const bare = buildAutoPunctuatedCopyText(typed, target, false);
  // Adds no punctuation after a wrong letter, so that the learner's next Backspace deletes that letter.
  const isSlip = bare !== null && !isCopyCharMatched(bare.at(-1), target[bare.length - 1], matchMode);
  const answer = isDeleting || isSlip ? bare : buildAutoPunctuatedCopyText(typed, target, true);
  const { copied = NOTHING_COPIED } = question;
  if (answer === null) {
    return { ...question, copied: { ...copied, refusedAt: previous.length, refusals: copied.refusals + 1 } };
  }
  if (answer === previous) return question;
  const isLonger = strip(answer).length > strip(previous).length;
  const change = { previous, answer, target };
  return {
    ...question,
    wordInputs: [answer],
    copied: {
      ...copied,
      ...addSlips(copied, change, matchMode),
      inAnyCase: addSlips(copied.inAnyCase, change, 'ignoreCase'),
      refusedAt: isLonger ? null : copied.refusedAt,
    },
  };
}

/** The share of letters that were right at the first try. */
export function copyAccuracy({ words, copied }: Question): number {
  const letters = countLetters(words[0] ?? '');
  if (!letters) return 1;
  const wrong = Math.min(letters, copied?.mistypedLetterIndices.length ?? 0);
  return wholePercent((letters - wrong) / letters) / 100;
}

export type CopyMetrics = { speedCpm: number; accuracy: number };

export function buildMetrics(question: Question, now: number): CopyMetrics {
  const units = strip(question.wordInputs[0] ?? '').length;
  const minutes = Math.max((now - question.startedAt) / 60_000, 1 / 60);
  return { speedCpm: Math.round(units / minutes), accuracy: wholePercent(copyAccuracy(question)) };
}

export type CopyMark = 'refused' | 'wrong' | 'corrected' | 'right' | 'caret' | 'pending';

/** The first wrong letter, and the letter that was expected there. */
export function findSlip(
  { wordInputs, words }: Question,
  matchMode: string,
): { typed: string; expected: string } | null {
  const [text = ''] = wordInputs;
  const [target = ''] = words;
  const place = Array.from(text).findIndex((typed, at) => !isCopyCharMatched(typed, target[at], matchMode));
  return place < 0 ? null : { typed: text[place]!, expected: target[place] ?? '' };
}

export function copyMark({ wordInputs, words, copied }: Question, place: number, matchMode: string): CopyMark {
  const text = wordInputs[0] ?? '';
  if (copied?.refusedAt === place) return 'refused';
  if (place === text.length) return 'caret';
  if (place > text.length) return 'pending';
  if (!isCopyCharMatched(text[place], words[0]?.[place], matchMode)) return 'wrong';
  return copied?.mistypedPositions.includes(place) ? 'corrected' : 'right';
}
