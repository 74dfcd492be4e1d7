import { isWithin } from '@/study/machine';
import { isGradable, isSameAnswer } from '../../engine/compareAnswers';
import type { Left, Typed, TypingStep } from '../../engine/mode';
import {
  findEmptyWord,
  findOpenWord,
  findOpenWordBefore,
  focusWord,
  isOneField,
  isOpenWord,
  type Question,
  replaceAt,
} from '../../engine/question';
import { isNumberAsHeard, isNumberBegun, isOfNumber } from './heardNumbers';

// In dictation each word has its own field. This file cleans up typed text, and decides when a word is finished and
// which field comes next.

declare module '../../engine/question' {
  interface Question {
    /** When the space bar last ended a word. Some keyboards then also send the blank as text, which is ignored. */
    spacePressedAt?: number;
    /**
     * Where the learner typed spaces in a word's field. They separate the words if several were typed into that field.
     */
    blanks?: { word: number; misses: number; at: readonly number[] };
    /**
     * Letters that a fast learner typed before the focus reached their word's field, by the index of that word. `at`:
     * when they last changed.
     */
    early?: { letters: Readonly<Record<number, string>>; at: number };
  }
}

/** A blank that arrives as text this soon after the space key is the same key press. */
const SAME_SPACE_MS = 120;

const CLOSING_MARKS = /[.,!?;:，。！？；：、]+$/;

/** Removes blanks, unless the expected text has some or is a number, which may be typed as several words. */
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
  isOpenWord(question, word) && (!question.misses || question.wrongWords.some((wrong) => wrong.word === word));

const findAskedWord = (question: Question, from: number): number =>
  question.words.findIndex((_, word) => word >= from && isAsked(question, word));

/**
 * Index of the word that the learner types next; -1 if there is none. After a wrong answer, only wrong words are typed
 * again.
 */
function nextWord(question: Question, after: number, goesRound: boolean): number {
  if (question.misses) return findAskedWord(question, after + 1);
  const next = goesRound ? findOpenWord(question, after + 1) : -1;
  return next < 0 ? findEmptyWord(question) : next;
}

// Some learners also type the words that are filled in already. The next two functions find the filled-in words before
// and after a field.

function givenBefore(question: Question, word: number): number[] {
  const last = question.words.findLastIndex((_, place) => place < word && isAsked(question, place));
  return placesFrom(question, last + 1, word);
}

function givenAfter(question: Question, word: number): number[] {
  const next = findAskedWord(question, word + 1);
  return placesFrom(question, word + 1, next < 0 ? question.words.length : next);
}

const placesFrom = ({ words }: Question, start: number, end: number): number[] =>
  [...words.keys()].slice(start, end).filter((place) => isGradable(words[place]));

const textOf = ({ words }: Question, places: readonly number[]): string => places.map((place) => words[place]).join('');

/**
 * The texts that learners may type before a field's own word, although the app has filled them in: "LiBai" or "Bai" if
 * "Li Bai" stands before the field.
 */
const endingsOf = (question: Question, places: readonly number[]): string[] =>
  places.map((_, start) => textOf(question, places.slice(start)));

const isOneOf = (question: Question, given: readonly number[], text: string): boolean =>
  given.some((place) => isSameAnswer(question.words[place], text, '') || isOfNumber(question, place, text));

const blanksIn = ({ blanks, misses }: Question, word: number): readonly number[] =>
  blanks?.word === word && blanks.misses === misses ? blanks.at : [];

/**
 * Returns the part of the field's text that was meant for this word, because a learner may type several words into the
 * last field.
 */
