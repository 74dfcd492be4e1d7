/*
 * Finds what an author has to correct in parsed articles, as a list of problems with file and
 * line. It passes on the parser's own problems, then checks each article with its exercises and
 * spelling, and last compares all articles with each other to find repetitions. Most rules are
 * entries in a record: the key is the message, and the value tells whether the fault is there, so
 * one run reports all faults together. The lexicon decides which words and forms exist.
 */
import { possibleBases } from './forms.ts';
import { readCoverTitles } from './coverTitles.ts';
import { articleCovers, articleLevels, type Article, type Exercise, type Knowledge } from './knowledge.ts';
import type { Lexicon } from './lexicon.ts';
import { wordsOf, type Place, type Problem } from './source.ts';

const BLANK = '____';

export function knowledgeProblems({ articles, problems }: Knowledge, lexicon: Lexicon): Problem[] {
  const covers = readCoverTitles(articleCovers);
  return [
    ...problems,
    ...articles.flatMap((article) => [
      ...faultsOfArticle(article, covers),
      ...article.exercises.flatMap((exercise) => faultsOfExercise(exercise, lexicon)),
      ...misspelt(article, lexicon),
    ]),
    ...repeated(articles, ({ id }) => id),
    ...repeated(articles, ({ title }) => title),
    ...repeated(
      articles.flatMap(({ exercises }) => exercises),
      ({ question }) => question,
    ),
    ...repeated(
      articles.flatMap(({ examples }) => examples),
      ({ english }) => english,
    ),
  ];
}

/**
 * Since messages are keys, two rules for the same place need different wording, or the later one
 * replaces the earlier.
 */
const faultsAt = ({ file, line }: Place, faults: Record<string, boolean>): Problem[] =>
  Object.entries(faults)
    .filter(([, isTrue]) => isTrue)
    .map(([message]) => ({ file, line, message, severity: 'error' }));

/**
 * Reports the second and later items with a name, but not the first: the ids a, b, a give one
 * problem, at the third item. Names are compared letter for letter.
 */
function repeated<Item extends Place>(items: Item[], nameOf: (item: Item) => string): Problem[] {
  const seen = new Set<string>();
  return items.flatMap((item) => {
    const name = nameOf(item);
    const isRepeated = seen.has(name);
    seen.add(name);
    return faultsAt(item, { [`"${name}" stands in another place too`]: isRepeated });
  });
}

/**
 * An 解析 counts only if it has both zh and en. The cover must have exactly the words of 封面, so
 * changing these calls for a new drawing; an article without a cover fails as well, because
 * `covers.get` gives undefined.
 */
function faultsOfArticle(article: Article, covers: Map<string, string>): Problem[] {
  // There are four exercise types, so a size of 4 means that each occurs.
  const types = new Set(article.exercises.map(({ type }) => type));
  return [
    ...faultsAt(article, {
      'the id is made of small letters, digits and -': !/^[a-z0-9-]+$/.test(article.id),
      [`分类 needs a subcategory and one of ${articleLevels.join(' ')}, which knowledge.ts lists`]:
        !article.subcategory || !articleLevels.includes(article.level),
      'needs 概览 and 封面': !article.summary || !article.coverText,
      'needs 2 or 3 目标 (its page shows 3: src/knowledge/ArticleHead.tsx)':
        article.goals.length < 2 || article.goals.length > 3,
      'needs a lecture that begins with "## "': !article.lecture[0]?.startsWith('## '),
      'needs 2 解析 with their example': article.explanations.filter(({ zh, en }) => zh && en).length < 2,
      'needs 3 例句': article.examples.length < 3,
      'needs 2 易错': article.mistakes.length < 2,
      'needs 选择, 填空, 翻译 and 简答': types.size < 4,
      'has no cover with its words: run drawKnowledgeCovers.ts': covers.get(article.id) !== article.coverText,
    }),
    ...article.examples.flatMap((example) =>
      faultsAt(example, {
        [`"${example.english}" is no whole sentence with its translation`]:
          !/^["“]?[A-Z0-9].*[.?!]["”]?$/.test(example.english) || !/[。？！”]$/.test(example.chinese),
      }),
    ),
  ];
}

