/*
 * Checks the content library by asking it for documents by path and comparing the parsed JSON with
 * what learners should see. Tests of lookup and speech go below the documents, calling the
 * lexicon, the word splitter and the number reader directly, and the word list tests hold the
 * lists in the app against the same documents. Many tests gather whatever breaks a rule into an
 * array and expect it to be empty, so a failure prints the offending words or ids. One opened
 * library serves the tests, which only read from it.
 */
import { expect, test } from 'vitest';
import {
  IDENTITY_RECOMMENDED_BOOK_IDS,
  IDENTITY_RECOMMENDED_WORD_BOOK_IDS,
} from '../../src/home/shared/recommendedBooks.ts';
import { numberPicks } from '../../src/dictionary/lookup/wordLists.ts';
import { foldCase } from '../../src/data/collections/merge.ts';
import offlineWords from '../../src/dictionary/lookup/wordLists/offlineWords.json' with { type: 'json' };
import randomPicks from '../../src/dictionary/lookup/wordLists/randomPicks.json' with { type: 'json' };
import { readCatalogue } from './books.ts';
import { findProblems } from './check.ts';
import { openLibrary } from './library.ts';
import { numberWords } from '../../src/app/values/numberWords.ts';
import { readSources, wordsOf } from './source.ts';

/**
 * Passed to library.file as the base of the addresses it writes into documents. The shelf test
 * cuts this same prefix off cover addresses to get back to a path.
 */
const address = 'http://content.test/json';
/**
 * `read` below turns a path into parsed JSON. Where library.file gives nothing, the fallback text
 * 'null' parses to null, so a missing document shows as null and callers put ?. where that can
 * happen.
 */
const library = openLibrary();
// oxlint-disable-next-line typescript/no-explicit-any -- tests read fields of many kinds of documents
const read = (path: string): any => JSON.parse(String(library.file(path, address)?.body ?? 'null'));

type Row = { courseId: string };
/**
 * One step of a sentence in a text lesson. The last step in a list has type 'sent' and holds the
 * whole sentence; tokens with pos '标点' are punctuation, which has neither a sound nor a required
 * meaning.
 */
type Part = {
  type: string;
  english: string;
  us: string;
  wid?: number;
  struct: { tokens: { word: string; pos: string; meaning: string }[] };
};

test('everything that people wrote is sound', () => {
  const sources = readSources();
  expect(findProblems(sources, readCatalogue(sources))).toEqual([]);
});

test('an introduction that counts is held to it', () => {
  const sources = readSources();
  // The books in this catalogue are changed below, so the catalogue is built for this test alone.
  // findProblems sees the changes because `books` holds the same objects.
  const catalogue = readCatalogue(sources);
  const books = [...catalogue.books.values()];
  for (const name of ['中小学情景课文大全', '中考核心词汇', '四级动词四十八个', '四年级上册同步词汇']) {
    const book = books.find((one) => one.name === name)!;
    // Adds one lesson, and the next line up to ten themes, that the book does not have yet. The
    // contents then no longer fit the number in the introduction, without any duplicate that could
    // be reported as a different problem.
    book.lessons.push(...sources.lessons.filter((lesson) => !book.lessons.includes(lesson)).slice(0, 1));
    book.themes.push(...sources.themes.filter((theme) => !book.themes.includes(theme)).slice(0, 10));
  }
  // The greedy pattern cuts each message up to its last "has ", leaving the real count and the
  // claim: 43 does not fit 三十多课, which allows only thirty-odd. The third count is left open as
  // \d+, so only its claim is fixed.
  expect(findProblems(sources, catalogue).map(({ message }) => message.replace(/^.*has /, ''))).toEqual([
    '43, and its introduction says 三十多课',
    '14, and its introduction says 四课',
    expect.stringMatching(/^\d+, and its introduction says 四十八个更准确的动词$/),
    '17, and its introduction says 十六篇课文',
  ]);
});

