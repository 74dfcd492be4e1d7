/*
 * Merges the learn settings field by field in both directions, with the document of the last sync
 * as the common base. A session object holds the queue, the sync state and the uploads without a
 * reply. Downloads and uploads take turns in that queue, and check after waiting that the session
 * is still the same. The sync state is written before each request, so that an interrupted one can
 * be recognised later.
 */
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
import { readStoredLearner } from '@/data/learner/learner';
import { DailySyncService } from '@/data/collections/DailySyncService';
import {
  EARLIER_RUN,
  findUnconfirmed,
  isConflict,
  nextVersion,
  retryAfterConflict,
  type UnconfirmedUploads,
} from '@/data/collections/collections';
import { claimDevice } from '@/data/collections/deviceOwner';
import { isEqual, mergeFields } from '@/data/collections/merge';
import { learnerDataApi } from '@/data/collections/learnerDataApi';

// Synchronises the learn settings with the cloud. `collectionCopy.ts` explains the rules.

/** The state of the sync, as it's stored on the disk. */
type Synced = {
  /** The cloud's settings at the last sync; null before the first. */
  document: JsonRecord | null;
  /** The installation of the app that made the last download; null during a download. */
  downloadedBy: string | null;
  /** The last upload, until its reply comes. */
  unconfirmedUpload?: JsonRecord;
  /** The version of the last sync, then those of later uploads that got no reply: the cloud may have any of them. */
  versions: readonly number[];
};

const SAVE_FAILURE = '学习设置保存失败，请检查存储空间后重试';

const newSession = () => ({
  syncs: createQueue(),
  synced: undefined as Synced | undefined,
  unconfirmedUploads: [] as UnconfirmedUploads<JsonRecord>,
});

/** Replaced at a sign-out, which stops async work that began before. */
let session = newSession();

/**
 * Running work isn't cancelled. It still holds the old session, so its next check throws, and the
 * next `readSynced` reads the disk again.
 */
export function leaveSettings(): void {
  session = newSession();
}

const queueSync = (work: (assertSameLearner: () => void) => Promise<void>): Promise<void> => {
  // Taken at the call, not when the turn comes: work that was queued before a sign-out then fails
  // instead of running for the next learner.
  const here = session;
  return here.syncs.run(() =>
    work(() => {
      if (here !== session) throw new Error('用户未登录');
    }),
  );
};

async function readDocument(): Promise<LearnSettings> {
  const document = await readLearnSettings();
  // Going on with defaults would look as if the learner had taken back every choice.
  if (!document) throw new Error('学习设置读取失败，请重新打开应用后重试');
  return document;
}

async function readSynced(): Promise<Synced> {
  const here = session;
  if (here.synced) return here.synced;
  const learner = await readStoredLearner();
  if (learner) await claimDevice(learner.userId); // fails on a full device, where the settings can be another learner's
  const stored = asRecord(await storage.get(SYNCED_LEARN_SETTINGS_KEY));
  const current = await readLearnSettings();
  // Another caller may have filled the session during the reads above. Its state can be newer by
  // now and must not be replaced.
  if (here.synced) return here.synced;
  const synced: Synced = { document: null, versions: [], downloadedBy: null, ...stored };
  // What the disk holds at the start may have gone up in an earlier run, so it's listed as a
  // possible upload. `here` is used, as `session` may belong to another learner by now.
  Object.assign(here, { synced, unconfirmedUploads: current ? [[EARLIER_RUN, choicesIn(current)]] : [] });
  return synced;
}

const canCloudRefuseOutdated = ({ versions }: Synced): boolean => versions.length > 0;

async function writeSynced(synced: Synced, change?: LearnSettingsChange): Promise<void> {
  // The state counts in memory even if the disk refuses it. That is acceptable only when known
  // versions let the cloud refuse an outdated upload after a restart.
  session.synced = synced;
  const isSaved = await saveSyncedSettings(synced, change);
  if (!isSaved && !canCloudRefuseOutdated(synced)) throw new Error(SAVE_FAILURE);
}

