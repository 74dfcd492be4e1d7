/*
 * Pins down the rules behind the knowledge pages: reading the catalogue, finding articles, parsing
 * lectures, judging answers and making exercises. Most tests call plain functions with small
 * inputs; the last one drives the `usePractice` hook. Many rows sit on the border between two
 * rules, so a changed result usually means that the order of the checks has changed.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { getStableHash } from '@/app/values/values';
import { ALL_CATEGORIES, FEATURED_COUNT, findArticles, HANDBOOK_CATEGORY } from './catalogueRules';
import {
  buildChoiceLabelMap,
  getCorrectOptionIndex,
  isRightBlank,
  prepareChoiceExerciseOptions,
  remapChoiceExplanationLabels,
  stableShuffle,
} from './exerciseAnswers';
import { readArticle, readCatalog } from './knowledgeFiles';
import { isHeadingParagraph, lectureOf, normalizeMarkdownLine, parseEnhancedSections, tableCells } from './lecture';
import {
  buildContextualExercises,
  extractKeywordFromSentence,
  makeBlankSentence,
  MOST_OPTIONS,
  prepareKnowledgeExercises,
} from './exercises';
import { usePractice } from './usePractice';

/**
 * The least that an article needs here; `more` adds or replaces fields.
 */
const entry = (id: string, category: string, more = {}) => ({ id, title: `About ${id}`, category, ...more });

test('the catalogue counts what its site forgot, and reads counts that are texts', () => {
  // One count is a text on the entry itself, the other a number in `stats`; together they make 15.
  const articles = [entry('a', '语法', { example_count: '12' }), entry('b', '语法', { stats: { example_count: 3 } })];
  expect(readCatalog({ site: { total_articles: 0 }, articles }).statistics).toEqual({
    articles: 2,
    examples: 15,
    exercises: 0,
    paths: 0,
  });
  expect(readCatalog(null)).toMatchObject({ articles: [], categories: [] });
});

// The rows list the articles in the order expected, with the handbook's entries ahead of the
// server's when nothing is filtered.
test.each([
  [{}, ['handbook-phonics', 'handbook-british', 'handbook-american', 'a', 'b', 'c']],
  [{ category: '语法' }, ['a', 'b']],
  [{ category: HANDBOOK_CATEGORY }, ['handbook-phonics', 'handbook-british', 'handbook-american']],
  [{ search: ' ABOUT C ' }, ['c']],
  [{ search: '语法' }, ['a', 'b']],
  [{ category: '语法', subcategory: '时态' }, ['b']],
])('a learner who looks for %o finds %o, the first of them in large', (filter, articles) => {
  const catalog = readCatalog({
    articles: [entry('a', '语法'), entry('b', '语法', { subcategory: '时态' }), entry('c', '用法')],
  });
  // A row names only the fields it changes; the rest keep the values that filter nothing.
  const found = findArticles(catalog, { category: ALL_CATEGORIES, subcategory: '', search: '', ...filter });
  expect(found.featured.map(({ id }) => id)).toEqual(articles.slice(0, FEATURED_COUNT));
  expect(found.rest.map(({ id }) => id)).toEqual(articles.slice(FEATURED_COUNT));
});

// Neither name is trimmed on reading, so the two still match.
test('each category finds its articles, also one written with a blank too many', () => {
  const catalog = readCatalog({ categories: [{ name: '语法 ' }], articles: [entry('a', '语法 ')] });
  const [category = ''] = catalog.categories;
  expect(findArticles(catalog, { category, subcategory: '', search: '' }).featured).toHaveLength(1);
});

// The marks are removed in one pass: quote, bullet, number. That's why "> - 1. word" loses all
// three, while "1. - word" keeps its bullet, whose turn has passed when the number goes.
test.each([
  ['> - 1. word', 'word'],
  ['1. - word', '- word'],
  ['**标签**：`code`', '标签：code'],
  ['1) word', '1) word'],
  ['*word*', '*word*'],
])('the line %o is read as %o', (line, cleaned) => expect(normalizeMarkdownLine(line)).toBe(cleaned));

