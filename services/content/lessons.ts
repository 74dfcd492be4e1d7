/*
 * Turns taught words and sentences into the lessons the app asks for, and into the rows that
 * describe them. For a text lesson, words worth a question are picked from a sentence's tokens, a
 * split method chooses and orders the pieces, and each piece becomes an exercise before the whole
 * sentence. Every exercise finds its words again in the sentence to take over their part of
 * speech, meaning and chunk. This works by index, so a sentence's tokens, its blocks and the words
 * that `wordsOf` finds in it must agree in number and order.
 */
import { withoutTags } from '../../src/app/values/nameTags.ts';
import { wordId, type Lexicon } from './lexicon.ts';
import {
  roles,
  wordsOf,
  type Lesson,
  type Pair,
  type Place,
  type Sentence,
  type Sources,
  type Word,
} from './source.ts';
import { wordItem } from './wordDocument.ts';

/** Ways to split a sentence into exercises. The app asks for lessons by these names. */
export const splitMethods = {
  Text: (sentence) => sentence.groups,
  // Puts each new word right before the first step that contains it. Sorting is stable, so words
  // of the same step keep their order.
  Gradual: (sentence, newWords) =>
    [...newWords, ...sentence.steps].sort((a, b) => firstStepWith(a, sentence) - firstStepWith(b, sentence)),
  Gugan: (sentence) => sentence.core,
} satisfies Record<string, (sentence: Sentence, newWords: Pair[]) => Pair[]>;

export type SplitMethod = keyof typeof splitMethods;

// The app takes ids with "unit" for word lessons, and ids with "Text" for text lessons.
export const wordCourseId = (theme: Lesson<Word>) => `unit_${theme.id}`;
/**
 * The rows of the lesson list give no method, so they carry the id of the Text split.
 */
export const textCourseId = (lesson: Lesson<Sentence>, method: SplitMethod = 'Text') => `${method}_${lesson.id}`;

/**
 * Depends on the English text alone: rewording a sentence gives it a new id, while a new
 * translation doesn't.
 */
export const sentenceId = ({ english }: Pair) => `s${wordId(english)}`;

/** Sentences whose words light up while they are spoken. */
export const spokenSentences = ({ sentences, words }: Sources): (Pair & Place)[] => [
  ...sentences,
  ...words.map(({ file, line, example }) => ({ file, line, ...example })),
];

export function wordLesson(theme: Lesson<Word>) {
  return theme.entries.map(wordItem);
}

export function textLesson(lesson: Lesson<Sentence>, method: SplitMethod, lexicon: Lexicon) {
  // Lasts for the whole lesson, so a word is asked only in the first sentence where it qualifies.
  const seen = new Set<string>();
  return lesson.entries.map((sentence) => {
    // `seen.add` returns the set, which is truthy, so the filter records a word in the same step
    // as it keeps it.
    const newWords = wordsToLearn(sentence, lexicon).filter(({ english }) => !seen.has(english) && seen.add(english));
    const whole = part(sentence, sentence, 'sent', lexicon);
    // Drops pieces as long as the sentence, because the whole follows at the end anyway. With 5
    // tokens, pieces of up to 4 words stay.
    const parts = splitMethods[method](sentence, newWords).filter(
      ({ english }) => wordsOf(english).length < sentence.tokens.length,
    );
    return {
      ...whole,
      senId: sentenceId(sentence),
      analysis: sentence.note,
      list: [
        ...parts.map((pair) => part(pair, sentence, wordsOf(pair.english).length === 1 ? 'word' : 'phrase', lexicon)),
        whole,
      ],
    };
  });
}

const contentWords = ['名词', '实义动词', '形容词', '副词'];

/** Words of a sentence that get a question of their own, besides the whole sentence. */
export function wordsToLearn({ tokens }: Sentence, lexicon: Lexicon): (Pair & { isFair: boolean })[] {
  return tokens
    .filter(({ word, pos, meaning, card }, i) => {
      // The word before a particle is only half of a phrasal verb: in "get up", "get" alone would
      // be asked with a meaning it doesn't have by itself.
      const isInPhrasalVerb = tokens[i + 1]?.pos === '小品词';
      // A "-" on the card leaves a word out. A "+" only sets `isFair` and doesn't lift the other
      // conditions.
      const isAsked = card !== '-' && !isInPhrasalVerb && !meaning.includes('（');
      // The entry must have this very spelling, so "went", which leads to the entry of go, gets no
      // question.
      return contentWords.includes(pos) && isAsked && lexicon.find(word)?.headword === word;
    })
    .map(({ word, meaning, card }) => ({ english: word, chinese: meaning, isFair: card === '+' }));
}