test('each pack on a shelf opens, and so does each of its lessons', () => {
  // Shelves nest to differing depths. An array is taken as a list of books and an object as one
  // more level, so { a: { b: [x] }, c: [y] } gives [x, y].
  const booksIn = (node: object): { bookId: string; cover: string }[] =>
    Array.isArray(node) ? node : Object.values(node).flatMap(booksIn);
  const shelved = ['categoryBooks1.json', 'categoryBooks2.json'].flatMap((file) => booksIn(read(file)));
  // Without this, an empty shelf would skip the loop and pass with nothing checked.
  expect(shelved.length).toBeGreaterThan(100);
  // A set, because packs may share a lesson and each needs to be read only once.
  const courseIds = new Set<string>();
  for (const { bookId, cover } of shelved) {
    const book = read(`book/${bookId}.json`);
    expect(book).toMatchObject({
      bookId,
      cover,
      description: expect.stringMatching(/【课程介绍】.+【学习目标】.+【适合谁学】.+/),
    });
    for (const { courseId } of [...book.courses, ...book.sentenceCourses] as Row[]) courseIds.add(courseId);
    // Turns a cover address into a library path by dropping the base, the slash after it and any
    // query: a cover at covers/x.webp?v=1 under the base is looked up as covers/x.webp.
    const picture = cover.startsWith(address)
      ? library.file(cover.slice(address.length + 1).split('?')[0]!)
      : undefined;
    // A cover that leads to a picture must be WebP. Without a picture the cover text itself is
    // tested, so 'null' and 'N/A' pass as "no cover", while an address that leads nowhere fails
    // and is printed.
    expect(picture?.type ?? cover).toMatch(/^(?:image\/webp|null|N\/A)$/);
  }
  // Catches both a missing file, read as null, and a lesson that is an empty list.
  const empty = [...courseIds].filter((id) => !read(`courses/${id}.json`)?.length);
  expect(empty).toEqual([]);
});

// The second column lists the allowed categories, parted by spaces; a pack needs to be in just one
// of them.
test.each([
  ['k12', '小学 中学 中小学'],
  ['college', '大学'],
  ['abroad', '留学'],
  ['career', '职场 留学'],
] as const)('the packs recommended to learners of %s are about that', (identity, categories) => {
  const ids = [...IDENTITY_RECOMMENDED_BOOK_IDS[identity], ...IDENTITY_RECOMMENDED_WORD_BOOK_IDS[identity]];
  // A recommended id without a book has no category, so it counts as a stray too.
  const strays = ids.filter((id) => !categories.split(' ').includes(read(`book/${id}.json`)?.categoryName));
  expect(strays).toEqual([]);
});

test('a sentence tells what each of its words means there', () => {
  const { list } = read('courses/Text_airport.json')[0];
  // The last step is the whole sentence, and its chinese_split gives one meaning per word, parted
  // by full-width commas. "the" has no Chinese word and appears as （特指）.
  expect(list.at(-1).chinese_split).toBe('原谅，我，哪里，在，（特指），值机，柜台');
  const [card] = read('courses/Gradual_friendship.json')[2].list.filter(({ english }: Part) => english === 'do');
  expect(card, 'the second do of "What do you like to do"').toMatchObject({ chinese: '做', pos: '实义动词' });
  // [^"]* keeps the match inside one chinese_split value, so 人名 in another field does not count.
  expect(JSON.stringify(read('courses/Text_success-and-failure.json'))).not.toMatch(/"chinese_split":"[^"]*人名/);
});

