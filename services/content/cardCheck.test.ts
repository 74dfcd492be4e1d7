import { expect, test } from 'vitest';
import { misleadingCards } from './cardCheck.ts';
import { taughtLexicon } from './lexicon.ts';
import { parseSentences, taughtSources } from './source.ts';

test.each([
  ['leave/实义动词/去', 'leads to "go"'],
  ['board/名词/飞机', 'leads to "plane"'],
  ['job/名词/工作', 'leads to "work"'],
  ['minutes/名词/分钟', 'leads to "minute"'],
  ['full/形容词/满员的', 'is no meaning of it'],
  ['leave/实义动词/离开', undefined],
  ['leave/实义动词/（去掉）', undefined],
  ['leave/实义动词/去-', undefined],
  ['desk/名词/办公桌+', undefined],
])('a card of its own: %s', (token, fault) => {
  const { blocks } = parseSentences(`# new 新的\n${token.split('/')[0]} = 新的\n* ${token}`, 'sentences/new.txt');
  const sources = { ...taughtSources(), sentences: blocks.flatMap(({ entries }) => entries) };
  const told = misleadingCards(sources, taughtLexicon()).map(({ line, message }) => `${line}: ${message}`);
  expect(told).toEqual(fault ? [expect.stringMatching(`^3: .*${fault}`)] : []);
});
