// Names and notes that a learner writes, as others read them.

/**
 * Letters without a shape, such as fillers and blanks, and those that turn the text around them from right to left. Emoji
 * are put together with two kinds of these, which stay.
 */
const HIDDEN = /(?![\t\n]|\u200D|[\u{E0020}-\u{E007F}])[\p{Cc}\p{Cf}\u115F\u1160\u2800\u3164\uFFA0]/gu;

/** What is there to see of a text: "" when that is nothing. */
export function writtenText(text: string): string {
  const seen = text.replace(HIDDEN, '').trim();
  return /[^\s\p{Cf}\p{M}]/u.test(seen) ? seen : '';
}