test('a word leads to its document by id, by text and by any of its forms', () => {
  const [item] = read('courses/unit_animals.json');
  expect(read(`words/word_${item.wid}.json`)).toMatchObject({ wid: item.wid, word: item.english });
  const found = (name: string) => read(`words/${name}.json`)?.word;
  // 'ice%2520cream' is a space encoded twice: one decoding gives ice%20cream, the second "ice
  // cream". 'Zebras' needs its capital and its plural ending undone, while 'may' and 'May' must
  // stay two words. Unknown and empty names find nothing.
  expect(
    ['went', 'children', 'ice%2520cream', 'ice cream', 'Zebras', 'colourful', 'may', 'May', 'xyzzyx', ''].map(found),
  ).toEqual(['go', 'child', 'ice cream', 'ice cream', 'zebra', 'colourful', 'may', 'May', undefined, undefined]);
  // American spellings lead to the British headword, also through a form: 'organizes' is both an
  // inflection and another spelling.
  expect(['color', 'Gray', 'math', 'Mom', 'organizes'].map(found)).toEqual([
    'colour',
    'grey',
    'maths',
    'mum',
    'organise',
  ]);
  expect(['got up', 'Looked after'].map(found), 'as it stands in a sentence').toEqual(['get up', 'look after']);
  // "ground" is also the past of "grind", yet its own entry wins over the form.
  expect(['ground', 'leaves'].map(found), 'a form that is also a word of its own').toEqual(['ground', 'leaf']);
  // Case decides where both spellings are words, as with US and us. Where only one exists, case
  // and dots give way: 'uk' finds UK and 'p.m.' finds PM.
  expect(['US', 'us', 'PIN', 'pin', 'uk', 'p.m.'].map(found), 'an abbreviation is another word').toEqual([
    'US',
    'us',
    'PIN',
    'pin',
    'UK',
    'PM',
  ]);
  // Several wordInfo fields hold JSON as text inside the document, so they are parsed a second
  // time here and below.
  expect(JSON.parse(read('words/US.json').wordInfo.y_sentences)).toEqual([]);
  expect(read('words/used%20to.json').us, 'a phrase as people wrote it').toBe('juːst tuː');
  const zebra = read('words/zebra.json');
  expect(read(`words/word_${zebra.wid}.json`)).toEqual(zebra);
  expect(JSON.parse(read('words/went.json').wordInfo.s_exchange)).toContain('过去式：went');
});

test('every word that the app carries in its lists has a document', () => {
  // A word's id is its place in the list plus one, so ids are given before the sampling; the other
  // way round they would be wrong. Every 97th entry is checked: ids 1, 98, 195 and so on.
  const listed = offlineWords.map((word, index) => ({ wid: index + 1, word })).filter((_, i) => i % 97 === 0);
  const picked = numberPicks(randomPicks)
    .map(([wid, word]) => ({ wid, word }))
    .filter((_, i) => i % 97 === 0);
  // Deleted words stay in the list as empty texts, and have no document.
  const isUnknown = ({ wid, word }: { wid: number; word: string }) =>
    (read(`words/word_${wid}.json`)?.word ?? '') !== word;
  expect([...listed, ...picked].filter(isUnknown)).toEqual([]);
});

test('who types "ad", "may" or "march" is offered the everyday word, not AD, May or the verb', () => {
  const smallLetters = new Set(offlineWords.filter((word) => word === word.toLowerCase()));
  // Later entries overwrite earlier ones in a Map, so going through the list backwards leaves the
  // earliest spelling for each key. With 'may' listed before 'May', the key 'may' ends up with
  // 'may'.
  const firstOf = new Map(offlineWords.toReversed().map((word) => [word.toLowerCase(), word]));
  const taught = new Set(library.sources.words.map(({ headword }) => headword));
  // A capitalised word may come before its small-letter twin only if the capitalised one is taught
  // and the small one is not.
  const isOdd = ([key, first]: [string, string]) =>
    smallLetters.has(key) && first !== key && (taught.has(key) || !taught.has(first));
  expect([...firstOf].filter(isOdd)).toEqual([]);
});

test('a word with a capital that is another one in small letters, such as "May", is one of its own in learners\' books', () => {
  const all = new Set(offlineWords);
  const isOther = (word: string) => word !== word.toLowerCase() && all.has(word.toLowerCase());
  // Both sides keep the list's order, so this holds in both directions: foldCase keeps capitals
  // exactly where the small-letter spelling is also in the list, and lowers them everywhere else.
  expect(offlineWords.filter((word) => foldCase(word) !== word.toLowerCase())).toEqual(offlineWords.filter(isOther));
});

test('no card recommends to a child what its teacher would not', () => {
  // A word the lexicon does not know gives an empty text, which the pattern below cannot match.
  const meaningOf = (word: string) =>
    library.lexicon
      .find(word)
      ?.meanings.flatMap(({ senses }) => senses)
      .join() ?? '';
  const unfit = /妓|应召|情妇|私生子|做爱|性欲|裸体|脱衣|皮条|放屁|自杀|谋杀|堕胎|尸|海洛因/;
  expect(numberPicks(randomPicks).filter(([, word]) => unfit.test(meaningOf(word)))).toEqual([]);
});

