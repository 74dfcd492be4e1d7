import { type Clock, deviceClock } from './machine';

/** What has been studied is written this often: whoever closes the app loses no more. */
const SAVE_INTERVAL_MS = 10_000;

type Setup = { clock?: Clock; save(): void };

/**
 * The time of one visit to a lesson: it runs only while the learner really studies, with the page in front and not
 * paused. Seconds are handed out once, so that no two sessions count the same ones.
 */
export function createVisit({ clock = deviceClock, save }: Setup) {
  const startedAt = clock.now();
  let studiedMs = 0;
  let reportedSeconds = 0;
  let runningSince: number | null = null;
  let savedAt = 0;
  let cancelSave = () => {};

  const elapsedMs = () => studiedMs + (runningSince === null ? 0 : clock.passed() - runningSince);
  const seconds = () => Math.round(elapsedMs() / 1000);

  function saveLater(): void {
    savedAt = clock.passed();
    cancelSave = clock.after(SAVE_INTERVAL_MS, saveNow);
  }

  function saveNow(): void {
    cancelSave();
    save();
    saveLater();
  }

  return {
    startedAt,
    seconds,
    setStudying(isStudying: boolean): void {
      if (isStudying === (runningSince !== null)) return;
      studiedMs = elapsedMs();
      runningSince = isStudying ? clock.passed() : null;
      cancelSave();
      if (isStudying) saveLater();
    },
    /** A phone's timers stand still while the app is in the background: this saves what they should have. */
    catchUp(): void {
      if (runningSince !== null && clock.passed() - savedAt >= SAVE_INTERVAL_MS) saveNow();
    },
    /** The seconds that no session has yet. */
    takeSeconds(): number {
      const delta = Math.max(0, seconds() - reportedSeconds);
      reportedSeconds += delta;
      return delta;
    },
  };
}
