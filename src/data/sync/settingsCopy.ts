import { messageOf } from '@/app/requests/errorWording';
import {
  createDefaultLearnSettings,
  type LearnSettings,
  normalizeLearnSettings,
  SYNCED_LEARN_SETTINGS_KEY,
} from '@/app/settings/learnSettings';
import {
  announceLearnSettings,
  type LearnSettingsChange,
  readLearnSettings,
  saveSyncedSettings,
} from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { createQueue } from '@/app/values/queue';
import { asRecord, isRecord, type JsonRecord } from '@/app/values/values';
import { getInstallationId, isThisInstallation } from '@/data/learner/deviceInfo';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { findSent, isOutdated, type MayBeSent, sendUpToDate, timeAfter } from '@/data/collections/collections';
import { isEqual, mergeFields } from '@/data/collections/merge';
import { learnerDataApi } from '@/data/collections/learnerDataApi';

// Synchronises the learn settings by the rules of `collectionCopy.ts`: a download is merged with this device's changes,
// and an upload without a reply is finished first.

type Synced = {
  /** The cloud's settings after the last sync, with fields that only later versions know; null before the first. */
  document: JsonRecord | null;
  /** The installation of the app that made the last download; null while one is running. */
  downloadedBy: string | null;
  /** The last upload, until a reply has confirmed it. */
  unconfirmedUpload?: JsonRecord;
  /**
   * Each version that may be the last one that device and cloud had in common: several after an upload without a reply.
   */
  marks: readonly number[];
};

const SAVE_FAILURE = '学习设置保存失败，请检查存储空间后重试';

const newSession = () => ({
  exchanges: createQueue(),
  synced: undefined as Synced | undefined,
  mayBeSent: [] as MayBeSent<JsonRecord>,
});
/** Replaced at a sign-out. Async work that began earlier then finds another session, and stops. */
let session = newSession();

export function leaveSettings(): void {
  session = newSession();
}

const exchange = (work: (assertSameLearner: () => void) => Promise<void>): Promise<void> => {
  const here = session;
  return here.exchanges.run(() =>
    work(() => {
      if (here !== session) throw new Error('用户未登录');
    }),
  );
};

async function readDocument(): Promise<LearnSettings> {
  const document = await readLearnSettings();
  if (!document) throw new Error('学习设置读取失败，请重新打开应用后重试');
  return document;
}

/**
 * Reads the disk only at the first call: if a later write fails, as on a full disk, only memory has the latest state.
 */
async function readSynced(): Promise<Synced> {
  const here = session;
  if (here.synced) return here.synced;
  const { holder = null, unanswered, ...stored } = asRecord(await storage.get(SYNCED_LEARN_SETTINGS_KEY));
  const current = await readLearnSettings();
  if (here.synced) return here.synced;
  const synced = {
    document: null,
    marks: [],
    // Earlier versions had other names for `downloadedBy` and `unconfirmedUpload`.
    downloadedBy: holder as string | null,
    ...(isRecord(unanswered) && { unconfirmedUpload: unanswered }),
    ...stored,
  };
  Object.assign(here, { synced, mayBeSent: current ? [[0, choicesIn(current)]] : [] });
  return synced;
}

/**
 * Saves `synced`. With version numbers (`marks`), a failed write is ignored, as the cloud refuses uploads from an
 * outdated disk.
 */
async function writeSynced(synced: Synced, change?: LearnSettingsChange): Promise<void> {
  session.synced = synced;
  if (!(await saveSyncedSettings(synced, change)) && !synced.marks.length) throw new Error(SAVE_FAILURE);
}

/** Remembers the settings at the app's start, to find out later which ones the learner has changed since. */
export const loadSyncedSettings = async (): Promise<void> => void (await readSynced());

/** The fields of `value` that differ from the default settings (`unset`), in nested records too. */
const differing = (value: JsonRecord, unset: JsonRecord): JsonRecord =>
  Object.fromEntries(
    Object.entries(value).flatMap(([name, field]) => {
      const other = unset[name];
      if (JSON.stringify(field) === JSON.stringify(other)) return [];
      return [[name, isRecord(field) && isRecord(other) ? differing(field, other) : field]];
    }),
  );

/** The settings that differ from the defaults. Only these are uploaded, so that no default replaces a choice. */
const choicesIn = (document: unknown): JsonRecord => ({
  ...differing(normalizeLearnSettings(document), createDefaultLearnSettings()),
  isNew: true,
});

const choicesOf = ({ document }: Synced): JsonRecord => (document ? choicesIn(document) : {});

/** Applies the changes from `before` to `now` to `document`, and keeps fields that this version doesn't know. */
function withChoices(document: JsonRecord, before: JsonRecord, now: JsonRecord): JsonRecord {
  const result = { ...document };
  for (const name of new Set([...Object.keys(before), ...Object.keys(now)])) {
    const [was, is, stored] = [before[name], now[name], document[name]];
    if (isEqual(was, is)) continue;
    if (is === undefined) delete result[name];
    else result[name] = isRecord(is) && isRecord(stored) ? withChoices(stored, asRecord(was), is) : is;
  }
  return result;
}