test('a word document has its sounds, parts, forms and examples', () => {
  const { wordInfo } = read('words/renewable.json');
  expect(JSON.parse(wordInfo.s_stemAffix)).toMatchObject({
    prefix: { detail: 're-' },
    stem: { detail: 'new', explain: '新的' },
    suffix: { detail: '-able' },
  });
  expect(JSON.parse(read('words/basket.json').wordInfo.s_exchange)).toEqual(['复数：baskets']);
  expect(read('words/taxi.json').wordInfo).toMatchObject({
    y_story: expect.stringContaining('计价器'),
    s_shortAssist: expect.stringContaining('的士'),
  });
  expect(JSON.parse(read('words/can.json').wordInfo.s_exchange).join()).not.toContain('过去分词');
  // toMatchObject compares the length of arrays, so this also demands exactly one sentence.
  expect(JSON.parse(wordInfo.y_sentences)).toMatchObject([{ sentence: expect.stringContaining('<b>renewable</b>') }]);
});

// Each row is the complete list in its order, so an extra form fails as well as a missing one.
// "lie" has two past tenses because two verbs share the spelling.
test.each([
  ['equipment', []],
  ['coffee', ['复数：coffees']],
  ['mosquito', ['复数：mosquitoes']],
  ['Christian', ['复数：Christians']],
  ['axe', ['第三人称单数：axes', '现在分词：axing', '过去式：axed']],
  ['best', []],
  ['lately', []],
  ['firm', ['复数：firms', '比较级：firmer', '最高级：firmest']],
  ['lie', ['复数：lies', '第三人称单数：lies', '现在分词：lying', '过去式：lay', '过去式：lied']],
])('"%s" has no form that nobody uses', (word, forms) => {
  const shown: string[] = JSON.parse(read(`words/${word}.json`).wordInfo.s_exchange);
  // Past participles are left out of the comparison, so the rows do not list them.
  expect(shown.filter((line) => !line.startsWith('过去分词'))).toEqual(forms);
});

test('each word is taught with its own sentence, lit up word by word, and the card has another to read', () => {
  for (const { headword, example } of library.sources.words) {
    const { spoken, wordInfo } = read(`words/${encodeURIComponent(headword)}.json`);
    const [first, ...others] = JSON.parse(spoken.spoken)[0].examples;
    expect(first).toMatchObject({ exampleEn: example.english, exampleEnLabel: expect.stringContaining('<b>') });
    expect(JSON.parse(first.speech_point).filter(Boolean).length, headword).toBeGreaterThan(0);
    // The tags must go before comparing: examples are plain text, and a sentence with <b> in it
    // would differ from them even when the words are the same.
    const written = JSON.parse(wordInfo.y_sentences)[0].sentence.replace(/<[^>]+>/g, '');
    expect([first, ...others].map(({ exampleEn }) => exampleEn)).not.toContain(written);
  }
});

test('forms and numbers are said like the words they belong to', () => {
  const say = (text: string, accent: 'us' | 'uk') => library.lexicon.pronounce(text, accent).join(' ');
  expect(say('She was asked, and thought of the old students.', 'uk')).toBe(
    'ʃiː wɒz ɑːskt ænd θɔːt ɒv ði əʊld ˈstjuːdənts',
  );
  // pronounce gives one entry per written word, so a hyphenated compound is a single sound without
  // spaces.
  expect(say('A part-time job, a close-up, a ten-year-old boy', 'us')).toBe(
    'ə ˌpɑːrtˈtaɪm dʒɑːb ə ˈkloʊsʌp ə ˈtenˈjɪrˈoʊld bɔɪ',
  );
  // A number is one word too, so its parts are joined by hyphens rather than spaces. The text
  // lessons rely on this when sounds are counted against tokens.
  expect(say('Companies caught 850 watches.', 'us')).toBe('ˈkʌmpəniz kɔːt ˈeɪt-ˈhʌndrəd-ænd-ˈfɪfti ˈwɑːtʃɪz');
  expect(say('She cared, stared and lied; the cutest halls, hating touches', 'us')).toBe(
    'ʃiː kerd sterd ænd laɪd ðə ˈkjuːtɪst hɔːlz ˈheɪtɪŋ ˈtʌtʃɪz',
  );
  expect(say('longer, youngest, a singer', 'us')).toBe('ˈlɔːŋgər ˈjʌŋgɪst ə ˈsɪŋər');
  // "the" is ði before a vowel sound, here and in "the old" above, but ðə before "cutest".
  expect(say('pants for the Atlantic', 'uk')).toBe('pænts fɔː ði ətˈlæntɪk');
  expect(say('AI, UN', 'us'), 'letter by letter').toBe('ˌeɪˈaɪ ˌjuːˈen');
});

