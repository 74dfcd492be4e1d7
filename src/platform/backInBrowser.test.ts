/*
 * Plays the browser's part for the module behind `whenBack`. The tests call the replaced `history`
 * methods as the navigators do, while a spy on `History.prototype.go` records each request to move
 * without moving. `arriveAt` then delivers the `popstate` that the browser would send. The
 * module's state and the history live on from one test to the next, so a test should close its
 * layers and let a pending step back arrive.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { whenBack } from '@/platform/back';

/**
 * Writes through the prototype, since the module's own `replaceState` would delay the call or add
 * fields to the entry. The address stays as it was, because no URL is passed.
 */
function arriveAt(entry: { id?: string; layers?: number } | null): void {
  History.prototype.replaceState.call(history, entry, '');
  window.dispatchEvent(new PopStateEvent('popstate', { state: entry }));
}

beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

it('a dialog keeps its entry when the navigators write it again for the page below', () => {
  const go = vi.spyOn(History.prototype, 'go').mockClear().mockReturnValue();
  history.replaceState({ id: 'pack' }, '', '/pack');
  const close = vi.fn<() => void>();
  const closeDialog = whenBack(close);
  vi.runAllTimers();
  // The address is the same and the current entry has `layers: 1`, so `replaceState` carries that
  // number over.
  history.replaceState({ id: 'pack' }, '', '/pack');
  expect(history.state).toEqual({ id: 'pack', layers: 1 });
  vi.runAllTimers();
  expect(go).not.toHaveBeenCalled();
  arriveAt({ id: 'pack' });
  expect(close).toHaveBeenCalledOnce();
  closeDialog();
});

it('a dialog that opens as the last one closes stays, until somebody goes back', () => {
  const go = vi.spyOn(History.prototype, 'go').mockReturnValue();
  const leaveQuestion = whenBack(() => {});
  vi.runAllTimers();
  leaveQuestion();
  vi.runAllTimers();
  expect(go).toHaveBeenCalledWith(-1);

  const close = vi.fn<() => void>();
  const leaveAlert = whenBack(close);
  // This event ends the module's own step back, so `arrive` keeps it from the layers. Then
  // `settle` finds one layer and no entry for it, and adds one.
  arriveAt(null);
  expect(close).not.toHaveBeenCalled();
  expect(history.state).toMatchObject({ layers: 1 });

  // Nothing is pending now, so the same event counts as a press: no layer entry against one open
  // layer closes the top one.
  arriveAt(null);
  expect(close).toHaveBeenCalledOnce();
  leaveAlert();
});

it('a lesson that is left from its question leaves no more than its own entries, however slow the browser is', () => {
  const go = vi.spyOn(History.prototype, 'go').mockClear().mockReturnValue();
  const leaveLesson = whenBack(() => {});
  const leaveQuestion = whenBack(() => {});
  vi.runAllTimers();
  leaveQuestion();
  vi.runAllTimers();

  leaveLesson();
  // The step back for the question hasn't arrived, so this call waits in `delayedCalls`, and
  // `settle` does nothing either.
  history.replaceState({ id: 'page' }, '', '/course');
  vi.runAllTimers();
  expect(go.mock.calls).toEqual([[-1]]);
  expect(location.pathname).not.toBe('/course');

  // The waiting call now overwrites the lesson's layer entry. `settle` notices that `layers: 1`
  // has gone while the id is still `page`, and goes back once more to write the page one entry
  // lower.
  arriveAt({ id: 'page', layers: 1 });
  expect(go.mock.calls).toEqual([[-1], [-1]]);
  arriveAt({ id: 'page' });
  expect(location.pathname).toBe('/course');
  expect(history.state).toEqual({ id: 'page' });
  expect(go).toHaveBeenCalledTimes(2);
});

