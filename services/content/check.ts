/** `node services/content/check.ts [files…]`: is the content sound? With files, only these are judged. */
import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { alignSounds, soundsOf } from './phonetics.ts';
import { parseSentences, parseWords, type Block, type Parsed, type Problem, type Word } from './source.ts';

const folder = import.meta.dirname;

const wordFiles = parseFolder('words', parseWords);
const sentenceFiles = parseFolder('sentences', parseSentences);
const wordBlocks = wordFiles.flatMap(({ blocks }) => blocks);
const problems = [
  ...wordFiles.flatMap((file) => file.problems),
  ...sentenceFiles.flatMap((file) => file.problems),
  ...repeatedWords(wordBlocks),
  ...oddPhonetics(wordBlocks),
];

const asked = process.argv.slice(2).map((file) => basename(file));
const told = problems.filter(({ file }) => !asked.length || asked.includes(basename(file)));
for (const { file, line, severity, message } of told.sort((a, b) => a.file.localeCompare(b.file) || a.line - b.line)) {
  console.log(`${file}:${line}: ${severity === 'warning' ? 'warning: ' : ''}${message}`);
}
const errors = told.filter(({ severity }) => severity === 'error').length;
console.log(`${errors} errors, ${told.length - errors} warnings`);
process.exitCode = errors ? 1 : 0;

function parseFolder<Entry>(name: string, parse: (text: string, file: string) => Parsed<Entry>): Parsed<Entry>[] {
  return readdirSync(join(folder, name))
    .filter((file) => file.endsWith('.txt'))
    .map((file) => parse(readFileSync(join(folder, name, file), 'utf8'), `${name}/${file}`));
}

function repeatedWords(blocks: Block<Word>[]): Problem[] {
  const first = new Map<string, Word>();
  const problems: Problem[] = [];
  for (const word of blocks.flatMap(({ entries }) => entries)) {
    const earlier = first.get(word.headword);
    if (!earlier) first.set(word.headword, word);
    // Both places hear of it, because each author looks at their own file.
    else for (const [here, there] of [[word, earlier], [earlier, word]] as const) {
      problems.push({ file: here.file, line: here.line, severity: 'error', message: `"${here.headword}" stands in ${there.file}:${there.line} too` });
    }
  }
  return problems;
}

function oddPhonetics(blocks: Block<Word>[]): Problem[] {
  const problems: Problem[] = [];
  for (const { headword, us, uk, file, line } of blocks.flatMap(({ entries }) => entries)) {
    for (const [accent, phonetic] of [['us', us], ['uk', uk]] as const) {
      const spelledOut = headword === headword.toUpperCase();
      if (spelledOut || (accent === 'uk' && uk === us)) continue;
      if (alignSounds(headword, soundsOf(phonetic, accent), accent)) continue;
      problems.push({ file, line, severity: 'warning', message: `${accent} phonetic /${phonetic}/ doesn't look like "${headword}"` });
    }
  }
  return problems;
}
