// Run `npx node services/conversation/learning/makeWeights.ts` after a change in `said/examples/` or `questions/asked/`.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { questionCases } from '../questions/cases.ts';
import { replyCases } from '../said/cases.ts';
import { learnChoices, type Case } from './choices.ts';
import { MODELS, madeBy } from './madeBy.ts';
import { writeWeights } from './weights.ts';

function learn(name: keyof typeof MODELS, cases: Case[]) {
  const lines = writeWeights(learnChoices(cases, MODELS[name].places)).join('\n');
  writeFileSync(join(import.meta.dirname, MODELS[name].weights), `# ${madeBy(name)}\n${lines}\n`);
  console.log(`${name}: learned from ${cases.length} examples`);
}

learn('said', replyCases());
learn('questions', questionCases());
