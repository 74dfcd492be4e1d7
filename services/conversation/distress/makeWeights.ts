// `npx node services/conversation/distress/makeWeights.ts` computes weights.txt and pinyin.txt from the other lists.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { writeWeights } from '../learning/weights.ts';
import { distressSentences, madeBy, ordinarySentences } from './examples.ts';
import { learnPinyin } from './learnPinyin.ts';

// Sorted, since the order of files in a folder differs between machines.
const [distress, ordinary] = [distressSentences().sort(), ordinarySentences().sort()];

function write(name: string, lines: string[]) {
  writeFileSync(join(import.meta.dirname, name), `# ${madeBy()}\n${lines.join('\n')}\n`);
  console.log(`${name}: ${lines.length} lines`);
}

const pieces = [...learnPinyin([...distress, ...ordinary])];
write('pinyin.txt', pieces.map(([letters, { chinese, times }]) => `${letters} ${chinese} ${times}`).sort());
// Imported only now, since it reads the new pinyin.txt.
const { learnWeights } = await import('./learnWeights.ts');
write('weights.txt', writeWeights(learnWeights(distress, ordinary)));
