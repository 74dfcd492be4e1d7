import { messageOf } from '@/app/requests/errorWording';
import {
  createDefaultLearnSettings,
  type LearnSettings,
  normalizeLearnSettings,
  SYNCED_LEARN_SETTINGS_KEY,
} from '@/app/settings/learnSettings';
import { announceLearnSettings, readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { createQueue } from '@/app/values/queue';
import { asRecord, isRecord, type JsonRecord } from '@/app/values/values';
import { getInstallationId } from '@/data/learner/deviceInfo';
import { isEqual, mergeFields } from '@/data/collections/merge';
import { learnerDataApi } from '@/data/collections/learnerDataApi';

// The learn-settings document travels like the learner's collections (collectionCopy.ts), whole, and by the same rules:
// what comes down is taken over, with what was set here meanwhile on top; an upload that got no answer is finished first.

type Synced = {
  /** What was chosen when the two last agreed; null when they never did. */
  document?: JsonRecord | null;
  /** The installation that has the copy which came down last, null while it's on its way. */
  downloadedBy?: string | null;
  /** What went up last, as long as nobody knows whether it came through. */
  unconfirmedUpload?: JsonRecord;
};

const SAVE_FAILURE = '学习设置保存失败，请检查存储空间后重试';

const newSession = () => ({ exchanges: createQueue() });
/** After a sign-out, work that was begun for the learner before finds another session here. */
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

async function readSynced(): Promise<Synced> {
  const { holder, unanswered, ...synced } = asRecord(await storage.get(SYNCED_LEARN_SETTINGS_KEY));
  // Earlier versions called these two otherwise.
  return { downloadedBy: holder as string, unconfirmedUpload: unanswered as JsonRecord, ...synced };
}

async function writeSynced(synced: Synced): Promise<void> {
  if (!(await storage.set(SYNCED_LEARN_SETTINGS_KEY, synced))) throw new Error(SAVE_FAILURE);
}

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

/** A cloud without a document changes nothing. */
async function bringDown(userId: string, discard: boolean, assertSameLearner: () => void): Promise<void> {
  const { document = null } = await readSynced();
  const before = discard ? choicesIn(await readDocument()) : (document ?? {});
  assertSameLearner();
  await writeSynced({ document });
  const cloud = await learnerDataApi.getUserSettings(userId);
  assertSameLearner();
  if (isRecord(cloud)) {
    const isSaved = await updateLearnSettings((current) =>
      normalizeLearnSettings(mergeFields({ base: before, mine: choicesIn(current), theirs: choicesIn(cloud) })),
    );
    if (!isSaved) throw new Error(SAVE_FAILURE);
  }
  const downloadedBy = await getInstallationId();
  assertSameLearner();
  await writeSynced({ document: isRecord(cloud) ? choicesIn(cloud) : document, downloadedBy });
  if (isRecord(cloud)) announceLearnSettings();
}

async function sendUp(userId: string, assertSameLearner: () => void): Promise<void> {
  const [document, synced] = [choicesIn(await readDocument()), await readSynced()];
  assertSameLearner();
  await writeSynced({ ...synced, unconfirmedUpload: document });
  await learnerDataApi.syncUserSettings(userId, document);
  assertSameLearner();
  await writeSynced({ document, downloadedBy: synced.downloadedBy });
}

/** Whether something was chosen here that the cloud hasn't got. */
export async function hasUnsentSettings(): Promise<boolean> {
  const [current, { document }] = await Promise.all([readLearnSettings(), readSynced()]);
  const withoutQuestions = (choices: JsonRecord) => ({ ...choices, userInfoDialogAutoShownMap: null }); // not chosen
  const synced = withoutQuestions(document ?? choicesIn({}));
  return current !== null && !isEqual(withoutQuestions(choicesIn(current)), synced);
}

const hasArrived = async ({ downloadedBy }: Synced): Promise<boolean> => downloadedBy === (await getInstallationId());

/** `discard` gives up what was set here before. */
export const downloadSettings = (userId: string, { discard = false } = {}): Promise<void> =>
  exchange(async (assertSameLearner) => {
    const synced = await readSynced();
    try {
      if (!discard && synced.unconfirmedUpload && (await hasArrived(synced))) await sendUp(userId, assertSameLearner);
    } catch (error) {
      assertSameLearner();
      return console.warn('学习设置上次的上传尚未完成，将在下次同步时重试:', messageOf(error));
    }
    await bringDown(userId, discard, assertSameLearner);
  });

export const uploadSettings = (userId: string): Promise<void> =>
  exchange(async (assertSameLearner) => {
    if (!(await hasArrived(await readSynced()))) await bringDown(userId, false, assertSameLearner);
    await sendUp(userId, assertSameLearner);
  });
