import { compile } from './pattern.ts';

type Tense = {
  /** Replacements for the verbs in a rule: "{is}" becomes "was" in the past. */
  verbs: Record<string, string>;
  afterWhen: string;
  /** Empty if any tense is possible. */
  inOtherClauses: string;
};

const MATCHES_NOTHING = '(?!)';
const noWords = (words: string) => Object.fromEntries(words.split(' ').map((word) => [word, MATCHES_NOTHING]));
const PRESENT = {
  ...noWords('{did} was were did had used'),
  '{is}': "[is|'s]",
  '{be}': "[am|is|are|'s]",
  '{aux}': '[do|does]',
  '{can}': '[can|will|shall|may|must|should|might|would(?=[{pronoun}|like|love|rather|prefer])|could(?={pronoun})]',
};

/** Present simple, for habits and general truths. */
const HABIT: Tense = {
  verbs: {
    ...PRESENT,
    ...noWords('have has'),
    '{is}': "[is|'s](?!{going on})",
    am: 'am(?!{going on})',
    is: 'is(?!{going on})',
    are: 'are(?!{going on})',
    '{can}': '[can|may|must|should]',
  },
  afterWhen: 'open',
  inOtherClauses: '',
};

export const tenses: Record<string, Tense> = {
  past: {
    verbs: {
      ...noWords('{do} {does} am is are has have do does'),
      '{is}': 'was',
      '{be}': '[was|were]',
      '{aux}': 'did',
      '{can}': '[could|would|might|should]',
    },
    afterWhen: 'past',
    inOtherClauses: 'past',
  },
  habit: HABIT,
  /** Present simple of verbs that need no "often" to tell a habit: "he plays football", but not "he waits". */
  usual: {
    ...HABIT,
    verbs: { ...HABIT.verbs, '{do}': '(?={do}){usually done}', '{does}': '(?={does}){usually done}' },
  },
  /** Present tense for this moment and for plans: "I'm eating", "I know", "I'm leaving tomorrow". */
  now: {
    verbs: {
      ...PRESENT,
      '{do}': '(?={do}){true now}',
      '{does}': '(?={does}){true now}',
      do: 'do(?=not? {pronoun}? {true now})',
      does: 'does(?=not? {pronoun}? {true now})',
    },
    afterWhen: 'open',
    inOtherClauses: 'now',
  },
  /** In a story about the past, the present tense is right for what is still true: "I bought a dress. I like it." */
  lasting: {
    verbs: {
      ...PRESENT,
      ...noWords('{is} {be} {aux} am is are do does'),
      '{do}': '(?={do}){still true}',
      '{does}': '(?={does}){still true}',
      have: 'have(?={often}? {done})',
      has: 'has(?={often}? {done})',
      '{can}': '[can|will]',
    },
    afterWhen: 'open',
    inOtherClauses: '',
  },
  /** Present tense for the future, after "if" and "when". */
  open: { verbs: { ...PRESENT, '{can}': '[can|must|should]' }, afterWhen: 'open', inOtherClauses: 'open' },
  perfect: {
    verbs: noWords('{do} {does} {did} {is} {be} {aux} {can} am is are was were do does did'),
    afterWhen: 'past',
    inOtherClauses: 'past',
  },
  future: {
    verbs: {
      ...PRESENT,
      ...noWords('{do} {does} {aux} has have do does'),
      '{is}': 'is(?=not? going)',
      am: 'am(?=not? going)',
      is: 'is(?=not? going)',
      are: 'are(?=not? going)',
    },
    afterWhen: 'open',
    inOtherClauses: 'future',
  },
};

const HAS_FINITE_VERB = /clause|fin|there|asked|yes-or-no|it-was|turned|exclamation|question|tag|helper|under/;

export const symbolIn = (tense: string, symbol: string): string => (tense ? `${tense}:${symbol}` : symbol);

/** Rewrites a rule for one tense: in the past tense, `<clause> {is}` becomes `<past:clause> was`. */
export function inTense(tense: string, symbol: string, line: string): string {
  const { verbs, afterWhen, inOtherClauses } = tenses[tense] ?? { verbs: {}, afterWhen: '', inOtherClauses: '' };
  const found = HAS_FINITE_VERB.test(symbol)
    ? line.replace(/\{[^}]*\}|<[a-z][^>]*>|[a-z]+/g, (word) => verbs[word] ?? word)
    : line;
  return found.replace(/<(?:(past|now|later|free) )?([a-z][^>]*)>/g, (_, how: string | undefined, name: string) => {
    const other = how === 'later' ? afterWhen : how === 'free' ? inOtherClauses : tense && (how ?? tense);
    return `<${symbolIn(other, name)}>`;
  });
}

/** The tenses that go with an expression such as "yesterday". The first entry that matches decides. */
const TIMES = [
  ['{no model time}', []],
  ['since [{some}|half|{number}] {period} (?!ago)', []],
  ['since', ['perfect']],
  ['{past time}', ['past']],
  ['{coming time}', ['now']],
  ['{this time}', ['past', 'now']],
  ['lately', ['perfect']],
  ['{recent time}', ['past', 'perfect']],
  ['(?!{any}{habit}){any}for {some} {period}', ['past', 'perfect', 'future']],
  ['[if|unless|as soon as|once]', ['past', 'now']],
  ['{habit}', ['past', 'habit', 'now']],
].map(([time, possible]) => ({ time: compile(time as string), possible: possible as string[] }));

export const tensesOfTime = (sentence: string): readonly string[] | undefined =>
  TIMES.find(({ time }) => sentence.search(time) >= 0)?.possible;
