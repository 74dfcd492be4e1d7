/*
 * Checks which word cards count as misleading, with one small lesson per case, the taught
 * dictionary and the marks + and - on a card.
 */
import { expect, test } from 'vitest';
import { misleadingCards } from './cardCheck.ts';
import { taughtLexicon } from './lexicon.ts';
import { parseSentences } from './source.ts';

test.each([
  ['leave/实义动词/去', 'is false'],
  ['board/名词/飞机', 'is false'],
  ['minutes/名词/分钟', 'is false'],
  ['leave/实义动词/离开', 'is fair'],
  ['fix/实义动词/修理', 'is fair'], // as repair is
  ['desk/名词/办公桌+', 'is fair'],
  ['leave/实义动词/去-', 'is none'],
  ['leave/实义动词/（去掉）', 'is none'],
])('a card of its own: %s %s', (token, is) => {
  // The sentence's card stands on the third line, which is the line that a problem must name.
  const { blocks } = parseSentences(`# new 新的\n${token.split('/')[0]} = 新的\n* ${token}`, 'sentences/new.txt');
  const sentences = blocks.flatMap(({ entries }) => entries);
  expect(misleadingCards({ sentences }, taughtLexicon()).map(({ line }) => line)).toEqual(is === 'is false' ? [3] : []);
});
