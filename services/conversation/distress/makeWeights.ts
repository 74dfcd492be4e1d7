/**
 * `npx node services/conversation/distress/makeWeights.ts` writes weights.txt: how heavy each word and subject weighs, and
 * pinyin.txt, by which Chinese in Latin letters is read. Run it after `heard.txt`, `hinted.txt`, `harmless.txt` or
 * `subjects.txt` have changed.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { heavySentences, ordinarySentences } from './examples.ts';
import { learnPinyin } from './learnPinyin.ts';

const [heavy, ordinary] = [heavySentences(), ordinarySentences()];

function write(name: string, lines: string[]) {
  writeFileSync(join(import.meta.dirname, name), `# Made by makeWeights.ts\n${lines.sort().join('\n')}\n`);
  console.log(`${name}: ${lines.length} lines`);
}

write(
  'pinyin.txt',
  [...learnPinyin([...heavy, ...ordinary])].map(([letters, { chinese, times }]) => `${letters} ${chinese} ${times}`),
);
// It reads pinyin by what was just written.
const { learnWeights } = await import('./learnWeights.ts');
write(
  'weights.txt',
  [...learnWeights(heavy, ordinary)].map(([trace, weight]) => `${trace} ${weight.toFixed(2)}`),
);
