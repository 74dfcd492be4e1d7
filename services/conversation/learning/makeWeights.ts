/**
 * `npx node services/conversation/learning/makeWeights.ts` learns from `said/examples` which reply fits, and from
 * `questions/asked` which answer. Run it after one of them has changed.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { questionCases } from '../questions/cases.ts';
import { replyCases } from '../said/cases.ts';
import { learnChoices, type Case } from './choices.ts';
import { LEARNED, madeBy } from './madeBy.ts';
import { writeWeights } from './weights.ts';

function learn(name: keyof typeof LEARNED, cases: Case[]) {
  const lines = writeWeights(learnChoices(cases)).join('\n');
  writeFileSync(join(import.meta.dirname, LEARNED[name].weights), `# ${madeBy(name)}\n${lines}\n`);
  console.log(`${name}: learned from ${cases.length} examples`);
}

learn('said', replyCases());
learn('questions', questionCases());
