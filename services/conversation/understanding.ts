import type { Answer, Turn } from './sceneSource.ts';
import { tellingWords, wordsIn } from './words.ts';

/** What a sentence means at a point of the conversation. */
export type Meaning =
  | { kind: 'answer'; answer: Answer; asksBack: boolean }
  | { kind: 'other'; asksBack: boolean }
  | { kind: 'asksBack' | 'repeat' | 'help' | 'chinese' | 'hello' | 'name' | 'bye' | 'unclear' };

const ASKS_BACK =
  /\b(?:and|what about|how about) (?:you|yours|yourself)\b|^(?:do|are|have|can|did|would) you\b[^.!]*\?/i;

/** What learners say in any scene. It counts only when the sentence is no answer to the question. */
const ANYWHERE: readonly [Extract<Meaning, { kind: string }>['kind'], RegExp][] = [
  [
    'repeat',
    /\b(?:pardon|repeat|say (?:it|that) again|(?:don'?t|didn'?t) (?:understand|hear|catch|get)|what do you mean|slow(?:er|ly))\b/i,
  ],
  ['help', /\b(?:don'?t know|no idea|not sure|help me|how (?:do|can|should) i (?:say|answer))\b/i],
  ['name', /\b(?:who are you|your name)\b/i],
  ['bye', /^(?:good ?bye|bye|see you)\b/i],
  ['hello', /^(?:hi|hello|hey|good (?:morning|afternoon|evening))\b[\w\s]{0,12}[.!]*$/i],
];

/** A single telling word is enough; so is half of the sentence. */
const LEAST_FIT = 1;

export function understand(text: string, turn: Turn): Meaning {
  const sentence = text.trim();
  if (/\p{Script=Han}/u.test(sentence) && wordsIn(sentence).length < 2) return { kind: 'chinese' };
  const asksBack = ASKS_BACK.test(sentence);
  const said = sentence.replace(ASKS_BACK, ' ').trim();
  const best = turn.answers
    .map((answer) => ({ answer, fit: fitOf(said || sentence, answer) }))
    .reduce((one, other) => (other.fit > one.fit ? other : one), { answer: turn.answers[0]!, fit: 0 });
  const general = ANYWHERE.find(([, pattern]) => pattern.test(sentence))?.[0];
  if (best.fit >= (general ? 2 * LEAST_FIT + 1 : LEAST_FIT)) return { kind: 'answer', answer: best.answer, asksBack };
  if (general) return { kind: general } as Meaning;
  if (asksBack && turn.ownAnswer && !tellingWords(said).length) return { kind: 'asksBack' };
  if (turn.otherwise && isSentence(said)) return { kind: 'other', asksBack };
  return { kind: asksBack && turn.ownAnswer ? 'asksBack' : 'unclear' };
}

/** Keys weigh most; the earliest of them decides between "yes, but no sugar" and "no, sugar". */
function fitOf(text: string, answer: Answer): number {
  const words = wordsIn(text);
  const found = answer.keys.filter((key) => words.includes(key));
  const first = Math.min(...found.map((key) => words.indexOf(key)));
  const expected = new Set(tellingWords(answer.english));
  const shared = new Set(tellingWords(text).filter((word) => expected.has(word))).size;
  return found.length + (found.length && 0.5 / (1 + first)) + (expected.size && (2 * shared) / expected.size);
}

const KEYBOARD_ROW = /[bcdfghjklmnpqrstvwxz]{5}/i;

/** Not what a cat writes on a keyboard. */
const isSentence = (text: string) =>
  /[aeiouy]/i.test(text) && !KEYBOARD_ROW.test(text) && wordsIn(text).some((word) => word.length > 1);
