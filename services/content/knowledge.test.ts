/*
 * Checks the articles from both ends: first that the catalogue's counts and paths agree with the
 * articles and covers the library serves, then that one faulty line of an article brings the
 * expected complaint. The second test hands its line straight to the parser and the checker, so it
 * needs no article file, only the library's lexicon.
 */
import { expect, test } from 'vitest';
import { parseArticles } from './knowledge.ts';
import { knowledgeProblems } from './knowledgeCheck.ts';
import { openLibrary } from './library.ts';

const library = openLibrary();
/**
 * A path without a file gives null here instead of a parse error.
 */
const read = (path: string) => JSON.parse(String(library.file(`knowLedge/${path}`)?.body ?? 'null'));

test('each article of the catalogue opens, with its cover and the exercises that were promised', () => {
  const { site, articles, categories } = read('knowledge-catalog.json');
  expect(site.total_articles).toBe(articles.length);
  expect(articles.length).toBeGreaterThan(0);
  expect(categories.map(({ name }: { name: string }) => name)).toContain(articles[0].category);
  for (const { id, title, exercise_count } of articles) {
    const article = read(`articles/${id}.json`);
    expect(article).toMatchObject({ id, title });
    expect(article.exercises).toHaveLength(exercise_count);
    expect(library.file(`knowLedge/images/${id}.png`)?.type).toBe('image/png');
  }
  expect(library.file('knowLedge/articles/nothing.json')).toBeUndefined();
});

test.each([
  ['选择 He is ____ boy. | a / an / the | 说明', 'one option marked'],
  ['选择 He is ____ boy. | *a / an / *the | 说明', 'one option marked'],
  ['选择 He is ____ boy. | *a / an / A | 说明', 'count as the same'],
  ['选择 He is ____ boy. | *a / an / the | 选项 A 是对的', 'by its place'],
  ['填空 He ____ to ____ school. (go) | goes | 说明', 'one blank'],
  ['填空 He ____ to school. | goes | 说明', 'what the blank is made of'],
  ['填空 He ____ to school. (go) | runs | 说明', 'what the blank is made of'],
  ['填空 It is ____ egg. (a / an) | the | 说明', 'what the blank is made of'],
  ['翻译 他是男孩。 | He is a booy. | 说明', "doesn't know booy"],
  ['例句 he is a boy = 他是男孩。', 'no whole sentence'],
  ['| | each | every |', 'empty cell'],
])('an author is told about: %s', (line, message) => {
  const problems = knowledgeProblems(parseArticles('new.txt', `分类\n# new 新的\n${line}`), library.lexicon);
  expect(problems.filter((problem) => problem.line === 3).map((problem) => problem.message)).toContainEqual(
    expect.stringContaining(message),
  );
});
