import { READ_COUNTS, READ_INTERVALS } from '@/app/settings/bookSettingRules';
import { clamp } from '@/app/values/values';
import { currentItem } from './answering';
import type { Item } from '@/study/content/items';
import { isAwake, type Lesson, type LessonSettings } from './lesson';

// Finds the word that should be read aloud now, from the lesson's state.

export type DesiredSound = {
  /** Changes when a word is to be read aloud, but not when the learner returns to the page. */
  token: string;
  item: Item;
  isAnswer: boolean;
  times: number;
  gapMs: number;
  /** The sounds of the word's letters are played before the word. */
  hasPhonics: boolean;
  /** The learner pressed the sound button, so the word is played without delay. */
  isAsked: boolean;
};

const getPlayTimes = (loopMode: string): number => READ_COUNTS.find(({ value }) => value === loopMode)?.times ?? 2;

const gapOf = (seconds: unknown): number =>
  clamp(Number(seconds) || 1, Math.min(...READ_INTERVALS), Math.max(...READ_INTERVALS)) * 1000;

export function desiredSound(lesson: Lesson, settings: LessonSettings): DesiredSound | null {
  const { question, stage, isFocused, isPaused, mode, place } = lesson;
  const item = currentItem(lesson);
  const isSilent =
    stage !== 'working' || !isFocused || isPaused || question.isSpoken || question.isSilenced || mode.playsByItself;
  if (!item || isSilent) return null;

  const isAnswer = question.phase === 'answer';
  const isAsked = question.timesAsked > 0;
  if (!isAsked && !(isAnswer ? settings.autoPlaySound : settings.autoPlayEnglish)) return null;
  const [loopMode, seconds] = isAnswer
    ? [settings.answerLoopMode, settings.answerAutoPlayIntervalSec]
    : [settings.loopMode, settings.autoPlayIntervalSec];
  return {
    token: `${question.number}:${question.phase}:${question.timesAsked}`,
    item,
    isAnswer,
    times: getPlayTimes(loopMode),
    gapMs: gapOf(seconds),
    hasPhonics: isAnswer && place.courseMode === 'wordMode' && !place.isReview,
    isAsked,
  };
}

/** For how many items recordings are preloaded: the current one and the next two. */
const LOOK_AHEAD = 3;

export const itemsToPrepare = ({ items, index, isFocused, mode }: Lesson): readonly Item[] =>
  isFocused && !mode.playsByItself ? items.slice(index, index + LOOK_AHEAD) : [];

/** Whether the present moment counts as study time. */
export const isStudying = (lesson: Lesson): boolean => isAwake(lesson) && lesson.stage === 'working';