/** Ignores capitals and punctuation, but not apostrophes: a question can be about them. */
const comparable = (text: string) =>
  text
    .toLowerCase()
    .replace(/["“”.!?(),:;，。！？（）：；]/g, '')
    .trim();

function faultsOfExercise(exercise: Exercise, lexicon: Lexicon): Problem[] {
  const { type, question, options, rightOptionCount, answer, explanation } = exercise;
  const faults = {
    'needs question, answer and explanation': !question || !answer || !explanation,
    'names an option by its place, which changes': /选项|[A-D][.、：项]/.test(explanation),
  };
  // The parser has taken the * off, so the marked option is compared like the others. With `*a /
  // an / A`, three options leave two different texts, which is a fault.
  if (type === 'choice')
    return faultsAt(exercise, {
      ...faults,
      'needs 3 or 4 options': options.length < 3 || options.length > 4,
      'needs one option marked with *': rightOptionCount !== 1,
      'has two options that count as the same': new Set(options.map(comparable)).size < options.length,
    });
  // One blank cuts the question into exactly two parts; "He ____ to ____ school." gives three.
  if (type === 'fill_blank')
    return faultsAt(exercise, {
      ...faults,
      'needs one blank': question.split(BLANK).length !== 2,
      'must end with what the blank is made of: (go) or (a / an)': !fitsHint(question, answer, lexicon),
    });
  return faultsAt(exercise, faults);
}

/** A hint in brackets names the word to change, such as "(go)", or all choices: "(a / an)". */
function fitsHint(question: string, answer: string, lexicon: Lexicon): boolean {
  // The hint must be the very end of the question. Without one it is an empty string, which the
  // last check refuses.
  const [, hint = ''] = /\(([^()]+)\)$/.exec(question) ?? [];
  const choices = hint.split(' / ');
  // For "(a / an)", the answer has to be one of the choices letter for letter, so "the" matches
  // none and fails.
  if (choices.length > 1) return choices.filter((choice) => choice === answer).length === 1;
  const formsOf = (word: string) => [word, ...Object.values(lexicon.find(word)?.forms ?? {}).flat()];
  const said = wordsOf(answer).map((word) => word.toLowerCase());
  return (
    Boolean(hint) &&
    wordsOf(hint).every((word) => {
      // Each word of the hint must return in the answer, as a form its entry lists or as a
      // possible base of a word there: "goes" fits "(go)". The answer may have further words.
      // `not` is let through, since it can be part of a contraction such as "doesn't".
      const known = formsOf(word).map((form) => form.toLowerCase());
      return (
        word === 'not' || said.some((form) => known.includes(form) || possibleBases(form).includes(word.toLowerCase()))
      );
    })
  );
}

/**
 * Explanations have no place of their own, so their unknown words are reported at the article's
 * heading. Short answers aren't checked.
 */
function misspelt({ examples, explanations, exercises, ...article }: Article, lexicon: Lexicon): Problem[] {
  const texts: [Place, string][] = [
    ...examples.map((example): [Place, string] => [example, example.english]),
    ...explanations.map(({ en }): [Place, string] => [article, en]),
    ...exercises
      .filter(({ type }) => type !== 'short_answer')
      .map((exercise): [Place, string] => [exercise, exercise.answer]),
  ];
  // Tries the word as written, in small letters, without a possessive ending and as its possible
  // base forms; one hit is enough.
  const isKnown = (word: string): boolean =>
    [word, word.toLowerCase(), word.replace(/['’]s?$/, ''), ...possibleBases(word.toLowerCase())].some((form) =>
      lexicon.find(form),
    );
  return texts.flatMap(([place, text]) => {
    // Single letters don't match the pattern. A word with hyphens also passes if each of its parts
    // is known.
    const unknown = (text.match(/[A-Za-z][A-Za-z'’-]+/g) ?? []).filter(
      (word) => !isKnown(word) && !word.split('-').every(isKnown),
    );
    return faultsAt(place, { [`the dictionary doesn't know ${unknown.join(', ')}`]: unknown.length > 0 });
  });
}
