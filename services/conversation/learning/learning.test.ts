// @vitest-environment node
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { replyCases } from '../said/cases.ts';
import { readExamples } from '../said/examples.ts';
import { readScenes } from '../sceneSource.ts';
import { learnChoices, probabilitiesOf } from './choices.ts';
import { MODELS, madeBy } from './madeBy.ts';

describe('what the coaches have learned', () => {
  it.each(['said', 'questions'] as const)('comes from all of the examples: %s', (name) => {
    const head = readFileSync(join(import.meta.dirname, MODELS[name].weights), 'utf8').split('\n')[0];
    expect(head, 'Run "npx node services/conversation/learning/makeWeights.ts".').toBe(`# ${madeBy(name)}`);
  });

  it('fits words that nobody foresaw, and seldom the wrong ones', { timeout: 60_000 }, () => {
    const [scene] = readScenes().flatMap(({ scenes }) => scenes.filter(({ name }) => name === '聊聊音乐'));
    const asked = new Set(scene!.turns.map(({ question }) => question.english));
    const cases = replyCases(readExamples().filter(({ turn }) => turn && asked.has(turn.question.english)));
    const isNew = (_: unknown, at: number) => at % 5 === 0;
    const weights = learnChoices(
      cases.filter((one, at) => !isNew(one, at)),
      MODELS.said.places,
    );
    const sure = cases.filter(isNew).flatMap(({ options, rightIndex }) => {
      const chances = probabilitiesOf(options, weights);
      const best = chances.indexOf(Math.max(...chances));
      return chances[best]! >= 0.7 ? [best === rightIndex] : [];
    });
    expect(sure.length / cases.filter(isNew).length).toBeGreaterThan(0.3);
    expect(sure.filter(Boolean).length / sure.length).toBeGreaterThan(0.8);
  });
});
