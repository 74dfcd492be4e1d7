// Lessons teach British spelling, like China's textbooks, and accept American spelling.

// The services import this file, too, so it imports nothing from the app.

/** The app waits this long before it accepts "math", since the learner may still be typing "maths". */
export const SHORTER_SPELLING_MS = 1000;

/** Words whose two spellings are pronounced alike: [beginning, British letters, American letters, endings]. */
const PAIRS = [
  // -our and -or, except for words that are spelled alike, such as "humorous".
  [
    '[a-z]*(?:arm|behavi|clam|col|endeav|fav|flav|glam|harb|hon|hum|lab|neighb|od|parl|rig|rum|sav|splend|tum|val|vap|vig)',
    'our',
    'or',
    '|s|ed|ers?|ings?|able|ably|ful|fully|hoods?|ites?|less|ly|y',
  ],
  // -ise and -ize, except for words with only one spelling, such as "exercise".
  [
    '(?![a-z]*(?:[aouvw]|[^ae]s|res|pr|[hn]r|vert|pert|prom|prem|surm|dem|chem|erc|umc|exc|inc|rec|onc|chand|franch|pract|chast|desp|parad|treat|mort)i[sz](?:e|ed|es|ers?|ing|able|ations?)$)[a-z]{3,}',
    'is',
    'iz',
    'e|ed|es|ers?|ing|able|ations?',
  ],
  ['(?:ana|cata|para)', 'lys', 'lyz', 'e|ed|es|ers?|ing'],
  ['(?:cent|fib|lit|lust|somb|theat|(?:centi|kilo|milli)?met)', 're', 'er', '|s'],
  [
    '(?:cance|chise|counse|dia|due|equa|fue|grove|jewe|labe|leve|marve|(?:re)?mode|pane|peda|pumme|quarre|(?:un)?rave|shove|shrive|signa|snorke|swive|tota|trave|tunne|woo)',
    'll',
    'l',
    'ed|en|ers?|ings?|ors?|ous|ously',
  ],
  ['(?:enro|fulfi)', 'l', 'll', '|s|ments?'],
  ['insta', 'lment', 'llment', '|s'],
  ['(?:ski|wi)', 'lful', 'llful', '|ly'],
  ['(?:def|lic|off|pret)', 'ence', 'ense', '|s|less'],
  ['(?:ana|cata|dia)', 'logue', 'log', '|s'],
  ['(?:acknowledg|judg)', 'ement', 'ment', '|s'],
  ['ag', 'eing', 'ing', ''],
  ['ch', 'eque', 'eck', '|s'],
  ['co', 's', 'z', 'y|ier|iest|ily|iness'],
  ['d', 'oughnut', 'onut', '|s'],
  ['gr', 'ey', 'ay', '|s|er|est|ish'],
  ['jewel', 'lery', 'ry', ''],
  ['m', 'um', 'om', '|s|my|mys|mies'],
  ['math', 's', '', ''],
  ['mo', 'uld', 'ld', '|s|y'],
  ['m', 'o', '', 'ustaches?'],
  ['p', 'y', 'a', 'jamas?'],
  ['pl', 'ough', 'ow', '|s|ed|ing'],
  ['pract', 'is', 'ic', 'e|ed|es|ing'],
  ['program', 'me', '', '|s'],
  ['s', 'c', 'k', 'eptic(?:s|al|ally|ism)?'],
  ['stor', 'ey', 'y', ''],
  ['stor', 'eys', 'ies', ''],
  ['t', 'y', 'i', 'res?'],
  ['yog', 'h', '', 'urts?'],
] as const;

const ALSO_BRITISH = /^(?:checks?|licenses?|meters?|practices?|programs?|stor(?:y|ies)|tires?)$/i;

type Rule = { word: RegExp; to: string };

const rule = (before: string, from: string, to: string, after: string): Rule => ({
  word: new RegExp(`^(${before})${from}(${after})$`, 'i'),
  to: `$1${to}$2`,
});
const toAmerican = PAIRS.map(([before, british, american, after]) => rule(before, british, american, after));
const toBritish = PAIRS.map(([before, british, american, after]) => rule(before, american, british, after));

function respell(word: string, rules: readonly Rule[]): string | undefined {
  const found = rules.find((one) => one.word.test(word));
  return found && word.replace(found.word, found.to);
}

/** Returns the British spelling of an American word, and undefined for any other word. */
export const taughtSpelling = (word: string): string | undefined =>
  ALSO_BRITISH.test(word) ? undefined : respell(word, toBritish);

/** From British to American spelling, or from American to British. */
export const otherSpelling = (word: string): string | undefined => respell(word, toAmerican) ?? taughtSpelling(word);

/** Changes finished words to the answer's spelling: "color" becomes "colour". */
export function inSpellingOf(answer: string, typed: string): string {
  const wanted = answer.split(' ');
  return typed
    .split(' ')
    .map((word, at) => {
      const own = wanted[at] ?? word;
      const isOther = own !== word && otherSpelling(own)?.toLowerCase() === word.toLowerCase();
      return isOther ? word.charAt(0) + own.slice(1) : word; // the first letter stays as typed, capital or not
    })
    .join(' ');
}

/** Changes a word to the answer's spelling while it is typed: "color" becomes "colour", but "colo" stays as it is. */
export function inLettersOf(answer: string, typed: string): string {
  const start = typed.lastIndexOf(' ') + 1;
  const before = inSpellingOf(answer, typed.slice(0, start));
  return before + begunWord(answer.split(' ')[before.split(' ').length - 1] ?? '', typed.slice(start));
}

function begunWord(own: string, typed: string): string {
  const [word, other = word] = [own, otherSpelling(own)].map((text) => text?.toLowerCase()) as [string, string?];
  const begun = typed.toLowerCase();
  if (other === word || word.startsWith(begun)) return typed;
  let start = 0;
  while (word[start] === other[start]) start += 1;
  let end = 0;
  while (end < Math.min(word.length, other.length) - start && word.at(-1 - end) === other.at(-1 - end)) end += 1;
  const theirs = other.length - end - start;
  // Leaves a typing mistake such as "colox" as it is, since it fits neither spelling.
  if (!other.startsWith(begun.slice(0, start + Math.max(1, theirs)))) return typed;
  const isWithin = begun.length < start + theirs; // such as "cente" for "centre"
  const letters = own.slice(start, isWithin ? begun.length : own.length - end);
  return typed.slice(0, start) + letters + typed.slice(start + theirs);
}
