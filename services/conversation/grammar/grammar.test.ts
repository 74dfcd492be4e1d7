// @vitest-environment node
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeAll, expect, test, vi } from 'vitest';
import { readKnowledge } from '../../content/knowledge.ts';
import { readSources } from '../../content/source.ts';
import { review, warmUpFeedback } from '../feedback.ts';
import { readScenes } from '../sceneSource.ts';
import { findMistakes, isDoubtful } from './findMistakes.ts';
import { asModel, isSound } from './isSound.ts';

// The spelling program takes seconds to load.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });
beforeAll(() => warmUpFeedback());

const read = (name: string) =>
  readFileSync(join(import.meta.dirname, name), 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'));

test('leaves right sentences alone', async () => {
  const touched: string[] = [];
  for (const text of read('right.txt')) {
    const { corrected, mistakes } = await review(text);
    if (mistakes.length) touched.push(`${text} → ${corrected}`);
  }
  expect(touched).toEqual([]);
});

test('finds nothing wrong with what the app itself teaches', () => {
  const { words, sentences } = readSources();
  const taught = [
    ...sentences.map(({ english }) => english),
    ...words.map(({ example }) => example.english),
    ...readKnowledge().articles.flatMap(({ examples }) => examples.map(({ english }) => english)),
    ...readScenes()
      .flatMap(({ scenes }) => scenes)
      .flatMap(({ turns }) => turns)
      .flatMap(({ question, answers }) => [question, ...answers, ...answers.map(({ reaction }) => reaction)])
      .map(({ english }) => english),
  ];
  expect(taught.length).toBeGreaterThan(2500);
  expect(taught.filter((text) => findMistakes(text).mistakes.length)).toEqual([]);
});

test('mends what learners get wrong, and says why', async () => {
  const lines = read('wrong.txt');
  const mended: string[] = [];
  for (const line of lines) {
    const [said = ''] = line.split(' → ');
    const { corrected, mistakes } = await review(said);
    const isShown = mistakes.length && mistakes.every((one) => one.reason && said.includes(one.said));
    mended.push(isShown ? `${said} → ${corrected}` : `${said}: shown as ${JSON.stringify(mistakes)}`);
  }
  expect(mended).toEqual(lines);
  const models = lines.map((line) => line.split(' → ')[1]!);
  expect(models.filter((text) => findMistakes(text).mistakes.length)).toEqual([]);
});

test('knows how most sentences are built', () => {
  const shareOf = (lines: string[]) => lines.filter(isSound).length / lines.length;
  expect(shareOf(read('right.txt'))).toBeGreaterThan(0.8);
  expect(shareOf(read('wrong.txt').map((line) => line.split(' → ')[1]!))).toBeGreaterThan(0.9);
});

test('makes no example of a sentence that is only half mended', () => {
  const half = [
    'My name are Wang Fang, I am a teacher.',
    'I have good news and one dogs.',
    'My father a driver and he has a car.',
    'My brother and I are a student.',
    'My hometown has a lot of mountain and river.',
    'The apples are red, they are taste good.',
    'There are two banks, a post office and park in my street.',
    'There is a tall building which have 30 floors.',
    'The price of the shoes are too high for me.',
    'She is good at singing and dance.',
    'Thank you for inviting me to you house.',
    'This is the book what I borrowed it from the library.',
    'The boy is standing over there is my cousin.',
    'We were happy and we go home.',
    'The children were playing in the park when it starts to rain.',
  ];
  expect(half.filter((text) => !isDoubtful(text) && asModel(text))).toEqual([]);
});

test('doubts hardly any right sentence', () => {
  const lines = read('right.txt');
  expect(lines.filter(isDoubtful).length / lines.length).toBeLessThan(0.02);
});

test.each([
  ['Yes, I want order the beef noodles.', ['want order → want to order']],
  ['I have been to Beijing last year.', ['I have been to → I went to']],
  ['She have many advices for I.', ['She have → She has', 'many advices → a lot of advice', 'for I → for me']],
  ['We are go to the park last Sunday.', ['We are go → We went']],
])('shows of "%s" what was said, and where', (text, shown) => {
  expect(findMistakes(text).mistakes.map(({ said, better }) => `${said} → ${better}`)).toEqual(shown);
});
