/*
 * Checks the American and British phonetics that `openPhonetics` makes for a list of words. Small
 * tables stand in for CMUdict and the list of common words, but eSpeak NG itself runs, so the
 * British results also depend on its output.
 */
import { expect, test } from 'vitest';
import { openPhonetics, type Kind } from './madePhonetics.ts';

const cmudict: Record<string, string[]> = {
  clerk: ['K L ER1 K'],
  grass: ['G R AE1 S'],
  plastic: ['P L AE1 S T IH0 K'],
  category: ['K AE1 T AH0 G AO2 R IY0'],
  collective: ['K AH0 L EH1 K T IH0 V'],
  military: ['M IH1 L AH0 T EH2 R IY0'],
  nutrition: ['N UW0 T R IH1 SH AH0 N'],
  serious: ['S IH1 R IY0 AH0 S'],
  hearing: ['HH IY1 R IH0 NG'],
  rerun: ['R IY2 R AH1 N'],
  ballet: ['B AE0 L EY1'],
  detail: ['D IH0 T EY1 L', 'D IY1 T EY0 L'],
  record: ['R AH0 K AO1 R D', 'R EH1 K ER0 D'],
  hesitate: ['HH EH1 Z AH0 T EY2 T'],
  fire: ['F AY1 ER0'],
  hard: ['HH AA1 R D'],
  wood: ['W UH1 D'],
  hardwood: ['HH AA1 R D W UH2 D'],
  pants: ['P AE1 N T S'],
  fantastic: ['F AE0 N T AE1 S T IH0 K'],
  dance: ['D AE1 N S'],
  basket: ['B AE1 S K AH0 T'],
  circulation: ['S ER1 K Y AH0 L EY2 SH AH0 N'],
  accredit: ['AH0 K R EH2 D AH0 T'],
  undermine: ['AH1 N D ER0 M AY2 N'],
  cycling: ['S AY1 K AH0 L IH0 NG'],
};

test('words that nobody wrote a phonetic for are said as Americans and as Britons say them', async () => {
  const pronounce = await openPhonetics({
    arpabetOf: (word) => cmudict[word] ?? [],
    // Makes "hardwood" a compound, so that its second syllable begins at the w. Otherwise "d w"
    // would open that syllable together: hɑːr-dwʊd.
    isCommon: (word) => ['hard', 'wood'].includes(word),
  });
  const say = (word: string, kind: Kind = 'other') => Object.values(pronounce(word, kind)).join(' ');
  // Each word is read as a noun here. For "record" this passes over the first entry, stressed on
  // its second vowel, and takes the other one.
  expect(Object.fromEntries(Object.keys(cmudict).map((word) => [word, say(word, 'noun')]))).toEqual({
    clerk: 'klɜːrk klɑːk',
    grass: 'græs grɑːs',
    plastic: 'ˈplæs-tɪk ˈplæs-tɪk',
    category: 'ˈkæ-tɪ-gɔː-ri ˈkæ-tɪ-gə-ri',
    collective: 'kə-ˈlek-tɪv kə-ˈlek-tɪv',
    military: 'ˈmɪ-lɪ-te-ri ˈmɪ-lɪ-tə-ri',
    nutrition: 'nuː-ˈtrɪ-ʃən njuː-ˈtrɪ-ʃən',
    serious: 'ˈsɪ-ri-əs ˈsɪə-ri-əs',
    hearing: 'ˈhɪ-rɪŋ ˈhɪə-rɪŋ',
    rerun: 'ˌriː-ˈrʌn ˌriː-ˈrʌn',
    ballet: 'bæ-ˈleɪ ˈbæ-leɪ',
    detail: 'ˈdiː-teɪl ˈdiː-teɪl',
    record: 'ˈre-kərd ˈre-kɔːd',
    hesitate: 'ˈhe-zɪ-teɪt ˈhe-zɪ-teɪt',
    fire: 'faɪər faɪə',
    hard: 'hɑːrd hɑːd',
    wood: 'wʊd wʊd',
    hardwood: 'ˈhɑːrd-wʊd ˈhɑːd-wʊd',
    pants: 'pænts pænts',
    fantastic: 'fæn-ˈtæs-tɪk fæn-ˈtæs-tɪk',
    dance: 'dæns dɑːns',
    basket: 'ˈbæs-kɪt ˈbɑːs-kɪt',
    circulation: 'ˌsɜːr-kjə-ˈleɪ-ʃən ˌsɜː-kjə-ˈleɪ-ʃən',
    accredit: 'ə-ˈkre-dɪt ə-ˈkre-dɪt',
    undermine: 'ˈʌn-dər-maɪn ˈʌn-də-maɪn',
    cycling: 'ˈsaɪ-klɪŋ ˈsaɪ-klɪŋ',
  });
  expect(say('record', 'verb'), 'the verb has its own way').toBe('rɪ-ˈkɔːrd rɪ-ˈkɔːd');
  // The entry has the stresses 1, 0, 2. For a verb that begins with "under", the first and third
  // change places.
  expect(say('undermine', 'verb')).toBe('ˌʌn-dər-ˈmaɪn ˌʌn-də-ˈmaɪn');
  // The empty list from `arpabetOf` makes eSpeak NG supply the American sounds as well.
  expect(say('postcode'), 'CMUdict lacks it').toBe('ˈpoʊst-koʊd ˈpəʊst-kəʊd');
});
