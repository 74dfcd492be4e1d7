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

// A learner's collections travel whole, all in one way. Up: a JSON file into the object store, then the collection's
// sync action with the same timestamp. Down: the collection itself, or the address of such a file.

type Collection = {
  call: typeof callUserDataCloudFunction;
  getAction: string;
  syncAction: string;
  /** The folder of its files in the object store. */
  kind: string;
  /** The collection's name inside a file. */
  field: string;
  /** An empty collection goes up always, never, or only when the caller insists. */
  empty: 'always' | 'never' | 'ifAllowed';
  downloadFailure: string;
  uploadFailure: string;
  /** What the log says, where that isn't what the learner is told. */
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

/** The JSON file behind an address, fetched without the learner's credentials. An error page is a failure. */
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

/** What comes down when the cloud has no copy at all: that isn't a copy from which everything was removed. */
export const NO_COPY: readonly never[] = Object.freeze([]);

/** The time of an exchange: it becomes the mark of the copy that device and cloud have in common afterwards. */
export type Stamp = {
  time: number;
  /** The marks of the copies that this device may hold. */
  builtOn?: readonly number[] | undefined;
  /** The mark of the last copy that device and cloud had in common for certain. */
  agreedOn?: number | undefined;
};

export type Download<Item> = Omit<Said, 'data'> & { copy: readonly Item[] };

/** The cloud's copy in a reply, wherever it lies. */
async function copyIn<Item>(name: CollectionName, data: unknown): Promise<readonly Item[]> {
  const { field, empty, downloadFailure, downloadLog }: Collection = COLLECTIONS[name];
  const copy = isFileAddress(data) ? asRecord(await downloadFile(data, downloadFailure, downloadLog))[field] : data;
  const hasCopy = Array.isArray(copy) && (copy.length > 0 || empty !== 'never');
  return hasCopy ? copy : NO_COPY;
}

type Call = typeof callUserDataCloudFunction;

type Said = {
  data: unknown;
  /** The cloud's copy is the one that this device holds already, and didn't come. */
  isUnchanged: boolean;
  /** The mark of the copy that came; undefined when these services keep no marks. */
  mark: number | undefined;
  /** The mark of the last upload that the cloud has from this device. */
  sentSince: number;
  /** The cloud goes on from a backup that is older than what both had in common: what it lacks wasn't removed. */
  hasForgotten: boolean;
};

/**
 * How often a copy is asked for at most. Each time the cloud may know a later mark: once since the clock was set back,
 * once more since a copy of this device has exchanged meanwhile. Services that give their own clock's time as a mark
 * would always know one.
 */
const MOST_REQUESTS = 3;

/** What the services say of a copy. From here on they believe that this device holds it. */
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
    asked = latest + 1; // an earlier mark would be taken for an older copy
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

/**
 * Looks at the cloud's copy without a time: so the cloud doesn't count it as held by this device. Null when it's still
 * the copy that went up with `mark`.
 */
export async function lookAtCollection<Item>(
  name: CollectionName,
  userId: string,
  mark?: number,
): Promise<readonly Item[] | null> {
  const { call, getAction }: Collection = COLLECTIONS[name];
  const { data, isUnchanged } = await call(getAction, { userId, builtOn: mark && [mark] }, 0);
  return isUnchanged ? null : copyIn<Item>(name, data);
}

export type Upload = {
  key: string;
  timestamp: number;
  cos: Awaited<ReturnType<typeof cosUploadFile>>;
  sync: CloudFunctionResponse;
};

/** The upload protocol itself; `announce` calls the sync action with the file's own timestamp. */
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
  /** Nobody knows what the list has in common with the cloud's: nothing that it lacks was removed, and no count is new. */
  isFirstMeeting?: boolean;
  /** The file has arrived; next the cloud is told to take it, and from then on it may have done so. */
  beforeSync?(): Promise<void>;
  /** Goes with the sync action. */
  payload?: JsonRecord;
};

/** Null when the collection is empty and stays here. */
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

/** The cloud has exchanged a newer copy with this device than the one that an upload was built on. */
export const isOutdated = (error: unknown): boolean => error instanceof Error && statusOf(error.cause ?? error) === 409;

/** Uploads. When that is outdated, the cloud's newer copy comes down first, and the upload is repeated. */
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
 * The copies that the cloud may have got from this device although no reply came, the oldest first. Each has the mark
 * with which it was sent. 0 stands for what the disk had at the start: the app may have sent it before a restart, or a
 * copy of the device.
 */
export type MayBeSent<Copy> = readonly (readonly [mark: number, copy: Copy])[];

/** Which of these the cloud has, when it has more than the device knows of. */
export function findSent<Copy>(
  mayBeSent: MayBeSent<Copy>,
  marks: readonly number[],
  sentSince: number,
): Copy | undefined {
  if (sentSince <= (marks[0] ?? 0)) return undefined; // the cloud has no upload that the device doesn't know of
  return mayBeSent.findLast(([mark]) => mark <= sentSince)?.[1];
}

/** The next mark: larger than those before, also when the clock was set back. */
export const timeAfter = (marks: readonly number[]): number => Math.max(Date.now(), (marks.at(-1) ?? 0) + 1);
