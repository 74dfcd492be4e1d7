/*
 * Reads articles from a line-based text format and gives them out as a catalogue, single documents
 * and cover images. The parser goes through a text once, and each line fills the article begun by
 * the last heading, mostly through a reader chosen by the line's first word. Lines it can't place
 * become problems beside the articles, so one mistake doesn't stop the reading. Articles, examples
 * and exercises keep their file and line for later checks, and the documents given out drop these
 * again.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Pair, Place, Problem } from './source.ts';

type ExerciseType = 'choice' | 'fill_blank' | 'translation' | 'short_answer';

export type Exercise = Place & {
  type: ExerciseType;
  question: string;
  options: string[];
  /**
   * Needed because `answer` keeps just the first option marked with *, so a second mark would go
   * unnoticed. It is 0 for types without options.
   */
  rightOptionCount: number;
  answer: string;
  explanation: string;
};

export type Article = Place & {
  id: string;
  title: string;
  category: string;
  subcategory: string;
  level: string;
  summary: string;
  coverText: string;
  goals: string[];
  lecture: string[];
  explanations: { point: string; zh: string; en: string }[];
  examples: (Pair & Place)[];
  mistakes: string[];
  exercises: Exercise[];
};

export type Knowledge = { articles: Article[]; problems: Problem[] };

const folder = join(import.meta.dirname, 'knowledge');

export const articleLevels = ['入门', '初中', '高中', '进阶'];

const exerciseTypes: Record<string, ExerciseType> = {
  选择: 'choice',
  填空: 'fill_blank',
  翻译: 'translation',
  简答: 'short_answer',
};

type LineReader = (article: Article, fields: string[], place: Place) => void;

/**
 * Fields that a line lacks become empty strings instead of errors, so a short line still leaves an
 * article that can be checked. A repeated 分类, 概览 or 封面 replaces the earlier one, while the other
 * tags add to a list.
 */
const lineReaders: Record<string, LineReader> = {
  分类: (article, [subcategory = '', level = '']) => void Object.assign(article, { subcategory, level }),
  概览: (article, [summary = '']) => void (article.summary = summary),
  封面: (article, [coverText = '']) => void (article.coverText = coverText),
  目标: (article, [goal = '']) => void article.goals.push(goal),
  解析: (article, [point = '', zh = '', en = '']) => void article.explanations.push({ point, zh, en }),
  例句: (article, [pair = ''], place) => {
    const [english = '', chinese = ''] = pair.split(' = ');
    article.examples.push({ english, chinese, ...place });
  },
  易错: (article, [mistake = '']) => void article.mistakes.push(mistake),
  ...Object.fromEntries(Object.entries(exerciseTypes).map(([name, type]) => [name, exerciseReader(type)])),
};

/**
 * For a choice, `*a / an / the` gives the options a, an and the, one right option and the answer
 * "a". For other types the second field is the answer as it stands. This must stay a function
 * declaration, because `lineReaders` calls it while the module is still loading, before this place
 * is reached.
 */
function exerciseReader(type: ExerciseType): LineReader {
  return (article, [question = '', solution = '', explanation = ''], place) => {
    const options = type === 'choice' ? solution.split(' / ') : [];
    const right = options.filter((option) => option.startsWith('*'));
    article.exercises.push({
      ...place,
      type,
      question,
      options: options.map((option) => option.replace(/^\*/, '')),
      rightOptionCount: right.length,
      answer: type === 'choice' ? (right[0] ?? '').slice(1) : solution,
      explanation,
    });
  };
}

/**
 * The first line before any heading names the category, and all articles of the text share it.
 * Another such line is a problem. Line numbers count empty lines too, so they match the author's
 * editor.
 */
