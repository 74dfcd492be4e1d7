import { MAX_MISSED_SECONDS } from '@/data/time/studyDays';
import { type Clock, deviceClock } from './machine';

export const SAVE_INTERVAL_MS = 10_000;

type Setup = { clock?: Clock; save(): void };

/** Measures how long a learner studies during one visit to a lesson. */
export function createVisit({ clock = deviceClock, save }: Setup) {
  const startedAt = clock.now();
  let studiedMs = 0;
  let reportedSeconds = 0;
  /** Study time is counted up to this moment; null while nobody studies. */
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
    /** Saves the study time if the timer is late, since phones stop timers in the background. */
    catchUp(): void {
      if (countedAt !== null && clock.passed() - countedAt >= SAVE_INTERVAL_MS) saveNow();
    },
    /** The seconds since the last call. */
    consumeSessionDurationDelta(): number {
      const delta = Math.max(0, seconds() - reportedSeconds);
      reportedSeconds += delta;
      return delta;
    },
  };
}