function ownPart(question: Question, word: number): string {
  const text = (question.texts[word] ?? '').trim();
  const ends = blanksIn(question, word).filter((end) => end < text.length);
  if (!ends.length) return text;
  const parts = [0, ...ends].map((start, place) => text.slice(start, ends[place]));
  const before = givenBefore(question, word);
  const after = givenAfter(question, word);
  // Finds the typed part that is this word and has the right words before and after it, because a sentence may contain
  // the same word twice.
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

/**
 * "check in" and "o clock", typed as two words, are right for "check-in" and "o'clock". Returns the text with the
 * hyphen or apostrophe in place of the blank; null for other words.
 */
function withSignForBlank(text: string, expected: string): string | null {
  const signs = [...expected.matchAll(/\b-\b|^o['’]/gi)].map(({ index, 0: found }) => index + found.length - 1);
  const sign = signs.find((place) => isSameAnswer(expected.slice(0, place), text, ''));
  return sign === undefined ? null : text + expected[sign];
}

function commitWord(question: Question, word: number, useSpaceSubmit: boolean): TypingStep {
  const expected = question.words[word] ?? '';
  const text = normalizeCommittedWordText(question.texts[word] ?? '', expected);
  const begun = withSignForBlank(text, expected);
  if (begun) return stay(focusWord({ ...question, texts: replaceAt(question.texts, word, begun) }, word));
  if (isNumberBegun(question, word, text)) {
    return stay(focusWord({ ...question, texts: replaceAt(question.texts, word, `${text} `) }, word));
  }
  const before = givenBefore(question, word);
  if (!text && before.length > 0 && question.blanks?.word !== word) {
    // The first space in an empty field after a filled-in word is ignored: in "only 180 yuan", a learner may press
    // Space to pass the 180.
    return stay(focusWord({ ...question, blanks: { word, misses: question.misses, at: [] } }, word));
  }
  // When learners correct a wrong word, they may type on through the words after it that the app has filled in.
  const after = useSpaceSubmit && question.misses ? givenAfter(question, word) : [];
  const isGiven =
    isOneOf(question, [...before, ...after], text) ||
    endingsOf(question, before).some((ending) => isSameAnswer(ending, text, ''));
  if (isGiven && !isSameAnswer(expected, text, '')) {
    // In "Gate 12 is" the 12 is filled in. A learner who types it anyway does so in the field of "is", which is emptied
    // again.
    return stay(focusWord({ ...question, texts: replaceAt(question.texts, word, '') }, word));
  }
  const committed = { ...question, texts: replaceAt(question.texts, word, text) };
  const next = nextWord(committed, word, true);
  if (next < 0 && useSpaceSubmit) return submitting(committed);
  if (next >= 0) return stay(focusWord(committed, next));
  const at = [...blanksIn(question, word).filter((end) => end < text.length), text.length];
  return stay(focusWord({ ...committed, blanks: { word, misses: question.misses, at } }, word));
}

function goBack(question: Question, word: number): TypingStep {
  const before = findOpenWordBefore(question, word);
  return stay(before < 0 ? question : focusWord(question, before));
}

const leaveOneField = (question: Question, useSpaceSubmit: boolean): TypingStep =>
  useSpaceSubmit ? submitting(question) : stay(question);

/**
 * On a phone the focus moves only a moment after a space, so a fast learner's next letters still arrive in the previous
 * word's field. Returns these letters.
 */
function lettersAfterBlank({ texts, activeWord }: Question, word: number, text: string): string {
  const left = texts[word];
  if (word === activeWord || !left || !text.startsWith(left)) return '';
  const added = text.slice(left.length).trimStart();
  return /\s/.test(added) ? '' : added;
}

/** For how long `addEarlyLetters` puts back letters that the keyboard has overwritten. */
const EARLY_LETTERS_MS = 500;

/**
 * Restores letters that a fast learner typed before the focus reached this word's field, if the keyboard has
 * overwritten them.
 */
function addEarlyLetters(question: Question, { word, text, now }: Typed): { question: Question; text: string } {
  const { early } = question;
  const letters = early?.letters[word];
  if (!letters) return { question, text };
  const isThere = text.startsWith(letters) || letters.startsWith(text);
  if (isThere || !isWithin(EARLY_LETTERS_MS, early.at, now))
    return { question: { ...question, early: { ...early, letters: { ...early.letters, [word]: '' } } }, text };
  const place = [...text].findIndex((letter, index) => letter !== letters[index]); // the keyboard may have kept some
  return { question: { ...question, early: { ...early, at: now } }, text: letters + text.slice(place) };
}

const wordsOf = (text: string): string[] => text.split(/\s+/).filter(isGradable);

/**
 * Several words arrived at once: by voice input, by pasting, or from a keyboard that adds blanks by itself. Each is put
 * into its own field.
 */
function typeTogether(question: Question, typed: Typed, [first = '', ...others]: readonly string[]): Question {
  const { word, now } = typed;
  const texts = replaceAt(question.texts, word, normalizeTypedWordText(first, question.words[word]!));
  const entered = { ...question, texts, activeWord: word };
  const [next, ...rest] = others;
  if (next === undefined) {
    // The keyboard may overwrite the field once more without this word. `early` remembers the word, so that the app can
    // add it again.
    return { ...entered, early: { letters: { ...question.early?.letters, [word]: texts[word]! }, at: now } };
  }
  const { question: left } = commitWord(entered, word, false);
  const { activeWord } = left;
  const held = activeWord === word ? left.texts[word] : ''; // "seven" of "seven o'clock"
  return typeTogether(left, { ...typed, word: activeWord }, [held + next, ...rest]);
}

/** Keeps only the positions of spaces that are still within the text, after letters were deleted. */
function blanksLeft(texts: readonly string[], { blanks }: Question): Question['blanks'] {
  return blanks && { ...blanks, at: blanks.at.filter((end) => end <= (texts[blanks.word] ?? '').length) };
}

export function typeWord(before: Question, typed: Typed): TypingStep {
  const { word, now } = typed;
  const { useSpaceSubmit } = typed.settings;
  const { question, text } = addEarlyLetters(before, typed);
  const expected = question.words[word];
  if (expected === undefined || question.skipped[word]) return stay(question);
  const texts = replaceAt(question.texts, word, normalizeTypedWordText(text, expected));
  const isEcho = isWithin(SAME_SPACE_MS, question.spacePressedAt ?? 0, now);
  const hasBlankBehind = /\s\u200B*$/.test(text);
  if (hasBlankBehind && isEcho) return stay(question);
  const together = isOneField(question) || lettersAfterBlank(question, word, text) ? [] : wordsOf(text);
  if (together.length > 1) {
    const entered = typeTogether(question, typed, together);
    return hasBlankBehind ? commitWord(entered, entered.activeWord, useSpaceSubmit) : stay(entered);
  }
  if (hasBlankBehind) {
    const left = { ...question, texts };
    return isOneField(question) ? leaveOneField(left, useSpaceSubmit) : commitWord(left, word, useSpaceSubmit);
  }
  const letters = lettersAfterBlank(question, word, text);
  if (letters) {
    const { activeWord } = question;
    const begun = question.texts[activeWord] ?? '';
    // The keyboard may send letters again that the app has already moved to this field: don't add them twice.
    const begins = letters.startsWith(begun) ? letters : begun + letters;
    const early = { letters: { ...question.early?.letters, [activeWord]: begins }, at: now };
    return stay({ ...question, texts: replaceAt(question.texts, activeWord, begins), early });
  }
  // An empty text in a field that was empty before: a Backspace, from a keyboard that reports only texts.
  const isBackspace = !text && !question.texts[word] && !isOneField(question);
  if (isBackspace) return isEcho ? stay(question) : goBack(question, word);
  const isSame = texts === question.texts && word === question.activeWord;
  return stay(isSame ? question : { ...question, texts, blanks: blanksLeft(texts, question), activeWord: word });
}

export function leaveTypedWord(question: Question, { word, key, now, settings }: Left): TypingStep {
  const { useSpaceSubmit } = settings;
  switch (key) {
    case 'Backspace':
      return goBack(question, word);
    case 'Space': {
      const left = { ...question, spacePressedAt: now };
      // A slow phone may report a space from the previous word's field, although the space ends the word that is being
      // typed now.
      const ended = question.early?.letters[question.activeWord] ? question.activeWord : word;
      return isOneField(question) ? leaveOneField(left, useSpaceSubmit) : commitWord(left, ended, useSpaceSubmit);
    }
    case 'Enter': {
      const next = isOneField(question) ? -1 : nextWord(question, word, false);
      return next < 0 ? submitting(question) : stay(focusWord(question, next));
    }
  }
}

/**
 * What was typed for this word, without filled-in neighbours that the learner typed as well: "page 6" gives "page" if
 * the 6 is filled in.
 */
export function typedWord(question: Question, word: number, matchMode: string): string {
  const [expected, text] = [question.words[word] ?? '', question.texts[word] ?? ''];
  const after = textOf(question, givenAfter(question, word));
  const isHeard = ['', ...endingsOf(question, givenBefore(question, word))].some(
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
