import { readFileSync } from 'node:fs';
import { join } from 'node:path';

export type Phrase = { english: string; chinese: string };

export const joinPhrases = (...phrases: (Phrase | undefined)[]): Phrase => {
  const said = phrases.filter((phrase) => phrase?.english);
  return {
    english: said.map((phrase) => phrase!.english).join(' '),
    chinese: said.map((phrase) => phrase!.chinese).join(''),
  };
};

export type Answer = Phrase & {
  reaction: Phrase;
  isNeverSuggested?: boolean;
  /** The name of the following question, unless it's the next one in the file. */
  leadsTo?: string;
};

export type Turn = {
  name?: string;
  leadsTo?: string;
  question: Phrase;
  /** The same question in richer words, for learners at levels C and D. */
  richQuestion?: Phrase;
  /** The coach's answer to "What about you?" */
  ownAnswer?: Phrase;
  answers: Answer[];
  /** The coach's reply to answers that aren't among the suggested ones. */
  generalReaction?: Phrase;
  /** The same, right after anything. */
  carefulReaction?: Phrase;
};

export const suggestedAnswers = ({ answers }: Turn): Answer[] =>
  answers.filter(({ isNeverSuggested }) => !isNeverSuggested);

export type Scene = {
  id: number;
  name: string;
  level: string;
  description: string;
  turns: Turn[];
};

// The numbers of these scenes in `scenes/`.
const AT_INFORMATION = 5;
export const AT_CHECK_IN = 7;
export const AT_RESTAURANT = 23;
export const AT_DOCTOR = 24;
export const SERVING_CUSTOMERS: readonly number[] = [AT_INFORMATION, AT_CHECK_IN, AT_RESTAURANT];

/** Whether the coach plays a doctor, a waiter or a clerk. */
export const isAtWork = ({ id }: Scene): boolean => id === AT_DOCTOR || SERVING_CUSTOMERS.includes(id);

export type Category = { id: string; name: string; scenes: Scene[] };

/** The README explains the notation. */
function parseScenes(source: string, id: string): Category {
  const category: Category = { id, name: '', scenes: [] };
  const fail = (line: number, problem: string): never => {
    throw new Error(`${id}.txt, line ${line}: ${problem}`);
  };
  let turn: Turn | undefined;
  let answer: Answer | undefined;
  let next: Pick<Turn, 'name' | 'leadsTo'> = {};

  for (const [index, raw] of source.split('\n').entries()) {
    const line = index + 1;
    const text = raw.trim();
    const scene = category.scenes.at(-1);
    const phrase = (part: string): Phrase => {
      const [, english, chinese] = /^(.+?) = (.+)$/.exec(part) ?? fail(line, 'English = 中文 is missing');
      return { english: english!.trim(), chinese: chinese!.trim() };
    };
    const [, sign = '', rest = ''] = /^(##|\*\*|[#@^?+*-])?\s*(.*)$/.exec(text)!;

    if (!text) {
      [turn, answer] = [undefined, undefined];
    } else if (sign === '#') {
      category.name = rest;
    } else if (sign === '##') {
      const [, number, name, level] =
        /^(\d+) (.+) ([A-Z])$/.exec(rest) ?? fail(line, 'a scene is "## number name level"');
      category.scenes.push({ id: Number(number), name: name!, level: level!, description: '', turns: [] });
    } else if (!scene) {
      fail(line, 'this belongs into a scene');
    } else if (!scene.description) {
      scene.description = text;
    } else if (sign === '@') {
      const [name, leadsTo] = rest.split(' → ');
      next = { name, leadsTo };
    } else if (sign === '+' || sign === '-') {
      const [said = '', leadsTo] = rest.split(' → ');
      const reaction = { english: '', chinese: '' };
      answer = { ...phrase(said), reaction, leadsTo, isNeverSuggested: sign === '-' };
      (turn ?? fail(line, 'an answer stands below its question')).answers.push(answer);
    } else if (sign === '^' || sign === '?' || sign === '*' || sign === '**') {
      const field = { '^': 'richQuestion', '?': 'ownAnswer', '*': 'generalReaction', '**': 'carefulReaction' } as const;
      (turn ?? fail(line, 'this stands below a question'))[field[sign]] = phrase(rest);
    } else if (answer) {
      answer.reaction = phrase(text);
    } else {
      turn = { ...next, question: phrase(text), answers: [] };
      next = {};
      scene.turns.push(turn);
    }
  }
  return category;
}

const FOLDER = join(import.meta.dirname, 'scenes');

/** In the order in which the app shows them. */
const CATEGORIES = ['daily', 'work', 'social', 'life', 'fun', 'travel'];

export const readScenes = (): Category[] =>
  CATEGORIES.map((name) => parseScenes(readFileSync(join(FOLDER, `${name}.txt`), 'utf8'), name));
