/*
 * Builds one zustand store from the packs, active courses and progress slices, which share its
 * set, get and api, so each can read the others' state.
 */
import { create } from 'zustand';
import { type ActiveCoursesSlice, activeCoursesSlice, NO_ACTIVE_COURSES } from './activeCoursesSlice';
import { NO_PACKS, type PacksSlice, packsSlice } from './packsSlice';
import { NO_PROGRESS, type ProgressSlice, progressSlice } from './progressSlice';

export type Id = string | number | null | undefined;

export type CourseState = PacksSlice &
  ActiveCoursesSlice &
  ProgressSlice & {
    /** Empties the store in memory; the disk keeps its data. */
    reset(): void;
  };

export const useCourseStore = create<CourseState>()((set, get, api) => ({
  ...packsSlice(set, get, api),
  ...activeCoursesSlice(set, get, api),
  ...progressSlice(set, get, api),

  reset() {
    // Runs before set(), while the progress is still in the state. set() merges, so the slices'
    // methods stay.
    get().leaveProgress();
    set({ ...NO_PACKS, ...NO_ACTIVE_COURSES, ...NO_PROGRESS });
  },
}));