test.each([
  ['on June 1st, and on May 4', '1st first, 4 fourth'],
  ['on 3 May', '3 the third of'],
  ['the 21st century, the 100th visitor', '21st twenty first, 100th one hundredth'],
  ['in the 1990s and the 80s', '1990s nineteen nineties, 80s eighties'],
  [
    'in 1905, since 1900, in 2008, by 2030',
    '1905 nineteen oh five, 1900 nineteen hundred, 2008 two thousand and eight, 2030 twenty thirty',
  ],
  ['about 1250 metres, 1500 people', '1250 one thousand two hundred and fifty, 1500 one thousand five hundred'],
  ['6.5 km, 0.62', '6.5 six point five, 0.62 zero point six two'],
  ['Call 119 or 120 at once.', '119 one one nine, 120 one two zero'],
  ['I called 120 people.', '120 one hundred and twenty'],
  ['12356 can help: 110 if you must call now', '12356 one two three five six, 110 one one zero'],
  ['Call me on 138 0013 8000.', '138 one three eight, 0013 zero zero one three, 8000 eight zero zero zero'],
  [
    '1990-1995, 3/4, 1/2, 24/7',
    '1990-1995 nineteen ninety to nineteen ninety five, 3/4 three quarters, 1/2 one half, 24/7 twenty four seven',
  ],
  ['It costs 12000 yuan.', '12000 twelve thousand'],
  ['Room 302, number 27', '302 three zero two, 27 twenty seven'],
  ['at 7:05, at 9:00, at 2am', "7:05 seven oh five, 9:00 nine o'clock, 2am two AM"],
  ['$5, £3.20, 40%', '$5 five dollars, £3.20 three pounds twenty, 40% forty percent'],
  ['a 20-year-old in 10-15 minutes', '20-year-old twenty year old, 10-15 ten to fifteen'],
])('the numbers of "%s" are said as people say them', (text, said) => {
  const words = wordsOf(text);
  // numberWords gets the whole list and a position because the neighbours decide the reading: 120
  // is "one two zero" after "Call 119 or" but "one hundred and twenty" before "people". Words
  // without a digit are passed over.
  const numbers = words.flatMap((word, i) => (/\d/.test(word) ? [[word, ...numberWords(words, i)].join(' ')] : []));
  expect(numbers.join(', ')).toBe(said);
});

test.each(['$', '€0.', '1,', ''])('a key that is held down behind "%s" is said digit by digit', (start) => {
  const text = `${start}${'9'.repeat(400)}km`;
  // The last 400 words must all be "nine", so anything said for the start comes before them and
  // the "km" behind adds no word.
  expect(numberWords([text]).slice(-400)).toEqual(Array(400).fill('nine'));
});