it('a page that is opened from a drawer takes the place of its entry, and one that is left takes the entry along', () => {
  const go = vi.spyOn(History.prototype, 'go').mockClear().mockReturnValue();
  history.replaceState({ id: 'lobby' }, '', '/lobby');
  const closeDrawer = whenBack(() => {});
  vi.runAllTimers();
  const entries = history.length;
  // The current entry belongs to the drawer, so `pushState` replaces it and the history doesn't
  // grow.
  history.pushState({ id: 'talk' }, '', '/talk');
  closeDrawer();
  vi.runAllTimers();
  expect(history.length).toBe(entries);
  expect(go).not.toHaveBeenCalled();

  const closeMenu = whenBack(() => {});
  vi.runAllTimers();
  // One step for the page and one for the menu's entry make -2.
  history.go(-1);
  closeMenu();
  // Longer than the 50 ms before `settle` runs, but shorter than the 1000 ms of
  // `NAVIGATION_TIMEOUT_MS`: until then, `settle` must not go back a second time for the closed
  // menu.
  vi.advanceTimersByTime(500); // a busy browser
  expect(go.mock.calls).toEqual([[-2]]);
  arriveAt({ id: 'lobby' });
  vi.runAllTimers();
  expect(go).toHaveBeenCalledOnce();
});

it('a page that is left while its dialog goes waits for it', () => {
  const go = vi.spyOn(History.prototype, 'go').mockClear().mockReturnValue();
  history.replaceState({ id: 'page' }, '', '/page');
  const closeDialog = whenBack(() => {});
  vi.runAllTimers();
  closeDialog();
  vi.runAllTimers();
  // Waits until `arrive`, and so counts from the page's entry instead of the dialog's.
  history.go(-1);
  expect(go.mock.calls).toEqual([[-1]]);
  arriveAt({ id: 'page' });
  expect(go.mock.calls).toEqual([[-1], [-1]]);
  arriveAt(null);
  vi.runAllTimers();
  expect(go).toHaveBeenCalledTimes(2);
});

it('a second press that comes before the question has its entry closes the question, not the page below', () => {
  const go = vi.spyOn(History.prototype, 'go').mockClear().mockReturnValue();
  history.replaceState({ id: 'home' }, '', '/home');
  history.pushState({ id: 'lesson' }, '', '/lesson');
  const close = vi.fn<() => void>();
  const leaveQuestion = whenBack(close);
  // No timer has run since `whenBack`, so the press leaves the lesson's own entry. The id changes
  // from `lesson` to `home`, which makes the module close the question and go forward by 1.
  arriveAt({ id: 'home' });
  expect(close).toHaveBeenCalledOnce();
  expect(go.mock.calls).toEqual([[1]]);

  leaveQuestion();
  arriveAt({ id: 'lesson' });
  vi.runAllTimers();
  expect(go).toHaveBeenCalledOnce();
  expect(history.state).toEqual({ id: 'lesson' });
});

it('a page that was loaded again leads back to the entry below, and writes none of its own', () => {
  const go = vi.spyOn(History.prototype, 'go').mockClear().mockReturnValue();
  history.replaceState({ id: 'lobby' }, '', '/lobby');
  history.pushState({ id: 'talk' }, '', '/talk');
  const { loadedAt, ...entry } = history.state;
  // An older `loadedAt` makes the entry look as if it was written before a reload; `below` still
  // says `/lobby`.
  History.prototype.replaceState.call(history, { ...entry, loadedAt: loadedAt - 1000 }, '');
  history.replaceState({ id: 'reloaded' }, '', '/lobby'); // React Navigation doesn't know the previous page
  expect(go.mock.calls).toEqual([[-1]]);
  expect(location.pathname).toBe('/talk');
  // The spied `go` moves nothing, so the address of the entry below is set by hand before the
  // arrival.
  History.prototype.replaceState.call(history, { id: 'lobby' }, '', '/lobby');
  arriveAt({ id: 'lobby' });
  expect(history.state).toMatchObject({ id: 'reloaded' });
  expect(go).toHaveBeenCalledOnce();
});

it('a page that is loaded again under an open dialog takes one press to leave', async () => {
  const go = vi.spyOn(History.prototype, 'go').mockClear().mockReturnValue();
  history.replaceState({ layers: 2 }, '');
  // A fresh copy of the module has no layers and settles while it loads: 2 entries - 0 layers = 2
  // steps back. It also adds its listeners beside those of the first copy, so a test placed after
  // this one would meet both.
  vi.resetModules();
  await import('@/platform/back');
  expect(go).toHaveBeenCalledExactlyOnceWith(-2);
});
