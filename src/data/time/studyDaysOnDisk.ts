import { storage } from '@/app/storage';
import { readAllStored, type Stored, storedKeys } from '@/app/storage/storedValue';
import { shanghaiDay } from '@/app/values/days';
import { claimDevice } from '@/data/collections/deviceOwner';
import type { DayEntry } from '@/data/collections/learnerDataApi';
import { readStoredLearner, useLearner } from '@/data/learner/learner';
import { joinSpans, type SpansByDay } from '@/data/collections/spans';
import { historyToList, listToHistory, mergeLearningDailyTimeList } from './studyDays';

// Study time on the device. Today's seconds have a key of their own, since they are written every few seconds.

const mapKey = (learnerId: string) => (learnerId ? `@learning_daily_time_${learnerId}` : '@learning_daily_time');
const earlierKey = (learnerId: string) => `${mapKey(learnerId)}_earlier`;
const downloadedKey = (learnerId: string) => `${mapKey(learnerId)}_downloaded`;
/** Conversations with a coach count their time separately. */
export const talkDaysKey = (learnerId: string) => `@ai_talk_time_history_${learnerId}`;
const spansKey = (learnerId: string) => `learningTimeSpans_${learnerId}`;
const secondsKey = (learnerId: string, day: string) => `learningTime_${learnerId}_${day}`;

function readable(stored: Stored): unknown {
  if (stored.state === 'failed') throw stored.error;
  if (stored.state === 'damaged') console.error('初始化学习时长失败:', stored.error);
  return stored.state === 'value' ? stored.value : null;
}

type StoredDays = {
  days: readonly DayEntry[];
  spans: SpansByDay;
  /** The cloud's study time was downloaded to this device at least once. */
  wasDownloaded: boolean;
};

export async function readStudyDays(learnerId: string, now: number): Promise<StoredDays> {
  const learner = await readStoredLearner();
  // Right after a sign-out, the disk can still have the previous learner's data.
  if (learnerId && !learner && !useLearner.getState().learner) throw new Error('用户未登录');
  if (learner) await claimDevice(learner.userId);

  const everyDay = secondsKey(learnerId, '');
  const countedKeys = (await storedKeys()).filter((key) => learnerId && key.startsWith(everyDay));
  const keys = [
    mapKey(learnerId),
    earlierKey(learnerId),
    spansKey(learnerId),
    downloadedKey(learnerId),
    ...countedKeys,
  ];
  const [history, earlier, spans, wasDownloaded, ...seconds] = (await readAllStored(keys)).map(readable);
  const counted = countedKeys.map((key, index) => ({
    date: key.slice(everyDay.length),
    duration: Number(seconds[index]),
  }));
  const days = mergeLearningDailyTimeList(historyToList(history), counted);

  const pastKeys = countedKeys.filter((key) => key < secondsKey(learnerId, shanghaiDay(now)));
  if (pastKeys.length && (await writeStudyDays(learnerId, days))) await storage.multiRemove(pastKeys);
  return {
    days: mergeLearningDailyTimeList(historyToList(earlier), days),
    spans: joinSpans(spans),
    wasDownloaded: Boolean(wasDownloaded),
  };
}

export const writeStudyDays = (learnerId: string, days: readonly DayEntry[]): Promise<boolean> =>
  storage.set(mapKey(learnerId), listToHistory(days));

/** Days more than a year ago have a key of their own, so that regular saves needn't write them again. */
export const writeEarlierDays = (learnerId: string, days: readonly DayEntry[]): Promise<boolean> =>
  storage.set(earlierKey(learnerId), listToHistory(days));

export const writeWasDownloaded = (learnerId: string): Promise<boolean> => storage.set(downloadedKey(learnerId), true);

export const writeSeconds = (learnerId: string, day: string, seconds: number, spans: SpansByDay): Promise<boolean> =>
  storage.multiSet([
    [secondsKey(learnerId, day), seconds],
    [spansKey(learnerId), spans],
  ]);
