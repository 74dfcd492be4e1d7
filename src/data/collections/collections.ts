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
import type { DownloadRequest, Payload, UploadRequest } from '@/app/values/contract';
import { parseInSlices } from '@/app/values/slices';
import { asRecord, toCount } from '@/app/values/values';
import { textBody } from '@/platform/textBody';
import { listTextParts } from './saving';

// Uploads and downloads a learner's collections, each as a whole.
//
// An upload puts a JSON file into the cloud's file storage, then calls the collection's sync action. A download returns
// the collection or the address of such a file.

type Collection = {
  download(asked: Payload<DownloadRequest>): Promise<CloudFunctionResponse<DownloadRequest>>;
  upload(asked: Payload<UploadRequest>): Promise<CloudFunctionResponse<UploadRequest>>;
  fieldInFile: string;
  uploadsEmpty: 'always' | 'never' | 'ifAllowed';
  downloadFailure: string;
  uploadFailure: string;
  /** The message for the console, if it differs from `downloadFailure`. */
  downloadLog?: string;
  uploadLog?: string;
};

const COLLECTIONS = {
  mistakeBook: {
    download: (asked) => callMistakeCloudFunction('getMistakes', asked, { isCollection: true }),
    upload: (asked) => callMistakeCloudFunction('syncMistakes', asked, { isCollection: true }),
    fieldInFile: 'books',
    uploadsEmpty: 'always',
    downloadFailure: '下载错题本数据失败',
    uploadFailure: '同步错题本失败',
  },
  favoriteBook: {
    download: (asked) => callFavoriteCloudFunction('getAllFavoriteBooks', asked, { isCollection: true }),
    upload: (asked) => callFavoriteCloudFunction('syncAllFavoriteBooks', asked, { isCollection: true }),
    fieldInFile: 'books',
    uploadsEmpty: 'never',
    downloadFailure: '下载收藏本数据失败',
    uploadFailure: '同步收藏本失败',
  },
  reviewBook: {
    download: (asked) => callReviewCloudFunction('getReviews', asked, { isCollection: true }),
    upload: (asked) => callReviewCloudFunction('syncReviews', asked, { isCollection: true }),
    fieldInFile: 'books',
    uploadsEmpty: 'ifAllowed',
    downloadFailure: '下载复习本数据失败',
    uploadFailure: '同步复习本失败',
    uploadLog: '[复习本 API] 同步复习本失败',
  },
  masteredWord: {
    download: (asked) => callUserDataCloudFunction('getMasteredElements', asked, { isCollection: true }),
    upload: (asked) => callUserDataCloudFunction('syncMasteredElements', asked, { isCollection: true }),
    fieldInFile: 'masteredElements',
    uploadsEmpty: 'ifAllowed',
    downloadFailure: '下载掌握列表数据失败',
    uploadFailure: '上传掌握列表数据失败',
  },
  courseProgress: {
    download: (asked) => callUserDataCloudFunction('getAllCourseProgress', asked, { isCollection: true }),
    upload: (asked) => callUserDataCloudFunction('syncAllCourseProgress', asked, { isCollection: true }),
    fieldInFile: 'courseProgress',
    uploadsEmpty: 'never',
    downloadFailure: '无法从云端链接下载进度数据',
    downloadLog: '获取同步数据链接失败',
    uploadFailure: '上传课程进度数据失败',
  },
} satisfies Record<string, Collection>;

export type CollectionName = keyof typeof COLLECTIONS;

export const isFileAddress = (data: unknown): data is string => typeof data === 'string' && data.startsWith('http');

export async function downloadFile(address: string, failure: string, log = failure): Promise<unknown> {
  try {
    const { ok, status, text } = await request(address, { timeoutMs: COLLECTION_TIMEOUT_MS, isCollection: true });
    if (!ok) throw new Error(`HTTP ${status}`);
    return await parseInSlices(text);
  } catch (error) {
    console.error(`❌ ${log}:`, error);
    throw new Error(failure, { cause: error });
  }
}

/** The cloud has no copy yet. Any other empty list means that the learner has removed everything. */
export const NO_COPY: readonly never[] = Object.freeze([]);

export type SyncVersions = {
  /** The time of the request, which becomes the new version number. */
  timestamp: number;
  /** The version of the last sync, then those of later uploads that got no reply: the cloud may have any of them. */
  baseVersions?: readonly number[] | undefined;
  confirmedVersion?: number | undefined;
};

type Reply = {
  data: unknown;
  /** The device already has the cloud's version, so `data` is empty. */
  isUnchanged: boolean;
  /** Undefined if the services keep no version numbers. */
  version: number | undefined;
  /** The version of the last upload that the cloud has received from this device; 0 without one. */
  lastUploadVersion: number;
  /** Whether the cloud was set back to an older backup: then the device keeps entries that the cloud lacks. */
  wasCloudRestored: boolean;
};

export type Download<Item> = Omit<Reply, 'data'> & { copy: readonly Item[] };

async function copyIn<Item>(name: CollectionName, data: unknown): Promise<readonly Item[]> {
  const { fieldInFile, uploadsEmpty, downloadFailure, downloadLog }: Collection = COLLECTIONS[name];
  const copy = isFileAddress(data)
    ? asRecord(await downloadFile(data, downloadFailure, downloadLog))[fieldInFile]
    : data;
  const hasCopy = Array.isArray(copy) && (copy.length > 0 || uploadsEmpty !== 'never');
  return hasCopy ? copy : NO_COPY;
}

const MAX_REQUESTS = 3;

