import { createDefaultLearnSettings, type LearnSettings, normalizeLearnSettings } from '@/app/settings/learnSettings';
import { announceLearnSettings, readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { isRecord, type JsonRecord } from '@/app/values/values';
import { expectArrival, hasArrived, markArrived } from './arrivals';
import { redoFields } from './changes';
import { userDataApi } from './userDataApi';

// The learn-settings document travels like the learner's collections, whole, and by the same rule: what comes down is
// taken over, with what was set here meanwhile on top.

/** The document on which this device and the cloud last agreed. */
const AGREED_KEY = 'learn_settings_agreed';

async function readDocument(): Promise<LearnSettings> {
  const document = await readLearnSettings();
  if (!document) throw new Error('学习设置读取失败，请重新打开应用后重试');
  return document;
}

/** What a document says before anything was set in it. Whatever differs was set here, and may never have left. */
const unsetLike = (document: LearnSettings): JsonRecord =>
  Object.fromEntries(Object.entries(createDefaultLearnSettings()).filter(([section]) => section in document));

/** `discard` gives up what was set here before. A cloud without a document changes nothing. */
export async function downloadSettings(userId: string, { discard = false } = {}): Promise<void> {
  const present = await readDocument();
  const agreed = discard ? present : await storage.get<JsonRecord>(AGREED_KEY);
  await expectArrival(userId, 'settings');
  const cloud = await userDataApi.getUserSettings(userId);
  if (isRecord(cloud)) {
    const isSaved = await updateLearnSettings((current) =>
      normalizeLearnSettings(redoFields(agreed ?? unsetLike(current), current, cloud)),
    );
    if (!isSaved) throw new Error('学习设置保存失败，请检查存储空间后重试');
    await storage.set(AGREED_KEY, normalizeLearnSettings(cloud));
    announceLearnSettings();
  }
  await markArrived(userId, 'settings');
}

export async function uploadSettings(userId: string): Promise<void> {
  if (!(await hasArrived(userId, 'settings'))) await downloadSettings(userId);
  const document = await readDocument();
  await userDataApi.syncUserSettings(userId, document);
  await storage.set(AGREED_KEY, document);
}
