/*
 * Builds a lesson that tests can drive without a screen, a real clock or chance. One closure holds
 * the lesson, settings, time, collected effects and mastered keys, and the learner's methods work
 * on these. What the learner does goes through `send`, which steps the lesson and keeps the
 * result. Time moves only through `wait`, and `take` hands out the effects collected since it was
 * last called.
 */
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { type Item, preparedItems } from '@/study/content/items';
import {
  type Lesson,
  type LessonEffect,
  type LessonEvent,
  type LessonPlace,
  type LessonSettings,
  startLesson,
  stepLesson,
} from './engine/lesson';
import { modes } from './modes';

export const place = {
  courseId: 'Text1',
  coursePackId: '1',
  courseMode: 'sentenceMode',
  courseTitle: '',
  coursePackName: '',
  courseContent: '',
  isReview: false,
} as const;

/** Fixed settings, so that the tests don't depend on the app's defaults. */
export const testSettings: LessonSettings = {
  ...DEFAULT_BOOK_SETTINGS,
  autoPlayEnglish: true,
  autoPlaySound: true,
  autoNextQuestion: false,
  autoShowAnswer: true,
  matchMode: 'ignoreCase',
  useSpaceSubmit: false,
  skipInput: true,
  skipArabicNumeral: true,
};

/** A lesson for tests, with functions for what a learner does. */
export function openLesson(
  sentences: readonly string[],
  mode: PracticeMode = 'dictation',
  changed: Partial<LessonSettings> = {},
  elsewhere: Partial<LessonPlace> = {},
) {
  // A fresh object, because `change` writes into it; the shared `testSettings` must stay the same
  // for other tests.
  const settings = { ...testSettings, ...changed };
  let now = 1_000_000;
  let lesson: Lesson = startLesson({ place: { ...place, ...elsewhere }, mode: modes[mode], now });
  let effects: LessonEffect[] = [];
  const mastered = new Set<string>();
  const learner = {
    // A getter, since `send` replaces the lesson at each step; a plain property would keep showing
    // the first one.
    get lesson() {
      return lesson;
    },
    get question() {
      return lesson.question;
    },
    send(event: LessonEvent) {
      const isMastered = ({ key }: Item) => mastered.has(key);
      // `effects` is handed over to be filled by the step, and `random` gives 0, so that the same
      // events lead to the same lesson.
      lesson = stepLesson(lesson, event, { now, random: () => 0, effects, settings, isMastered });
      return learner;
    },
    master() {
      mastered.add(lesson.question.itemKey);
      return learner;
    },
    type(...texts: string[]) {
      // The position of a text is the index of its word, and an empty text skips that word:
      // `type('', 'am')` types only into word 1.
      texts.forEach((text, word) => text && learner.send({ type: 'typed', word, text }));
      return learner;
    },
    /** Types the words one after the other, with the space bar between them. */
    typeSentence(...words: string[]) {
      for (const [place, text] of words.entries()) {
        // Read anew in each round, because leaving a word can change which one is active.
        const { activeWordIndex: word, wordInputs } = lesson.question;
        // A 'typed' event carries the whole text of the field, so the new letters are put after
        // those already there.
        if (text) learner.send({ type: 'typed', word, text: `${wordInputs[word]}${text}` });
        // The space bar comes between words only: two words give one 'wordLeft', and the last word
        // stays active. The wait lets an event that falls due within 200 ms happen before the next
        // word.
        if (place < words.length - 1) learner.send({ type: 'wordLeft', word, key: 'Space' }).wait(200);
      }
      return learner;
    },
    change(chosen: Partial<LessonSettings>) {
      Object.assign(settings, chosen);
      return learner;
    },
    wait(ms: number) {
      now += ms;
      const { due } = lesson;
      // Sends at most one event per call. If that step plans another one, it needs a further
      // `wait`, even if its time has already come.
      if (due && due.at <= now) learner.send(due.event);
      return learner;
    },
    take: (): string[] => {
      const names = effects.map((effect) => ('name' in effect ? effect.name : effect.type));
      // Starts a new list, so that each effect is reported by one `take` only.
      effects = [];
      return names;
    },
  };
  const items = preparedItems(
    sentences.map((english) => ({ english, chinese: '某', id: english })),
    place.courseId,
  );
  // Effects of these two opening steps, if there are any, are part of what the first `take`
  // returns.
  return learner.send({ type: 'itemsArrived', items }).send({ type: 'answersRestored', answers: {} });
}
