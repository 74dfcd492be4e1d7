/*
 * Reads and changes the last opened courses within the learning settings, and moves them there
 * from an older key on the first read.
 */
import { mergeLearnSettingsPatch } from '@/app/settings/learnSettings';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { storage } from '@/app/storage';
import { isRecord } from '@/app/values/values';
import { type ActiveCourseMap, normalizeActiveCourseMap } from './activeCourses';

/** The older key of the last opened courses; now the settings contain them. */
const OLDER_KEY = 'activeCourseMap';

/** Resolves to false if the disk refused to write. */
export const changeActiveCourses = (change: (map: ActiveCourseMap) => ActiveCourseMap): Promise<boolean> =>
  updateLearnSettings((document) =>
    mergeLearnSettingsPatch(document, { activeCourseMap: change(document.activeCourseMap ?? {}) }),
  );

export async function readActiveCourses(): Promise<ActiveCourseMap> {
  const document = await readLearnSettings();
  if (!document) throw new Error('设备没有给出已保存的设置');
  const known = document.activeCourseMap;
  const stored = known ?? (await storage.get<unknown>(OLDER_KEY, {}));
  if (!isRecord(stored)) return {};

  const map = normalizeActiveCourseMap(stored, Date.now());
  // Equal counts mean that normalizing dropped nothing. With 12 stored packs and 10 kept, the
  // shorter map is written back.
  if (known && Object.keys(known).length === Object.keys(map).length) return map;
  // `current` is spread last, so a course opened since the read wins over the copy read earlier.
  const isSaved = await changeActiveCourses((current) => normalizeActiveCourseMap({ ...map, ...current }, Date.now()));
  // The older entry goes only after a successful write, or a refused one would lose the courses.
  if (isSaved && !known) await storage.remove(OLDER_KEY);
  return map;
}

export const forgetFormerActiveCourses = (): Promise<boolean> => storage.remove(OLDER_KEY);
