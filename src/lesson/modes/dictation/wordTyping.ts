import { isWithin } from '@/study/machine';
import { isGradable, isSameAnswer } from '../../engine/compareAnswers';
import type { Left, Typed, TypingStep } from '../../engine/mode';
import {
  findFirstEmptyOpenWord,
  findNextOpenWord,
  findPreviousOpenWord,
  focusWord,
  isOneField,
  isOpenWord,
  type Question,
  replaceAt,
} from '../../engine/question';
import { isNumberAsHeard, isNumberBegun, isOfNumber } from './heardNumbers';

// Decides when a dictated word is finished, and which word's field comes next.

declare module '../../engine/question' {
  interface Question {
    /** When Space last ended a word: some keyboards then also send the space as text. */
    spacePressedAt?: number;
    /** Where the learner typed spaces in a field. The field's text is stored without them. */
    spaces?: { word: number; errorCount: number; at: readonly number[] };
    /** Letters typed before the focus reached their word's field, by the word's index; `at` is the time of the last. */
    early?: { letters: Readonly<Record<number, string>>; at: number };
  }
}

/** A space that arrives as text this soon after the key is the same key press. */
const SAME_SPACE_MS = 120;

const CLOSING_MARKS = /[.,!?;:，。！？；：、]+$/;

/** Removes typed spaces, unless the right answer has spaces or digits: "6:30" can be typed as "six thirty". */
const normalizeTypedWordText = (text: string, expected: string): string =>
  text
    .replaceAll('\u200B', '')
    .split(/\s+/)
    .filter(Boolean)
    .join(/[\s\d]/.test(expected) ? ' ' : '');

function normalizeCommittedWordText(text: string, expected: string): string {
  const typed = normalizeTypedWordText(text, expected);
  const ending = expected.trim();
  return !ending || CLOSING_MARKS.test(ending) ? typed : typed.replace(CLOSING_MARKS, '');
}

const stay = (question: Question): TypingStep => ({ question, submitsIn: null });
const submitting = (question: Question): TypingStep => ({ question, submitsIn: 0 });

/** After a miss only the wrong words have to be typed again; the right ones stay filled in. */
const isAsked = (question: Question, word: number): boolean =>
  isOpenWord(question, word) && (!question.errorCount || question.wrongWords.some((wrong) => wrong.word === word));

const findAskedWord = (question: Question, from: number): number =>
  question.words.findIndex((_, word) => word >= from && isAsked(question, word));

/** Index of the word that the learner types next; -1 if there is none. */
function nextWord(question: Question, after: number, goesRound: boolean): number {
  if (question.errorCount) return findAskedWord(question, after + 1);
  const next = goesRound ? findNextOpenWord(question, after + 1) : -1;
  return next < 0 ? findFirstEmptyOpenWord(question) : next;
}

function filledInBefore(question: Question, word: number): number[] {
  const last = question.words.findLastIndex((_, place) => place < word && isAsked(question, place));
  return placesFrom(question, last + 1, word);
}

function filledInAfter(question: Question, word: number): number[] {
  const next = findAskedWord(question, word + 1);
  return placesFrom(question, word + 1, next < 0 ? question.words.length : next);
}

const placesFrom = ({ words }: Question, start: number, end: number): number[] =>
  [...words.keys()].slice(start, end).filter((place) => isGradable(words[place]));

const textOf = ({ words }: Question, places: readonly number[]): string => places.map((place) => words[place]).join('');

/** All endings of the given words, for example "LiBai" and "Bai" for "Li Bai". */
const endingsOf = (question: Question, places: readonly number[]): string[] =>
  places.map((_, start) => textOf(question, places.slice(start)));

const isOneOf = (question: Question, places: readonly number[], text: string): boolean =>
  places.some((place) => isSameAnswer(question.words[place], text, '') || isOfNumber(question, place, text));

const spacesIn = ({ spaces, errorCount }: Question, word: number): readonly number[] =>
  spaces?.word === word && spaces.errorCount === errorCount ? spaces.at : [];

/** The part of a field's text that belongs to its word, if several words were typed. */
function ownPart(question: Question, word: number): string {
  const text = (question.wordInputs[word] ?? '').trim();
  const ends = spacesIn(question, word).filter((end) => end < text.length);
  if (!ends.length) return text;
  const parts = [0, ...ends].map((start, place) => text.slice(start, ends[place]));
  const before = filledInBefore(question, word);
  const after = filledInAfter(question, word);
  // Looks for the field's word together with its neighbours, because the sentence can contain it twice.
  const own = parts.find(
    (part, place) =>
      isSameAnswer(question.words[word], part, '') &&
      (!place || isOneOf(question, before, parts[place - 1]!)) &&
      (place === parts.length - 1 || isOneOf(question, after, parts[place + 1]!)),
  );
  if (own !== undefined) return own;
  const first = parts.findLastIndex((part) => isOneOf(question, before, part)) + 1;
  const next = parts.findIndex((part, place) => place > first && isOneOf(question, after, part));
  return parts.slice(first, next < 0 ? undefined : next).join(' ');
}

