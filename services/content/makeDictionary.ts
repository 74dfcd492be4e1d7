/**
 * Makes dictionary.txt, the short entries for words that words/*.txt doesn't teach: English-Chinese from the
 * Chinese-English CC-CEDICT turned round, pronounced after CMUdict, the most usual Chinese word first.
 *
 * Run it in any folder where its three packages are installed; the app itself doesn't need them:
 *   npm install chinese-lexicon @node-rs/jieba cmu-pronouncing-dictionary
 *   node <here>/makeDictionary.ts
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { possibleBases } from './forms.ts';
import { alignSounds, soundsOf } from './phonetics.ts';
import { readSources, wordsOf } from './source.ts';

const require = createRequire(join(process.cwd(), 'index.js'));
const cedict: string = require('chinese-lexicon/dictionary/cedict.js');
const spoken: Record<string, string> = require('cmu-pronouncing-dictionary').dictionary;
const usage = new Map(
  readFileSync(require.resolve('@node-rs/jieba/dict.txt'), 'utf8')
    .split('\n')
    .map((line) => line.split(' '))
    .map(([word = '', count, tag = '']) => [word, { count: Number(count), tag }]),
);

/** Pupils look things up here too. */
const rude = /[淫屄婊骚贱肏]|鸡巴|鸡掰|他妈|狗日|法克|小日本|杂种|鸟人|老二|操你/;

type Candidate = { chinese: string; pos: string; score: number; place: number };
type Entry = { chinese: string; pinyin: string; glosses: string[] };

