/*
 * Collects the files at the root and in the listed folders, and compares them with what each
 * README among them mentions. Links are looked up on the disk, file names in the set of known
 * names, and names in capitals among the words in the code.
 */
import { existsSync, globSync, readFileSync, statSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { expect, test } from 'vitest';

const root = join(import.meta.dirname, '..');
const folders = '{src,services,scripts,e2e,assets,config,docs,modules,public}/**/*';
const files = globSync(['*', folders], { cwd: root }).filter((file) => statSync(join(root, file)).isFile());
const read = (file: string): string => readFileSync(join(root, file), 'utf8');

/**
 * READMEs may mention these, though `files` needn't contain them.
 */
const NOT_IN_REPOSITORY = [
  'version.json',
  'services.json',
  'deletedAccounts.json',
  'assetlinks.json',
  'bundledNativeModules.json',
  'name.svg',
];

test('READMEs name only files and constants that exist', () => {
  const names = new Set([...files.map((file) => basename(file)), ...NOT_IN_REPOSITORY]);
  const code = files.filter((file) => /\.(?:tsx?|cjs|js)$/.test(file));
  const constants = new Set(code.flatMap((file) => read(file).match(/\b[A-Z][A-Z_]{3,}\b/g) ?? []));
  const missing = files
    .filter((file) => file.endsWith('.md'))
    .flatMap((readme) => {
      // Code blocks go first, since their backticks would upset the pairing of those around short
      // spans.
      const text = read(readme).replace(/```.*?```/gs, '');
      const links = [...text.matchAll(/\]\((?!https?:)([^)#]+)/g)].map(([, link]) => link!);
      const spans = [...text.matchAll(/`([^`\n]+)`/g)].map(([, span]) => span!);
      // A name after a dot, such as the end of `steps.test.ts`, is skipped.
      const named = spans.flatMap((span) => span.match(/(?<![\w.…<-])[\w-]+\.(?:tsx?|txt|json|svg|cjs)\b/g) ?? []);
      const shouted = spans.filter((span) => /^[A-Z][A-Z_]{2,}[A-Z]$/.test(span));
      return [
        ...links.filter((link) => !existsSync(join(root, dirname(readme), link))),
        ...named.filter((name) => !names.has(name)),
        ...shouted.filter((name) => !constants.has(name)),
      ].map((name) => `${readme}: ${name}`);
    });
  // Comparing lists makes a failure print each missing name with its README.
  expect(missing).toEqual([]);
});
