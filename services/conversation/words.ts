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

const SHORT_FORMS: readonly [RegExp, string][] = [
  [/\b(?:can['’]?t|cannot)\b/g, 'can not'],
  [/\bwon['’]?t\b/g, 'will not'],
  [/\b(do|does|did|is|are|was|were|have|has|had|would|could|should)n['’]?t\b/g, '$1 not'],
  [/\bi['’]?m\b/g, 'i am'],
  [/\blet['’]?s\b/g, 'let us'],
  [/['’]re\b/g, ' are'],
  [/['’]ve\b/g, ' have'],
  [/['’]ll\b/g, ' will'],
  [/['’]d\b/g, ' would'],
  [/\b(it|that|there|here|he|she|what|where|who|how|everything)['’]s\b/g, '$1 is'],
];

/** School teaches "I am", and people write "I'm". In small letters. */
export const inFullForms = (text: string): string =>
  SHORT_FORMS.reduce((said, [short, long]) => said.replace(short, long), text.toLowerCase());

export const tellingWords = (text: string): string[] =>
  wordsIn(inFullForms(text)).filter((word) => !STOP_WORDS.has(word));

export const sentencesIn = (text: string): string[] =>
  (text.match(/[^.!?…]+[.!?…]*/g) ?? []).map((sentence) => sentence.trim()).filter(Boolean);

/** Keeps Chinese characters, too, since a harmless English answer can be followed by a cry for help in Chinese. */
export const lettersOf = (text: string): string =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, '');

/** Whether a text is exactly this phrase, in English or Chinese. */
export const isWhole = (text: string, { english, chinese }: { english: string; chinese: string }): boolean =>
  [english, chinese].some((said) => lettersOf(said) === lettersOf(text));

const LEFT_OUT =
  /\b(?:a|an|the|well|oh|um|uh|er|hmm+|so|just|really|actually|i think|you know|please|thanks|thank you(?: very much)?)\b/g;

/** The same for "I'm a bit tired." and "Well, I am bit tired, thanks". */
const withoutTrifles = (text: string): string => lettersOf(inFullForms(text).replace(LEFT_OUT, ''));

/** Like `isWhole`, but full forms, articles and fillers don't count. */
export const isSameAnswer = (text: string, answer: { english: string; chinese: string }): boolean =>
  isWhole(text, answer) || (withoutTrifles(text) !== '' && withoutTrifles(text) === withoutTrifles(answer.english));
