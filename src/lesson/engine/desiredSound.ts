import { READ_COUNTS, READ_INTERVALS } from '@/app/settings/bookSettingRules';
import { clamp } from '@/app/values/values';
import { currentItem } from './answering';
import type { Item } from '@/study/content/items';
import { isAwake, type Lesson, type LessonSettings } from './lesson';

// What a lesson would have around it at this moment, read off its state. The same token never starts twice, another one
// or none ends it: so no word sounds over the next question, and coming back to a page doesn't say it again.

export type DesiredSound = {
  token: string;
  item: Item;
  isAnswer: boolean;
  times: number;
  gapMs: number;
  /** Its letters first, one sound after the other. */
  hasPhonics: boolean;
  /** The learner pressed the button, and hears it at once. */
  isAsked: boolean;
};

const timesOf = (loopMode: string): number => READ_COUNTS.find(({ value }) => value === loopMode)?.times ?? 2;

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
    times: timesOf(loopMode),
    gapMs: gapOf(seconds),
    hasPhonics: isAnswer && place.courseMode === 'wordMode' && !place.isReview,
    isAsked,
  };
}

/** This question and the next ones, whose recordings should be at hand. */
const LOOK_AHEAD = 3;

export const itemsToPrepare = ({ items, index, isFocused, mode }: Lesson): readonly Item[] =>
  isFocused && !mode.playsByItself ? items.slice(index, index + LOOK_AHEAD) : [];

/** Whether the time counts as studied. */
export const isStudying = (lesson: Lesson): boolean => isAwake(lesson) && lesson.stage === 'working';
