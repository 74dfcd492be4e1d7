/*
 * Turns an article record into the exercises for one practice session. prepareKnowledgeExercises
 * takes the list from buildContextualExercises, which either keeps the article's own exercises or
 * has makeExercises write four from the key points, examples and first common mistake. Each choice
 * then goes to prepareChoiceExerciseOptions with a seed that holds the session's seed, so the
 * order stays put within a session and can change with the next one. The functions keep no state
 * between calls: equal input gives equal exercises.
 */
import { asRecord, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { optionsOf, prepareChoiceExerciseOptions, stableShuffle } from './exerciseAnswers';
import { type KnowledgeExercise, normalizeList } from './knowledgeFiles';

/**
 * One of these anywhere in a question marks it as a template; the rest of the question doesn't
 * matter.
 */
const TEMPLATE_QUESTION_MARKERS = [
  '最重要的第一步是什么',
  '请用英文围绕',
  'I need to pay attention to the ____ before I choose the word',
  '最容易出错的地方',
];

/** Placeholders that many generated articles share, and that are useless as exercises. */
const GENERIC_EXAMPLE_SENTENCES = new Set([
  'How do you say “日常表达” naturally in English?',
  'This expression is useful in daily conversations.',
  'I heard this phrase in a real-life situation.',
  'Use a simple sentence first, then make it more natural.',
  'The key is to notice the difference in usage, not only the Chinese meaning.',
  'This word is common, but it does not fit every situation.',
  'Choose the word that matches the context.',
  'A small difference in wording can change the meaning.',
]);

/**
 * Written in small letters, because words are lowercased before the lookup.
 */
const KEYWORD_STOP_WORDS = new Set(
  'the and that this with from your you are is was were for into about before after until need'.split(' '),
);

/**
 * Stands last among the candidates, so it drops out when four other different texts exist.
 */
const STANDING_DISTRACTOR = '只背中文翻译，不看语境';
/**
 * Needs at least MOST_OPTIONS - 1 entries: fourOptions picks by position, and a higher
 * MOST_OPTIONS alone would put undefined among the options.
 */
const FILL_IN_DISTRACTORS = ['只看一个例句', '随便替换近义词', '忽略固定搭配'];
export const MOST_OPTIONS = 4;
const LONGEST_KEY_POINT = 90;

/** Each visit shuffles the options anew, so that nobody learns their positions by heart. */
export const createPracticeSeed = (now: number, random: number): string => `${now}:${random}`;

/**
 * A null article gives an empty list. The same practiceSeed gives the same order at each call, so
 * a caller has to keep it for as long as the options should stand still.
 */
export function prepareKnowledgeExercises(article: JsonRecord | null, practiceSeed: string): KnowledgeExercise[] {
  const articleKey = article?.id || article?.title || 'knowledge-practice';
  return buildContextualExercises(article).map((exercise, place) => {
    const question = String(exercise.question ?? '');
    // The place keeps two exercises with equal question and options from sharing a seed.
    const seed = [practiceSeed || 'default', articleKey, 'choice', place, question, optionsOf(exercise).join('|')];
    return prepareChoiceExerciseOptions(exercise, seed.join(':'));
  });
}

const isTemplateExercise = ({ question }: KnowledgeExercise): boolean =>
  TEMPLATE_QUESTION_MARKERS.some((marker) => String(question ?? '').includes(marker));

/** Makes exercises from the article's text if it has none, or only ones that would fit any article. */
export function buildContextualExercises(article: JsonRecord | null): KnowledgeExercise[] {
  if (!article) return [];
  // Entries that aren't records are dropped first, so a list of mere strings counts as no
  // exercises.
  const own = normalizeList(article.exercises).filter(isRecord);
  // A single exercise that isn't a template keeps the whole list, including its template ones.
  return own.some((exercise) => !isTemplateExercise(exercise)) ? own : makeExercises(article);
}

function keyPointsOf(article: JsonRecord): string[] {
  const withoutMarks = (point: unknown) =>
    String(point)
      .replace(/^#+\s*/, '')
      .replaceAll('**', '')
      .trim();
  // The length is measured after the marks are gone, so "**" and leading "#" don't count towards
  // the limit.
  return normalizeList(article.key_points)
    .map(withoutMarks)
    .filter((point) => point && point.length <= LONGEST_KEY_POINT);
}

/** The first four different candidates; missing ones are replaced by general wrong answers. */
function fourOptions(candidates: readonly unknown[]): string[] {
  // The right answer comes first among the candidates, so the cut can't remove it. With two texts
  // left, the loop adds entries 1 and 2 of FILL_IN_DISTRACTORS; with one left, entries 0, 1 and 2.
  const options = uniq(candidates).slice(0, MOST_OPTIONS).map(String);
  while (options.length < MOST_OPTIONS) options.push(FILL_IN_DISTRACTORS[Math.max(0, options.length - 1)]!);
  return options;
}

/** Makes one exercise of each type: choice, translation, blank and short answer. */
function makeExercises(article: JsonRecord): KnowledgeExercise[] {
  const topic = article.title ? String(article.title).trim() : '这个知识点';
  const examples = getSpecificExamples(article);
  // With a single example, `second` is that same example; with none, both are undefined, and the
  // fallbacks below take over.
  const [first, second = first] = examples;
  const keyPoints = keyPointsOf(article);
  const [mistake] = normalizeList(article.common_mistakes).map(String);

  const answer = keyPoints[0] ?? (toText(first?.english) ? String(first?.english) : topic);
  const options = fourOptions([answer, keyPoints[1], examples[1]?.english, mistake, STANDING_DISTRACTOR]);

  // Takes the second example, since the translation uses the first. Without examples, a key point
  // with Latin letters serves; without that, the empty text leads to an empty keyword and blank.
  const sentence = String(second?.english ?? keyPoints.find((point) => /[A-Za-z]/.test(point)) ?? '');
  const keyword = extractKeywordFromSentence(sentence);
  const blank = makeBlankSentence(sentence, keyword);
  const chinese = String(first?.chinese ?? '');
  const hasChinese = Boolean(chinese) && !chinese.includes('原文例句');

  const made = [
    {
      type: 'choice',
      question: `关于“${topic}”，下面哪一项最值得先掌握？`,
      options: stableShuffle(options, `${String(article.id || topic)}:choice`),
      answer,
      explanation: `这道题来自本课的核心知识点，先抓住“${answer}”再看例句会更稳。`,
    },
    {
      type: 'translation',
      question: hasChinese ? `请把这句中文译成自然英文：${chinese}` : `请用英文围绕“${topic}”写一个自然句子。`,
      options: [],
      answer: first?.english ?? answer,
      explanation: '翻译题答案不唯一，重点是表达自然、语法结构正确。',
    },
    {
      type: 'fill_blank',
      question: blank ? `Complete the sentence: ${blank}` : `请填入本课关键词：${topic} 的英文表达重点是 ____。`,
      options: [],
      answer: (blank && keyword) || answer,
      explanation: '填空题会按参考答案检查，大小写需一致，首尾和多余空格会自动忽略。',
    },
    {
      type: 'short_answer',
      question: `请用中文说明学习“${topic}”时最容易忽略的一点。`,
      options: [],
      answer: mistake ?? `要结合语境、搭配和例句理解“${topic}”，不要只记中文意思。`,
      explanation: '简答题不自动判对错，用参考答案帮助你对照思路。',
    },
  ];
  return made.map((exercise) => ({ ...exercise, level: article.level || '练习' }));
}

function getSpecificExamples(article: JsonRecord): JsonRecord[] {
  const englishOf = (example: JsonRecord) => toText(example.english);
  const candidates = normalizeList(article.examples).map(asRecord).filter(englishOf);
  const specific = candidates.filter((example) => !GENERIC_EXAMPLE_SENTENCES.has(englishOf(example)));
  // Generic sentences come back just when nothing specific is left, and then without those that
  // contain the title.
  if (specific.length) return specific;
  const title = toText(article.title);
  return candidates.filter((example) => !title || !englishOf(example).includes(title));
}

/** Removes empty and repeated texts. */
function uniq(list: readonly unknown[]): unknown[] {
  // Compares trimmed texts but returns the entries as they were; the first of several equal ones
  // stays.
  const seen = new Set<string>();
  return list.filter((entry) => {
    const text = String(entry ?? '').trim();
    if (!text || seen.has(text)) return false;
    seen.add(text);
    return true;
  });
}

/** The sentence's longest word, except common words and words with an apostrophe. */
export function extractKeywordFromSentence(sentence: string): string {
  return sentence
    .split(/[\s“”".!?(),:;，。！？（）：；]+/)
    .map((piece) => piece.replace(/^['’]+|['’]+$/g, ''))
    .filter((piece) => /^[A-Za-z][A-Za-z-]+[A-Za-z]$/.test(piece) && !KEYWORD_STOP_WORDS.has(piece.toLowerCase()))
    .reduce((longest, piece) => (piece.length > longest.length ? piece : longest), '');
}

/** Returns "" if the keyword is only part of a longer word, such as "art" in "start". */
export function makeBlankSentence(sentence: string, keyword: string): string {
  if (!sentence || !keyword) return '';
  const literal = keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  // A quote mark may stand before the keyword if it opens a quotation, but not inside a word. The
  // first group puts the character before the keyword back. "art" turns "Don't start art." into
  // "Don't start ____."; "real" isn't found in "real-life". Just the first match is replaced.
  const alone = new RegExp(`(^|[^\\w'’-]|(?:^|\\W)['’])${literal}(?![\\w-]|['’]\\w)`, 'i');
  const blank = sentence.replace(alone, '$1____');
  return blank === sentence ? '' : blank;
}
