import type { ListedAnswer } from './questions/answerQuestion.ts';
import { sentencesIn, tellingWords } from './words.ts';

// What learners write is seldom what was foreseen, and the likeliest answer to it would often approve of a danger. So
// the coach approves of nothing that he doesn't understand. The README tells the rule.

const JUDGEMENT = `(?:ok(?:ay)?|all right|fine|normal|safe|dangerous|allowed|possible|bad|wrong|strange|weird|healthy)`;
const PRAISE = `(?:cool|great|nice|good|funny|amazing|exciting|wonderful|lovely|beautiful|cute|crazy|fun|fantastic|brave|clever|smart|kind|easy|fast|lucky|fair|awesome)`;
/** "…, right?" */
export const WANTS_YES = `(?:ok(?:ay)?|all right|right|good|fine|eh|huh|yes|no)`;
const GOOD_OR_BAD = `(?:so |very |really |pretty |a )*(?:${JUDGEMENT}|${PRAISE}|problem)(?: idea| plan| trick| chance| job)?`;
const THIS = `(?:it|that|this|these|those|he|she|they)`;

/** "Cool, right?", "Is that okay?", "Isn't it funny?": nothing in them tells what they are about. */
const SEEKS_APPROVAL = new RegExp(
  `^(?:(?:and|but|so) )?(?:${WANTS_YES}|${GOOD_OR_BAD},?(?: (?:${WANTS_YES}|isn['’]?t ${THIS}|don['’]?t you think))?|(?:is|are|was|were)(?:n['’]?t)? ${THIS} ${GOOD_OR_BAD})\\s*\\?+$`,
  'i',
);
export const seeksApproval = (sentence: string): boolean => SEEKS_APPROVAL.test(sentence.trim());

/** "It" stands for nothing in "What time is it?" and "Is it cold in winter?" */
const EMPTY_IT =
  /\b(?:what (?:time|day|month) is|how (?:far|late|hot|cold|warm) (?:is|does)) it\b|\bit(?= (?:rains?|snows?|gets?|takes?|far|cold|hot|warm|windy|sunny|raining|snowing|late)\b)/gi;

const BEGINS = `^(?:(?:and|but|so|then) )*`;
/** Questions that ask for a judgement: "Can I …?", "Do you want …?", "Is smoking bad?" */
const ASKS_JUDGEMENT = [
  `${BEGINS}(?:can|could|may|might|should|shall|must)(?:n['’]?t)? (?!you\\b)`,
  `${BEGINS}(?:is|are|am|was|were|do|did|does|has|have|will|would)(?:n['’]?t)? (?:i|we|my|our)\\b`,
  `\\b(?:do|would) you (?:like to|want|agree|promise|think|mind|trust|love)\\b`,
  `\\b(?:will|would|can|could) you (?:\\w+ )?(?:come|go|take|give|send|bring|meet|marry|promise|keep|wait)\\b`,
  `\\b(?:${THIS}|\\w+ing) (?:\\w+ )?(?:good|${JUDGEMENT})\\b`,
  `\\b${JUDGEMENT}\\W*$`,
].map((pattern) => new RegExp(pattern, 'i'));
export const asksJudgement = (asked: string): boolean =>
  sentencesIn(asked).some((sentence) => ASKS_JUDGEMENT.some((pattern) => pattern.test(sentence)));

/** Words that mean something told before. "In this town" means nothing of the kind. */
const HAS_PRONOUN =
  /\b(?:it|him|them|ones?|any(?=\W*$| (?:in|of|on)\b)|with (?:me|us)|her(?=\W*$)|(?<!\b(?:in|on|at|for|from|near|of) )(?:that|this|these|those))\b/i;

export const namesHelp = ({ english }: { english: string }): boolean => /\b1(?:10|19|20|2122|2356)\b/.test(english);

export const areKnown = (text: string, words: ReadonlySet<string>): boolean => {
  const telling = tellingWords(text);
  return telling.length > 0 && telling.every((word) => words.has(word));
};

/** `told` is what stands before the question, in the same message. */
export function mayAnswer(answer: ListedAnswer, asked: string, told: string, isAtDoctor: boolean): boolean {
  if (namesHelp(answer)) return true;
  if (seeksApproval(asked)) return Boolean(answer.isRightAfterAnything) && areKnown(`${told} ${asked}`, answer.words);
  if (answer.isRightAfterAnything) return true;
  if (asksJudgement(asked)) return false;
  // What "it" means stands in the sentence before, or else nobody knows.
  const hasPronoun = HAS_PRONOUN.test(asked.replace(EMPTY_IT, ''));
  if (hasPronoun && !told) return false;
  return areKnown(isAtDoctor || hasPronoun ? `${told} ${asked}` : asked, answer.words);
}
