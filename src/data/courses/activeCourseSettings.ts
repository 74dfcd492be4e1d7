import { mergeLearnSettingsPatch } from '@/app/settings/learnSettings';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { isRecord } from '@/app/values/values';
import { type ActiveCourseMap, normalizeActiveCourseMap } from './activeCourses';

// The active course map is a section of the settings document.

/** Where earlier versions stored it. */
const FORMER_KEY = 'activeCourseMap';

/** Changes the map as it stands in the document. Gives false while the device refuses; it's tried again then. */
export const changeActiveCourses = (change: (map: ActiveCourseMap) => ActiveCourseMap): Promise<boolean> =>
  updateLearnSettings((document) =>
    mergeLearnSettingsPatch(document, { activeCourseMap: change(document.activeCourseMap ?? {}) }),
  );

export async function readActiveCourses(): Promise<ActiveCourseMap> {
  const document = await readLearnSettings();
  if (!document) throw new Error('设备没有给出已保存的设置');
  const known = document.activeCourseMap;
  const stored = known ?? (await storage.get<unknown>(FORMER_KEY, {}));
  if (!isRecord(stored)) return {};

  const map = normalizeActiveCourseMap(stored, Date.now());
  if (known && Object.keys(known).length === Object.keys(map).length) return map;
  const isSaved = await changeActiveCourses((current) => normalizeActiveCourseMap({ ...map, ...current }, Date.now()));
  if (isSaved && !known) await storage.remove(FORMER_KEY);
  return map;
}

export const forgetFormerActiveCourses = (): Promise<boolean> => storage.remove(FORMER_KEY);