export function parseArticles(file: string, text: string): Knowledge {
  const articles: Article[] = [];
  const problems: Problem[] = [];
  let category = '';
  text.split('\n').forEach((raw, index) => {
    const line = raw.trim();
    const place = { file, line: index + 1 };
    if (!line) return;
    const complain = (message: string) => problems.push({ ...place, message, severity: 'error' });
    // One # and a space are required, so "## " falls through to the lecture. "# new 新的" gives the
    // id "new" and the title "新的"; without a title, the line is no heading.
    const [, id, title] = /^# (\S+) (.+)$/.exec(line) ?? [];
    if (id && title) {
      const empty = { subcategory: '', level: '', summary: '', coverText: '' };
      // Made anew for each heading: the line readers push into these arrays, so two articles
      // mustn't share them.
      const lists = { goals: [], lecture: [], explanations: [], examples: [], mistakes: [], exercises: [] };
      articles.push({ ...place, id, title, category, ...empty, ...lists });
      return;
    }
    const article = articles.at(-1);
    if (!article) {
      if (category) complain('an article begins with "# id title"');
      else category = line;
      return;
    }
    // These lines keep their marks, since the lecture goes out as joined text. A row with an empty
    // cell is reported but still added.
    if (/^(?:##|-|\|) ?/.test(line)) {
      if (/\|\s*\|/.test(line)) complain('an empty cell is left out, and the others no longer stand in their columns');
      article.lecture.push(line);
      return;
    }
    const [, tag = '', rest = ''] = /^(\S+) (.+)$/.exec(line) ?? [];
    // `Object.hasOwn` keeps a first word such as "constructor" from finding something that every
    // object inherits.
    const readLine = Object.hasOwn(lineReaders, tag) ? lineReaders[tag] : undefined;
    if (readLine) readLine(article, rest.split(' | '), place);
    else complain(`"${tag || line}" begins no kind of line`);
  });
  return { articles, problems };
}

export function readKnowledge(): Knowledge {
  const files = readdirSync(folder).filter((name) => name.endsWith('.txt'));
  // Articles and categories come out in the order in which they are read, so sorting makes that
  // depend on the file names and not on the file system.
  const read = files.sort().map((name) => parseArticles(`knowledge/${name}`, readFileSync(join(folder, name), 'utf8')));
  return {
    articles: read.flatMap(({ articles }) => articles),
    problems: read.flatMap(({ problems }) => problems),
  };
}

/**
 * Names come without their extension: the catalogue lists `articles/new.json`, but `articles/new`
 * matches here. An unknown name gives undefined.
 */
export function knowledgeFile(articles: Article[], name: string): unknown {
  if (name === 'knowledge-catalog') return catalogue(articles);
  const article = articles.find(({ id }) => name === `articles/${id}`);
  return article && document(article);
}

export const articleCovers = join(folder, 'covers');

/**
 * An article whose cover isn't in the folder gives undefined, just as an unknown name does.
 */
export function articleCover(articles: Article[], name: string): Buffer | undefined {
  const article = articles.find(({ id }) => name === `images/${id}`);
  const file = article && join(articleCovers, `${article.id}.png`);
  return file && existsSync(file) ? readFileSync(file) : undefined;
}

function catalogue(articles: Article[]) {
  const sum = (count: (article: Article) => number) => articles.reduce((total, article) => total + count(article), 0);
  // A Set keeps the order of first appearance, so the categories follow the articles.
  const categories = [...new Set(articles.map(({ category }) => category))];
  return {
    site: {
      total_articles: articles.length,
      total_examples: sum(({ examples }) => examples.length),
      total_exercises: sum(({ exercises }) => exercises.length),
    },
    categories: categories.map((name) => ({
      name,
      count: articles.filter(({ category }) => category === name).length,
    })),
    subcategories: [...new Set(articles.map(({ category, subcategory }) => `${category}/${subcategory}`))],
    articles: articles.map(({ id, title, category, subcategory, level, summary, examples, exercises }) => ({
      id,
      title,
      category,
      subcategory,
      level,
      description: summary,
      detail_json: `articles/${id}.json`,
      example_count: examples.length,
      exercise_count: exercises.length,
    })),
  };
}

/**
 * Each exercise repeats the level of its article, and `key_points` repeats the points of the
 * explanations, so both change with their source.
 */
function document({ id, title, category, subcategory, level, summary, ...article }: Article) {
  return {
    id,
    title,
    category,
    subcategory,
    level,
    summary,
    learning_goals: article.goals,
    explanations: article.explanations,
    examples: article.examples.map(({ english, chinese }) => ({ english, chinese })),
    exercises: article.exercises.map(({ type, question, options, answer, explanation }) => ({
      type,
      question,
      options,
      answer,
      explanation,
      level,
    })),
    common_mistakes: article.mistakes,
    key_points: article.explanations.map(({ point }) => point),
    enhanced_article: article.lecture.join('\n'),
    stats: { exercise_count: article.exercises.length },
  };
}
