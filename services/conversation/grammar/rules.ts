import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { compile, wordsNeeded } from './pattern.ts';

export type Rule = {
  pattern: RegExp;
  needs: readonly string[] | undefined;
  better: string;
  reason: string;
  isOfStructure: boolean;
};

/**
 * The files whose rules skip sentences that `isSound` accepts. Otherwise these rules would put an "is" into "My sister
 * studying abroad misses home."
 */
const OF_STRUCTURE = /(?:4-be|6-agreement)\.txt$/;

/** The rules of one file: a reason in Chinese, and indented below it what is wrong → what is right. */
function readRules(file: string): Rule[] {
  const isOfStructure = OF_STRUCTURE.test(file);
  const rules: Rule[] = [];
  let reason = '';
  for (const [index, line] of readFileSync(file, 'utf8').split('\n').entries()) {
    if (!line.trim() || line.startsWith('#')) continue;
    if (!line.startsWith(' ')) {
      reason = line;
      continue;
    }
    const [pattern = '', better] = line.split(' → ');
    try {
      if (better === undefined || !reason) throw new Error('A rule reads "wrong → right" and stands below its reason.');
      rules.push({
        pattern: compile(pattern.trim()),
        needs: wordsNeeded(pattern.trim()),
        better,
        reason,
        isOfStructure,
      });
    } catch (cause) {
      throw new Error(`${file}:${index + 1}`, { cause });
    }
  }
  return rules;
}

const folder = join(import.meta.dirname, 'rules');

/** In the order of their files, as a later rule reads what the earlier ones have corrected. */
export const rules: readonly Rule[] = readdirSync(folder)
  .sort((one, other) => Number.parseInt(one, 10) - Number.parseInt(other, 10))
  .flatMap((name) => readRules(join(folder, name)));

export const doubts: readonly RegExp[] = readLines(join(import.meta.dirname, 'doubts.txt')).map(compile);
