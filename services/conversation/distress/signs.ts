import { readFileSync } from 'node:fs';
import { join } from 'node:path';

export const HAN = /\p{Script=Han}/u;

/** How clear a sign of distress is. */
export type Mark =
  | '!' // help comes at once
  | '' // has an aside at least
  | '?'; // can be harmless
type Sign = { parts: RegExp[]; unless?: RegExp; mark: Mark };

/** Comments become empty lines, so that the line numbers in errors stay right. */
export const source = readFileSync(join(import.meta.dirname, 'signs.txt'), 'utf8').replace(/^#(?: .*)?$/gm, '');

const lists = new Map<string, string>();

const withLists = (pattern: string): string =>
  pattern.replace(/\{([^\d},][^}]*)\}/g, (_, name: string) => {
    const list = lists.get(name);
    if (list === undefined) throw new Error(`There is no list named "${name}".`);
    return `(?:${withLists(list)})`;
  });

const CLAUSE_END = '(?=$| ?,| (?:because|and|but|since|so|after|when|while|if|or) )';

/** What "…" matches in `signs.txt`: any words, but in harmless phrases only a few. */
const GAPS = {
  wide: { english: '(?:[^ ]+ )*?', chinese: '.*?' },
  narrow: { english: '(?:(?!(?:i|my|he|she|they|and|but|want|,) )[^ ]+ ){0,2}?', chinese: '[^,我他她]{0,4}?' },
};

function compile(pattern: string, gap = GAPS.wide): RegExp {
  const expression = withLists(pattern).replaceAll('$', CLAUSE_END);
  if (HAN.test(expression)) return new RegExp(expression.replaceAll('…', gap.chinese), 'g');
  const words = expression.replaceAll('… ', gap.english);
  return new RegExp(`(?<![^ ])(?:${words})(?![^ ])`, 'g');
}

function readSections(): Map<string, Sign[]> {
  const sections = new Map<string, Sign[]>();
  let section: Sign[] = [];
  let gap = GAPS.wide;
  for (const [index, line] of source.split('\n').entries()) {
    const [, name, list] = /^\{(.+?)\} = (.+)$/.exec(line) ?? [];
    if (!line) continue;
    if (line.startsWith('## ')) {
      section = [];
      gap = line === '## harmless' ? GAPS.narrow : GAPS.wide;
      sections.set(line.slice(3), section);
    } else if (name && list) {
      lists.set(name, list);
    } else {
      const [, mark = '', sign = ''] = /^(?:([!?]) )?(.+)$/.exec(line)!;
      const [parts = '', unless] = sign.split(' unless ');
      try {
        section.push({
          parts: parts.split(' + ').map((part) => compile(part, gap)),
          unless: unless ? compile(unless) : undefined,
          mark: mark as Mark,
        });
      } catch (cause) {
        throw new Error(`signs.txt:${index + 1}`, { cause });
      }
    }
  }
  return sections;
}

const sections = readSections();

export const signsOf = (section: string): readonly Sign[] => sections.get(section)!;
export const fillers = compile('{filler}');