/** Downloads the settings and merges them. If the cloud has none, nothing changes. */
async function bringDown(userId: string, discard: boolean, assertSameLearner: () => void): Promise<void> {
  const synced = await readSynced();
  const { document, marks, unconfirmedUpload } = synced;
  const agreed = discard ? choicesIn(await readDocument()) : choicesOf(synced);
  assertSameLearner();
  await writeSynced({ ...synced, downloadedBy: null });
  const stamp = { time: timeAfter(marks), agreedOn: marks[0] };
  const { data, mark, sentSince, hasForgotten } = await learnerDataApi.getUserSettings(userId, stamp);
  assertSameLearner();
  if (hasForgotten) await DailySyncService.markCloudFallBack();
  const downloadedBy = await getInstallationId();
  assertSameLearner();
  const known = { downloadedBy, marks: mark === undefined ? [] : [mark] };
  const base = hasForgotten ? {} : agreed;
  let sent: JsonRecord | undefined;
  // With `discard` the cloud's settings replace all changes of this device.
  if (!discard && !hasForgotten) {
    sent = findSent(session.mayBeSent, marks, sentSince);
    // The cloud may or may not have received `unconfirmedUpload`: merging it gives the same result in both cases.
    if (!marks.length && unconfirmedUpload) sent ??= choicesIn(unconfirmedUpload);
  }
  session.mayBeSent = [];
  if (!isRecord(data)) return writeSynced({ document, ...known });
  const cloud = choicesIn(data);
  // `sent` is an upload of this device whose reply was lost: only settings changed since then replace the cloud's.
  const copies = sent
    ? { base: sent, theirs: mergeFields({ base, mine: cloud, theirs: sent }) }
    : { base, theirs: cloud };
  await writeSynced({ document: data, ...known }, (current) =>
    normalizeLearnSettings(mergeFields({ ...copies, mine: choicesIn(current) })),
  );
  announceLearnSettings();
}

async function sendOnce(userId: string, assertSameLearner: () => void): Promise<void> {
  const [choices, synced] = [choicesIn(await readDocument()), await readSynced()];
  const { document, downloadedBy, marks } = synced;
  const { mayBeSent } = session;
  const sent = withChoices(document ?? {}, choicesOf(synced), choices);
  const time = timeAfter(marks);
  const known = marks.length ? [...marks, time] : [];
  assertSameLearner();
  session.mayBeSent = [...mayBeSent, [time, choices]];
  await writeSynced({ ...synced, unconfirmedUpload: sent, marks: known });
  try {
    await learnerDataApi.syncUserSettings(userId, sent, { time, builtOn: known.length ? known : undefined });
  } catch (error) {
    assertSameLearner();
    // The cloud has refused the upload, so there is none to finish.
    if (isOutdated(error)) Object.assign(session, { synced, mayBeSent });
    throw error;
  }
  assertSameLearner();
  session.mayBeSent = [];
  await writeSynced({ document: sent, downloadedBy, marks: known.slice(-1) });
}

const sendUp = (userId: string, assertSameLearner: () => void): Promise<void> =>
  sendUpToDate(
    () => sendOnce(userId, assertSameLearner),
    () => bringDown(userId, false, assertSameLearner),
  );

/** Whether some settings were changed here, but not uploaded yet. */
export async function hasUnsentSettings(): Promise<boolean> {
  const [current, synced] = await Promise.all([readLearnSettings(), readSynced()]);
  // Leaves out the note of which dialogs were shown (`userInfoDialogAutoShownMap`), as learners don't choose it.
  const withoutQuestions = (choices: JsonRecord) => ({ ...choices, userInfoDialogAutoShownMap: null });
  const sent = withoutQuestions(choicesIn(synced.document));
  return current !== null && !isEqual(withoutQuestions(choicesIn(current)), sent);
}

const hasArrived = ({ downloadedBy }: Synced): Promise<boolean> => isThisInstallation(downloadedBy);

async function sendJoined(userId: string, assertSameLearner: () => void): Promise<void> {
  const synced = await readSynced();
  // Without version numbers (`marks`), the cloud can't refuse the old settings of a device that was restored from a
  // backup. So the cloud's settings are downloaded and merged before the upload.
  const mayBeOld = !synced.marks.length && session.mayBeSent.length > 0;
  if (mayBeOld || !(await hasArrived(synced))) await bringDown(userId, false, assertSameLearner);
  await sendUp(userId, assertSameLearner);
}

/** Downloads the settings and merges them; with `discard` they replace all changes of this device. */
export const downloadSettings = (userId: string, { discard = false } = {}): Promise<void> =>
  exchange(async (assertSameLearner) => {
    const synced = await readSynced();
    try {
      if (!discard && synced.unconfirmedUpload && (await hasArrived(synced)))
        await sendJoined(userId, assertSameLearner);
    } catch (error) {
      assertSameLearner();
      return console.warn('学习设置上次的上传尚未完成，将在下次同步时重试:', messageOf(error));
    }
    await bringDown(userId, discard, assertSameLearner);
  });

export const uploadSettings = (userId: string): Promise<void> =>
  exchange((assertSameLearner) => sendJoined(userId, assertSameLearner));
