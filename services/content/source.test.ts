/*
 * Checks the rules for the authors' text files and the language helpers behind them: word forms,
 * the matching of letters with sounds, and the cutting into syllables. The tests of the parsers
 * start from one faultless word and one faultless sentence, spoil a single detail and look for the
 * message that this must cause. The other tests call the helpers directly with real English words,
 * so no files are read.
 */
import { expect, test } from 'vitest';
import { readForms, possibleBases } from './forms.ts';
import { writtenSyllables } from './lexicon.ts';
import { alignSounds, soundsOf } from './phonetics.ts';
import { phonicsOf } from './phonics.ts';
import { parseSentences, parseWords } from './source.ts';

/**
 * Has the nine fields that parseWord wants. The third is empty because the British phonetic
 * doesn't differ, and the "s" asks for a plural.
 */
const apple =
  'apple | ˈæ-pəl | | ap-ple | n. 苹果 | s | She eats an apple every day. | 她每天吃一个苹果。 | apple pie=苹果派';
/**
 * `line` is the sentence with its translation; the other keys are the marks that begin the lines
 * below it.
 */
const breakfast = {
  line: 'Tom has breakfast at home. = 汤姆在家吃早饭。',
  '*': 'Tom/名词/汤姆（外文人名） has/实义动词/吃 breakfast/名词/早饭 at/介词/在 home/名词/家',
  '-': '主语 Tom=汤姆; 谓语 has=吃; 宾语 breakfast=早饭; 状语 at home=在家',
  '+': 'has breakfast=吃早饭; Tom has breakfast=汤姆吃早饭',
  '~': 'Tom has breakfast=汤姆吃早饭',
  '!': '主语是第三人称单数，have 变成 has。',
};

function problemsOfWord(change: (line: string) => string): string[] {
  return parseWords(`# animals 动物\n${change(apple)}`, 'words/a.txt').problems.map(
    ({ file, line, message }) => `${file}:${line}: ${message}`,
  );
}

/**
 * A key in `change` replaces that line of the sentence, and the others stay as they are.
 */
function problemsOfSentence(change: Partial<typeof breakfast>): string[] {
  const { line, ...marks } = { ...breakfast, ...change };
  const text = ['# food 吃饭', line, ...Object.entries(marks).map(([mark, rest]) => `${mark} ${rest}`)].join('\n');
  return parseSentences(text, 'sentences/a.txt').problems.map(({ message }) => message);
}

test('takes a word and a sentence as the README shows them', () => {
  expect(problemsOfWord((line) => line)).toEqual([]);
  expect(problemsOfSentence({})).toEqual([]);
});

// One change may cause several problems: "v. 吃" lacks verb forms, and also leaves the plural
// without a noun. So the test asks whether the message is among them.
test.each([
  ['a missing field', (line: string) => line.replace(' | s |', ' |'), '9 fields are needed'],
  ['a missing stress', (line: string) => line.replace('ˈæ', 'æ'), 'needs one main stress'],
  ['a foreign phonetic sign', (line: string) => line.replace('æ', 'a'), "signs that aren't used here: a"],
  ['syllables that spell another word', (line: string) => line.replace('ap-ple', 'ap-le'), `don't spell "apple"`],
  ['an unknown part of speech', (line: string) => line.replace('n. 苹果', 'noun 苹果'), 'must begin with one of n.'],
  ['a verb without forms', (line: string) => line.replace('n. 苹果', 'v. 吃'), 'needs its forms'],
  ['an example about something else', (line: string) => line.replace('an apple', 'a pear'), `doesn't contain "apple"`],
  ['half-width punctuation', (line: string) => line.replace('每天吃', '每天,吃'), 'full-width punctuation'],
])('tells an author of %s, with its place', (_, change, message) => {
  // The message becomes part of a pattern, so its dots and brackets are escaped: the dot of "n."
  // must not match just any character.
  expect(problemsOfWord(change)).toContainEqual(
    expect.stringMatching(new RegExp(`^words/a\\.txt:2: .*${message.replace(/[().]/g, '\\$&')}`)),
  );
});

