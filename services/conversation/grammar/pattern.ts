import { join } from 'node:path';
import { taughtSpelling } from '../../../src/app/values/spellings.ts';
import { readLines } from '../../textLines.ts';
import { KINDS, type Kind } from './wordKinds.ts';

/**
 * Turns the pattern of a grammar rule into a regular expression for tagged sentences (`tag`):
 *
 *     am          the word "am", also in "I'm"
 *     ENJOY       any form of "enjoy"
 *     {doing}     a word of this kind (`KINDS`)
 *     {do !thing} a verb that can't be a noun
 *     {me}        a word from this list (lists.txt)
 *     {end}       the end of a clause (`PLACES`)
 *     _           any word
 *     [in|on]     either word
 *     (in|on)     either word, which the correction can repeat as $1
 *
 * Everything else means the same as in regular expressions.
 */
export function compile(pattern: string): RegExp {
  return new RegExp(expressionOf(pattern), 'dg');
}

const PLACES: Record<string, string> = {
  sentence: String.raw`(?<=^|[.!?;]/\S* )`,
  /** The start of a clause, even after "yes" or "sorry" without a comma, which learners often forget. */
  start: String.raw`(?<=^|[.,!?;:"()—…]/\S* |(?<![^ ])(?:yes|yeah|oh|well|hi|hello|sorry|ok|okay|actually|maybe|um|haha|wow)/\S* )`,
  end: String.raw`(?=$|[.,!?;:"()—…]/)`,
  stop: String.raw`(?=$|[.!?;]/)`,
  dot: String.raw`(?:\./\S* )`,
  /** An adverb in -ly, but no adjective such as "friendly". */
  slowly: String.raw`(?:(?<![^ ])[a-z]+ly/(?!\w*a)\w*r\w*=\S* )`,
  /** A question mark follows, with no comma in between. */
  question: String.raw`(?=[^.!;,]*\?/)`,
  /** Any number of words of the same sentence. */
  any: String.raw`(?:[^.!?; ]\S* )*?`,
  /** Any number of words, even of several sentences. */
  all: String.raw`(?:\S+ )*?`,
};

const lists = new Map(
  readLines(join(import.meta.dirname, 'lists.txt')).map((line) => line.split(' = ') as [string, string]),
);

const AT_WORD = '(?<![^ ])';
const NOT_AFTER_ARTICLE = String.raw`(?<!${AT_WORD}(?:an?|the)/\S* )`;
const WORD = /'?[a-z]+(?:['-][a-z]+)*(?:(?<=s)\?)?|\bI\b/;
const alternativesAtOnce = (one: RegExp) =>
  `(?<=^|[(|[=!])(?:${one.source})(?:\\|(?:${one.source}))+(?=$|[)|\\]])|${one.source}`;
const FORM = /[A-Z]{2,}/;
const ELEMENT = new RegExp(`\\{([^}]+)\\}|[[\\],_]|${alternativesAtOnce(FORM)}|${alternativesAtOnce(WORD)}|\\s+`, 'g');

function expressionOf(pattern: string): string {
  return pattern.replace(ELEMENT, (element: string, name?: string) => {
    if (name) return `(?:${PLACES[name] ?? expressionOfList(name) ?? expressionOfKind(name)})`;
    if (element === '[') return '(?:';
    if (element === ']') return ')';
    if (element === ',') return String.raw`(?:,/\S* )`;
    if (element === '_') return String.raw`(?:${AT_WORD}[\w'][^/ ]*/\S* )`;
    if (!element.trim()) return '';
    const word = element.toLowerCase();
    const other = word.split('|').find(taughtSpelling);
    if (other) throw new Error(`Write "${taughtSpelling(other)}", which means "${other}" too.`);
    const isAnyForm = /^[A-Z|]{2,}$/.test(element);
    return isAnyForm
      ? String.raw`(?:${NOT_AFTER_ARTICLE}${AT_WORD}[^/ ]+/\S*=(?:${word})=\S* )`
      : String.raw`(?:${AT_WORD}(?:${word})/\S* )`;
  });
}

const expressionsOfLists = new Map<string, string>();

function expressionOfList(name: string): string | undefined {
  const list = lists.get(name);
  if (list === undefined) return undefined;
  const expression = expressionsOfLists.get(name) ?? expressionOf(list);
  expressionsOfLists.set(name, expression);
  return expression;
}

/** `{do did !thing}` matches plain and past forms of verbs, but no words that can also be nouns. */
function expressionOfKind(names: string): string {
  const signOf = (name: string) => {
    if (!(name in KINDS)) throw new Error(`There is neither a list nor a kind of words named "${name}".`);
    return KINDS[name as Kind];
  };
  const all = names.split(' ');
  const wanted = all.filter((name) => !name.startsWith('!')).map(signOf);
  const others = all.filter((name) => name.startsWith('!')).map((name) => signOf(name.slice(1)));
  const not = others.length ? String.raw`(?!\w*[${others.join('')}])` : '';
  return String.raw`${AT_WORD}[^/ ]+/${not}\w*[${wanted.join('')}]\w*=\S* `;
}

/** A sentence can only match if it has at least one of these words, which quickly rules out most patterns. */
export function wordsNeeded(pattern: string): readonly string[] | undefined {
  const alternatives = splitOutsideBrackets(pattern, '|');
  if (alternatives.length > 1) {
    const needed = alternatives.map(wordsNeeded);
    return needed.includes(undefined) ? undefined : needed.flatMap((words) => words!);
  }
  return splitOutsideBrackets(pattern.replace(/([)\]}]\??)(?=[([{a-z])/gi, '$1 '), ' ')
    .map((part) => {
      const [, word, list, group] = /^(?:([a-z'-]+|[A-Z]{2,})|\{([^}]+)\}|[([](?!\?)(.*)[)\]])$/.exec(part) ?? [];
      const inside = list ? lists.get(list) : group;
      return word ? [word] : inside && wordsNeeded(inside);
    })
    .filter((words) => words !== undefined && words !== '')
    .sort((one, other) => one.length - other.length)[0];
}

export function splitOutsideBrackets(pattern: string, sign: string): string[] {
  const parts = [''];
  let depth = 0;
  for (const letter of pattern) {
    if ('([{'.includes(letter)) depth += 1;
    if (letter === sign && !depth) parts.push('');
    else parts[parts.length - 1] += letter;
    if (')]}'.includes(letter)) depth -= 1;
  }
  return parts;
}
