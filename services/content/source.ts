/*
 * Turns the text files of the words and sentences folders into typed entries, and gathers what is
 * wrong in them as problems with file and line, so that one run shows an author all of them.
 * readSources hands each file to parseWords or parseSentences, and both let parseBlocks cut it at
 * its "#" heads and supply the function that records problems. A word is one line with nine
 * fields; a sentence is a line followed by marked lines, and is checked as a whole once the next
 * sentence or the end is reached. Faulty entries mostly stay in the result, so look at `problems`
 * before relying on the entries.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readForms, type Forms } from './forms.ts';
import { countVowels, soundsOf } from './phonetics.ts';

/**
 * `line` counts from 1, as editors do.
 */
export type Place = { file: string; line: number };
export type Problem = Place & { message: string; severity: 'error' | 'warning' };

export type Pair = { english: string; chinese: string };
/** `sound` is only set if the pronunciation differs from that of the first meaning. */
export type Meaning = { pos: string; senses: string[]; sound?: { us: string; uk: string } };
/**
 * `uk` repeats `us` if the file leaves the British field empty, so readers needn't fall back
 * themselves.
 */
export type Word = Place & {
  headword: string;
  us: string;
  uk: string;
  syllables: string;
  meanings: Meaning[];
  forms: Forms;
  example: Pair;
  phrases: Pair[];
};
/** A `card` with "-" gives the word no question of its own. One with "+" allows any Chinese meaning. */
type Token = { word: string; pos: string; meaning: string; card: string };
type Part = { role: string; english: string };
/** Learners translate a group as a whole, but see its blocks apart: can | we | get. */
type Group = Pair & { blocks: Part[] };
/**
 * `tokens` come from the "*" line, `groups` from "-", `steps` from "+", `core` from "~" and `note`
 * from "!". A missing line leaves its field empty.
 */
export type Sentence = Place &
  Pair & {
    tokens: Token[];
    groups: Group[];
    steps: Pair[];
    core: Pair[];
    note: string;
  };
export type Lesson<Entry> = Place & { id: string; title: string; entries: Entry[] };

export type Parsed<Entry> = { blocks: Lesson<Entry>[]; problems: Problem[] };

const partsOfSpeech = ['n.', 'v.', 'adj.', 'adv.', 'prep.', 'pron.', 'conj.', 'art.', 'num.', 'interj.', 'aux.'];
const tokenKinds =
  '名词 代词 限定词 实义动词 系动词 助动词 情态动词 不定式标记 形容词 副词 介词 并列连词 从属连词 小品词 感叹词'.split(
    ' ',
  );
/**
 * The keys are the roles that authors may write in a "-" line; parseGroups complains of others.
 */
export const roles: Record<string, string> = {
  主语: 'subject',
  谓语: 'predicate',
  主谓: 'subject and predicate',
  主系: 'subject and linking verb',
  宾语: 'object',
  间接宾语: 'indirect object',
  直接宾语: 'direct object',
  表语: 'predicative',
  宾补: 'object complement',
  主补: 'subject complement',
  状语: 'adverbial',
  定语: 'attribute',
  同位语: 'appositive',
  形式主语: 'formal subject',
  形式宾语: 'formal object',
  系动词: 'linking verb',
  连词: 'conjunction',
  引导词: 'introductory word',
  插入语: 'parenthesis',
  感叹词: 'interjection',
  独立成分: 'independent element',
  应答语: 'response',
  呼语: 'vocative',
};

/** `themes` are the lessons in words/*.txt, `lessons` those in sentences/*.txt. */
export type Sources = {
  themes: Lesson<Word>[];
  lessons: Lesson<Sentence>[];
  words: Word[];
  sentences: Sentence[];
  problems: Problem[];
};

/**
 * Filled by the first call of taughtSources and then shared by its callers: a change to the
 * returned arrays would reach all of them, and later edits of the files aren't seen.
 */
let own: Sources | undefined;

export const taughtSources = (): Sources => (own ??= readSources());

/**
 * Reads the files anew at each call. The folder must contain both "words" and "sentences", since
 * readdirSync throws if one doesn't exist.
 */