// Swapped or missing words are reported at the first place that differs. Without "has", the second
// word given is "breakfast", where the sentence has "has".
test.each([
  [
    'words in another order',
    { '*': breakfast['*'].replace('has/实义动词/吃 breakfast/名词/早饭', 'breakfast/名词/早饭 has/实义动词/吃') },
    '"breakfast" stands where',
  ],
  [
    'groups that leave a word out',
    { '-': breakfast['-'].replace('谓语 has=吃; ', '') },
    '"breakfast" stands where the sentence has "has"',
  ],
  ['an unknown role', { '-': breakfast['-'].replace('谓语', '动作') }, 'must begin with one of'],
  [
    'a subject within the verb',
    { '-': breakfast['-'].replace('主语 Tom=汤姆; 谓语 has=吃', '谓语 Tom has=汤姆吃') },
    '"Tom" is no part of the verb "Tom has"',
  ],
  ['a verb that is called shortened', { '-': breakfast['-'].replace('谓语', '主谓') }, 'shortened to its subject'],
  ['steps with strange words', { '+': 'have breakfast=吃早饭' }, "words that the sentence hasn't: have"],
  ['the whole sentence as a step', { '~': 'Tom has breakfast at home=汤姆在家吃早饭' }, 'is the whole sentence'],
])('tells an author of %s', (_, change, message) => {
  expect(problemsOfSentence(change)).toContainEqual(expect.stringContaining(message));
});

// "v" asks for the regular verb forms, and "past=" or "pp=" replaces one of them; a slash
// separates two forms that are both right. In "wake up" the first word changes, in "bus stop" the
// last.
test.each([
  ['watch', 's v', { pl: ['watches'], '3s': ['watches'], ing: ['watching'], past: ['watched'], pp: ['watched'] }],
  ['carry', 'v', { '3s': ['carries'], ing: ['carrying'], past: ['carried'], pp: ['carried'] }],
  ['go', 'v past=went pp=gone', { '3s': ['goes'], ing: ['going'], past: ['went'], pp: ['gone'] }],
  ['wake up', 'v past=woke pp=woken', { '3s': ['wakes up'], ing: ['waking up'], past: ['woke up'], pp: ['woken up'] }],
  ['bus stop', 's', { pl: ['bus stops'] }],
  ['nice', 'er', { cmp: ['nicer'], sup: ['nicest'] }],
  [
    'learn',
    'v past=learned/learnt',
    { '3s': ['learns'], ing: ['learning'], past: ['learned', 'learnt'], pp: ['learned', 'learnt'] },
  ],
])('knows the forms of "%s"', (headword, field, forms) => {
  const problems: string[] = [];
  expect(readForms(headword, field, (problem) => problems.push(problem))).toEqual(forms);
  expect(problems).toEqual([]);
});

test('asks for doubled letters by name, and finds the way back from a form', () => {
  const problems: string[] = [];
  readForms('run', 'v', (problem) => problems.push(problem));
  // The array has one element, so a second complaint about "run" would fail the test as well.
  expect(problems).toEqual([expect.stringContaining('doubles its last letter')]);
  expect(possibleBases('hoping')).toContain('hope');
  expect(possibleBases('stopped')).toContain('stop');
  expect(possibleBases('babies')).toContain('baby');
});

