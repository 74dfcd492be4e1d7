import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readKnowledge } from '../../content/knowledge.ts';
import { readSources } from '../../content/source.ts';
import { readScenes } from '../sceneSource.ts';

/** Every English sentence that the app teaches. */
export function taughtSentences(): string[] {
  const { words, sentences } = readSources();
  return [
    ...sentences,
    ...words.map(({ example }) => example),
    ...readKnowledge().articles.flatMap(({ examples }) => examples),
    ...readScenes()
      .flatMap(({ scenes }) => scenes)
      .flatMap(({ turns }) => turns)
      .flatMap(({ question, answers }) => [question, ...answers, ...answers.map(({ reaction }) => reaction)]),
  ].map(({ english }) => english);
}

/** The lines of `right.txt`, and those of `wrong.txt` with what is right behind the arrow. */
export const readProof = (name: 'right' | 'wrong'): string[] =>
  readFileSync(join(import.meta.dirname, `${name}.txt`), 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'));
