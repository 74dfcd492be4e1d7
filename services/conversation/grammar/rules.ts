import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { compile, wordsNeeded } from './pattern.ts';

export type Rule = {
  pattern: RegExp;
  needs: readonly string[] | undefined;
  better: string;
  reason: string;
  skipsGrammatical: boolean;
};

/** These rules also match some right sentences, so they skip those that `syntax.txt` accepts. */
const SKIPS_GRAMMATICAL = /(?:4-be|6-agreement)\.txt$/;

/** Reads reasons in Chinese, each with indented rules below it: "wrong → right". */
function readRules(file: string): Rule[] {
  const skipsGrammatical = SKIPS_GRAMMATICAL.test(file);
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
        skipsGrammatical,
      });
    } catch (cause) {
      throw new Error(`${file}:${index + 1}`, { cause });
    }
  }
  return rules;
}

const folder = join(import.meta.dirname, 'rules');

/** The order counts, since each rule reads what earlier rules have corrected. */
export const rules: readonly Rule[] = readdirSync(folder)
  .sort((one, other) => Number.parseInt(one, 10) - Number.parseInt(other, 10))
  .flatMap((name) => readRules(join(folder, name)));

export const doubts: readonly RegExp[] = readLines(join(import.meta.dirname, 'doubts.txt')).map(compile);
