import {
  callFavoriteCloudFunction,
  callMistakeCloudFunction,
  callReviewCloudFunction,
  callUserDataCloudFunction,
  type CloudFunctionResponse,
  cosUploadFile,
} from '@/app/requests/cloudFunctions';
import { statusOf } from '@/app/requests/errorWording';
import { request, COLLECTION_TIMEOUT_MS } from '@/app/requests/request';
import { parseInSlices } from '@/app/values/slices';
import { asRecord, type JsonRecord, toCount } from '@/app/values/values';
import { textBody } from '@/platform/textBody';
import { listTexts } from './saving';

// A learner's collections are uploaded and downloaded whole. An upload puts a JSON file into the object store, then
// calls the sync action with the same timestamp. A download gets the collection itself, or the address of such a file.

type Collection = {
  call: typeof callUserDataCloudFunction;
  getAction: string;
  syncAction: string;
  /** The folder of the collection's files in the object store. */
  kind: string;
  /** The field of the uploaded JSON file that contains the collection. */
  field: string;
  /** Whether an empty collection is uploaded: always, never, or only with `allowEmpty`. */
  empty: 'always' | 'never' | 'ifAllowed';
  downloadFailure: string;
  uploadFailure: string;
  /** The log message, where it differs from what the learner reads (`downloadFailure`). */
  downloadLog?: string;
  uploadLog?: string;
};

const COLLECTIONS = {
  mistakes: {
    call: callMistakeCloudFunction,
    getAction: 'getMistakes',
    syncAction: 'syncMistakes',
    kind: 'mistakeBook',
    field: 'books',
    empty: 'always',
    downloadFailure: '下载错题本数据失败',
    uploadFailure: '同步错题本失败',
  },
  favorites: {
    call: callFavoriteCloudFunction,
    getAction: 'getAllFavoriteBooks',
    syncAction: 'syncAllFavoriteBooks',
    kind: 'favoriteBook',
    field: 'books',
    empty: 'never',
    downloadFailure: '下载收藏本数据失败',
    uploadFailure: '同步收藏本失败',
  },
  reviews: {
    call: callReviewCloudFunction,
    getAction: 'getReviews',
    syncAction: 'syncReviews',
    kind: 'reviewBook',
    field: 'books',
    empty: 'ifAllowed',
    downloadFailure: '下载复习本数据失败',
    uploadFailure: '同步复习本失败',
    uploadLog: '[复习本 API] 同步复习本失败',
  },
  mastered: {
    call: callUserDataCloudFunction,
    getAction: 'getMasteredElements',
    syncAction: 'syncMasteredElements',
    kind: 'masteredWord',
    field: 'masteredElements',
    empty: 'ifAllowed',
    downloadFailure: '下载掌握列表数据失败',
    uploadFailure: '上传掌握列表数据失败',
  },
  progress: {
    call: callUserDataCloudFunction,
    getAction: 'getAllCourseProgress',
    syncAction: 'syncAllCourseProgress',
    kind: 'courseProgress',
    field: 'courseProgress',
    empty: 'never',
    downloadFailure: '无法从云端链接下载进度数据',
    downloadLog: '获取同步数据链接失败',
    uploadFailure: '上传课程进度数据失败',
  },
} satisfies Record<string, Collection>;

export type CollectionName = keyof typeof COLLECTIONS;

export const isFileAddress = (data: unknown): data is string => typeof data === 'string' && data.startsWith('http');

/** Downloads a JSON file, without sending the learner's credentials. */
export async function downloadFile(address: string, failure: string, log = failure): Promise<unknown> {
  try {
    const { ok, status, text } = await request(address, { timeoutMs: COLLECTION_TIMEOUT_MS });
    if (!ok) throw new Error(`HTTP ${status}`);
    return await parseInSlices(text);
  } catch (error) {
    console.error(`❌ ${log}:`, error);
    throw new Error(failure, { cause: error });
  }
}

/**
 * Stands for a cloud without any copy. Compare with `===`: any other empty list means that the learner has removed
 * everything.
 */
export const NO_COPY: readonly never[] = Object.freeze([]);

export type Stamp = {
  /** When the upload or download began; also the version number (`mark`) of the copy that is exchanged. */
  time: number;
  /**
   * Each version that may be the last one that device and cloud had in common: several after an upload without a reply.
   */
  builtOn?: readonly number[] | undefined;
  /** The last version that device and cloud certainly had in common. */
  agreedOn?: number | undefined;
};

export type Download<Item> = Omit<Said, 'data'> & { copy: readonly Item[] };

/** The cloud's copy from a reply, which contains it or the address of its file. */
async function copyIn<Item>(name: CollectionName, data: unknown): Promise<readonly Item[]> {
  const { field, empty, downloadFailure, downloadLog }: Collection = COLLECTIONS[name];
  const copy = isFileAddress(data) ? asRecord(await downloadFile(data, downloadFailure, downloadLog))[field] : data;
  const hasCopy = Array.isArray(copy) && (copy.length > 0 || empty !== 'never');
  return hasCopy ? copy : NO_COPY;
}

type Call = typeof callUserDataCloudFunction;

type Said = {
  data: unknown;
  /** The device has the cloud's version already, so the reply doesn't contain it. */
  isUnchanged: boolean;
  /** The downloaded copy's version number; undefined when the services keep none. */
  mark: number | undefined;
  /** The version number of the last upload that the cloud has received from this device; 0 without one. */
  sentSince: number;
  /** The cloud was restored from an old backup: entries that are missing there weren't removed by the learner. */
  hasForgotten: boolean;
};

/**
 * How many requests a download may take. Version numbers are times and must grow: if the device's clock was set back,
 * the request is repeated with a larger number.
 */
const MOST_REQUESTS = 3;

