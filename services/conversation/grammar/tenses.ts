import { compile } from './pattern.ts';

/** How the patterns of `sound.txt` are changed so that they match only one tense. */
type Tense = {
  /** What replaces the verbs of a pattern: "{is}" becomes "was" in the past. */
  verbs: Record<string, string>;
  /** The tense of a clause after "when" or "if". */
  later: string;
  /** The tense of a clause after "because" or "that". Empty if any tense fits. */
  free: string;
};

/** A pattern that matches nothing. */
const NEVER = '(?!)';
const noWords = (words: string) => Object.fromEntries(words.split(' ').map((word) => [word, NEVER]));
const PRESENT = {
  ...noWords('{did} was were did had used'),
  '{is}': "[is|'s]",
  '{be}': "[am|is|are|'s]",
  '{aux}': '[do|does]',
  '{can}': '[can|will|shall|may|must|should|might|would(?=[{pronoun}|like|love|rather|prefer])|could(?={pronoun})]',
};

/** What is done again and again, or always true. "It has rained" isn't, nor is "I am doing my homework". */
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
  later: 'open',
  free: '',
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
    later: 'past',
    free: 'past',
  },
  habit: HABIT,
  /** Without a word like "often" only some verbs can be a habit: "he plays football", but never "he waits for me". */
  usual: {
    ...HABIT,
    verbs: { ...HABIT.verbs, '{do}': '(?={do}){usually done}', '{does}': '(?={does}){usually done}' },
  },
  /** Present tense for what is true now or planned, but not for habits: "I want to", "I am going to", never "I go". */
  now: {
    verbs: {
      ...PRESENT,
      '{do}': '(?={do}){true now}',
      '{does}': '(?={does}){true now}',
      do: 'do(?=not? {pronoun}? {true now})',
      does: 'does(?=not? {pronoun}? {true now})',
    },
    later: 'open',
    free: 'now',
  },
  /** Present tense that may stand in a story about the past: "I bought a dress yesterday. I like it very much." */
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
    later: 'open',
    free: '',
  },
  /** After "if" and "when", present tense stands for the future: "when I arrive", never "when I will arrive". */
  open: { verbs: { ...PRESENT, '{can}': '[can|must|should]' }, later: 'open', free: 'open' },
  perfect: {
    verbs: noWords('{do} {does} {did} {is} {be} {aux} {can} am is are was were do does did'),
    later: 'past',
    free: 'past',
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
    later: 'open',
    free: 'future',
  },
};

/** Matches the names of the parts in `sound.txt` that contain a verb with a tense, such as "clause". */
const WITH_TENSE = /clause|fin|there|asked|yes-or-no|it-was|turned|exclamation|question|tag|helper|under/;

/** The name of a part of `sound.txt` in one tense: "past:clause" for "clause". */
export const partIn = (tense: string, part: string): string => (tense ? `${tense}:${part}` : part);

/** Rewrites a line of `sound.txt` for one tense: in the past, `{is}` becomes `was`, and `<clause>` `<past:clause>`. */
export function inTense(tense: string, part: string, line: string): string {
  const { verbs, later, free } = tenses[tense] ?? { verbs: {}, later: '', free: '' };
  const found = WITH_TENSE.test(part)
    ? line.replace(/\{[^}]*\}|<[a-z][^>]*>|[a-z]+/g, (word) => verbs[word] ?? word)
    : line;
  return found.replace(/<(?:(past|now|later|free) )?([a-z][^>]*)>/g, (_, how: string | undefined, name: string) => {
    const other = how === 'later' ? later : how === 'free' ? free : tense && (how ?? tense);
    return `<${partIn(other, name)}>`;
  });
}

/** Which tenses go with which time: "yesterday" needs the past. The first line that matches a sentence decides. */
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

/** The tenses that fit the time named in a sentence ("last week"). Undefined if it names none. */
export const tensesOfTime = (sentence: string): readonly string[] | undefined =>
  TIMES.find(({ time }) => sentence.search(time) >= 0)?.possible;
