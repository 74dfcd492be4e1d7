/*
 * Pins down how the dictionary code turns raw text and loosely shaped documents into clean words,
 * recording addresses, syllable timings and the record of a word card. The small helpers are
 * tested first, with tables of input and expected output. Then one sample document runs through
 * normalizeWordDetail, which joins those helpers, and its record and playback queue are checked.
 * The tests share only constants and pure helpers, so they can run in any order.
 */
import { describe, expect, it, test } from 'vitest';
import { env } from '@/app/config/env';
import {
  buildExampleSentenceAudioUrl,
  buildFixedPhraseAudioUrl,
  buildPracticalSpokenAudioUrl,
  buildSentenceAudioUrl,
  buildTextAudioUrl,
  buildTransformAudioUrl,
  buildWordAudioUrls,
  buildWordIllustrationUrl,
  buildWordPictureUrl,
} from './addresses';
import { cardWordOf, cleanWordForLookup, cleanWordText } from './cleanWord';
import { splitHighlight } from './documentFields';
import { getPhonicsAudioUrl, PHONICS_MP3_MAP } from './phonicsTable';
import { buildPhonicsPlaybackQueue } from './phonicsQueue';
import { attachSplitAudioToSyllables, buildSyllableSpellingRanges, parseSyllableString } from './syllables';
import { MOST_EXAMPLES, normalizeWordDetail } from './wordDocument';

/**
 * Cuts off the configured media base, so the expected values hold in every environment. Null and
 * undefined both become null, and an address outside the base stays whole and fails the
 * comparison.
 */
const path = (address: string | null | undefined) => address?.replace(`${env.MEDIA_BASE_URL}/`, '') ?? null;

// Marks and blanks go only from the two ends: "U.S." loses its last dot but keeps the inner one,
// and the apostrophe in "don't" stays. A token of marks alone, or one that isn't text, gives an
// empty string.
test.each([
  [" “Apple's,” ", "Apple's"],
  ["don't", "don't"],
  ['(well-known)—', 'well-known'],
  ['U.S.', 'U.S'],
  ['?!', ''],
  [12, ''],
])('of the token %s the word is %s', (token, word) => expect(cleanWordForLookup(token)).toBe(word));

// The blanks stand between two letters, so nothing may be trimmed. A pattern that tries each blank
// as the start of a trailing run would need quadratic time here.
test('a page of blanks that was pasted stops nobody', () => {
  const pasted = `a${' '.repeat(200_000)}b`;
  // Compared inside expect, so that a failure prints true or false instead of 200,000 blanks.
  expect(cleanWordForLookup(pasted) === pasted).toBe(true);
});

// cleanWordText writes 12 as text, while cleanWordForLookup gives an empty string for it.
// cardWordOf falls back to its input when cleaning would leave nothing, hence "?!" comes back
// unchanged.
test('only the lookup takes numbers; a card is never opened for nothing', () => {
  expect([cleanWordText(12), cleanWordText(null), cardWordOf('world!'), cardWordOf('?!')]).toEqual([
    '12',
    '',
    'world',
    '?!',
  ]);
});