test('tells a phonetic that belongs to the word from one that does not', () => {
  // alignSounds returns undefined only if no way uses up both all letters and all sounds.
  const fits = (word: string, phonetic: string) => alignSounds(word, soundsOf(phonetic, 'us'), 'us') !== undefined;
  // "knife" fits because kn can spell n and the last e can be silent; in "question", qu spells k
  // and w together, and t spells tʃ.
  expect(
    ['knife naɪf', 'through θruː', 'question ˈkwes-tʃən', 'vegetable ˈvedʒ-tə-bəl'].map((pair) =>
      fits(...(pair.split(' ') as [string, string])),
    ),
  ).toEqual([true, true, true, true]);
  // No spelling of uː begins with the a of "cake"; "desk" has its last sounds in the wrong order;
  // the s of "house" can't be silent; and t can't spell the p given for "tomato".
  expect(
    ['cake kuːk', 'desk deks', 'house haʊ', 'tomato pə-ˈteɪ-toʊ'].map((pair) =>
      fits(...(pair.split(' ') as [string, string])),
    ),
  ).toEqual([false, false, false, false]);
});

test('shows which letters make a sound together', () => {
  // The silent e at position 3 joins the a at position 1, so a sound can have letters that don't
  // stand side by side.
  expect(phonicsOf('make', 'meɪk', 'make')).toEqual([
    { sound: 'm_front', position: [0] },
    { sound: 'eɪ', position: [1, 3] },
    { sound: 'k', position: [2] },
  ]);
  const soundsIn = (...word: [string, string, string]) => phonicsOf(...word).map(({ sound }) => sound);
  expect(soundsIn('lamb', 'læm', 'lamb')).toEqual(['l_front', 'æ', 'm_back']);
  // The second syllable has the sounds ʃ, ə and n, which are joined into the one key "ʃn".
  expect(soundsIn('station', 'ˈsteɪ-ʃən', 'sta-tion')).toEqual(['st_front', 'eɪ', 'ʃn']);
  // In "bas-ket", s and k belong to two syllables, and aren't one sound.
  expect(soundsIn('basket', 'ˈbæs-kɪt', 'bas-ket')).toEqual(['b', 'æ', 's', 'k', 'ɪ', 't']);
});

test('cuts a word as a dictionary prints it', () => {
  // The keys are the cuts that are expected. The test takes their hyphens out to get the word, and
  // passes the phonetic beside it.
  const words = {
    'nap-kin': 'næp-kɪn',
    'lem-on': 'ˈle-mən',
    'ex-it': 'ˈek-sɪt',
    'pa-per': 'ˈpeɪ-pər',
    'make-up': 'ˈmeɪ-kʌp',
    'build-ing': 'ˈbɪl-dɪŋ',
    'farm-er': 'ˈfɑːr-mər',
    'cur-ren-cy': 'ˈkɜːr-ən-si',
    'a-way': 'ə-ˈweɪ',
    'rhyth-m': 'ˈrɪ-ðəm',
    'mech-a-nis-m': 'ˈme-kə-nɪ-zəm',
    'greed-y': 'ˈgriː-di',
    'par-ty': 'ˈpɑːr-ti',
    'ev-ery': 'ˈev-ri',
    'U-S-A': 'ˌjuː-e-ˈseɪ',
  };
  expect(Object.entries(words).map(([cut, us]) => writtenSyllables(cut.replaceAll('-', ''), us))).toEqual(
    Object.keys(words),
  );
  // A tiny lexicon: partOf returns undefined for a word that isn't in it.
  const parts: Record<string, string> = { use: 'juːz', user: 'ˈjuː-zər', name: 'neɪm', blend: 'blend', corn: 'kɔːrn' };
  const partOf = (word: string) => parts[word];
  // The phonetic divides before the z, but the expected cut follows the spelling of the parts,
  // "us-er" and "name".
  expect(writtenSyllables('username', 'ˈjuː-zər-neɪm', partOf)).toBe('us-er-name');
  expect(writtenSyllables('blender', 'ˈblen-dər', partOf)).toBe('blend-er');
  // The letters and sounds of "corn" also begin "corner", yet the word must not be cut behind
  // them.
  expect(writtenSyllables('corner', 'ˈkɔːr-nər', partOf), 'it has no corn').toBe('cor-ner');
  expect(writtenSyllables('mother-in-law', 'ˈmʌ-ðə-rɪn-lɔː')).toBe('moth-er-in-law');
});
