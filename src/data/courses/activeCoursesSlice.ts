/*
 * Holds the last opened courses in the store and keeps them in step with the saved settings.
 * Opening, removing and resetting all go through one helper that applies a change to memory first,
 * then to the disk. Loading replaces the map in memory with the saved one.
 */
import type { StateCreator } from 'zustand';
import { type ActiveCourseMap, type CourseType, openCourse } from './activeCourses';
import { changeActiveCourses, forgetFormerActiveCourses, readActiveCourses } from './activeCourseSettings';
import type { CourseState, Id } from './useCourseStore';

// The part of the course store for the last opened course of each pack.

export const NO_ACTIVE_COURSES = { activeCourseMap: {} as ActiveCourseMap };

export type ActiveCoursesSlice = typeof NO_ACTIVE_COURSES & {
  loadActiveCourseMap(): Promise<ActiveCourseMap>;
  updateActiveCourseMap(packId: Id, courseId: Id, courseType?: CourseType): Promise<void>;
  removeActiveCourseMap(packId: Id): Promise<void>;
  resetActiveCourseMap(): Promise<void>;
};

export const activeCoursesSlice: StateCreator<CourseState, [], [], ActiveCoursesSlice> = (set, get) => {
  /** Makes the same change in memory and on the disk, where a sync may have changed other courses meanwhile. */
  async function changeCourses(failure: string, change: (map: ActiveCourseMap) => ActiveCourseMap): Promise<void> {
    // The screen needn't wait for the disk. If the write is refused, the change still stands in
    // memory.
    set({ activeCourseMap: change(get().activeCourseMap) });
    if (!(await changeActiveCourses(change))) console.error(failure, '稍后会自动重试');
  }

  return {
    ...NO_ACTIVE_COURSES,

    async loadActiveCourseMap() {
      // Comparing references is enough to notice a change, since `changeCourses` puts a new object
      // in place each time.
      const before = get().activeCourseMap;
      try {
        const activeCourseMap = await readActiveCourses();
        // Read again if a course was opened meanwhile.
        if (get().activeCourseMap !== before) return get().loadActiveCourseMap();
        set({ activeCourseMap });
      } catch (error) {
        console.error('加载 activeCourseMap 失败:', error);
      }
      // After a failed read, this is the map that was already in memory.
      return get().activeCourseMap;
    },

    async updateActiveCourseMap(packId, courseId, courseType = 'sentence') {
      if (!packId || !courseId) return;
      // Taken once, because the change runs twice, and both runs should start from the same time.
      const now = Date.now();
      await changeCourses('保存 activeCourseMap 失败:', (map) =>
        openCourse(map, String(packId), String(courseId), courseType, now),
      );
    },

    async removeActiveCourseMap(packId) {
      if (!packId) return;
      await changeCourses('删除 activeCourseMap 失败:', ({ [String(packId)]: _removed, ...others }) => others);
    },

    async resetActiveCourseMap() {
      await changeCourses('重置 activeCourseMap 失败:', () => ({}));
      // Otherwise a later load that finds no map in the settings would bring the former entries
      // back.
      await forgetFormerActiveCourses();
    },
  };
};
