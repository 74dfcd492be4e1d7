// Names and notes that learners write and others read.

/** Invisible characters, except tabs, line breaks and the invisible parts of emojis. */
const HIDDEN = /(?![\t\n]|\u200D|[\u{E0020}-\u{E007F}])[\p{Cc}\p{Cf}\u115F\u1160\u2800\u3164\uFFA0]/gu;

/** Removes invisible characters, and returns "" if no visible ones are left. */
export function writtenText(text: string): string {
  const seen = text.replace(HIDDEN, '').trim();
  return /[^\s\p{Cf}\p{M}]/u.test(seen) ? seen : '';
}

/** In Chinese characters: two Latin letters count as one. */
export const PROFILE_TEXT_LIMITS = { nickname: 20, signature: 100 } as const;

/** In characters. The services accept more, see `words` in `services/envelopes.ts`. */
export const LONGEST_MESSAGE = 100;

export const lengthOf = (character: string): number => (character.codePointAt(0)! <= 0xff ? 0.5 : 1);

export const getProfileTextLength = (text: string | null | undefined): number =>
  [...(text ?? '')].reduce((length, character) => length + lengthOf(character), 0);

/** Returns "" if the text isn't too long. */
export function lengthProblem(field: keyof typeof PROFILE_TEXT_LIMITS, text: string): string {
  const limit = PROFILE_TEXT_LIMITS[field];
  return getProfileTextLength(text) > limit ? `最多 ${limit} 个字（2个英文算1个字）` : '';
}