/** The cloud remembers this download: entries missing in the next upload count as removed. */
export async function fetchCopy(
  download: Collection['download'],
  userId: string,
  { timestamp, baseVersions, confirmedVersion }: SyncVersions,
): Promise<Reply> {
  let version = timestamp;
  for (let requests = 0; requests < MAX_REQUESTS; requests += 1) {
    const reply = await download({ userId, baseVersions, confirmedVersion, timestamp: version });
    const { data, version: cloudVersion, lastUploadVersion, isUnchanged, wasCloudRestored } = reply;
    const latest = Math.max(toCount(cloudVersion), toCount(lastUploadVersion));
    if (latest <= version) {
      return {
        data,
        isUnchanged: isUnchanged === true,
        version: cloudVersion === undefined ? undefined : version,
        lastUploadVersion: toCount(lastUploadVersion),
        wasCloudRestored: wasCloudRestored === true,
      };
    }
    version = latest + 1; // the device's clock was set back, but version numbers must grow
  }
  throw new Error('学习数据同步失败，请稍后重试');
}

export async function downloadCollection<Item>(
  name: CollectionName,
  userId: string,
  versions: SyncVersions,
): Promise<Download<Item>> {
  const { data, ...reply } = await fetchCopy(COLLECTIONS[name].download, userId, versions);
  return { ...reply, copy: await copyIn<Item>(name, data) };
}

/** Sent as the version. With another one, the cloud would take entries that the next upload lacks for removed. */
const DEVICE_KEEPS_NO_COPY = 0;

/** Reads the cloud's copy; null if the cloud still has the given version. */
export async function lookAtCollection<Item>(
  name: CollectionName,
  userId: string,
  version?: number,
): Promise<readonly Item[] | null> {
  const { data, isUnchanged } = await COLLECTIONS[name].download({
    userId,
    baseVersions: version && [version],
    confirmedVersion: undefined,
    timestamp: DEVICE_KEEPS_NO_COPY,
  });
  return isUnchanged ? null : copyIn<Item>(name, data);
}

export type Upload = {
  key: string;
  timestamp: number;
  cos: Awaited<ReturnType<typeof cosUploadFile>>;
  sync: CloudFunctionResponse<UploadRequest>;
};

export async function uploadFile(
  {
    userId,
    phone,
    folder,
    body,
    timestamp = Date.now(),
  }: { userId: string; phone: string; folder: string; body: unknown; timestamp?: number },
  callSync: (timestamp: number, cos: Upload['cos']) => Promise<CloudFunctionResponse<UploadRequest>>,
): Promise<Upload> {
  const key = `web/user/${folder}/${phone}_${timestamp}.json`;
  const cos = await cosUploadFile({ userId, key, body, timestamp, isCollection: true });
  return { key, timestamp, cos, sync: await callSync(timestamp, cos) };
}

export type UploadOptions = SyncVersions & {
  allowEmpty?: boolean;
  isFirstSync?: boolean;
  saveBeforeSync?(): Promise<void>;
  /** Also sent within the request, to services that don't read packed files. */
  elements?: readonly unknown[];
};

export async function uploadCollection(
  name: CollectionName,
  userId: string,
  phone: string,
  list: readonly unknown[],
  { timestamp, baseVersions, isFirstSync, allowEmpty = false, saveBeforeSync, elements }: UploadOptions,
): Promise<Upload | null> {
  const { upload, fieldInFile, uploadsEmpty, uploadFailure, uploadLog }: Collection = COLLECTIONS[name];
  if (!list.length && (uploadsEmpty === 'never' || (uploadsEmpty === 'ifAllowed' && !allowEmpty))) return null;
  try {
    const body = await textBody([`{${JSON.stringify(fieldInFile)}:`, ...(await listTextParts(list)), '}']);
    return await uploadFile({ userId, phone, folder: name, body, timestamp }, async (_, { acceptEncoding }) => {
      await saveBeforeSync?.();
      return upload({ userId, baseVersions, isFirstSync, elements: acceptEncoding ? undefined : elements, timestamp });
    });
  } catch (error) {
    if (!isConflict(error)) console.error(`❌ ${uploadLog ?? uploadFailure}:`, error);
    throw new Error(uploadFailure, { cause: error });
  }
}

export const isConflict = (error: unknown): boolean => error instanceof Error && statusOf(error.cause ?? error) === 409;

export async function retryAfterConflict<Result>(
  upload: () => Promise<Result>,
  downloadAndMerge: () => Promise<unknown>,
): Promise<Result> {
  try {
    return await upload();
  } catch (error) {
    if (!isConflict(error)) throw error;
    await downloadAndMerge();
    return upload();
  }
}

/** Copies that the cloud can have received although no reply came, the oldest first. */
export type UnconfirmedUploads<Copy> = readonly (readonly [version: number, copy: Copy])[];

/** The version of data found on the disk at the app's start: whether they were uploaded is unknown. */
export const EARLIER_RUN = 0;

/** Of the uploads that got no reply, returns the last one that the cloud has received. */
export function findUnconfirmed<Copy>(
  uploads: UnconfirmedUploads<Copy>,
  versions: readonly number[],
  lastUploadVersion: number,
): Copy | undefined {
  const confirmed = versions[0] ?? 0;
  return lastUploadVersion > confirmed ? uploads.findLast(([version]) => version <= lastUploadVersion)?.[1] : undefined;
}

/** The time, but always larger than the last version, even if the clock was set back. */
export const nextVersion = (versions: readonly number[]): number => Math.max(Date.now(), (versions.at(-1) ?? 0) + 1);
