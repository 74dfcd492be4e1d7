import { expect, test } from 'vitest';
import { openPhonetics, type Kind } from './madePhonetics.ts';

/** As CMUdict has them. */
const arpabet: Record<string, string[]> = {
  clerk: ['K L ER1 K'],
  grass: ['G R AE1 S'],
  plastic: ['P L AE1 S T IH0 K'],
  category: ['K AE1 T AH0 G AO2 R IY0'],
  collective: ['K AH0 L EH1 K T IH0 V'],
  military: ['M IH1 L AH0 T EH2 R IY0'],
  nutrition: ['N UW0 T R IH1 SH AH0 N'],
  serious: ['S IH1 R IY0 AH0 S'],
  ballet: ['B AE0 L EY1'],
  detail: ['D IH0 T EY1 L', 'D IY1 T EY0 L'],
  record: ['R AH0 K AO1 R D', 'R EH1 K ER0 D'],
  hesitate: ['HH EH1 Z AH0 T EY2 T'],
  fire: ['F AY1 ER0'],
  hard: ['HH AA1 R D'],
  wood: ['W UH1 D'],
  hardwood: ['HH AA1 R D W UH2 D'],
  cycling: ['S AY1 K AH0 L IH0 NG'],
};

test('words that nobody wrote a phonetic for are said as Americans and as Britons say them', async () => {
  const pronounce = await openPhonetics({
    arpabetOf: (word) => arpabet[word] ?? [],
    isCommon: (word) => ['hard', 'wood'].includes(word),
  });
  const say = (word: string, kind: Kind = 'other') => Object.values(pronounce(word, kind)).join(' ');
  expect(Object.fromEntries(Object.keys(arpabet).map((word) => [word, say(word, 'noun')]))).toEqual({
    clerk: 'klɜːrk klɑːk',
    grass: 'græs grɑːs',
    plastic: 'ˈplæs-tɪk ˈplæs-tɪk',
    category: 'ˈkæ-tɪ-gɔː-ri ˈkæ-tɪ-gə-ri',
    collective: 'kə-ˈlek-tɪv kə-ˈlek-tɪv',
    military: 'ˈmɪ-lɪ-te-ri ˈmɪ-lɪ-tə-ri',
    nutrition: 'nuː-ˈtrɪ-ʃən njuː-ˈtrɪ-ʃən',
    serious: 'ˈsɪ-ri-əs ˈsɪə-ri-əs',
    ballet: 'bæ-ˈleɪ ˈbæ-leɪ',
    detail: 'ˈdiː-teɪl ˈdiː-teɪl',
    record: 'ˈre-kərd ˈre-kɔːd',
    hesitate: 'ˈhe-zɪ-teɪt ˈhe-zɪ-teɪt',
    fire: 'faɪər faɪə',
    hard: 'hɑːrd hɑːd',
    wood: 'wʊd wʊd',
    hardwood: 'ˈhɑːrd-wʊd ˈhɑːd-wʊd',
    cycling: 'ˈsaɪ-klɪŋ ˈsaɪ-klɪŋ',
  });
  expect(say('record', 'verb'), 'the verb has its own way').toBe('rɪ-ˈkɔːrd rɪ-ˈkɔːd');
  expect(say('postcode'), 'CMUdict lacks it').toBe('ˈpoʊst-koʊd ˈpəʊst-kəʊd');
});