// The third column holds sentences parted by "; ". The word must be written exactly as it stands
// in them, capitals included, since places are found by exact match.
test.each([
  ['present', 'ˈprezənt', 'I have a present for you.; At present I live here.'],
  ['tears', 'tɪrz', 'There were tears in her eyes.; She burst into tears.'],
  ['tears', 'terz', 'He tears the paper.'],
  ['tear', 'tɪr', 'A tear ran down his face.'],
  ['wind', 'waɪnd', 'You have to wind the clock.'],
  ['lead', 'led', 'The pipes are made of lead.'],
  ['bow', 'boʊ', 'He has a bow and arrows.'],
  ['rebels', 'ˈrebəlz', 'The rebels lost.'],
  ['read', 'red', 'I read five books during the holiday.; The plot was so exciting that I read all night.'],
  ['read', 'red', 'My mother read me a story every night.; Have you ever read this?; I read it, and she read it.'],
  [
    'read',
    'riːd',
    'I read English stories at night.; Did she read it?; Let my brother read.; more than I could ever read',
  ],
  ['lives', 'laɪvz', "Cities change people's lives.; It is part of our daily lives.; Doctors save lives."],
  ['lives', 'lɪvz', 'My cousin lives here.; The author of this book lives near my school.'],
  ['live', 'laɪv', 'We like live music.; They play live.'],
  ['close', 'kloʊs', 'The school has a close partnership with us.; She lives close to school.; Small and close.'],
  ['close', 'kloʊz', 'Please close the door.; When do you close?; The shop will close soon.'],
  ['use', 'juːs', 'Guests have exclusive use of the beach.; It is for external use only.; It is no use.'],
  ['use', 'juːz', 'Did your teacher use it?; We use maps.; how teenagers use their phones'],
  ['used', 'juːst', 'I used to be shy.; You will get used to it.'],
  ['used', 'juːzd', 'People used oxen.; A knife is used to cut bread.'],
  ['houses', 'ˈhaʊzɪz', 'The flood destroyed many houses.'],
  ['records', 'rɪˈkɔːrdz', 'She records every lesson.'],
  ['records', 'ˈrekərdz', 'My father has old records.; The school records of last year'],
  ['presented', 'prɪˈzentɪd', 'Tom presented the plan.'],
  ['progress', 'ˈprɑːgres', 'We made progress.; The team made good progress.'],
  ['progress', 'prəˈgres', 'We need to progress.'],
  ['transfer', 'ˈtrænsfɜːr', 'I paid by bank transfer.'],
  ['transfer', 'trænsˈfɜːr', "You'll have to transfer in Dubai."],
])('"%s" is said as /%s/ where its sentence wants it', (word, sound, texts) => {
  for (const text of texts.split('; ')) {
    // Positions from wordsOf are used as indexes into the sounds, so pronounce must split a text
    // in the same way. The sentence is part of both arrays only so that a failure names it.
    const places = wordsOf(text).flatMap((other, i) => (other === word ? [i] : []));
    const spoken = library.lexicon.pronounce(text, 'us');
    expect([text, ...places.map((i) => spoken[i])]).toEqual([text, ...places.map(() => sound)]);
  }
});

// Some words that look like forms are headwords themselves, such as "lied" and "founded", and are
// not led back to a verb. A hyphenated spelling without its own entry is tried joined and then
// with a space: "check-point" gives checkpoint, "coffee-shop" gives coffee shop.
test.each([
  ['been', 'be'],
  ['was', 'be'],
  ['cared', 'care'],
  ['stared', 'stare'],
  ['lied', 'lied'],
  ['fined', 'fined'],
  ['stocking', 'stocking'],
  ['raping', undefined],
  ['leaves', 'leaf'],
  ['Turkey', 'Turkey'],
  ['turkey', 'turkey'],
  ['POLISH', 'polish'],
  ['uk', 'UK'],
  ['mba', 'MBA'],
  ['founded', 'founded'],
  ['frenchmen', 'Frenchman'],
  ['hard-working', 'hard-working'],
  ['check-point', 'checkpoint'],
  ['coffee-shop', 'coffee shop'],
  ["parents' meeting", "parents' meeting"],
])('"%s" leads to "%s"', (text, headword) => expect(library.lexicon.find(text)?.headword).toBe(headword));

