import { withoutAccents } from '@/app/values/values';

// Decides which characters of a word are typed. Others are hard to type, so the card shows them from the start: the
// apostrophe of "don't", the "é" of "café".

export type Sign = {
  text: string;
  /** The character's index among those to type; null if the card shows it from the start. */
  letter: number | null;
};

const LETTER = /[A-Za-z-]/;

export function signsOf(spelling: string): Sign[] {
  let letters = 0;
  let typed = '';
  const text = spelling.trim();
  const last = [...text].findLastIndex((sign) => LETTER.test(sign));
  return [...text].map((sign, place) => {
    // Only the first space between two words is typed: "so ... that" has two.
    const isBetweenWords = sign === ' ' && LETTER.test(typed) && place < last;
    const isTyped = LETTER.test(sign) || isBetweenWords;
    if (isTyped) typed = sign;
    return { text: sign, letter: isTyped ? letters++ : null };
  });
}

export const lettersToType = (spelling: string): string =>
  signsOf(spelling)
    .filter(({ letter }) => letter !== null)
    .map(({ text }) => text)
    .join('');

const plain = (sign: string): string => withoutAccents(sign).toLowerCase();

/**
 * Ignored while typing. Cards show apostrophes from the start, and Chinese keyboards insert some by themselves:
 * "co'lour".
 */
const NEVER_TYPED = /['‘’\u2006]/;

/** Drops typed characters that the card fills in, such as the "é" of "résumé". */
export function withoutStandingSigns(typed: string, spelling: string): string {
  const signs = signsOf(spelling);
  let place = 0;
  const letters = [...typed].filter((sign) => {
    if (NEVER_TYPED.test(sign)) return false;
    const next = signs.findIndex(({ letter }, at) => at >= place && letter !== null);
    const end = next < 0 ? signs.length : next;
    const isLetter = next >= 0 && plain(signs[next]!.text) === plain(sign);
    if (!isLetter && signs.slice(place, end).some(({ text }) => plain(text) === plain(sign))) return false;
    place = end + 1;
    return true;
  });
  return letters.join('');
}

/** How many letters two texts have in common from their start. */
export function commonStart(one: string, other: string): number {
  let length = 0;
  while (length < one.length && one[length] === other[length]) length += 1;
  return length;
}
