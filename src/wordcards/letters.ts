import { withoutAccents } from '@/app/values/values';

// Decides which characters of a word are typed. The card fills in the others, such as "é".

export type Sign = {
  text: string;
  /** The index among the characters to type; null if the card fills the character in. */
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

/** Ignored, because Chinese keyboards insert apostrophes by themselves: "co'lour". */
const NEVER_TYPED = /['‘’\u2006]/;

/** Drops typed characters that the card fills in anyway. */
export function withoutFilledInSigns(typed: string, spelling: string): string {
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

export function commonStartLength(one: string, other: string): number {
  let length = 0;
  while (length < one.length && one[length] === other[length]) length += 1;
  return length;
}