test('a card tells what a word is as a form of a verb, and how each part of speech is said', () => {
  // whole_tran is a JSON array whose first text holds all parts of speech, with two spaces between
  // them; the patterns below count on both spaces.
  const meaningsOf = (word: string) => JSON.parse(read(`words/${word}.json`).wordInfo.whole_tran)[0];
  expect(meaningsOf('left')).toMatch(/^adj\. 左边的 .* {2}v\. 离开；留下（leave 的过去式）$/);
  expect(meaningsOf('leaves')).toBe('n. 叶子；树叶  v. 离开；留下（leaves 是 leave 的第三人称单数）');
  expect(meaningsOf('cooler')).toMatch(/^n\. 冷藏箱 {2}adj\. .*（cool 的比较级）$/);
  expect(meaningsOf('lit'), 'what it is as this form comes first').toMatch(/^v\. 点燃/);
  // A Latin letter followed by " 的" occurs only in a note such as "leave 的过去式", so none of these
  // four may carry one.
  expect(['number', 'was', 'should', 'Mars'].map(meaningsOf).join(), 'no numb, am, shall, mar').not.toMatch(/\w 的/);
  expect(meaningsOf('worried'), '担心的 says enough').not.toContain('worry');
  expect(meaningsOf('close')).toBe('v. 关上；合上  adj. 美 /kloʊs/ 英 /kləʊs/ 近的；亲密的');
  // Asked for by a form, the document is that of "run": the outer us is the sound of the form, the
  // one in wordInfo that of the headword.
  expect(read('words/running.json')).toMatchObject({ word: 'run', us: 'ˈrʌnɪŋ', wordInfo: { us: 'rʌn' } });
});

test('an example has the word itself, and no other that is spelt like it', () => {
  // Takes the marked text out of each example, which shows the form that was matched and not just
  // that a sentence exists.
  const examplesOf = (word: string) =>
    JSON.parse(read(`words/${word}.json`).spoken.spoken)[0].examples.map(
      ({ exampleEnLabel }: Record<string, string>) => /<b>(.*)<\/b>/.exec(exampleEnLabel!)?.[1],
    );
  // These share a spelling with forms or relatives of commoner words, such as "does" or "ground".
  // They get no example rather than one that belongs to the other word.
  expect(['numb', 'doe', 'grind'].flatMap(examplesOf)).toEqual([]);
  expect(examplesOf('leaf')).toEqual(['leaf', 'leaves']);
  expect(read('words/leave.json').spoken.spoken).not.toContain('turn <b>left');
  expect(examplesOf('do').length).toBeGreaterThan(3);
});

test('word ids stay what they are, because learners keep them', () => {
  // The id is written out instead of worked out, so any change in how ids are made shows up here.
  expect(read('words/apple.json').wid).toBe(251185586742);
});

test.each(['Text', 'Gradual', 'Gugan'])(
  'the %s files of text lessons lead each sentence from parts to the whole',
  (method) => {
    for (const { id } of readSources().lessons) {
      for (const sentence of read(`courses/${method}_${id}.json`)) {
        const parts: Part[] = sentence.list;
        expect(parts.at(-1)).toMatchObject({ type: 'sent', english: sentence.english });
        for (const { english, us, struct } of parts) {
          const words = struct.tokens.filter(({ pos }) => pos !== '标点');
          // One sound per token that is not punctuation, split at spaces; a sound with a space
          // inside would shift every sound after it.
          expect(us.split(' ')).toHaveLength(words.length);
          // Tokens, punctuation included, must rebuild the text without its spaces, so nothing is
          // lost or added in splitting.
          expect(struct.tokens.map(({ word }) => word).join('')).toBe(english.replace(/\s/g, ''));
          expect(words.every(({ meaning }) => meaning)).toBe(true);
        }
      }
    }
  },
);

test('a question keeps its verb whole, and the drawn sentence has its subject apart', () => {
  const [sentence] = read('courses/Text_asking-the-way.json');
  const part = sentence.list.find(({ english }: Part) => english === 'can we get');
  // The step stays "can we get" as a whole, while its chunks put the subject between the two
  // halves of the verb.
  expect(part.struct.chunks.map(({ text, role }: Record<string, string>) => `${role} ${text}`)).toEqual([
    '谓语 can',
    '主语 we',
    '谓语 get',
  ]);
});

test('only files of the library are served', () => {
  // Paths that leave their folder, name nothing, or stop at a folder. 'constructor' and
  // '__proto__' are there because plain objects inherit these names, so a lookup by key could find
  // something that is no file.
  const strange = [
    '../source.ts',
    'covers/../source.webp',
    'covers/none.webp',
    'constructor/a.json',
    'book/__proto__.json',
    'courses/.json',
    'phonics',
  ];
  expect(strange.filter((path) => library.file(path))).toEqual([]);
});