test('a lecture has its headings, tables without their rulers, and no section that the page shows elsewhere', () => {
  // Five # signs are one too many for a heading, so that line stays text. The row "| | |" has no
  // dashes, so it isn't a ruler and stays, though it yields no cells.
  const text =
    'first\r\n### **One**\n| a | b |\n|:---|---:|\n| | |\n##### no heading\n## 常见错误\n- gone\n# 标题\ngone';
  // Text ahead of the first heading gets a section with a default title.
  expect(parseEnhancedSections(text)[0]).toEqual({ title: '完整讲解', lines: ['first'] });
  // The last section goes because its title equals the page's, and "常见错误" because the page shows
  // the mistakes from another field.
  const { sections } = lectureOf(readArticle({ enhanced_article: text, article: 'plain' }), '标题');
  expect(sections.map(({ title }) => title)).toEqual(['完整讲解', 'One']);
  expect(sections[1]?.lines).toEqual(['| a | b |', '| | |', '##### no heading']);
  expect(['| a | b |', '| | |'].map(tableCells)).toEqual([['a', 'b'], []]);
  expect(lectureOf(readArticle({ summary: '一行\n\n两行' }), '').paragraphs).toEqual(['一行', '两行']);
  // The second is short but has a full stop; the third is longer than the 18 characters allowed.
  expect(['短标题', '一句话。', '字'.repeat(100)].map(isHeadingParagraph)).toEqual([true, false, false]);
});

test('options are shuffled by a generator that loses no bits', () => {
  // "abc" is 97 × 961 + 98 × 31 + 99 = 96354. The last value is 2 to the power of 31, one more
  // than a signed 32-bit integer can hold, so it shows that the hash isn't cut to that range or
  // negative.
  expect(['', 'abc', 'polygenelubricants'].map(getStableHash)).toEqual([0, 96354, 2147483648]);
  expect(stableShuffle(['A', 'B', 'C', 'D'], 'abc')).toEqual(['A', 'D', 'C', 'B']);
});

// The option's own text goes before its label: "a" is the second option here, not option A, and
// "2" is the third. Labels count from A or 1, and "E" among two options gives -1. An empty option
// keeps its place, so "A" still means the first.
test.each([
  ['a', ['an', 'a', 'the'], 1],
  ['2', ['4', '3', '2'], 2],
  ['b)', ['x', 'y'], 1],
  ['2、', ['x', 'y'], 1],
  ['The cat.', ['a dog', 'the cat'], 1],
  ['E', ['x', 'y'], -1],
  ['A', ['', 'x', 'y'], 0],
])('the answer %o among %o is the option at %i', (answer, options, index) => {
  expect(getCorrectOptionIndex({ answer, options })).toBe(index);
});

// A capital too many at the start is forgiven, but not one too few: "present perfect" fails for
// "Present perfect". Capitals inside a word count as well.
test.each([
  [' Present  perfect ', 'Present perfect', true],
  ['present perfect', 'Present perfect', false],
  ['didn’t', "didn't", true],
  ['traveling', 'travelling', true],
  ['Ｇｏｅｓ. ', 'goes', true], // a phone begins with a capital, and ends with a full stop for two blanks
  ['sHe', 'she', false],
])('%o fills the blank of %o: %s', (typed, answer, isRight) => expect(isRightBlank(typed, answer)).toBe(isRight));

// The answers are given as a label or as the option's text, because shuffling moves the options
// and must keep both kinds pointing at the same one.
test('whatever the order, the right option stays the right one', () => {
  const forms = [
    { answer: 'c.', options: ['w', 'x', 'y', 'z'] },
    { answer: '3.', options: ['4', '3', '2', '1'] },
    { answer: 'a', options: ['an', 'the', 'a'] },
    { answer: 'B', options: ['D', 'C', 'B', 'A'] },
  ];
  for (const exercise of forms) {
    // Remembers the option by its text, read before the shuffle, since its index changes.
    const right = exercise.options[getCorrectOptionIndex(exercise)];
    // Each visit has its own seed, so many different orders are tried.
    for (let visit = 0; visit < 30; visit++) {
      const prepared = prepareChoiceExerciseOptions({ ...exercise, type: 'choice' }, `visit ${visit}`);
      expect((prepared.options as string[])[getCorrectOptionIndex(prepared)]).toBe(right);
    }
  }
});

/**
 * Swaps the second and the fourth option and leaves the first and third, so B becomes D and 2
 * becomes 4, and the other way round.
 */