describe('addresses of recordings', () => {
  // The two names differ so that an address shows which one was chosen: "word" goes with the voice
  // of a set flag, "old_word" with the other voice.
  const names = { word: 'new.mp3', old_word: 'old.mp3' };
  // The flag is read for each accent on its own, as a number or as text. A name that is missing,
  // empty, "null" or contains characters such as "/" or "?" is replaced by the id, so wid 7
  // becomes 7.mp3. A name that already holds "%2520" must not be encoded again.
  it.each([
    [
      'new voice in one accent',
      { wid: 7, vStatus: { us: 1, uk: 0 }, audioFileName: names },
      'us/alysa_word/new.mp3',
      'gb/ryan_word/old.mp3',
    ],
    [
      'flag as a text',
      { wid: '7', vStatus: { uk: '1' }, audioFileName: names },
      'us/aria_word/old.mp3',
      'gb/scott_word/new.mp3',
    ],
    [
      'no names',
      { wid: 7, vStatus: { us: 1 }, audioFileName: { word: '' } },
      'us/aria_word/7.mp3',
      'gb/ryan_word/7.mp3',
    ],
    [
      'stored "null"',
      { wid: 7, vStatus: { us: 1 }, audioFileName: { word: 'null.mp3', old_word: 'null' } },
      'us/aria_word/7.mp3',
      'gb/ryan_word/7.mp3',
    ],
    [
      'a name that leaves its folder',
      { wid: 7, vStatus: { us: 1 }, audioFileName: { word: '../x.mp3', old_word: 'a?b' } },
      'us/aria_word/7.mp3',
      'gb/ryan_word/7.mp3',
    ],
    [
      'a name encoded on purpose',
      { wid: 7, audioFileName: { old_word: 'a%2520b.mp3' } },
      'us/aria_word/a%2520b.mp3',
      'gb/ryan_word/a%2520b.mp3',
    ],
  ])('of a word by id: %s', (_, word, american, british) => {
    // Both accents come from one call. The folder they share is added below, so the rows above
    // hold only what differs.
    const { american: us, british: uk } = buildWordAudioUrls(word);
    expect([path(us), path(uk)]).toEqual([american, british].map((end) => `app_media/words_mp3_v2/${end}`));
  });

  // In names made from text a space is encoded twice, first to %20 and then to %2520, whereas the
  // transform address encodes once. The sentence of forty words is cut after 29 whole words, not
  // within one. An id such as "../7" is refused and the address is built from the word instead.
  // Input that leaves no usable name gives null, not an address with an empty name.
  it.each([
    [buildTextAudioUrl('ice cream'), 'web/mp3/english-mp3/normal/ice%2520cream.mp3'],
    [buildTextAudioUrl("Mr. Smith's"), 'web/mp3/english-mp3/normal/mr%2520smiths.mp3'],
    [buildTextAudioUrl('你好'), null],
    [buildSentenceAudioUrl('Well - yes & no!'), 'web/mp3/english-mp3/normal/well%2520yes%2520no.mp3'],
    [
      buildSentenceAudioUrl('word '.repeat(40)),
      `web/mp3/english-mp3/normal/${Array(29).fill('word').join('%2520')}.mp3`,
    ],
    [buildWordAudioUrls({ wid: '../7', word: 'cat' }).american, 'web/mp3/english-mp3/normal/cat.mp3'],
    [buildWordAudioUrls({}).british, null],
    [buildExampleSentenceAudioUrl(' a%25b.mp3 '), 'app_media/ex_sentence/en_v1/a%25b.mp3'],
    [buildExampleSentenceAudioUrl('a/b.mp3'), null],
    [buildPracticalSpokenAudioUrl(12), 'app_media/spoken_v1/us_jane/12.mp3'],
    [buildPracticalSpokenAudioUrl(' '), null],
    [buildTransformAudioUrl('过去式：was: wanted'), 'app_media/transform_v1/was%3A%20wanted.mp3'],
    [buildTransformAudioUrl('复数：'), null],
    [buildFixedPhraseAudioUrl(' take  off '), 'app_media/fixed_phrase/take%2520off.mp3'],
    [buildFixedPhraseAudioUrl('so ... that'), 'app_media/fixed_phrase/so%2520...%2520that.mp3'],
    [buildFixedPhraseAudioUrl(''), null],
    [buildWordPictureUrl(7), 'app_media/word_picture/7.jpeg'],
    [buildWordIllustrationUrl('a/b_1'), 'web/wordImage/output_APP最终图片/a%2Fb_1.webp'],
  ])('%s', (address, expected) => expect(path(address)).toBe(expected));

  // The file number is an entry's place in the table, so inserting or reordering entries would
  // make sounds play the wrong recording. The fixed size and the samples below catch that.
  it('names the sounds of letters by their place in the table', () => {
    expect(PHONICS_MP3_MAP.size).toBe(146);
    // Two keys may share a file, as "tʃə" and "tʃər" do with 143. The last key has slashes, as the
    // card displays sounds, and finds nothing: the lookup needs the raw key.
    const files = ['a', 'ɪ', 'tʃə', 'tʃər', 'əs', 'null', 'ɪgz', 'əl_back', '/ɪ/'].map((sound) =>
      path(getPhonicsAudioUrl(sound)),
    );
    expect(files.map((file) => file?.split('/').at(-1))).toEqual([
      '1.mp3',
      '120.mp3',
      '143.mp3',
      '143.mp3',
      '144.mp3',
      'null.mp3',
      '126.mp3',
      '129.mp3',
      undefined,
    ]);
    // The accent changes the folder but not the number.
    expect(path(getPhonicsAudioUrl('ɪ', 'british'))).toBe('app_media/phonic_audio/man/120.mp3');
  });
});