export function readSources(folder = import.meta.dirname): Sources {
  const wordFiles = parseFolder(folder, 'words', parseWords);
  const sentenceFiles = parseFolder(folder, 'sentences', parseSentences);
  const themes = wordFiles.flatMap(({ blocks }) => blocks);
  const lessons = sentenceFiles.flatMap(({ blocks }) => blocks);
  return {
    themes,
    lessons,
    words: themes.flatMap(({ entries }) => entries),
    sentences: lessons.flatMap(({ entries }) => entries),
    problems: [...wordFiles, ...sentenceFiles].flatMap(({ problems }) => problems),
  };
}

function parseFolder<Entry>(
  folder: string,
  name: string,
  parse: (text: string, file: string) => Parsed<Entry>,
): Parsed<Entry>[] {
  // The name given to the parser is relative, such as "words/a.txt", and appears like that in
  // problems.
  return readdirSync(join(folder, name))
    .filter((file) => file.endsWith('.txt'))
    .map((file) => parse(readFileSync(join(folder, name, file), 'utf8'), `${name}/${file}`));
}

export type Complain = (line: number, message: string, severity?: Problem['severity']) => void;

export function parseWords(text: string, file: string): Parsed<Word> {
  // parseWord returns undefined for a line with the wrong number of fields; that line is dropped
  // here, after its problem has been recorded.
  return parseBlocks(text, file, (lines, complain) =>
    lines
      .map(({ line, text }) => parseWord(text, { file, line }, (message) => complain(line, message)))
      .filter((word) => word !== undefined),
  );
}

/**
 * The latest sentence stays open while its marked lines arrive. `marks` holds the marks that it
 * has had so far, and must be emptied when the next one begins.
 */
export function parseSentences(text: string, file: string): Parsed<Sentence> {
  return parseBlocks(text, file, (lines, complain) => {
    const sentences: Sentence[] = [];
    const marks = new Set<string>();
    for (const { line, text } of lines) {
      const mark = text[0] ?? '';
      const current = sentences.at(-1);
      // A line without a mark starts a new sentence, so the one before it is complete and can be
      // checked. This relies on parseBlocks leaving out empty lines, since `includes` is true for
      // an empty string.
      if (!'*-+~!'.includes(mark)) {
        if (current) checkSentence(current, marks, complain);
        marks.clear();
        const pair = parsePair(text, (message) => complain(line, message));
        // Added even if the pair is faulty, so that the marked lines below it don't go to the
        // sentence before.
        sentences.push({ file, line, ...pair, tokens: [], groups: [], steps: [], core: [], note: '' });
        continue;
      }
      if (!current) {
        complain(line, 'this line belongs to a sentence, but none stands before it');
        continue;
      }
      // The second line is still read, and replaces what the first one gave.
      if (marks.has(mark)) complain(line, `the sentence has a second "${mark}" line`);
      marks.add(mark);
      readSentenceLine(current, mark, text.slice(1).trim(), (message) => complain(line, message));
    }
    const last = sentences.at(-1);
    // No further sentence follows the last one to set off its check.
    if (last) checkSentence(last, marks, complain);
    return sentences;
  });
}

type Line = { line: number; text: string };

/**
 * Works in two passes: first it sorts the lines under their heads, then it calls `parse` for each
 * block. Both passes add to the same `problems` array, so problems of heads come before those of
 * entries.
 */
function parseBlocks<Entry>(
  text: string,
  file: string,
  parse: (lines: Line[], complain: Complain) => Entry[],
): Parsed<Entry> {
  const problems: Problem[] = [];
  const complain: Complain = (line, message, severity = 'error') => problems.push({ file, line, message, severity });
  const blocks: { head: Line; id: string; title: string; lines: Line[] }[] = [];
  for (const [index, raw] of text.split('\n').entries()) {
    // Lines are numbered before empty ones are skipped, so the numbers match the file. Trimming
    // also removes the carriage return of Windows line ends.
    const line = { line: index + 1, text: raw.trim() };
    if (!line.text) continue;
    if (line.text.startsWith('#')) {
      const [, id, title] = /^# (\S+) (.+)$/.exec(line.text) ?? [];
      if (!id || !title) complain(line.line, 'a head reads "# id 中文标题"');
      // A faulty head has the id undefined here but is stored with "", so two faulty heads aren't
      // taken for duplicates.
      if (blocks.some((block) => block.id === id)) complain(line.line, `"${id}" already heads a part of this file`);
      // A faulty head opens a block too; otherwise its lines would be counted to the block before
      // it.
      blocks.push({ head: line, id: id ?? '', title: title ?? '', lines: [] });
    } else if (blocks.length) blocks.at(-1)?.lines.push(line);
    else complain(line.line, 'stands before the first "# id 中文标题"');
  }
  return {
    blocks: blocks.map(({ head, id, title, lines }) => {
      if (!lines.length) complain(head.line, `"${id}" is empty`);
      return { file, line: head.line, id, title, entries: parse(lines, complain) };
    }),
    problems,
  };
}