const labels = buildChoiceLabelMap([
  ['', 0],
  ['', 3],
  ['', 2],
  ['', 1],
]);
test.each([
  ['选项 B 是对的', '选项D 是对的'],
  ['B选项错，选项B：对', 'D选项错，选项D：对'],
  ['2．错，4、对', '4．错，2、对'],
  ['B.20 分钟，D:3 天', 'D.20 分钟，B:3 天'],
  ['正确答案是B。', '正确答案是B。'],
  ['2.5 元，3:30，E. 不在', '2.5 元，3:30，E. 不在'],
  ['see b. here', 'see b. here'],
])('the explanation %o becomes %o', (before, after) => {
  expect(remapChoiceExplanationLabels(before, labels)).toBe(after);
});

test('an article practises its own exercises, unless all of them are templates', () => {
  const template = { type: 'choice', question: '学习时最重要的第一步是什么？' };
  const own = [template, { type: 'translation', question: '他是谁？' }];
  // One exercise of its own is enough to keep the whole list, template included.
  expect(buildContextualExercises({ exercises: own })).toEqual(own);
  expect(buildContextualExercises(readArticle(null).file)).toEqual([]);
  const made = buildContextualExercises({
    title: '现在完成时',
    exercises: [template],
    key_points: ['## **Use the present perfect**', 'x'.repeat(91)],
    examples: [{ english: 'I have eaten.', chinese: '我吃过了。' }, { english: "You shouldn't wait outside." }],
    common_mistakes: ['不要漏掉 have'],
  });
  // Made in the order key points, examples, mistakes. The key point of 91 characters gives no
  // exercise. The example with Chinese asks for its whole English sentence, the one without for a
  // missing word.
  expect(made.map(({ answer }) => answer)).toEqual([
    'Use the present perfect',
    'I have eaten.',
    'outside',
    '不要漏掉 have',
  ]);
  expect(made[2]?.question).toBe("Complete the sentence: You shouldn't wait ____.");
  expect(made[0]?.options).toHaveLength(MOST_OPTIONS);
});

test('the same visit always gives the same practice, another one another order', () => {
  const article = {
    id: 'x',
    exercises: [{ type: 'choice', question: '?', options: ['a', 'b', 'c', 'd'], answer: 'b' }],
  };
  // Compared as JSON, so the order of options, the answer and all other fields must agree.
  const order = (seed: string) => JSON.stringify(prepareKnowledgeExercises(article, seed));
  expect(order('1:0.5')).toBe(order('1:0.5'));
  // Two seeds can give the same order by chance, so six are tried and just one has to differ.
  expect(new Set(['1', '2', '3', '4', '5', '6'].map(order)).size).toBeGreaterThan(1);
});

// A word with a hyphen is taken whole, and a contraction is never cut: "You shouldn't." has no
// word to ask for.
test.each([
  ['I need to finish the report before the meeting.', 'I need to finish the report before the ____.'],
  ['She bought apples and grapes.', 'She ____ apples and grapes.'],
  ["It's a well-known fact, isn't it?", "It's a ____ fact, isn't it?"],
  ["You shouldn't.", "You shouldn't."],
])('%o asks for a word that stands alone', (sentence, blank) => {
  // Without a blank, the sentence itself is compared, which the last row expects.
  expect(makeBlankSentence(sentence, extractKeywordFromSentence(sentence)) || sentence).toBe(blank);
});

// A wrong English word is submitted all the same; only the keyboard's mistake holds the answer
// back.
test.each([
  ['fill_blank', '天气', 'weather', '请切换到英文输入法'],
  ['fill_blank', '天气', '天气', ''],
  ['fill_blank', 'whether', 'weather', ''],
  ['translation', '天气', 'weather', ''],
])('%s: "%s" for "%s" is judged, unless a keyboard wrote Chinese in an English blank', (type, typed, answer, line) => {
  const { result } = renderHook(() => usePractice([{ type, answer }], () => {}));
  // Typing and going on need an `act` each, because `goOn` sees the answer of the render that made
  // it.
  act(() => result.current.type(typed));
  act(() => result.current.goOn());
  expect(result.current).toMatchObject({ validation: line, submitted: line === '' });
});
