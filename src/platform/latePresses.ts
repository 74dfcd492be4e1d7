// A press belongs to what the learner saw. When something comes by itself, such as the next question or a score, a press
// that was meant for what stood there before would skip it, mark it or close it.

/** Some keyboards report a press twice within this time. */
const SAME_PRESS_MS = 50;

/** What has come by itself has to be in sight for so long before a press can be meant for it. */
export const LATE_PRESS_MS = 500;

let last = { key: '', at: 0 };

/** `at` is the event's own time, since a busy page hears two quick presses at once. */
export function isReportedTwice(key: string, at = performance.now()): boolean {
  const isSame = key === last.key && Math.abs(at - last.at) < SAME_PRESS_MS;
  last = { key, at };
  return isSame;
}

let cameAt = -LATE_PRESS_MS;
let isOnlyAnswer = false;

/** `isAnswer`: the question has submitted itself. The learner's own "submit" may still come, and would mean "next". */
export function cameByItself(isAnswer = false): void {
  cameAt = performance.now();
  isOnlyAnswer = isAnswer;
}

const hasJustCome = (): boolean => performance.now() - cameAt < LATE_PRESS_MS;

/** For what skips or marks a question. It means the same as before when only the answer has come. */
export const isLatePress = (): boolean => hasJustCome() && !isOnlyAnswer;

/** Only the first Enter or Space after an answer can have been meant to submit it. */
export function isLateKey(key: string): boolean {
  if (isOnlyAnswer && key !== 'Enter' && key !== ' ') return false;
  const isLate = hasJustCome();
  if (isOnlyAnswer) cameAt = -LATE_PRESS_MS;
  return isLate;
}
