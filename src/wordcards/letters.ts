import { withoutAccents } from '@/app/values/values';

// What of a word is typed. Signs that no keyboard of a learner has at hand stand there already: the apostrophe of
// "don't", the accent of "café".

export type Sign = {
  text: string;
  /** The place among the letters to type; null for a sign that stands there already. */
  letter: number | null;
};

const LETTER = /[A-Za-z-]/;

export function signsOf(spelling: string): Sign[] {
  let letters = 0;
  let typed = '';
  const text = spelling.trim();
  const last = [...text].findLastIndex((sign) => LETTER.test(sign));
  return [...text].map((sign, place) => {
    // Of the two blanks of "so ... that" one is typed.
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

/** An apostrophe always stands there already. Chinese keyboards also write one, or a narrow blank: "co'lour". */
const NEVER_TYPED = /['‘’\u2006]/;

/** Without the signs that stand there already: whoever knows "résumé" types its accents all the same. */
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