/** Downloads a collection. The services remember from now on that this device has their copy. */
export async function takeDown(
  call: Call,
  action: string,
  userId: string,
  { time, builtOn, agreedOn }: Stamp,
): Promise<Said> {
  let asked = time;
  for (let requests = 0; requests < MOST_REQUESTS; requests += 1) {
    const reply = await call(action, { userId, builtOn, agreedOn }, asked);
    const { data, mark, sentSince, isUnchanged, hasForgotten } = reply;
    const latest = Math.max(toCount(mark), toCount(sentSince));
    if (latest <= asked) {
      return {
        data,
        isUnchanged: isUnchanged === true,
        mark: mark === undefined ? undefined : asked,
        sentSince: toCount(sentSince),
        hasForgotten: hasForgotten === true,
      };
    }
    asked = latest + 1; // with a smaller number the copy would later count as outdated
  }
  throw new Error('学习数据同步失败，请稍后重试');
}

export async function downloadCollection<Item>(
  name: CollectionName,
  userId: string,
  stamp: Stamp,
): Promise<Download<Item>> {
  const { call, getAction }: Collection = COLLECTIONS[name];
  const { data, ...said } = await takeDown(call, getAction, userId, stamp);
  return { ...said, copy: await copyIn<Item>(name, data) };
}

/** Reads the cloud's copy; null if the cloud still has the upload with the version number `mark`. */
export async function lookAtCollection<Item>(
  name: CollectionName,
  userId: string,
  mark?: number,
): Promise<readonly Item[] | null> {
  const { call, getAction }: Collection = COLLECTIONS[name];
  // With 0 as the time, the cloud doesn't count this request as a download. Otherwise entries that are missing in the
  // device's next upload would count as removed.
  const { data, isUnchanged } = await call(getAction, { userId, builtOn: mark && [mark] }, 0);
  return isUnchanged ? null : copyIn<Item>(name, data);
}

export type Upload = {
  key: string;
  timestamp: number;
  cos: Awaited<ReturnType<typeof cosUploadFile>>;
  sync: CloudFunctionResponse;
};

/**
 * Uploads a file. `announce` must call the sync action with the file's timestamp, by which the services find the file.
 */
export async function uploadFile(
  {
    userId,
    phone,
    kind,
    body,
    timestamp = Date.now(),
  }: { userId: string; phone: string; kind: string; body: unknown; timestamp?: number },
  announce: (timestamp: number) => Promise<CloudFunctionResponse>,
): Promise<Upload> {
  const key = `web/user/${kind}/${phone}_${timestamp}.json`;
  const cos = await cosUploadFile({ userId, key, body, timestamp });
  return { key, timestamp, cos, sync: await announce(timestamp) };
}

export type UploadOptions = Stamp & {
  allowEmpty?: boolean;
  /**
   * Device and cloud have no known common copy. So a merge removes nothing, and takes the larger of two counts, not
   * their sum.
   */
  isFirstMeeting?: boolean;
  /** Called after the file's upload, before the sync action: from now on the cloud may have the copy. */
  beforeSync?(): Promise<void>;
  /** Further fields for the sync action. */
  payload?: JsonRecord;
};

/** Resolves to null when the collection is empty and so isn't uploaded. */
export async function uploadCollection(
  name: CollectionName,
  userId: string,
  phone: string,
  list: readonly unknown[],
  { time, builtOn, isFirstMeeting, allowEmpty = false, beforeSync, payload = {} }: UploadOptions,
): Promise<Upload | null> {
  const { call, syncAction, kind, field, empty, uploadFailure, uploadLog }: Collection = COLLECTIONS[name];
  if (!list.length && (empty === 'never' || (empty === 'ifAllowed' && !allowEmpty))) return null;
  try {
    const body = await textBody([`{${JSON.stringify(field)}:`, ...(await listTexts(list)), '}']);
    return await uploadFile({ userId, phone, kind, body, timestamp: time }, async () => {
      await beforeSync?.();
      return call(syncAction, { userId, builtOn, isFirstMeeting, ...payload }, time);
    });
  } catch (error) {
    if (!isOutdated(error)) console.error(`❌ ${uploadLog ?? uploadFailure}:`, error);
    throw new Error(uploadFailure, { cause: error });
  }
}

/** Whether the cloud refused an upload because the upload builds on an outdated copy (status 409). */
export const isOutdated = (error: unknown): boolean => error instanceof Error && statusOf(error.cause ?? error) === 409;

/** Uploads. If the cloud refuses because it has a newer copy, downloads that one and uploads again. */
export async function sendUpToDate<Result>(
  send: () => Promise<Result>,
  bringDown: () => Promise<unknown>,
): Promise<Result> {
  try {
    return await send();
  } catch (error) {
    if (!isOutdated(error)) throw error;
    await bringDown();
    return send();
  }
}

/**
 * Uploads that the cloud may have received although no reply came: the oldest first, each with its version number.
 * Number 0 is for data that an earlier run of the app may have uploaded.
 */
export type MayBeSent<Copy> = readonly (readonly [mark: number, copy: Copy])[];

/**
 * Of the uploads without a reply, returns the last one that the cloud has received, by its version number `sentSince`.
 */
export function findSent<Copy>(
  mayBeSent: MayBeSent<Copy>,
  marks: readonly number[],
  sentSince: number,
): Copy | undefined {
  if (sentSince <= (marks[0] ?? 0)) return undefined; // the device knows of all uploads that the cloud has
  return mayBeSent.findLast(([mark]) => mark <= sentSince)?.[1];
}

/** The next version number: the time, but larger than the numbers before, also when the clock was set back. */
export const timeAfter = (marks: readonly number[]): number => Math.max(Date.now(), (marks.at(-1) ?? 0) + 1);
