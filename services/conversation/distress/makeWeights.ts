/**
 * `npx node services/conversation/distress/makeWeights.ts` writes weights.txt: how heavy each word and subject weighs. Run it
 * after `heard.txt`, `hinted.txt`, `harmless.txt` or `subjects.txt` have changed.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { heavySentences, learnWeights, ordinarySentences } from './learnWeights.ts';

const weights = [...learnWeights(heavySentences(), ordinarySentences())]
  .map(([trace, weight]) => `${trace} ${weight.toFixed(2)}`)
  .sort();
writeFileSync(join(import.meta.dirname, 'weights.txt'), `# Made by makeWeights.ts\n${weights.join('\n')}\n`);
console.log(`${weights.length} weights`);
