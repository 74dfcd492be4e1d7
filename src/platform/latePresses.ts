// A press belongs to what the learner saw. When something comes by itself, such as the next question, a press that was
// meant for what stood there before would skip it, mark it or close it.

/** Some keyboards report a press twice within this time. */
const SAME_PRESS_MS = 50;

/** Nobody answers sooner to what has come by itself. */
export const LATE_PRESS_MS = 500;

let last = { key: '', at: 0 };

/** `at` is the event's own time, since a busy page hears two quick presses at once. */
export function isReportedTwice(key: string, at = performance.now()): boolean {
  const isSame = key === last.key && at - last.at < SAME_PRESS_MS;
  last = { key, at };
  return isSame;
}

let came = { at: -LATE_PRESS_MS, isAnswer: false };

/** `isAnswer`: an answer has submitted itself. The learner's own "submit" may still come, and would mean "next". */
export function cameByItself(isAnswer = false): void {
  came = { at: performance.now(), isAnswer };
}

const isNew = (): boolean => performance.now() - came.at < LATE_PRESS_MS;

/** For buttons and shortcuts that skip or mark a question. After an answer they mean what they meant before. */
export const isLatePress = (): boolean => !came.isAnswer && isNew();

/** For Enter and the like. Only the first press can be meant for an answer that has submitted itself. */
export function isLateKey(): boolean {
  const isLateNow = isNew();
  if (came.isAnswer) came = { at: -LATE_PRESS_MS, isAnswer: false };
  return isLateNow;
}