// Only the first bold passage becomes the highlight; the second stays in the plain text after it.
// The index is the place of the highlight within the parts, or -1 without one, and even null
// yields one empty part.
test.each([
  ['A <b>big</b> <i>dog</i> is <b>big</b>.', ['A ', 'big', ' dog is big.'], 1],
  ['No <i>bold</i> word', ['No bold word'], -1],
  [null, [''], -1],
])('the headword of "%s" is told from the rest', (sentence, parts, highlightIndex) =>
  expect(splitHighlight(sentence)).toEqual({ parts, highlightIndex }),
);

/** The times of a recording that says the whole word, then its syllables, then the whole word again. */
const timing = (count: number) =>
  JSON.stringify(Array.from({ length: count }, (_, i) => ({ s: i * 100, d: 90, t: `${i}` })));

// Syllable i is taken from part i + 1, because part 0 is the whole word. Three syllables therefore
// need 1 + 3 + 1 = 5 parts for highlighting. With 6 the starts are still given but highlighting is
// off; with 4 the last part counts as the whole word, so the third syllable gets no start.
test.each([
  [5, [100, 200, 300], true],
  [6, [100, 200, 300], false],
  [4, [100, 200, undefined], false],
  [1, [undefined, undefined, undefined], undefined],
])('a recording of %i parts times three syllables', (count, starts, canHighlight) => {
  // The flag "0" selects the old recording, so both the file name and the timings are given under
  // their old keys.
  const syllables = attachSplitAudioToSyllables({
    syllables: parseSyllableString('ə-ˈbɪl-tɪ'),
    variant: 'american',
    vStatus: { us: '0' },
    audioFileName: { old_split: 'x.mp3' },
    syllablesBlock: { oldSpeech_us_aria_split: timing(count) },
  });
  expect(syllables.map(({ audioStartMs }) => audioStartMs)).toEqual(starts);
  expect(syllables[0]?.canHighlight).toBe(canHighlight);
});

/**
 * Mixes the forms that the fields can take: JSON in strings, plain objects, an empty list, text
 * that is not JSON, tags within texts and an entry of the wrong type. The timing has 4 parts
 * because the American word has two syllables.
 */
const basket = {
  wid: 9,
  word: 'basket',
  wordInfo: {
    us: 'ˈbæskɪt',
    new_tran: '[]',
    tran_memo: '["n. <b>篮子</b>  v. 投篮"]',
    whole_tran: 'not JSON',
    v_status: '{"us":1}',
    audio_file_name: '{"word":"b.mp3","split":"b.mp3"}',
    my_syllable: '{"us":"ˈbæs-kɪt","uk":"ˈbɑː-skɪt","ws":"bas-ket"}',
    y_phonics: JSON.stringify(['b', 'æ', 's', 'k', '?', 'null'].map((sound, position) => ({ sound, position }))),
    s_exchange: '["复数： baskets", 3]',
    s_stemAffix: '{"stem":{"detail":"bask","origin":"拉丁语"},"suffix":{"detail":""}}',
    y_phrases: '[{"phrase":"a basket of","meanings":["一篮","一筐"]}]',
    y_sentences: JSON.stringify(
      Array.from({ length: 12 }, () => ({ sentence: 'A <b>basket</b>.', meaning: '篮子。' })),
    ),
    s_shortAssist: '<p>拔丝</p>',
  },
  syllables: { mySpeech_us_aria_split: timing(4) },
  spoken: {
    spoken: [{ wordMean: { character: 'n.' }, examples: [{ exampleEnLabel: 'My <b>basket</b>', exampleId: 5 }] }],
  },
};