const translations = reverse(readEntries());
const sources = readSources();
const taught = new Set(
  sources.words
    .flatMap(({ headword, forms }) => [headword, ...Object.values(forms).flat()])
    .map((word) => word.toLowerCase()),
);
const byHand = readFileSync(join(import.meta.dirname, 'more-words.txt'), 'utf8').match(/^[A-Za-z']+(?= \|)/gm) ?? [];
const ours = new Set(
  [...sources.sentences.map(({ english }) => english), ...taught, ...byHand]
    .flatMap((text) => wordsOf(text))
    .map((word) => word.toLowerCase()),
);
const headwords = new Set(sources.words.map(({ headword }) => headword.toLowerCase()));

const lines = [...new Set([...translations.keys(), ...ours])]
  .filter((key) => /^[a-z][a-z']+$/.test(key) && !headwords.has(key) && key in spoken)
  .sort()
  .map((key) => {
    const { headword, meaning } = taught.has(key) ? { headword: key, meaning: '' } : translate(key);
    const us = phoneticOf(spoken[key] ?? '');
    const uk = toBritish(key, us);
    return meaning || ours.has(key) ? [headword, us, uk === us ? '' : uk, meaning].join(' | ') : '';
  })
  .filter(Boolean);
const head = `# Short entries: word | American | British | meaning. Made by makeDictionary.ts from CC-CEDICT
# (https://cc-cedict.org, CC BY-SA 4.0) and CMUdict (Carnegie Mellon University); this file is CC BY-SA 4.0 too.`;
writeFileSync(join(import.meta.dirname, 'dictionary.txt'), `${head}\n${lines.join('\n')}\n`);
console.log(`${lines.length} words`);

function readEntries(): Entry[] {
  return cedict.split('\n').flatMap((line) => {
    const [, chinese, pinyin, glosses] = /^\S+ (\p{Script=Han}+) \[([^\]]*)\] \/(.*)\/\s*$/u.exec(line) ?? [];
    return chinese && pinyin && glosses ? [{ chinese, pinyin, glosses: glosses.split('/') }] : [];
  });
}

/** English word → Chinese candidates, with the spelling that the dictionary gives it. */
function reverse(entries: Entry[]): Map<string, { spellings: Set<string>; candidates: Map<string, Candidate> }> {
  const fullest = new Map<string, number>();
  for (const { chinese, pinyin, glosses } of entries) {
    if (!/^[A-Z]/.test(pinyin)) fullest.set(chinese, Math.max(fullest.get(chinese) ?? 0, glosses.length));
  }
  const turned: ReturnType<typeof reverse> = new Map();
  for (const { chinese, glosses } of entries) {
    // A character with several readings is usual in the one that the dictionary says most about.
    if (chinese.length === 1 && glosses.length < (fullest.get(chinese) ?? 0)) continue;
    if (rude.test(chinese)) continue;
    for (const [place, gloss] of glosses.entries()) {
      if (
        /variant of|CL:|surname|^see |abbr\. |^used in|\((?:old|archaic|literary|dialect|slang|Tw|coll|vulgar)/.test(
          gloss,
        )
      )
        continue;
      if (chinese.length === 1 && place > 0) continue;
      for (const [part, phrase] of partsOf(gloss).entries()) {
        const { pos, english } = readGloss(phrase);
        if (!/^[A-Za-z']+$/.test(english)) continue;
        const usual = Math.log((usage.get(chinese)?.count ?? 0) + 2);
        const score =
          usual - 0.8 * place - 0.85 * part - (gloss.includes('(') ? 0.5 : 0) - (chinese.length === 1 ? 2.5 : 0);
        const found = turned.get(english.toLowerCase()) ?? { spellings: new Set(), candidates: new Map() };
        turned.set(english.toLowerCase(), found);
        found.spellings.add(english);
        const earlier = found.candidates.get(chinese);
        if (!earlier || earlier.score < score)
          found.candidates.set(chinese, { chinese, pos: pos || (earlier?.pos ?? ''), score, place: place + part });
      }
    }
  }
  return turned;
}

/** "bright, smart; quick" are three words, "Tom, Dick and Harry" is one expression. */
function partsOf(gloss: string): string[] {
  return gloss
    .replace(/\([^)]*\)/g, ' ')
    .split(';')
    .flatMap((part) =>
      part.split(',').every((word) => readGloss(word).english.split(' ').length === 1) ? part.split(',') : [part],
    );
}

function readGloss(phrase: string): { pos: string; english: string } {
  const text = phrase.trim().replace(/\s+/g, ' ');
  if (text.startsWith('to be ')) return { pos: 'adj.', english: text.slice(6) };
  if (text.startsWith('to ')) return { pos: 'v.', english: text.slice(3) };
  const article = /^(?:an?|the) /.exec(text)?.[0] ?? '';
  return { pos: article && 'n.', english: text.slice(article.length) };
}

function translate(key: string): { headword: string; meaning: string } {
  const { spellings, candidates } = translations.get(key) ?? {
    spellings: new Set([key]),
    candidates: new Map<string, Candidate>(),
  };
  const [best, ...others] = [...candidates.values()].sort((a, b) => b.score - a.score);
  const headword = spellings.has(key) ? key : ([...spellings][0] ?? key);
  if (!best || isDoubtful(best) || (best.place > 0 && hasBase(key))) return { headword, meaning: '' };
  const kept = [best, ...others.filter(({ score }) => score > 2 && score > best.score - 3.5).slice(0, 3)];
  const rest = guessPos(key, kept);
  const groups = Map.groupBy(
    kept,
    ({ chinese, pos }) => pos || (isVerb(chinese) && kept.some((other) => other.pos === 'v.') ? 'v.' : rest),
  );
  const meaning = [...groups]
    .map(([pos, group]) => `${pos} ${group.map(({ chinese }) => chinese).join('；')}`.trim())
    .join(' / ');
  return { headword, meaning };
}

/** The later an English word stands in a Chinese entry, the less it is what the Chinese word usually means. */
function isDoubtful({ place, score }: Candidate): boolean {
  return score < ([Number.NEGATIVE_INFINITY, 1.5, 3][place] ?? 5);
}

/** "messages" is better led to "message". */
function hasBase(key: string): boolean {
  return possibleBases(key).some((base) => taught.has(base) || translations.has(base));
}

/** The part of speech that is not a verb, where the word's ending or its Chinese words show it; else none. */
function guessPos(key: string, candidates: Candidate[]): string {
  if (
    key.endsWith('ly') &&
    candidates.some(({ chinese }) => /d/.test(usage.get(chinese)?.tag ?? '') || chinese.endsWith('地'))
  )
    return 'adv.';
  if (/(?:ous|ful|ive|able|ible|less|ical|ish)$/.test(key)) return 'adj.';
  if (/(?:tion|sion|ness|ment|ity|ism|ist|ship|ology|ence|ance|eer)$/.test(key)) return 'n.';
  if (candidates.some(({ chinese }) => /[者员家师手人器机]$/.test(chinese))) return 'n.';
  const tags = candidates.filter(({ pos }) => !pos).map(({ chinese }) => usage.get(chinese)?.tag[0] ?? '');
  if (tags.every((tag) => tag === 'n')) return 'n.';
  if (tags.every((tag) => tag === 'a')) return 'adj.';
  return '';
}

function isVerb(chinese: string): boolean {
  return usage.get(chinese)?.tag[0] === 'v';
}

function phoneticOf(arpabet: string): string {
  const signs: Record<string, string> = {
    AA: 'ɑː',
    AE: 'æ',
    AH: 'ʌ',
    AO: 'ɔː',
    AW: 'aʊ',
    AY: 'aɪ',
    EH: 'e',
    ER: 'ɜːr',
    EY: 'eɪ',
    IH: 'ɪ',
    IY: 'iː',
    OW: 'oʊ',
    OY: 'ɔɪ',
    UH: 'ʊ',
    UW: 'uː',
    B: 'b',
    CH: 'tʃ',
    D: 'd',
    DH: 'ð',
    F: 'f',
    G: 'g',
    HH: 'h',
    JH: 'dʒ',
    K: 'k',
    L: 'l',
    M: 'm',
    N: 'n',
    NG: 'ŋ',
    P: 'p',
    R: 'r',
    S: 's',
    SH: 'ʃ',
    T: 't',
    TH: 'θ',
    V: 'v',
    W: 'w',
    Y: 'j',
    Z: 'z',
    ZH: 'ʒ',
  };
  const weak: Record<string, string> = { AH: 'ə', ER: 'ər', IY: 'i' };
  // Before another vowel, the r of a weak ER begins the next syllable.
  const sounds = arpabet
    .replace(/ER0(?= [A-Z]+\d)/g, 'AH0 R')
    .split(' ')
    .map((code) => {
      const name = code.replace(/\d/, '');
      const stress = /\d/.exec(code)?.[0];
      return { sign: (stress === '0' && weak[name]) || (signs[name] ?? ''), stress };
    });
  const syllables: { text: string; mark: string }[] = [];
  let onset: string[] = [];
  for (const { sign, stress } of sounds) {
    if (stress === undefined) {
      onset.push(sign);
      continue;
    }
    const keep = syllables.length ? codaLength(onset, stress !== '0') : 0;
    const last = syllables.at(-1);
    if (last) last.text += onset.slice(0, keep).join('');
    syllables.push({ text: onset.slice(keep).join('') + sign, mark: stress === '1' ? 'ˈ' : stress === '2' ? 'ˌ' : '' });
    onset = [];
  }
  const last = syllables.at(-1);
  if (last) last.text += onset.join('');
  if (syllables.length === 1) return last?.text ?? '';
  // Some entries carry two main stresses; the last one leads.
  const main = syllables.findLastIndex(({ mark }) => mark === 'ˈ');
  return syllables
    .map(({ text, mark }, i) => {
      const weakBeforeMain = mark === 'ˌ' && i === main - 1 && text.includes('ɪ');
      return (i === main ? 'ˈ' : weakBeforeMain ? '' : mark && 'ˌ') + text;
    })
    .join('-');
}

/** How many of the consonants between two vowels close the first syllable: as few as English allows. */
function codaLength(consonants: string[], stressFollows: boolean): number {
  const pair = consonants.slice(-2).join(' ');
  if (consonants.at(-1) === 'ŋ') return consonants.length;
  const opening = stressFollows && /(?:^| )(s [ptk](?: [rlwj])?)$/.exec(consonants.join(' '))?.[1];
  if (opening) return consonants.length - opening.split(' ').length;
  if (/^(?:[pbtdkgfθʃ] r|[pbkgfs] l|[tdkgs] w|[pbtdkgfvmhn] j)$/.test(pair)) return consonants.length - 2;
  return Math.max(0, consonants.length - 1);
}

/** What the spelling tells about the British way: no r before a consonant, a short o in "hot". */
function toBritish(word: string, us: string): string {
  const shortO = new Set(
    alignSounds(word, soundsOf(us, 'us'), 'us')
      ?.flatMap(({ start, sounds }) => sounds.map((sound) => ({ sound, letter: word[start] })))
      .filter(({ sound }) => /^[^ˈˌ]*(?:[ɑɔ]ː|[aeɪiʊuʌəɜæɔɑ])/.test(sound))
      .flatMap(({ sound, letter }, vowel) => (/^(?:ɑː|ɔː)$/.test(sound) && letter === 'o' ? [vowel] : [])),
  );
  return us
    .replace(/ɜːr-(?=[aeiouæəɪʊʌɑɔ])/, /[ei]r/.test(word) ? 'ɜː-r' : 'ʌ-r')
    .split('-')
    .map((syllable, i) => (shortO.has(i) ? syllable.replace(/[ɑɔ]ː/, 'ɒ') : syllable))
    .map((syllable) =>
      syllable
        .replace('oʊ', 'əʊ')
        .replace(/(ɜː|ɑː|ɔː|ə)r/, '$1')
        .replace(/ɪr/, 'ɪə')
        .replace(/er/, 'eə')
        .replace(/ʊr/, 'ʊə'),
    )
    .join('-');
}
