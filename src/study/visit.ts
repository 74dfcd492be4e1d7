import { MAX_MISSED_SECONDS } from '@/data/time/studyDays';
import { type Clock, deviceClock } from './machine';

/** What has been studied is written this often: whoever closes the app loses no more. */
export const SAVE_INTERVAL_MS = 10_000;

type Setup = { clock?: Clock; save(): void };

/**
 * The time of one visit to a lesson: it runs only while the learner really studies, with the page in front and not
 * paused. Seconds are handed out once, so that no two sessions count the same ones.
 */
export function createVisit({ clock = deviceClock, save }: Setup) {
  const startedAt = clock.now();
  let studiedMs = 0;
  let reportedSeconds = 0;
  /** Until when the time is counted; null while nobody studies. */
  let countedAt: number | null = null;
  let cancelSave = () => {};

  const elapsedMs = () =>
    studiedMs + (countedAt === null ? 0 : Math.min(clock.passed() - countedAt, MAX_MISSED_SECONDS * 1000));
  const seconds = () => Math.round(elapsedMs() / 1000);

  function count(isStudying: boolean): void {
    studiedMs = elapsedMs();
    countedAt = isStudying ? clock.passed() : null;
    cancelSave();
    if (isStudying) cancelSave = clock.after(SAVE_INTERVAL_MS, saveNow);
  }

  function saveNow(): void {
    count(true);
    save();
  }

  return {
    startedAt,
    seconds,
    setStudying(isStudying: boolean): void {
      if (isStudying !== (countedAt !== null)) count(isStudying);
    },
    /** A phone's timers stand still while the app is in the background: this saves what they should have. */
    catchUp(): void {
      if (countedAt !== null && clock.passed() - countedAt >= SAVE_INTERVAL_MS) saveNow();
    },
    /** The seconds that no session has yet. */
    takeSeconds(): number {
      const delta = Math.max(0, seconds() - reportedSeconds);
      reportedSeconds += delta;
      return delta;
    },
  };
}