/**
 * Gives up only if the number of fields is wrong, because the fields can't be told apart then.
 * Other faults are reported and the word is returned.
 */
function parseWord(text: string, place: Place, complain: (message: string) => void): Word | undefined {
  // Empty fields count too, so an author must write the separators even where nothing stands
  // between them.
  const fields = text.split('|').map((field) => field.trim());
  if (fields.length !== 9) {
    complain(`9 fields are needed, separated by " | "; here are ${fields.length}`);
    return undefined;
  }
  const [
    headword = '',
    us = '',
    ukField = '',
    syllables = '',
    meanings = '',
    forms = '',
    english = '',
    chinese = '',
    phrases = '',
  ] = fields;
  const uk = ukField || us;
  if (!/^[A-Za-z][A-Za-z'’.-]*(?: [A-Za-z'’.-]+)*$/.test(headword)) complain(`"${headword}" is no headword`);
  checkPhonetic(headword, us, 'us', complain);
  if (ukField === us) complain('the British phonetic is the same as the American: leave it empty');
  if (ukField) checkPhonetic(headword, uk, 'uk', complain);
  // Compares letters alone: "ap-ple" and "apple" both become "apple", and hyphens, blanks and
  // apostrophes don't matter.
  if (lettersOf(syllables) !== lettersOf(headword)) complain(`the syllables "${syllables}" don't spell "${headword}"`);
  const word: Word = {
    ...place,
    headword,
    us,
    uk,
    syllables,
    meanings: parseMeanings(meanings, complain, headword),
    forms: readForms(headword, forms, complain),
    example: { english, chinese },
    phrases: parsePairs(phrases, complain),
  };
  // Wants a capital or digit at the start and an end mark at the end, either of them with a
  // quotation mark outside it.
  if (!/^["'“‘]?[A-Z0-9].*[.?!]["'”’]?$/.test(english)) complain(`the example is no sentence: "${english}"`);
  checkChinese(chinese, complain);
  if (!mentions(english, word)) complain(`the example doesn't contain "${headword}" in any of its forms: "${english}"`);
  checkFormsFitMeanings(word, complain);
  return word;
}

/**
 * Checks signs, stress, syllables and the number of words. The rules on how many stress marks are
 * needed hold for single words, not for phrases.
 */
function checkPhonetic(
  headword: string,
  phonetic: string,
  accent: 'us' | 'uk',
  complain: (message: string) => void,
): void {
  if (!phonetic) complain('the phonetic is missing');
  const unknown = soundsOf(phonetic, accent).filter((sound) => sound.startsWith('?'));
  if (unknown.length)
    complain(
      `${accent} phonetic /${phonetic}/ has signs that aren't used here: ${unknown.map((sound) => sound.slice(1)).join(' ')}`,
    );
  const words = phonetic.split(' ');
  for (const word of words) {
    const syllables = word.split('-');
    // Splitting gives one piece more than there are marks: "ˈæ-pəl" gives 2 pieces, so 1 main
    // stress.
    const primary = word.split('ˈ').length - 1;
    if (words.length === 1 && syllables.length > 1 && primary !== 1) complain(`/${word}/ needs one main stress ˈ`);
    if (words.length === 1 && syllables.length === 1 && /[ˈˌ]/.test(word))
      complain(`/${word}/ has one syllable: leave the stress mark out`);
    if (/[^-\s][ˈˌ]/.test(word)) complain(`/${word}/: a stress mark begins a syllable`);
    // Skipped if there are unknown signs: countVowels would take each of them for a vowel, and add
    // misleading complaints to the one above.
    for (const syllable of unknown.length ? [] : syllables) {
      const vowels = countVowels(syllable, accent);
      if (vowels !== 1) complain(`/${word}/: a syllable has one vowel, "${syllable}" has ${vowels}`);
    }
  }
  if (headword.split(' ').length !== words.length) complain(`/${phonetic}/ needs a space where "${headword}" has one`);
}

/**
 * Compares the forms with the parts of speech in both directions for verbs: a verb needs forms,
 * and verb forms need a verb or auxiliary. A plural or comparison is only questioned if no meaning
 * allows it; a noun without a plural passes.
 */
function checkFormsFitMeanings({ headword, meanings, forms }: Word, complain: (message: string) => void): void {
  const kinds = new Set(meanings.map(({ pos }) => pos));
  if (kinds.has('v.') && !forms['3s']) complain(`the verb "${headword}" needs its forms: v, or irregular ones by name`);
  if (!kinds.has('v.') && !kinds.has('aux.') && (forms['3s'] || forms.ing))
    complain(`"${headword}" has verb forms but no meaning as a verb`);
  if (!['n.', 'pron.', 'num.', 'art.'].some((pos) => kinds.has(pos)) && forms.pl)
    complain(`"${headword}" has a plural but no meaning as a noun`);
  if (!kinds.has('adj.') && !kinds.has('adv.') && !kinds.has('pron.') && forms.cmp)
    complain(`"${headword}" has a comparison but no meaning as an adjective or adverb`);
}

function mentions(text: string, { headword, forms }: Word): boolean {
  // The blanks around the text and around each form make whole words match: "apple" isn't found in
  // "pineapple", while a phrase such as "wakes up" is found as a whole.
  const words = ` ${wordsOf(text).join(' ').toLowerCase()} `;
  return [headword, ...Object.values(forms).flat()].some((form) => {
    const wanted = wordsOf(form).join(' ').toLowerCase();
    return words.includes(` ${wanted} `) || words.includes(` ${wanted}'s `) || words.includes(` ${wanted}' `);
  });
}

/**
 * Reads meanings such as "n. 苹果 / v. /us, uk/ 吃；喝". Meanings are separated by a slash with blanks
 * on both sides, so the slashes around a phonetic don't cut it.
 */
export function parseMeanings(field: string, complain: (message: string) => void = () => {}, headword = ''): Meaning[] {
  return field.split(' / ').map((part) => {
    // If the pattern doesn't match, `pos` is empty, which causes the complaint below, and `rest`
    // is the whole part.
    const [, pos = '', us = '', uk = us, rest = part] =
      /^([a-z]+\.)\s+(?:\/([^/,]+)(?:, ([^/]+))?\/ )?(.+)$/.exec(part.trim()) ?? [];
    if (!partsOfSpeech.includes(pos)) complain(`"${part}" must begin with one of ${partsOfSpeech.join(' ')}`);
    if (us) checkPhonetic(headword, us, 'us', complain);
    // A single phonetic serves both accents and must be valid in both: "oʊ" alone is refused as
    // British, which writes əʊ.
    if (us) checkPhonetic(headword, uk, 'uk', complain);
    checkChinese(rest, complain);
    // Without a phonetic of its own the meaning gets no `sound` key at all.
    return { pos, senses: rest.split('；').map((sense) => sense.trim()), ...(us && { sound: { us, uk } }) };
  });
}

/**
 * Empty parts are dropped, so an empty field gives no pairs, and a semicolon at the end does no
 * harm.
 */
function parsePairs(field: string, complain: (message: string) => void): Pair[] {
  return field
    .split(';')
    .map((part) => part.trim())
    .filter(Boolean)
    .map((part) => parsePair(part, complain));
}

/**
 * Returns a pair in any case, with "" for a missing side. A second "=" is a fault, and what
 * follows it is left out.
 */
function parsePair(text: string, complain: (message: string) => void): Pair {
  const [english = '', chinese = '', ...rest] = text.split('=').map((part) => part.trim());
  if (!english || !chinese || rest.length) complain(`"${text}" must read "English=中文"`);
  else checkChinese(chinese, complain);
  return { english, chinese };
}

function checkChinese(text: string, complain: (message: string) => void): void {
  // Half-width marks are only refused directly beside a Chinese character, so "3:30" may stand in
  // a Chinese text.
  if (!/\p{Script=Han}/u.test(text)) complain(`Chinese is missing in "${text}"`);
  else if (/\p{Script=Han}[,;:?!]|[,;:?!]\p{Script=Han}/u.test(text))
    complain(`Chinese text takes full-width punctuation: "${text}"`);
}

function readSentenceLine(sentence: Sentence, mark: string, text: string, complain: (message: string) => void): void {
  if (mark === '*') sentence.tokens = text.split(/\s+/).map((part) => parseToken(part, complain));
  if (mark === '-') sentence.groups = parseGroups(text, complain);
  if (mark === '+') sentence.steps = parsePairs(text, complain);
  if (mark === '~') sentence.core = parsePairs(text, complain);
  if (mark === '!') {
    sentence.note = text;
    // English words with a mark behind them are taken out first: "have,变成" becomes "变成" and
    // passes, while "变成,have" is still refused.
    checkChinese(text.replace(/[A-Za-z0-9’'"“”]+[,;:?!]/g, ''), complain);
  }
}

function parseToken(text: string, complain: (message: string) => void): Token {
  const [word = '', pos = '', meaning = '', ...rest] = text.split('/');
  // The part of speech is only checked if the token has its three parts; otherwise one mistake
  // would be reported twice.
  if (!word || !meaning || rest.length) complain(`"${text}" must read word/词性/意思, without spaces`);
  else if (!tokenKinds.includes(pos)) complain(`"${text}": "${pos}" is none of ${tokenKinds.join(' ')}`);
  // A plus or minus at the end isn't part of the meaning: "吃+" gives the meaning "吃" and the card
  // "+".
  const [card = ''] = /[+-]$/.exec(meaning) ?? [];
  return { word, pos, meaning: meaning.slice(0, meaning.length - card.length), card };
}

function parseGroups(text: string, complain: (message: string) => void): Group[] {
  return text
    .split(';')
    .map((part) => part.trim())
    .filter(Boolean)
    .map((part) => {
      // The role reaches to the first blank, and the rest is the pair, still with its brackets.
      const [, role = '', rest = ''] = /^(\S+) (.+)$/.exec(part) ?? [];
      const pair = parsePair(rest, complain);
      // Words in brackets have a role of their own: "can [主语 we] get".
      const blocks = pair.english.split(/[[\]]/).flatMap((piece, i) => {
        // Splitting at the brackets puts bracketed pieces at odd places: "can [主语 we] get" gives
        // "can ", "主语 we" and " get". The outer ones take the role of the group.
        const [, inner = '', words = ''] = (i % 2 && /^(\S+) (.+)$/.exec(piece)) || [];
        const block = i % 2 ? { role: inner, english: words } : { role, english: piece.trim() };
        // A bracket at the beginning or end of the group leaves an empty piece there, which is no
        // block.
        return block.english ? [block] : [];
      });
      for (const block of blocks)
        if (!(block.role in roles)) complain(`"${part}" must begin with one of ${Object.keys(roles).join(' ')}`);
      // The English is put together again without brackets and roles, "can we get", so that
      // checkSentence can compare it with the sentence.
      return { ...pair, english: blocks.map(({ english }) => english).join(' '), blocks };
    });
}

/**
 * Needs the finished sentence, since it compares the marked lines with the English and with each
 * other. Problems are reported at the line of the sentence, not at that of the mark.
 */
function checkSentence(sentence: Sentence, marks: Set<string>, complain: Complain): void {
  const { line, english, tokens, groups, steps, core } = sentence;
  const words = wordsOf(english);
  // These three marks are needed for any sentence; "+" and "~" depend on its length, as checked
  // further down.
  for (const mark of '*-!') if (!marks.has(mark)) complain(line, `the sentence has no "${mark}" line: "${english}"`);
  if (!/[.?!]["'”’]?$/.test(english)) complain(line, `the sentence lacks its end mark: "${english}"`);
  // Compared only if the line exists; otherwise a missing line would also be reported as missing
  // words.
  if (marks.has('*'))
    compareWords(
      tokens.map(({ word }) => word),
      words,
      `"*" words`,
      line,
      complain,
    );
  if (marks.has('-'))
    compareWords(
      groups.flatMap((group) => wordsOf(group.english)),
      words,
      `"-" groups`,
      line,
      complain,
    );
  checkVerbs(sentence, (message) => complain(line, message));
  for (const [mark, parts] of [
    ['+', steps],
    ['~', core],
  ] as const) {
    // A sentence of 4 words or more needs "+", and one of 9 or more needs "~".
    if (!parts.length && words.length > (mark === '+' ? 3 : 8))
      complain(line, `the sentence needs a "${mark}" line: "${english}"`);
    // Holds the word count of the part before the current one. Parts of "~" may stay equally long
    // or grow, but not shrink; "+" parts may have any order.
    let longest = 0;
    for (const part of parts) {
      const partWords = wordsOf(part.english);
      // Looks at the words alone, not at their order or how often they occur.
      const strange = partWords.filter((word) => !words.some((other) => sameWord(word, other)));
      if (strange.length)
        complain(line, `"${mark}" step "${part.english}" has words that the sentence hasn't: ${strange.join(' ')}`);
      else if (partWords.length >= words.length)
        complain(line, `"${mark}" step "${part.english}" is the whole sentence, which comes last by itself`);
      else if (mark === '~' && partWords.length < longest)
        complain(line, `"${mark}" step "${part.english}" is shorter than the one before it`);
      longest = partWords.length;
    }
  }
}

const verbRoles = new Set(['谓语', '系动词', '主谓', '主系']);
const notOfVerbs = new Set(['代词', '名词', '限定词']);

/** A subject belongs to the verb's block only if both are one word, such as "I'd". */
function checkVerbs({ tokens, groups }: Sentence, complain: (message: string) => void): void {
  let next = 0;
  for (const { role, english } of groups.flatMap(({ blocks }) => blocks)) {
    // The start is read before `next` is raised, so the slice covers exactly the words of this
    // block, and the following block begins behind it.
    const words = tokens.slice(next, (next += wordsOf(english).length));
    if (!verbRoles.has(role)) continue;
    // Both conditions are needed: "Let's" has the ending, but its first part is a verb, and
    // "don't" doesn't have one of these endings.
    const isShortened = /^\p{L}+['’](?:m|re|s|ve|ll|d)$/u.test(words[0]?.word ?? '') && notOfVerbs.has(words[0]!.pos);
    const strange = words.slice(Number(isShortened)).find(({ pos }) => notOfVerbs.has(pos));
    if (strange)
      complain(`"${strange.word}" is no part of the verb "${english}": give it its role, [主语 ${strange.word}]`);
    if (isShortened !== role.startsWith('主'))
      complain(`"${role} ${english}": 主谓 and 主系 are for a verb that is shortened to its subject, and only for it`);
  }
}

/**
 * Reports the first difference only, since one missing word shifts all that follow. If the given
 * words end too early, the message says "nothing" for the missing one.
 */
function compareWords(given: string[], wanted: string[], what: string, line: number, complain: Complain): void {
  const place = wanted.findIndex((word, i) => !sameWord(word, given[i] ?? ''));
  if (place >= 0)
    complain(line, `${what}: "${given[place] ?? 'nothing'}" stands where the sentence has "${wanted[place]}"`);
  else if (given.length > wanted.length)
    complain(line, `${what}: "${given[wanted.length]}" is more than the sentence has`);
}

/**
 * Ignores case, the kind of apostrophe and outer punctuation: "Home." equals "home".
 */
function sameWord(a: string, b: string): boolean {
  return wordsOf(a).join(' ').toLowerCase() === wordsOf(b).join(' ').toLowerCase();
}

/**
 * Strips punctuation from both ends of each piece, but keeps a currency sign in front and a
 * percent sign behind: "$5," gives "$5" and "50%." gives "50%". Marks inside a word stay, so
 * "twenty-five" is one word, and a dash that stands alone disappears.
 */
export function wordsOf(text: string): string[] {
  return text
    .replaceAll('’', "'")
    .split(/\s+/)
    .map((word) => word.replace(/^[^\p{L}\p{N}$£€¥]+|[^\p{L}\p{N}%]+$/gu, ''))
    .filter(Boolean);
}

function lettersOf(text: string): string {
  return text.toLowerCase().replace(/[^a-z]/g, '');
}