function firstStepWith(pair: Pair, { steps }: Sentence): number {
  const place = steps.findIndex(({ english }) => english === pair.english || wordsOf(english).includes(pair.english));
  // Steps get a half more than their index, so they follow the words they introduce: a word first
  // used in step 1 gets 1, between step 0 at 0.5 and step 1 at 1.5. A word in no step goes to the
  // end.
  return steps.includes(pair) ? steps.indexOf(pair) + 0.5 : place < 0 ? steps.length : place;
}

function part({ english, chinese }: Pair, sentence: Sentence, type: 'word' | 'phrase' | 'sent', lexicon: Lexicon) {
  const struct = structure({ english, chinese }, sentence, lexicon);
  const [first] = struct.tokens;
  // A form finds the entry of its base word, and an id made from the form would not be that
  // entry's, so only headwords get a `wid`.
  const hasOwnEntry = type === 'word' && lexicon.find(english)?.headword === english;
  return {
    type,
    english,
    chinese,
    us: phonetic(english, 'us', lexicon),
    uk: phonetic(english, 'uk', lexicon),
    pos: type === 'word' ? (first?.pos ?? '') : '',
    ...(type !== 'word' && { chinese_split: joinedMeanings(struct) }),
    ...(hasOwnEntry && { wid: wordId(english) }),
    struct,
  };
}

/**
 * A word of unknown sound shows its spelling instead. That keeps one piece for each word, which
 * `structure` counts on when it splits the result at the spaces.
 */
function phonetic(english: string, accent: 'us' | 'uk', lexicon: Lexicon): string {
  const words = wordsOf(english);
  return lexicon
    .pronounce(english, accent)
    .map((sounds, i) => sounds ?? words[i])
    .join(' ');
}

function structure({ english, chinese }: Pair, sentence: Sentence, lexicon: Lexicon) {
  // A word can occur twice with different meanings: "What do you like to do".
  const card = sentence.tokens.findIndex(({ word, meaning }) => word === english && meaning === chinese);
  // If no single token has this word and meaning, the words are located by their order in the
  // sentence.
  const places = card < 0 ? positionsOf(sentence, wordsOf(english)) : [card];
  const blocks = sentence.groups.flatMap((group) => group.blocks.map((block) => ({ ...block, group })));
  // Gives each word of the sentence the number of its block: blocks of 2 words and 1 word give [1,
  // 1, 2]. The numbers start at 1, as the chunk ids below do.
  const blockOf = blocks.flatMap(({ english }, id) => wordsOf(english).map(() => id + 1));
  const sounds = phonetic(english, 'us', lexicon).split(' ');
  // Moves on only for pieces that contain a word. A lone punctuation mark leaves it as it is, or
  // all later words would get their neighbour's meaning and sound.
  let next = 0;
  const tokens = english.split(/\s+/).flatMap((piece) => {
    const [word] = wordsOf(piece);
    if (word === undefined) return [mark(piece)];
    const place = places[next] ?? 0;
    const sound = sounds[next++];
    const token = sentence.tokens[place];
    // Both kinds of apostrophe take one character, so a position in the straightened text also
    // fits the piece as written. What stands around the word becomes marks of its own: "boy."
    // gives the word and a full stop.
    const start = piece.replaceAll('’', "'").indexOf(word);
    return [
      ...(start > 0 ? [mark(piece.slice(0, start))] : []),
      {
        word: piece.slice(start, start + word.length),
        pos: token?.pos ?? '',
        meaning: token?.meaning ?? '',
        phonetic: sound,
        chunk_id: blockOf[place],
      },
      ...(start + word.length < piece.length ? [mark(piece.slice(start + word.length))] : []),
    ];
  });
  // Chunks keep their numbers from the whole sentence, so a phrase with words from blocks 1 and 3
  // has the chunks 1 and 3, each with the full text of its block.
  const used = new Set(tokens.map((token) => ('chunk_id' in token ? token.chunk_id : undefined)));
  return {
    tokens,
    chunks: blocks
      .map(({ english: text, role, group }, i) => ({
        id: i + 1,
        text,
        role,
        role_en: roles[role] ?? '',
        explanation: group.chinese,
      }))
      .filter(({ id }) => used.has(id)),
  };
}

