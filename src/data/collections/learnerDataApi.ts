/*
 * Exchanges settings, mastered elements, study time and course progress with the cloud's user data
 * functions. Mastered elements and course progress go through the shared collection functions with
 * version numbers, while settings travel within the request. Study time has no versions: each sync
 * first downloads the cloud's history, merges the device's into it and uploads the whole result.
 */
import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import { createUserFriendlyError } from '@/app/requests/errorWording';
import { asRecord, type JsonRecord } from '@/app/values/values';
import { joinSpans, secondsIn, type SpansByDay } from './spans';
import {
  downloadCollection,
  downloadFile,
  type SyncVersions,
  fetchCopy,
  isFileAddress,
  uploadCollection,
  uploadFile,
  type UploadOptions,
} from './collections';
import type { SkippedUpload } from './learnerBookApi';

/** Seconds of study by day, such as "2026-05-09". */
export type DayMap = Record<string, number>;
export type DayEntry = { date: string; duration: number };
export type LearningTimePayload = {
  learningTimeHistory: DayMap;
  aiTalkTimeHistory: DayMap;
  learningTimeSpans: SpansByDay;
};

/**
 * Takes a list of entries or a ready map. `[{ date: '2026-05-09', duration: '60' }]` becomes `{
 * '2026-05-09': 60 }`; entries without a date are dropped, and the last of two with the same date
 * wins. A map's values aren't converted here.
 */
const toDayMap = (history: unknown): DayMap =>
  Array.isArray(history)
    ? Object.fromEntries(
        history.flatMap((entry) => (asRecord(entry).date ? [[entry.date, Number(entry.duration) || 0]] : [])),
      )
    : (asRecord(history) as DayMap);

/**
 * Takes the larger value of each day, not the sum, so syncing the same times again adds nothing:
 * 600 in the cloud and 900 given make 900. Days found on one side only are kept.
 */
const longerTimes = (cloud: DayMap, given: DayMap): DayMap => {
  const merged = { ...cloud };
  for (const [day, seconds] of Object.entries(given))
    merged[day] = Math.max(Number(merged[day]) || 0, Number(seconds) || 0);
  return merged;
};

async function getLearningTimePayload(userId: string): Promise<LearningTimePayload> {
  const { data } = await callUserDataCloudFunction('getAllLearningTime', { userId }, { isCollection: true });
  const payload = isFileAddress(data)
    ? await downloadFile(data, '无法从云端链接下载学习时长数据', '获取学习时长同步数据链接失败')
    : data;
  if (Array.isArray(payload))
    return { learningTimeHistory: toDayMap(payload), aiTalkTimeHistory: {}, learningTimeSpans: {} };
  const { learningTimeHistory, aiTalkTimeHistory, learningTimeSpans, ...bareMap } = asRecord(payload);
  // Without either history field, the object itself is the day map, as in `{ '2026-05-09': 600 }`.
  // The spans have already been taken out of it.
  const isBareMap = learningTimeHistory === undefined && aiTalkTimeHistory === undefined;
  return {
    learningTimeHistory: toDayMap(isBareMap ? bareMap : learningTimeHistory),
    aiTalkTimeHistory: toDayMap(aiTalkTimeHistory),
    learningTimeSpans: joinSpans(learningTimeSpans),
  };
}

async function syncLearningTimeHistory(
  userId: string,
  phone: string,
  learningTime: DayMap,
  aiTalkTime: DayMap = {},
  profile: JsonRecord = {},
  learningTimeSpans: SpansByDay = {},
): Promise<unknown> {
  try {
    // Must come first: the upload holds the whole history, so if this download fails, nothing is
    // sent that would lack the cloud's days.
    const cloud = await getLearningTimePayload(userId);
    const spans = joinSpans(cloud.learningTimeSpans, learningTimeSpans);
    // Joined spans can show more study than either total. If both say 600 seconds for a day but
    // the spans add up to 1200, the day gets 1200.
    const history = longerTimes(longerTimes(cloud.learningTimeHistory, learningTime), secondsIn(spans));
    const aiTalkHistory = longerTimes(cloud.aiTalkTimeHistory, aiTalkTime);
    const body: LearningTimePayload = {
      learningTimeHistory: history,
      aiTalkTimeHistory: aiTalkHistory,
      learningTimeSpans: spans,
    };
    const { sync } = await uploadFile({ userId, phone, folder: 'learningTime', body }, (timestamp) => {
      // The random ending keeps apart two syncs of one learner within the same millisecond.
      const requestId = `lt_${userId}_${timestamp}_${Math.random().toString(36).slice(2, 8)}`;
      const sent = { userId, history, aiTalkHistory, learningTimeSpans: spans, timestamp, requestId, profile };
      return callUserDataCloudFunction('syncLearningTimeHistory', sent, { isCollection: true });
    });
    return sync.data;
  } catch (error) {
    console.error('❌ 上传学习时长历史数据失败:', error);
    throw createUserFriendlyError(error, '上传学习时长历史数据失败');
  }
}

export const learnerDataApi = {
  // Returns the reply's `data` as it came, since settings aren't a list that could be read like a
  // collection.
  getUserSettings: (userId: string, versions: SyncVersions) =>
    fetchCopy((asked) => callUserDataCloudFunction('getUserSettings', asked, { isCollection: true }), userId, versions),

  syncUserSettings: async (
    userId: string,
    settings: object,
    { timestamp, baseVersions }: SyncVersions,
  ): Promise<unknown> => {
    const sent = { userId, settings, baseVersions, timestamp };
    return (await callUserDataCloudFunction('syncUserSettings', sent, { isCollection: true })).data;
  },

  getMasteredElements: <Element>(userId: string, versions: SyncVersions) =>
    downloadCollection<Element>('masteredWord', userId, versions),

  async syncMasteredElements(
    userId: string,
    phone: string,
    elements: readonly unknown[],
    options: UploadOptions,
  ): Promise<void | SkippedUpload> {
    // The elements are given twice: as the list for the file, and as an option that
    // uploadCollection puts into the request only if the file upload reports no `acceptEncoding`.
    const upload = await uploadCollection('masteredWord', userId, phone, elements, { ...options, elements });
    // Null means that the list was empty and `allowEmpty` wasn't set.
    if (!upload) return { skipped: true, reason: 'empty-elements' };
  },

  getAllLearningTime: async (userId: string): Promise<DayEntry[]> =>
    Object.entries((await getLearningTimePayload(userId)).learningTimeHistory).map(([date, duration]) => ({
      date,
      duration,
    })),

  getLearningTimePayload,
  syncLearningTimeHistory,

  async syncAiTalkTimeHistory(userId: string, phone: string, aiTalkTime: DayMap, profile: JsonRecord = {}) {
    // The empty map adds no learning time, so the cloud's days are kept and sent back beside the
    // merged talk time.
    return syncLearningTimeHistory(userId, phone, {}, aiTalkTime, profile);
  },

  getAllCourseProgress: <Item>(userId: string, versions: SyncVersions) =>
    downloadCollection<Item>('courseProgress', userId, versions),

  async syncAllCourseProgressToCloud(
    userId: string,
    phone: string,
    progress: readonly unknown[],
    options: UploadOptions,
  ): Promise<unknown> {
    const upload = await uploadCollection('courseProgress', userId, phone, progress, options);
    // Empty progress is never uploaded; the result is then null instead of the reply's data.
    return upload && upload.sync.data;
  },
};
