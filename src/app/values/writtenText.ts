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

/** In characters; two letters of the Latin alphabet take the room of one Chinese character. */
export const PROFILE_TEXT_LIMITS = { nickname: 20, signature: 100 } as const;

/**
 * In characters: feedback, and a field of the forms for a missing book and for a mistake in a lesson. The services take
 * more: `words` in `services/envelopes.ts`.
 */
export const LONGEST_MESSAGE = 100;

export const lengthOf = (character: string): number => (character.codePointAt(0)! <= 0xff ? 0.5 : 1);

export const getProfileTextLength = (text: string | null | undefined): number =>
  [...(text ?? '')].reduce((length, character) => length + lengthOf(character), 0);

/** What a learner is told of a text that is too long; "" for any other. */
export function lengthProblem(field: keyof typeof PROFILE_TEXT_LIMITS, text: string): string {
  const limit = PROFILE_TEXT_LIMITS[field];
  return getProfileTextLength(text) > limit ? `最多 ${limit} 个字（2个英文算1个字）` : '';
}
