/*
 * Checks what the popup makes of a tapped word and its dictionary document: the title, the texts,
 * the sound and the picture's address. The helpers run on small documents written here, with no
 * network and no rendering. The two tables at the end test on their own the choice of a sense and
 * the key of its drawing, which the picture's address is built from.
 */
import { describe, expect, it, test } from 'vitest';
import { env } from '@/app/config/env';
import { buildWordMeaningKey, matchWordMeaningIndex } from '../wordMeaning';
import { audioOf, illustrationOf, lookupWordOf, normalizeWordDetailForModal, popupTexts } from './popupWord';

/**
 * Some fields are JSON inside a string, others plain values, and both must be readable. "苹果" is
 * second among the senses on purpose, as the drawing's number depends on it.
 */
const apple = {
  wid: 4,
  word: 'apple',
  wordInfo: {
    us: 'ˈæpl',
    new_tran: '["n. 苹果"]',
    whole_tran: '["n. 苹果；苹果树"]',
    v_status: '{"uk":1}',
    audio_file_name: '{"word":"a.mp3"}',
    meaning: ['苹果树', '苹果'],
  },
};

describe('the popup of a tapped word', () => {
  const record = normalizeWordDetailForModal({ data: apple })!;

  // The lesson gives no part of speech here, so the badge comes from the "n." at the start of
  // `new_tran`. The lesson's phonetic "x" loses to the dictionary's.
  it('knows the meaning from the lesson and the sound from the dictionary', () => {
    expect(popupTexts({ word: 'Apple!', phonetic: 'x', translation: '那个苹果' }, record)).toMatchObject({
      title: 'apple',
      phonetic: '/ˈæpl/',
      meaning: '那个苹果',
      badge: 'N.',
      badgeLook: { name: '名词' },
    });
  });

  // The headword decides about capitals. "Sundays" isn't the headword "Sunday", but keeps its
  // capital because the headword has one, while "Did" under "do" loses it. The colon in "9:30"
  // stays because it stands between digits.
  it.each([
    ['Monday,', 'Monday', 'Monday'],
    ['Monday,', null, 'monday'],
    ['Sundays.', 'Sunday', 'Sundays'],
    ['World!', 'world', 'world'],
    ['"Did', 'do', 'did'],
    ['9:30.', null, '9:30'],
  ])('has "%s" for its title as the dictionary writes it: %s', (word, headword, title) => {
    // A numeric id is enough for a record, so these documents need no word info.
    const found = headword ? normalizeWordDetailForModal({ wid: 4, word: headword }) : null;
    expect(popupTexts({ word }, found).title).toBe(title);
  });

  it.each([
    ['May', '情态动词', 'may'],
    ['May', '名词', 'May'],
    ['March', '名词', 'March'],
    ['China', '名词', 'China'],
    ['“Polish', '实义动词', 'polish'],
    ["I'm", '系动词', "I'm"],
    ['US,', undefined, 'US'],
  ])('looks "%s" up as a %s: %s', (word, posName, wanted) => expect(lookupWordOf({ word, posName })).toBe(wanted));

  // The phonetic has its slashes already and must not get a second pair.
  it('shows what the lesson knows as long as there is no document', () => {
    const texts = popupTexts({ word: 'Two', phonetic: '/tuː/', chinese: '二', posAbbr: '数词', posName: '数词' }, null);
    expect(texts).toMatchObject({ phonetic: '/tuː/', meaning: '二', badge: '数词', badgeLook: { color: '#22D3EE' } });
  });

  it('says the word as the learner wants to hear it', () => {
    const path = (pronunciation: 'american' | 'british') =>
      audioOf('apple', record, pronunciation)?.split('words_mp3_v2/')[1];
    // The British recording is found by the document's file name, the American one by its id.
    expect([path('british'), path('american')]).toEqual(['gb/scott_word/a.mp3', 'us/aria_word/4.mp3']);
  });

  it('says a form as it is said, not as the word that it leads to', () => {
    // The outer `us` belongs to the tapped form "running", the one in `wordInfo` to the headword
    // "run".
    const run = normalizeWordDetailForModal({ wid: 5, word: 'run', us: 'ˈrʌnɪŋ', wordInfo: { us: 'rʌn' } })!;
    expect(popupTexts({ word: 'running' }, run).phonetic).toBe('/ˈrʌnɪŋ/');
    expect(popupTexts({ word: 'Running', phonetic: '/ˈrʌnɪŋ/' }, run).phonetic).toBe('/ˈrʌnɪŋ/');
    // The title equals the headword here, so the form's phonetic must not be used.
    expect(popupTexts({ word: 'Run!' }, run).phonetic).toBe('/rʌn/');
    expect(audioOf('running', run, 'british')).toMatch(/normal\/running\.mp3\?\w+$/);
  });

  // Senses are compared whole, after a light ending such as 子 is dropped: 鞋子 hides 鞋, but 那个苹果
  // doesn't hide 苹果. In the 增加 row the second entry stays, since the phonetic before its sense
  // makes it a different text.
  it.each([
    ['苹果', 'n. 苹果；苹果树', 'n. 苹果树'],
    ['n. 苹果', 'n. 苹果', ''],
    ['鞋子', 'n. 鞋', ''],
    ['', 'n. 鞋', 'n. 鞋'],
    ['增加', 'v. 增加；增长  n. /ˈɪnkriːs/ 增加', 'v. 增长\nn. /ˈɪnkriːs/ 增加'],
    ['那个苹果', 'n. 苹果', 'n. 苹果'],
  ])('tells no meaning twice: %s, then of %s only %s', (chinese, whole, details) => {
    const found = normalizeWordDetailForModal({ wid: 4, word: 'apple', wordInfo: { whole_tran: [whole] } });
    expect(popupTexts({ word: 'apple', chinese }, found).details).toBe(details);
  });

  it('has the drawing of the sense that is meant', () => {
    const pictures = `${env.MEDIA_BASE_URL}/web/wordImage/output_APP最终图片`;
    // The meaning matches the sense at index 1, and drawings are numbered from 1, hence "_2".
    expect(illustrationOf('Apple!', 'n. 苹果', apple)).toBe(`${pictures}/Apple_2.webp`);
    expect(illustrationOf('Apple', '苹果', { wid: 4 })).toBeNull();
  });

  // A word alone isn't enough: without word info there must be a numeric id, and "x4" isn't one.
  it.each([null, 'text', {}, { wid: 'x4' }, { data: { word: 'apple' } }])('%j is no document', (document) =>
    expect(normalizeWordDetailForModal(document)).toBeNull(),
  );
});