export const rememberSettingsAtStart = async (): Promise<void> => void (await readSynced());

const differing = (value: JsonRecord, defaults: JsonRecord): JsonRecord =>
  Object.fromEntries(
    Object.entries(value).flatMap(([name, field]) => {
      const other = defaults[name];
      if (JSON.stringify(field) === JSON.stringify(other)) return [];
      // Goes down into records only; lists are taken whole. With defaults {a: {x: 1, y: 0}}, the
      // value {a: {x: 1, y: 2}} gives {a: {y: 2}}.
      return [[name, isRecord(field) && isRecord(other) ? differing(field, other) : field]];
    }),
  );

/** Leaves out defaults, which would replace choices from other devices. */
const choicesIn = (document: unknown): JsonRecord => ({
  ...differing(normalizeLearnSettings(document), createDefaultLearnSettings()),
  isNew: true,
});

/**
 * Before the first sync the base is empty, so all choices made here count as changes.
 */
const choicesOf = ({ document }: Synced): JsonRecord => (document ? choicesIn(document) : {});

/**
 * Puts the learner's changes (from `before` to `now`) into the cloud's document, and keeps fields that only later
 * versions of the app know.
 */
function withChoices(document: JsonRecord, before: JsonRecord, now: JsonRecord): JsonRecord {
  const result = { ...document };
  for (const name of new Set([...Object.keys(before), ...Object.keys(now)])) {
    const [was, is, stored] = [before[name], now[name], document[name]];
    if (isEqual(was, is)) continue;
    // A choice that went back to its default is missing in `now`, as `choicesIn` leaves defaults
    // out. The stored field must then go too.
    if (is === undefined) delete result[name];
    else result[name] = isRecord(is) && isRecord(stored) ? withChoices(stored, asRecord(was), is) : is;
  }
  return result;
}

async function downloadAndMerge(
  userId: string,
  discardsChanges: boolean,
  assertSameLearner: () => void,
): Promise<void> {
  const synced = await readSynced();
  const { document, versions, unconfirmedUpload } = synced;
  // To discard changes, the present choices serve as the base: nothing differs from it, so the
  // cloud's fields win.
  const lastSynced = discardsChanges ? choicesIn(await readDocument()) : choicesOf(synced);
  assertSameLearner();
  // If the app ends before the merged settings are saved, this null makes the next upload download
  // first.
  await writeSynced({ ...synced, downloadedBy: null });
  const reply = await learnerDataApi.getUserSettings(userId, {
    timestamp: nextVersion(versions),
    confirmedVersion: versions[0],
  });
  assertSameLearner();
  if (reply.wasCloudRestored) await DailySyncService.markCloudRestored();
  const downloadedBy = await getInstallationId();
  assertSameLearner();
  const known = { downloadedBy, versions: reply.version === undefined ? [] : [reply.version] };
  // A restored cloud may lack what it had before. With an empty base, the choices here count as
  // new and aren't taken for removed.
  const base = reply.wasCloudRestored ? {} : lastSynced;
  let unconfirmed: JsonRecord | undefined;
  if (!discardsChanges && !reply.wasCloudRestored) {
    unconfirmed = findUnconfirmed(session.unconfirmedUploads, versions, reply.lastUploadVersion);
    // Without versions nothing tells whether the last upload arrived, so the one noted on the disk
    // is taken as arrived.
    if (!versions.length && unconfirmedUpload) unconfirmed ??= choicesIn(unconfirmedUpload);
  }
  session.unconfirmedUploads = [];
  if (!isRecord(reply.data)) return writeSynced({ document, ...known });
  const cloud = choicesIn(reply.data);
  // `unconfirmed` is an upload that reached the cloud, though its reply got lost. Only settings changed since then
  // replace the cloud's.
  const copies = unconfirmed
    ? { base: unconfirmed, theirs: mergeFields({ base, mine: cloud, theirs: unconfirmed }) }
    : { base, theirs: cloud };
  // The merge runs on the settings as they are at the moment of saving, so choices made during the
  // download are kept.
  await writeSynced({ document: reply.data, ...known }, (current) =>
    normalizeLearnSettings(mergeFields({ ...copies, mine: choicesIn(current) })),
  );
  announceLearnSettings();
}

