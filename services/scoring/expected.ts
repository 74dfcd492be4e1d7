import type { Lexicon } from '../content/lexicon.ts';
import { soundsOf } from '../content/phonetics.ts';
import { wordsOf } from '../content/source.ts';

/** For each sound of a word, the phonemes that count as right. */
export type Pronunciation = string[][];
export type ExpectedWord = {
  text: string;
  pronunciations: Pronunciation[];
  /** The pronunciations of similar words. Slow, so only called when needed. */
  similarWords?(): Pronunciation[];
};

export const withoutRepeats = (pronunciations: readonly Pronunciation[]): Pronunciation[] => [
  ...new Map(pronunciations.map((pronunciation) => [JSON.stringify(pronunciation), pronunciation])).values(),
];

/** Dashes and words that the dictionary lacks get no pronunciations. */
export function expectedWords(text: string, lexicon: Lexicon): ExpectedWord[] {
  // Pronounces the whole text at once, since the sound of "read" depends on its neighbours.
  const spoken = (['us', 'uk'] as const).map((accent) =>
    lexicon.pronounce(text, accent).map((phonetic) => (phonetic ? soundsOf(phonetic, accent) : [])),
  );
  let next = 0;
  return text
    .trim()
    .split(/\s+/)
    .filter(Boolean)
    .map((piece) => {
      if (!wordsOf(piece).length) return { text: piece, pronunciations: [] };
      const place = next++;
      const weak = weakForms.get(piece.toLowerCase().replace(/[^a-z']/g, ''))?.split(' ') ?? [];
      const rows = [...spoken.map((words) => words[place]!), ...weak.map((phonetic) => soundsOf(phonetic, 'us'))];
      const pronunciations = rows.map((sounds) => sounds.flatMap(phonemesOf)).filter(({ length }) => length);
      return { text: piece, pronunciations: withoutRepeats(pronunciations) };
    });
}

/** How common words also sound within a sentence. */
const weakForms = new Map(
  Object.entries({
    a: 'ə eɪ',
    an: 'ən',
    the: 'ðə ði',
    and: 'ənd ən n',
    or: 'ər',
    but: 'bət',
    of: 'əv ə',
    to: 'tə tu',
    for: 'fər fə',
    from: 'frəm',
    at: 'ət',
    as: 'əz',
    than: 'ðən',
    that: 'ðət',
    some: 'səm',
    can: 'kən',
    could: 'kəd',
    would: 'wəd əd',
    should: 'ʃəd',
    must: 'məst',
    shall: 'ʃəl',
    will: 'əl',
    do: 'də du',
    does: 'dəz',
    have: 'həv əv',
    has: 'həz əz',
    had: 'həd əd',
    are: 'ər ə',
    was: 'wəz',
    were: 'wər wə',
    am: 'əm',
    been: 'bɪn',
    you: 'ju jə',
    your: 'jər jə',
    he: 'hi i',
    she: 'ʃi',
    we: 'wi',
    me: 'mi',
    him: 'ɪm',
    his: 'ɪz',
    her: 'hər ər ə',
    them: 'ðəm əm',
    us: 'əs',
    there: 'ðər ðə',
    with: 'wɪθ',
    clothes: 'kloʊz',
  }),
);

/** The acoustic model's phonemes for phonetic symbols. Other symbols only become capitals: p is P. */
const phonemes: Record<string, string> = {
  iː: 'IY',
  i: 'IY|IH',
  ɪ: 'IH|AH',
  e: 'EH',
  æ: 'AE',
  ʌ: 'AH',
  ə: 'AH|IH',
  ɑː: 'AA|AO',
  ɒ: 'AA|AO',
  ɔː: 'AA|AO',
  ʊ: 'UH',
  uː: 'UW',
  u: 'UW|UH',
  eɪ: 'EY',
  aɪ: 'AY',
  ɔɪ: 'OY',
  aʊ: 'AW',
  oʊ: 'OW',
  əʊ: 'OW',
  ɜːr: 'ER',
  ər: 'ER',
  ɪr: 'IH|IY R',
  er: 'EH R',
  ʊr: 'UH R',
  ɑːr: 'AA|AO R',
  ɔːr: 'AO|AA R',
  ɜː: 'ER|AH',
  ɪə: 'IH|IY AH',
  eə: 'EH',
  ʊə: 'UH AH',
  θ: 'TH',
  ð: 'DH',
  ʃ: 'SH',
  ʒ: 'ZH',
  h: 'HH',
  tʃ: 'CH',
  dʒ: 'JH',
  ŋ: 'NG',
  j: 'Y',
};

function phonemesOf(sound: string): Pronunciation {
  if (sound.startsWith('?')) return []; // an unknown phonetic symbol
  return (phonemes[sound] ?? sound.toUpperCase()).split(' ').map((choice) => choice.split('|'));
}
