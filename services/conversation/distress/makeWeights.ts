/**
 * `npx node services/conversation/distress/makeWeights.ts` writes weights.txt: how heavy each word and subject weighs, and
 * pinyin.txt, by which Chinese in Latin letters is read. Run it after `heard.txt`, `hinted.txt`, `harmless.txt` or
 * `subjects.txt` have changed.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { writeWeights } from '../learning/weights.ts';
import { heavySentences, madeBy, ordinarySentences } from './examples.ts';
import { learnPinyin } from './learnPinyin.ts';

// Sorted, since the files of the content are read in another order elsewhere.
const [heavy, ordinary] = [heavySentences().sort(), ordinarySentences().sort()];

function write(name: string, lines: string[]) {
  writeFileSync(join(import.meta.dirname, name), `# ${madeBy()}\n${lines.join('\n')}\n`);
  console.log(`${name}: ${lines.length} lines`);
}

const pieces = [...learnPinyin([...heavy, ...ordinary])];
write('pinyin.txt', pieces.map(([letters, { chinese, times }]) => `${letters} ${chinese} ${times}`).sort());
// They read pinyin by what was just written.
const { learnWeights } = await import('./learnWeights.ts');
write('weights.txt', writeWeights(learnWeights(heavy, ordinary)));