async function uploadOnce(userId: string, assertSameLearner: () => void): Promise<void> {
  const [choices, synced] = [choicesIn(await readDocument()), await readSynced()];
  const { document, downloadedBy, versions } = synced;
  const { unconfirmedUploads } = session;
  const sent = withChoices(document ?? {}, choicesOf(synced), choices);
  const timestamp = nextVersion(versions);
  const known = versions.length ? [...versions, timestamp] : [];
  assertSameLearner();
  session.unconfirmedUploads = [...unconfirmedUploads, [timestamp, choices]];
  // Noted before the request: if the reply gets lost, the next download can still recognise this
  // upload in the cloud's copy.
  await writeSynced({ ...synced, unconfirmedUpload: sent, versions: known });
  try {
    await learnerDataApi.syncUserSettings(userId, sent, { timestamp, baseVersions: known.length ? known : undefined });
  } catch (error) {
    assertSameLearner();
    // A conflict means that the cloud took nothing, so the attempt is struck from the notes. After
    // other errors it stays, as it may have arrived.
    if (isConflict(error)) Object.assign(session, { synced, unconfirmedUploads });
    throw error;
  }
  assertSameLearner();
  session.unconfirmedUploads = [];
  // The newest version alone remains, and `unconfirmedUpload` disappears by being left out.
  await writeSynced({ document: sent, downloadedBy, versions: known.slice(-1) });
}

export async function hasUnsentSettings(): Promise<boolean> {
  const [current, synced] = await Promise.all([readLearnSettings(), readSynced()]);
  // Leaves out which dialogs were shown: the learner doesn't choose that.
  const withoutDialogs = (choices: JsonRecord) => ({ ...choices, userInfoDialogAutoShownMap: null });
  const sent = withoutDialogs(choicesIn(synced.document));
  return current !== null && !isEqual(withoutDialogs(choicesIn(current)), sent);
}

const hasDownloaded = ({ downloadedBy }: Synced): Promise<boolean> => isThisInstallation(downloadedBy);

async function upload(userId: string, assertSameLearner: () => void): Promise<void> {
  const synced = await readSynced();
  // Without versions the cloud would accept an upload from an old disk and lose newer choices, so
  // the download comes first.
  const mayBeOutdated = !canCloudRefuseOutdated(synced) && session.unconfirmedUploads.length > 0;
  if (mayBeOutdated || !(await hasDownloaded(synced))) await downloadAndMerge(userId, false, assertSameLearner);
  await retryAfterConflict(
    () => uploadOnce(userId, assertSameLearner),
    () => downloadAndMerge(userId, false, assertSameLearner),
  );
}

export const downloadSettings = (userId: string, { discardsChanges = false } = {}): Promise<void> =>
  queueSync(async (assertSameLearner) => {
    const synced = await readSynced();
    try {
      // An upload that got no reply is finished first. If that fails, the download is left for the
      // next sync, and the caller sees no error.
      if (!discardsChanges && synced.unconfirmedUpload && (await hasDownloaded(synced)))
        await upload(userId, assertSameLearner);
    } catch (error) {
      assertSameLearner();
      return console.warn('学习设置上次的上传尚未完成，将在下次同步时重试:', messageOf(error));
    }
    await downloadAndMerge(userId, discardsChanges, assertSameLearner);
  });

export const uploadSettings = (userId: string): Promise<void> =>
  queueSync((assertSameLearner) => upload(userId, assertSameLearner));