describe('the record of a document', () => {
  it('has all that a card shows, from whatever the dictionary has', () => {
    const record = normalizeWordDetail({ data: basket })!;
    // A document inside "data" and the bare document must give equal records.
    expect(record).toEqual(normalizeWordDetail(basket));
    // "n." occurs in the spoken block and in the translation but is listed once. The translation
    // that is not JSON falls back to the common one, and the suffix without detail is dropped.
    expect(record).toMatchObject({
      word: 'basket',
      partsOfSpeech: ['n.', 'v.'],
      phonetics: { american: '/ˈbæskɪt/', british: undefined },
      translations: { simple: undefined, common: 'n. 篮子  v. 投篮', detailed: 'n. 篮子  v. 投篮' },
      forms: { nouns: ['复数： baskets'], synonyms: [], antonyms: [] },
      affixes: [{ type: '词根', scheme: 'root', text: 'bask', meaning: '拉丁语' }],
      collocations: [{ phrase: 'a basket of', meaning: '一篮；一筐' }],
      mnemonic: '拔丝',
      etymology: undefined,
      practicalSentences: [{ english: 'My basket', exampleId: 5 }],
    });
    expect(record.exampleSentences).toHaveLength(MOST_EXAMPLES);
    expect(record.syllables?.american.map(({ text, canHighlight }) => [text, canHighlight])).toEqual([
      ['bæs', true],
      ['kɪt', true],
    ]);
    // The sixth sound, "null", adds nothing to the text, though its entry stays in the list.
    expect(record.phonics.map(({ sound }) => sound).join('')).toBe('/b//æ//s//k//?/');
    // Without a British recording, a British syllable has no `canHighlight`.
    expect(record.syllables?.british[0]).toEqual({ text: 'bɑː', scheme: 'prefix', isStressed: true });
  });

  it('reads the word aloud from its letters, syllable by syllable', () => {
    const { phonicsPlaybackQueue: queue } = normalizeWordDetail(basket)!;
    // Each syllable follows its own letters: "bas-ket" covers places 0 to 2 and 3 to 5. The silent
    // index 4 has no step of its own but is still active while its syllable plays.
    expect(queue.map(({ type, activePhonicsIndexes }) => [type, ...activePhonicsIndexes].join(' '))).toEqual([
      'phonics 0',
      'phonics 1',
      'phonics 2',
      'syllable 0 1 2',
      'phonics 3',
      'phonics 5', // the "e" before it has no recording
      'syllable 3 4 5',
      'word',
    ]);
    // Step 3 is the first syllable, so it plays part 1 of the recording: start 1 × 100, length 90.
    expect(queue[3]).toMatchObject({ startMs: 100, durationMs: 90 });
  });

  it('writes letters that stand apart and make one sound as "a_e"', () => {
    // The list is passed as an array, not as JSON text, so this also covers fields that are
    // already parsed. Places 1 and 3 of "make" are not neighbours, which puts "_" between "a" and
    // "e".
    const y_phonics = [[0], [1, 3], [2]].map((position) => ({ sound: 'k', position }));
    const { phonics } = normalizeWordDetail({ word: 'make', wordInfo: { y_phonics } })!;
    expect(phonics.map(({ letters }) => letters)).toEqual(['m', 'a_e', 'k']);
  });

  it('leaves no letter out that stands in no syllable', () => {
    // Place 9 lies outside both syllables of "a - b", yet its sound must still be queued, after
    // the others.
    const sounds = [0, 9].map((place) => ({ audioUrl: `${place}`, position: [place] }));
    const queue = buildPhonicsPlaybackQueue({ phonics: sounds, syllableRanges: buildSyllableSpellingRanges('a - b') });
    expect(queue.map(({ url }) => url)).toEqual(['0', '9']);
  });

  it.each([null, undefined, 'text', 4])('is nothing for %s', (document) =>
    expect(normalizeWordDetail(document)).toBeNull(),
  );

  it('is there for an empty document', () => {
    // Only a source that isn't an object gives null. Here the wrapper is an object, so a full
    // record with empty values is expected even though its content is unusable.
    expect(normalizeWordDetail({ data: 'text' })).toMatchObject({
      word: '',
      audioUrls: { american: null },
      phonics: [],
      syllables: undefined,
    });
  });
});
