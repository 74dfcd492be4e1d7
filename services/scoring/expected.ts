import type { Lexicon } from '../content/lexicon.ts';
import { soundsOf } from '../content/phonetics.ts';
import { wordsOf } from '../content/source.ts';

/** One pronunciation of a word: for each of its sounds, all of the acoustic model's phones that are right. */
export type Way = string[][];
/** A word of the text that is read aloud, and all ways to say it. */
export type ExpectedWord = {
  text: string;
  ways: Way[];
  /** Other words that sound similar, and may have been said instead. Slow, so only called when needed. */
  rivals?(): Way[];
};

/** Splits a text at its spaces. Dashes and words without a phonetic get no pronunciations (`ways`). */
export function expectedWords(text: string, lexicon: Lexicon): ExpectedWord[] {
  // Asks for the whole text at once, because the sound of "read" or "lives" depends on its neighbours.
  const spoken = (['us', 'uk'] as const).map((accent) =>
    lexicon.pronounce(text, accent).map((phonetic) => (phonetic ? soundsOf(phonetic, accent) : [])),
  );
  let next = 0;
  return text
    .trim()
    .split(/\s+/)
    .filter(Boolean)
    .map((piece) => {
      if (!wordsOf(piece).length) return { text: piece, ways: [] };
      const place = next++;
      const weak = weakForms.get(piece.toLowerCase().replace(/[^a-z']/g, ''))?.split(' ') ?? [];
      const rows = [...spoken.map((words) => words[place]!), ...weak.map((phonetic) => soundsOf(phonetic, 'us'))];
      const ways = rows.map((sounds) => sounds.flatMap(phonesOf)).filter((way) => way.length);
      return { text: piece, ways: [...new Map(ways.map((way) => [JSON.stringify(way), way])).values()] };
    });
}

/** Other ways to say common words: weak forms within a sentence, and frequent variants of "with" and "clothes". */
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

/** The acoustic model's phones for phonetic signs. Signs that aren't listed only become a capital: p is P. */
const phones: Record<string, string> = {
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

/** The acoustic model's phones for a sound. Unknown phonetic signs, which `soundsOf` marks with "?", have none. */
function phonesOf(sound: string): Way {
  if (sound.startsWith('?')) return [];
  return (phones[sound] ?? sound.toUpperCase()).split(' ').map((choice) => choice.split('|'));
}