// A list may also arrive as JSON text, while a plain string counts as a single sense. An equal
// sense wins over one that only contains the meaning, and with no match at all the first is taken.
// -1 is left for an empty or undefined list.
test.each([
  ['苹果', ['n. 苹果树', 'n. 苹果'], 1],
  ['苹果', '["n. 苹果树","n. 苹果"]', 1],
  ['苹果', 'n. 苹果树；n. 苹果', 0],
  ['好的朋友', ['朋友', '好的朋友们'], 1],
  ['vt. 放弃', ['n. 放弃权利', 'vt. 抛弃'], 0],
  ['狗', ['大狗', '小狗'], 0],
  ['狗', ['猫', '鸟'], 0],
  ['', ['猫'], 0],
  ['狗', ['', '狗'], 0],
  ['狗', '', 0],
  ['狗', [], -1],
  ['狗', undefined, -1],
])('"%s" among %j is sense %i', (translation, senses, index) =>
  expect(matchWordMeaningIndex(translation, senses)).toBe(index),
);

// An index of -1, the answer for a word without senses, gives no key and so no picture.
test.each([
  [' ice   cream ', 0, 'ice_cream_1'],
  ['  ', 0, null],
  ['a', -1, null],
  ['a', 1.5, null],
])('the drawing of "%s", sense %d, is %s', (word, index, key) => expect(buildWordMeaningKey(word, index)).toBe(key));
