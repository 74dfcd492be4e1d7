import { taughtSpelling } from '../../src/app/values/spellings.ts';

/**
 * The words of a text in a plain form that can be compared, without apostrophes and common endings: "I'd like two
 * coffees" is id, like, two, coffee.
 */
export function wordsIn(text: string): string[] {
  const words = text
    .toLowerCase()
    .replace(/['’]/g, '')
    .match(/[a-z\d]+/g);
  const spelled = (words ?? []).map((word) => taughtSpelling(word) ?? word);
  return spelled.map((word) => (word.length > 4 ? word.replace(/(?:ies|es|s|ing|ed|e|y)$/, '') : word));
}

const PLAIN_SIGNS: Record<string, string> = {
  '，': ',',
  '。': '.',
  '！': '!',
  '？': '?',
  '；': ';',
  '：': ':',
  '‘': "'",
  '’': "'",
  '“': '"',
  '”': '"',
};

/**
 * Replaces Chinese punctuation in English text ("Where is it？") and curly apostrophes. Chinese sentences keep theirs.
 */
export const withPlainSigns = (text: string): string =>
  text
    .replace(/(?<!\p{Script=Han})([，。！？；：])(?=[a-z\d])/giu, '$1 ')
    .replace(/(?<!\p{Script=Han})[，。！？；：]|[‘’“”]/gu, (sign) => PLAIN_SIGNS[sign]!)
    .trim();

/** Words that occur in any answer, so they don't tell which one was given. */
const SMALL_WORDS = new Set(
  wordsIn(
    `a an the i im id ill ive you your my me we us our it its he she they them his her this that these those is are am
    was were be been do does did have has had will would can could to of in on at for from with and or but so as if very
    please just some any there here what when where who how which thank thanks like want`,
  ),
);

export const tellingWords = (text: string): string[] => wordsIn(text).filter((word) => !SMALL_WORDS.has(word));

/**
 * A text without spaces and punctuation, for comparing. Chinese characters stay, since they may be a cry for help after
 * a harmless English phrase.
 */
export const lettersOf = (text: string): string =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, '');

/** Whether a text is exactly this phrase, in English or in Chinese. */
export const isWhole = (text: string, { english, chinese }: { english: string; chinese: string }): boolean =>
  [english, chinese].some((said) => lettersOf(said) === lettersOf(text));
