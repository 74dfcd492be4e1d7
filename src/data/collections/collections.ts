import {
  callFavoriteCloudFunction,
  callMistakeCloudFunction,
  callReviewCloudFunction,
  callUserDataCloudFunction,
  type CloudFunctionResponse,
  cosUploadFile,
} from '@/app/requests/cloudFunctions';
import { request, UPLOAD_TIMEOUT_MS } from '@/app/requests/request';
import { parseInSlices } from '@/app/values/slices';
import { asRecord, type JsonRecord } from '@/app/values/values';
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
  /** Its name inside a file. */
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
    const { ok, status, text } = await request(address, { timeoutMs: UPLOAD_TIMEOUT_MS });
    if (!ok) throw new Error(`HTTP ${status}`);
    return await parseInSlices(text);
  } catch (error) {
    console.error(`❌ ${log}:`, error);
    throw new Error(failure, { cause: error });
  }
}

/** What comes down when the cloud has no copy at all: that isn't a copy from which everything was removed. */
export const NO_COPY: readonly never[] = Object.freeze([]);

/** From here on the cloud believes that this device holds the copy, unless it `onlyLooks`: then it gives no time. */
export async function downloadCollection<Item>(
  name: CollectionName,
  userId: string,
  { onlyLooks = false } = {},
): Promise<readonly Item[]> {
  const { call, getAction, field, empty, downloadFailure, downloadLog }: Collection = COLLECTIONS[name];
  const { data } = await call(getAction, { userId }, onlyLooks ? 0 : Date.now());
  const copy = isFileAddress(data) ? asRecord(await downloadFile(data, downloadFailure, downloadLog))[field] : data;
  const hasCopy = Array.isArray(copy) && (copy.length > 0 || empty !== 'never');
  return hasCopy ? copy : NO_COPY;
}

export type Upload = {
  key: string;
  timestamp: number;
  cos: Awaited<ReturnType<typeof cosUploadFile>>;
  sync: CloudFunctionResponse;
};

/** The upload protocol itself; `announce` calls the sync action with the file's own timestamp. */
export async function uploadFile(
  { userId, phone, kind, body }: { userId: string; phone: string; kind: string; body: unknown },
  announce: (timestamp: number) => Promise<CloudFunctionResponse>,
): Promise<Upload> {
  const timestamp = Date.now();
  const key = `web/user/${kind}/${phone}_${timestamp}.json`;
  const cos = await cosUploadFile({ userId, key, body, timestamp });
  return { key, timestamp, cos, sync: await announce(timestamp) };
}

export type UploadOptions = {
  allowEmpty?: boolean;
  /** Goes with the sync action. */
  payload?: JsonRecord;
};

/** Null when the collection is empty and stays here. */
export async function uploadCollection(
  name: CollectionName,
  userId: string,
  phone: string,
  list: readonly unknown[],
  { allowEmpty = false, payload = {} }: UploadOptions = {},
): Promise<Upload | null> {
  const { call, syncAction, kind, field, empty, uploadFailure, uploadLog }: Collection = COLLECTIONS[name];
  if (!list.length && (empty === 'never' || (empty === 'ifAllowed' && !allowEmpty))) return null;
  try {
    const body = await textBody([`{${JSON.stringify(field)}:`, ...(await listTexts(list)), '}']);
    return await uploadFile({ userId, phone, kind, body }, (timestamp) =>
      call(syncAction, { userId, ...payload }, timestamp),
    );
  } catch (error) {
    console.error(`❌ ${uploadLog ?? uploadFailure}:`, error);
    throw new Error(uploadFailure, { cause: error });
  }
}
