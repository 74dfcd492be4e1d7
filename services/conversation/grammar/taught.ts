import { join } from 'node:path';
import { readKnowledge } from '../../content/knowledge.ts';
import { taughtSources } from '../../content/source.ts';
import { readLines } from '../../textLines.ts';
import { readScenes } from '../sceneSource.ts';

export function taughtPairs(): { english: string; chinese: string }[] {
  const { words, sentences } = taughtSources();
  return [
    ...sentences,
    ...words.map(({ example }) => example),
    ...readKnowledge().articles.flatMap(({ examples }) => examples),
    ...readScenes()
      .flatMap(({ scenes }) => scenes)
      .flatMap(({ turns }) => turns)
      .flatMap(({ question, answers }) => [question, ...answers, ...answers.map(({ reaction }) => reaction)]),
  ];
}

export const taughtSentences = (): string[] => taughtPairs().map(({ english }) => english);

/** `lookalikes` are right sentences that look like mistakes. */
export const readProof = (name: 'right' | 'lookalikes' | 'wrong'): string[] =>
  readLines(join(import.meta.dirname, `${name}.txt`));
