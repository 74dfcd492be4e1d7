import { taughtSpelling } from '../../src/app/values/spellings.ts';

/** Stems the words, so that "coffees" is the same as "coffee". */
export function wordsIn(text: string): string[] {
  const words = text
    .toLowerCase()
    .replace(/['’]/g, '')
    .match(/[a-z\d]+/g);
  const spelled = (words ?? []).map((word) => taughtSpelling(word) ?? word);
  return spelled.map((word) => (word.length > 4 ? word.replace(/(?:ies|es|s|ing|ed|e|y)$/, '') : word));
}

const ENGLISH_PUNCTUATION: Record<string, string> = {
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

/** Chinese sentences keep their punctuation. */
export const withEnglishPunctuation = (text: string): string =>
  text
    .replace(/(?<!\p{Script=Han})([，。！？；：])(?=[a-z\d])/giu, '$1 ')
    .replace(/(?<!\p{Script=Han})[，。！？；：]|[‘’“”]/gu, (sign) => ENGLISH_PUNCTUATION[sign]!)
    .trim();

const STOP_WORDS = new Set(
  wordsIn(
    `a an the i im id ill ive you your my me we us our it its he she they them his her this that these those is are am
    was were be been do does did have has had will would can could to of in on at for from with and or but so as if very
    please just some any there here what when where who how which thank thanks like want`,
  ),
);

export const tellingWords = (text: string): string[] => wordsIn(text).filter((word) => !STOP_WORDS.has(word));

/** Keeps Chinese characters, too, since a harmless English answer can be followed by a cry for help in Chinese. */
export const lettersOf = (text: string): string =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, '');

/** Whether a text is exactly this phrase, in English or Chinese. */
export const isWhole = (text: string, { english, chinese }: { english: string; chinese: string }): boolean =>
  [english, chinese].some((said) => lettersOf(said) === lettersOf(text));