/** Adds a hyphen or apostrophe where the learner typed a space: "check" becomes "check-" for "check-in". Else null. */
function withHyphenOrApostrophe(text: string, expected: string): string | null {
  const signs = [...expected.matchAll(/\b-\b|^o['’]/gi)].map(({ index, 0: found }) => index + found.length - 1);
  const sign = signs.find((place) => isSameAnswer(expected.slice(0, place), text, ''));
  return sign === undefined ? null : text + expected[sign];
}

function commitWord(question: Question, word: number, useSpaceSubmit: boolean): TypingStep {
  const expected = question.words[word] ?? '';
  const text = normalizeCommittedWordText(question.wordInputs[word] ?? '', expected);
  const begun = withHyphenOrApostrophe(text, expected);
  if (begun) return stay(focusWord({ ...question, wordInputs: replaceAt(question.wordInputs, word, begun) }, word));
  if (isNumberBegun(question, word, text)) {
    return stay(focusWord({ ...question, wordInputs: replaceAt(question.wordInputs, word, `${text} `) }, word));
  }
  const before = filledInBefore(question, word);
  if (!text && before.length > 0 && question.spaces?.word !== word) {
    // Ignores the first space in a field, since it may be meant for the word before, which the app filled in.
    return stay(focusWord({ ...question, spaces: { word, errorCount: question.errorCount, at: [] } }, word));
  }
  // After a mistake, many learners type the whole sentence again: ignores the words that were right.
  const after = useSpaceSubmit && question.errorCount ? filledInAfter(question, word) : [];
  const isNeighbour =
    isOneOf(question, [...before, ...after], text) ||
    endingsOf(question, before).some((ending) => isSameAnswer(ending, text, ''));
  if (isNeighbour && !isSameAnswer(expected, text, '')) {
    return stay(focusWord({ ...question, wordInputs: replaceAt(question.wordInputs, word, '') }, word));
  }
  const committed = { ...question, wordInputs: replaceAt(question.wordInputs, word, text) };
  const next = nextWord(committed, word, true);
  if (next < 0 && useSpaceSubmit) return submitting(committed);
  if (next >= 0) return stay(focusWord(committed, next));
  const at = [...spacesIn(question, word).filter((end) => end < text.length), text.length];
  return stay(focusWord({ ...committed, spaces: { word, errorCount: question.errorCount, at } }, word));
}

function goBack(question: Question, word: number): TypingStep {
  const before = findPreviousOpenWord(question, word);
  return stay(before < 0 ? question : focusWord(question, before));
}

const leaveOneField = (question: Question, useSpaceSubmit: boolean): TypingStep =>
  useSpaceSubmit ? submitting(question) : stay(question);

/** On phones the focus moves late: the next word's first letters still arrive in the previous field. */
function lettersOfNextWord({ wordInputs, activeWordIndex }: Question, word: number, text: string): string {
  const left = wordInputs[word];
  if (word === activeWordIndex || !left || !text.startsWith(left)) return '';
  const added = text.slice(left.length).trimStart();
  return /\s/.test(added) ? '' : added;
}

const EARLY_LETTERS_MS = 500;

function restoreOverwrittenLetters(
  question: Question,
  { word, text, now }: Typed,
): { question: Question; text: string } {
  const { early } = question;
  const letters = early?.letters[word];
  if (!letters) return { question, text };
  const isThere = text.startsWith(letters) || letters.startsWith(text);
  if (isThere || !isWithin(EARLY_LETTERS_MS, early.at, now))
    return { question: { ...question, early: { ...early, letters: { ...early.letters, [word]: '' } } }, text };
  const place = [...text].findIndex((letter, index) => letter !== letters[index]); // the keyboard can have kept some
  return { question: { ...question, early: { ...early, at: now } }, text: letters + text.slice(place) };
}

const wordsOf = (text: string): string[] => text.split(/\s+/).filter(isGradable);

/** Whether a space was typed inside a word, while no empty field follows for the rest of it. */
function isSpaceByMistake(question: Question, word: number, text: string): boolean {
  const isSpaceAlone = text.replace(/\s/g, '') === question.wordInputs[word]?.replace(/\s/g, '');
  return isSpaceAlone && question.wordInputs[findNextOpenWord(question, word + 1)] !== '';
}

/** Puts words that arrived together, for example by voice input, into their own fields. */
function typeTogether(question: Question, typed: Typed, [first = '', ...others]: readonly string[]): Question {
  const { word, now } = typed;
  const wordInputs = replaceAt(question.wordInputs, word, normalizeTypedWordText(first, question.words[word]!));
  const entered = { ...question, wordInputs, activeWordIndex: word };
  const [next, ...rest] = others;
  if (next === undefined) {
    // Remembers this word in `early`, to restore it if the keyboard overwrites it with the letters typed next.
    return { ...entered, early: { letters: { ...question.early?.letters, [word]: wordInputs[word]! }, at: now } };
  }
  const { question: left } = commitWord(entered, word, false);
  const { activeWordIndex } = left;
  const held = activeWordIndex === word ? left.wordInputs[word] : ''; // "seven" of "seven o'clock"
  return typeTogether(left, { ...typed, word: activeWordIndex }, [held + next, ...rest]);
}

/** Keeps only the remembered spaces that are still inside the text, after the learner has deleted some of it. */
function spacesLeft(texts: readonly string[], { spaces }: Question): Question['spaces'] {
  return spaces && { ...spaces, at: spaces.at.filter((end) => end <= (texts[spaces.word] ?? '').length) };
}

export function typeWord(before: Question, typed: Typed): TypingStep {
  const { word, now } = typed;
  const { useSpaceSubmit } = typed.settings;
  const { question, text } = restoreOverwrittenLetters(before, typed);
  const expected = question.words[word];
  if (expected === undefined || question.skipWordMask[word]) return stay(question);
  const wordInputs = replaceAt(question.wordInputs, word, normalizeTypedWordText(text, expected));
  const isEcho = isWithin(SAME_SPACE_MS, question.spacePressedAt ?? 0, now);
  const endsWithSpace = /\s\u200B*$/.test(text);
  if (endsWithSpace && isEcho) return stay(question);
  const isOneWord =
    isOneField(question) || lettersOfNextWord(question, word, text) || isSpaceByMistake(question, word, text);
  const together = isOneWord ? [] : wordsOf(text);
  if (together.length > 1) {
    const entered = typeTogether(question, typed, together);
    return endsWithSpace ? commitWord(entered, entered.activeWordIndex, useSpaceSubmit) : stay(entered);
  }
  if (endsWithSpace) {
    const left = { ...question, wordInputs };
    return isOneField(question) ? leaveOneField(left, useSpaceSubmit) : commitWord(left, word, useSpaceSubmit);
  }
  const letters = lettersOfNextWord(question, word, text);
  if (letters) {
    const { activeWordIndex } = question;
    const begun = question.wordInputs[activeWordIndex] ?? '';
    const begins = letters.startsWith(begun) ? letters : begun + letters;
    const early = { letters: { ...question.early?.letters, [activeWordIndex]: begins }, at: now };
    return stay({ ...question, wordInputs: replaceAt(question.wordInputs, activeWordIndex, begins), early });
  }
  // Some keyboards report a Backspace in an empty field only as another empty text.
  const isBackspace = !text && !question.wordInputs[word] && !isOneField(question);
  if (isBackspace) return isEcho ? stay(question) : goBack(question, word);
  const isSame = wordInputs === question.wordInputs && word === question.activeWordIndex;
  return stay(
    isSame ? question : { ...question, wordInputs, spaces: spacesLeft(wordInputs, question), activeWordIndex: word },
  );
}

export function leaveTypedWord(question: Question, { word, key, now, settings }: Left): TypingStep {
  const { useSpaceSubmit } = settings;
  switch (key) {
    case 'Backspace':
      return goBack(question, word);
    case 'Space': {
      const left = { ...question, spacePressedAt: now };
      const hasTypedAhead = Boolean(question.early?.letters[question.activeWordIndex]);
      const ended = hasTypedAhead ? question.activeWordIndex : word;
      return isOneField(question) ? leaveOneField(left, useSpaceSubmit) : commitWord(left, ended, useSpaceSubmit);
    }
    case 'Enter': {
      const next = isOneField(question) ? -1 : nextWord(question, word, false);
      return next < 0 ? submitting(question) : stay(focusWord(question, next));
    }
  }
}

/** What the learner typed for this word, without neighbouring words that the app had filled in. */
export function typedWord(question: Question, word: number, matchMode: string): string {
  const [expected, text] = [question.words[word] ?? '', question.wordInputs[word] ?? ''];
  const after = textOf(question, filledInAfter(question, word));
  const isHeard = ['', ...endingsOf(question, filledInBefore(question, word))].some(
    (before) =>
      isSameAnswer(before + expected, text, matchMode) || isSameAnswer(before + expected + after, text, matchMode),
  );
  const own = isHeard ? expected : ownPart(question, word);
  return isNumberAsHeard(question, word, own) ? expected : own;
}

/** Indexes of the words that were typed wrong or not at all. */
export const findWrongWords = (question: Question, matchMode: string): number[] =>
  question.words.flatMap((expected, word) =>
    isOpenWord(question, word) && !isSameAnswer(expected, typedWord(question, word, matchMode), matchMode)
      ? [word]
      : [],
  );