/**
 * Commas within a meaning become 、, because ， separates the words here.
 */
const joinedMeanings = ({ tokens }: ReturnType<typeof structure>): string =>
  tokens
    .filter(({ pos }) => pos !== '标点')
    .map(({ meaning }) => withoutTags(meaning).replace(/[，,]/g, '、'))
    .join('，');

function mark(word: string) {
  return { word, pos: '标点', meaning: '' };
}

/** Prefers a place where all words stand side by side, since a word can occur twice. */
function positionsOf(sentence: Sentence, words: string[]): number[] {
  const all = wordsOf(sentence.english).map((word) => word.toLowerCase());
  const wanted = words.map((word) => word.toLowerCase());
  const start = all.findIndex((_, i) => wanted.every((word, j) => all[i + j] === word));
  if (start >= 0) return wanted.map((_, j) => start + j);
  let after = 0;
  return wanted.map((word) => {
    const place = all.indexOf(word, after);
    if (place >= 0) after = place + 1;
    return place >= 0 ? place : all.indexOf(word);
  });
}

/**
 * Takes at most one phrase from each word, so the six phrases come from different words, and words
 * without phrases are passed over.
 */
export function wordLessonRow(theme: Lesson<Word>, order: number) {
  const words = theme.entries;
  return {
    courseId: wordCourseId(theme),
    title: theme.title,
    content: theme.title,
    order,
    statementIndex: 0,
    unitDesc: {
      description: `${words.length} 个单词：${words
        .slice(0, 4)
        .map(({ headword }) => headword)
        .join('、')}……`,
      coreVocabulary: words.map(({ headword }) => headword),
      corePhrases: words
        .flatMap(({ phrases }) => phrases.slice(0, 1))
        .slice(0, 6)
        .map(({ english }) => english),
      grammarPatterns: [],
    },
  };
}

/**
 * A row lists these terms in this order, each found as plain text in the note of a sentence.
 */
const grammarTerms =
  '一般现在时 一般过去时 一般将来时 现在进行时 过去进行时 现在完成时 现在完成进行时 过去完成时 被动语态 比较级 最高级 第三人称单数 单数 复数 不可数名词 冠词 过去式 过去分词 现在分词 动名词 不定式 祈使句 感叹句 反意疑问句 从句 虚拟语气 情态动词 频度副词 倒装'.split(
    ' ',
  );

export function textLessonRow(lesson: Lesson<Sentence>, order: number, lexicon: Lexicon) {
  const sentences = lesson.entries;
  // Only words tagged 从属连词 make a lesson count as complex; a clause without one doesn't show here.
  const links = sentences.flatMap(({ tokens }) =>
    tokens.filter(({ pos }) => pos === '从属连词').map(({ word }) => word.toLowerCase()),
  );
  // Each sentence is asked separately, so the Set removes words that come back in a later one. The
  // row then shows the ten longest.
  const words = new Set(sentences.flatMap((sentence) => wordsToLearn(sentence, lexicon)).map(({ english }) => english));
  return {
    courseId: textCourseId(lesson),
    title: lesson.title,
    content: lesson.title,
    order,
    statementIndex: 0,
    unitDesc: {
      description: `${sentences.length} 句话：${sentences
        .slice(0, 2)
        .map(({ chinese }) => chinese)
        .join('')}……`,
      coreVocabulary: [...words].sort((a, b) => b.length - a.length).slice(0, 10),
      corePhrases: sentences
        .flatMap(({ steps }) => steps.slice(0, 1))
        .slice(0, 6)
        .map(({ english }) => english),
      grammarPatterns: grammarTerms.filter((term) => sentences.some(({ note }) => note.includes(term))),
      sentenceComplexity: {
        hasComplexSentence: links.length > 0,
        reason: links.length ? `有 ${[...new Set(links)].join('、')} 引导的从句` : '都是简单句，适合先读熟',
      },
    },
  };
}
