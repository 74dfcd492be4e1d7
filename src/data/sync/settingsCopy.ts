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

// The learn-settings document travels like the learner's collections (collectionCopy.ts), whole, and by the same rules:
// what comes down is taken over, with what was set here meanwhile on top; an upload that got no answer is finished
// first; marks tell when the disk fell back. With services that know no marks, the cloud's copy comes down first and
// joins the unanswered upload, which is kept on the disk.

type Synced = {
  /** The cloud's document when the two last agreed, also what only later versions know; null when they never did. */
  document: JsonRecord | null;
  /** The installation that has the copy which came down last, null while it's on its way. */
  downloadedBy: string | null;
  /** What went up last, as long as nobody knows whether it came through. */
  unconfirmedUpload?: JsonRecord;
  /** The marks of the copies that this device may hold, as for a collection. */
  marks: readonly number[];
};

const SAVE_FAILURE = '学习设置保存失败，请检查存储空间后重试';

const newSession = () => ({
  exchanges: createQueue(),
  synced: undefined as Synced | undefined,
  mayBeSent: [] as MayBeSent<JsonRecord>,
});
/** Replaced at a sign-out: work that was begun for the learner before finds another session here. */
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

/** What was read once is kept in memory: a full disk may stay behind it. */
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

/** Without marks, only the disk can tell the next start what the cloud has. */
async function writeSynced(synced: Synced, change?: LearnSettingsChange): Promise<void> {
  session.synced = synced;
  if (!(await saveSyncedSettings(synced, change)) && !synced.marks.length) throw new Error(SAVE_FAILURE);
}

/** To be called at the start: what is set from then on is newer than anything in the cloud. */
export const loadSyncedSettings = async (): Promise<void> => void (await readSynced());

/** What differs from `unset`, down to the single field. */
const differing = (value: JsonRecord, unset: JsonRecord): JsonRecord =>
  Object.fromEntries(
    Object.entries(value).flatMap(([name, field]) => {
      const other = unset[name];
      if (JSON.stringify(field) === JSON.stringify(other)) return [];
      return [[name, isRecord(field) && isRecord(other) ? differing(field, other) : field]];
    }),
  );

/** Only what a learner has chosen travels: a default here must not replace a choice that was made elsewhere. */
const choicesIn = (document: unknown): JsonRecord => ({
  ...differing(normalizeLearnSettings(document), createDefaultLearnSettings()),
  isNew: true,
});

const choicesOf = ({ document }: Synced): JsonRecord => (document ? choicesIn(document) : {});

/** `document` with what was chosen since, also where it has something that this version doesn't know. */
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

/** A cloud without a document changes nothing. */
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
  // With `discard` the cloud's choices replace all that was set here.
  if (!discard && !hasForgotten) {
    sent = findSent(session.mayBeSent, marks, sentSince);
    // Without marks, that upload may have come through or not: joined with the cloud's changes, the result is the same.
    if (!marks.length && unconfirmedUpload) sent ??= choicesIn(unconfirmedUpload);
  }
  session.mayBeSent = [];
  if (!isRecord(data)) return writeSynced({ document, ...known });
  const cloud = choicesIn(data);
  // Something went up of which the disk knows nothing: then the cloud's choice holds, but for what was set since.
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
    // Nothing was taken: there is no upload to finish.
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

/** Whether something was chosen here that the cloud hasn't got. */
export async function hasUnsentSettings(): Promise<boolean> {
  const [current, synced] = await Promise.all([readLearnSettings(), readSynced()]);
  // That the app has asked for a profile isn't a learner's choice.
  const withoutQuestions = (choices: JsonRecord) => ({ ...choices, userInfoDialogAutoShownMap: null });
  const sent = withoutQuestions(choicesIn(synced.document));
  return current !== null && !isEqual(withoutQuestions(choicesIn(current)), sent);
}

const hasArrived = ({ downloadedBy }: Synced): Promise<boolean> => isThisInstallation(downloadedBy);

async function sendJoined(userId: string, assertSameLearner: () => void): Promise<void> {
  const synced = await readSynced();
  // Services without marks can't tell whether the disk fell back before this start, to the middle of an upload perhaps.
  const mayBeOld = !synced.marks.length && session.mayBeSent.length > 0;
  if (mayBeOld || !(await hasArrived(synced))) await bringDown(userId, false, assertSameLearner);
  await sendUp(userId, assertSameLearner);
}

/** `discard` gives up what was set here before. */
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
