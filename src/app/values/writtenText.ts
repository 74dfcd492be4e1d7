// Names and notes that learners write and others read.

/**
 * Matches invisible characters and those that reverse the direction of the text around them, except tabs, line breaks
 * and the invisible parts of emoji.
 */
const HIDDEN = /(?![\t\n]|\u200D|[\u{E0020}-\u{E007F}])[\p{Cc}\p{Cf}\u115F\u1160\u2800\u3164\uFFA0]/gu;

/** The text without invisible characters, or "" when nothing visible remains. */
export function writtenText(text: string): string {
  const seen = text.replace(HIDDEN, '').trim();
  return /[^\s\p{Cf}\p{M}]/u.test(seen) ? seen : '';
}

/** The longest texts, in Chinese characters. Two Latin letters count as one. */
export const PROFILE_TEXT_LIMITS = { nickname: 20, signature: 100 } as const;

/**
 * The most characters in feedback, and in each field of the forms for missing books and for mistakes in lessons. The
 * services accept more: `words` in `services/envelopes.ts`.
 */
export const LONGEST_MESSAGE = 100;

export const lengthOf = (character: string): number => (character.codePointAt(0)! <= 0xff ? 0.5 : 1);

export const getProfileTextLength = (text: string | null | undefined): number =>
  [...(text ?? '')].reduce((length, character) => length + lengthOf(character), 0);

/** The error message for a text that is too long, or "" for any other. */
export function lengthProblem(field: keyof typeof PROFILE_TEXT_LIMITS, text: string): string {
  const limit = PROFILE_TEXT_LIMITS[field];
  return getProfileTextLength(text) > limit ? `最多 ${limit} 个字（2个英文算1个字）` : '';
}
