import { wholePercent, withoutAccents } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { inCaseOf } from '../../engine/compareAnswers';
import type { Question } from '../../engine/question';

// Typing over a reference text: the learner types letters, digits and blanks, all else puts itself in. So the typed text
// always lies over the reference, place by place.

declare module '../../engine/question' {
  interface Question {
    /** Places and letters of the reference text that were ever wrong, and the place of a refused letter. */
    copied?: Slips & {
      /** The slips that are wrong whether capitals count or not. */
      inAnyCase: Slips;
      refusedAt: number | null;
      refusals: number;
    };
  }
}

type Slips = { mistyped: readonly number[]; mistypedLetters: readonly number[] };

const NO_SLIPS: Slips = { mistyped: [], mistypedLetters: [] };
const NOTHING_COPIED = { ...NO_SLIPS, inAnyCase: NO_SLIPS, refusedAt: null, refusals: 0 };

const isLetter = (character: string | undefined): boolean =>
  character !== undefined && /[a-z0-9]/i.test(withoutAccents(character));
const isBlank = (character: string | undefined): boolean => character !== undefined && /\s/.test(character);
const isPunctuation = (character: string | undefined): boolean =>
  character !== undefined && !isLetter(character) && !isBlank(character);

/** What a learner types of a text. */
const strip = (text: string): string =>
  withoutAccents(text)
    .replace(/[^a-z0-9\s]/gi, '')
    .replace(/\s/g, ' ');

const comparable = (text: string, matchMode: string): string => inCaseOf(strip(text), matchMode);

/** Each letter is one place, with its accent. */
export const copyTarget = (english: unknown): string => normalizeLearnSentenceDisplayText(english).normalize('NFC');

function isCopyCharMatched(typed: string | undefined, target: string | undefined, matchMode: string): boolean {
  if (typed === undefined || target === undefined) return false;
  return (
    (isBlank(typed) && isBlank(target)) ||
    inCaseOf(withoutAccents(typed), matchMode) === inCaseOf(withoutAccents(target), matchMode)
  );
}

export const isCopyComplete = (text: string, target: string, matchMode: string): boolean =>
  comparable(text, matchMode) === comparable(target, matchMode);

/**
 * The typed letters laid over the reference; null when they don't fit in. Punctuation comes as soon as the typing reaches
 * it, but never back after a Backspace.
 */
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
    // Behind punctuation a blank may be left out, or stand for the hyphen of "check-in".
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

/** Places where either text has something else than the reference. */
function differences(texts: readonly string[], target: string, matchMode: string): number[] {
  const places = Math.max(...texts.map(({ length }) => length));
  return Array.from({ length: places }, (_, place) => place).filter((place) =>
    texts.some((text) => text[place] !== undefined && !isCopyCharMatched(text[place], target[place], matchMode)),
  );
}

/** Letters of the reference that are typed wrong: the accuracy counts these, not places. */
function wrongLetters(text: string, target: string, matchMode: string): number[] {
  const [typed, expected] = [comparable(text, matchMode), comparable(target, matchMode)];
  let letter = -1;
  return [...expected].flatMap((character, place) => {
    if (character === ' ') return [];
    letter += 1;
    return typed[place] !== undefined && typed[place] !== character ? [letter] : [];
  });
}

/** How much of a text the learner typed: punctuation, and the blank after it, come and go by themselves. */
export const typedLength = (text: string): number => text.replace(/[^a-z0-9\s]+\s?/gi, '').length;

type Change = { previous: string; answer: string; target: string };

const addSlips = (known: Slips, { previous, answer, target }: Change, matchMode: string): Slips => ({
  mistyped: union(known.mistyped, differences([previous, answer], target, matchMode)),
  mistypedLetters: union(known.mistypedLetters, wrongLetters(answer, target, matchMode)),
});

/** By another rule for capitals, only what was wrong all the same still counts. */
export const forgiveCapitals = (question: Question): Question => ({
  ...question,
  copied: question.copied && { ...question.copied, ...question.copied.inAnyCase },
});

const countLetters = (text: string): number => strip(text).replace(/\s/g, '').length;

type Typed = { text: string; matchMode: string };

export function typeCopy(question: Question, { text, matchMode }: Typed): Question {
  const target = question.words[0] ?? '';
  const previous = question.texts[0] ?? '';
  // A phone's keyboard sets a blank behind each word of its list, or before it, and the learner one more.
  const typed = strip(text).trimStart().replace(/ +/g, ' ');
  // A keyboard in the middle of a word has a text without the punctuation that came by itself: shorter, and yet typed.
  const added = countLetters(text) - countLetters(previous);
  const isDeleting = added < 0 || (added === 0 && text.length < previous.length);
  const bare = buildAutoPunctuatedCopyText(typed, target, false);
  // Behind a wrong letter no punctuation comes by itself: the next Backspace would take that, and leave the letter.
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
    texts: [answer],
    copied: {
      ...copied,
      ...addSlips(copied, change, matchMode),
      inAnyCase: addSlips(copied.inAnyCase, change, 'ignoreCase'),
      refusedAt: isLonger ? null : copied.refusedAt,
    },
  };
}

/** Letters that were ever wrong count, corrected or not. */
export function copyAccuracy({ words, copied }: Question): number {
  const letters = countLetters(words[0] ?? '');
  if (!letters) return 1;
  const wrong = Math.min(letters, copied?.mistypedLetters.length ?? 0);
  return wholePercent((letters - wrong) / letters) / 100;
}

export type CopyMetrics = { speedCpm: number; accuracy: number };

export function copyMetrics(question: Question, now: number): CopyMetrics {
  const units = strip(question.texts[0] ?? '').length;
  const minutes = Math.max((now - question.startedAt) / 60_000, 1 / 60);
  return { speedCpm: Math.round(units / minutes), accuracy: wholePercent(copyAccuracy(question)) };
}

export type CopyMark = 'refused' | 'wrong' | 'corrected' | 'right' | 'caret' | 'pending';

/** The first letter that isn't the reference's: one too many, and all behind it are wrong too. */
export function findSlip({ texts, words }: Question, matchMode: string): { typed: string; expected: string } | null {
  const [text = ''] = texts;
  const [target = ''] = words;
  const place = Array.from(text).findIndex((typed, at) => !isCopyCharMatched(typed, target[at], matchMode));
  return place < 0 ? null : { typed: text[place]!, expected: target[place] ?? '' };
}

/** How a place of the reference looks. */
export function copyMark({ texts, words, copied }: Question, place: number, matchMode: string): CopyMark {
  const text = texts[0] ?? '';
  if (copied?.refusedAt === place) return 'refused';
  if (place === text.length) return 'caret';
  if (place > text.length) return 'pending';
  if (!isCopyCharMatched(text[place], words[0]?.[place], matchMode)) return 'wrong';
  return copied?.mistyped.includes(place) ? 'corrected' : 'right';
}
