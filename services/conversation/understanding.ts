import { readPinyin } from './distress/pinyin.ts';
import { KINDS, usualWords, wordOf } from './grammar/wordKinds.ts';
import { chooseReply, type Remark } from './said/chooseReply.ts';
import type { Answer, Turn } from './sceneSource.ts';
import { GOODBYE, LAUGHS } from './tone.ts';
import { isSameAnswer, wordsIn } from './words.ts';

type Impression = { remark: Remark; generalReactionFits: boolean; mayBeBadNews: boolean };

export type Meaning =
  | ({ kind: 'answer'; answer: Answer; answerChance: number; isSure: boolean } & Impression)
  | ({ kind: 'other' } & Impression)
  | {
      kind: 'waits' | 'repeat' | 'help' | 'chinese' | 'hello' | 'thanks' | 'name' | 'bye' | 'unclear';
    };

export const isSureAnswer = (heard: Meaning): boolean => heard.kind === 'answer' && heard.isSure;

const UNDERSTANDS_NOT = `i (?:really |still |just )*(?:(?:do|did|can|could)(?:n['’]?t| ?not)|not|no) (?:really )?(?:understand|get|hear|catch|follow)`;

const INSTEAD_OF_ANSWER: readonly [Meaning['kind'], RegExp][] = [
  [
    'repeat',
    new RegExp(
      `\\b(?:pardon|repeat|(?<!\\bthen )say (?:it|that) again|what do you mean|(?:speak|talk|say)\\b.* slow(?:er|ly)|(?<!take it )slow(?:er|ly),? please)\\b|(?:^|[,.!?] )${UNDERSTANDS_NOT}(?: (?:you|that|it|this|the question|your question|what you (?:say|said|mean)))?\\W*$|^(?:sorry|what|huh)\\W*\\?\\W*$`,
      'i',
    ),
  ],
  [
    'help',
    new RegExp(
      `(?:^|[,.!?] *|\\b(?:sorry|but|well|because|and) )i (?:really )?(?:do(?:n['’]?t| not) know|have no idea|forg[eo]t)(?=\\W*$| (?:how to|what to|what i should|how it)\\b| (?:the|this|that) (?:word|answer)\\W*$)|^(?:(?:sorry|h+m+|well|oh)\\W+)?(?:no idea|(?:i['’]?m |i am )?not sure)\\W*$|${UNDERSTANDS_NOT} (?:any|a word|the menu|this (?:word|sentence))|\\b(?:give|show|tell) me an example|\\bhow (?:do|can|should) i (?:say|answer)(?: (?:it|that|this)(?: question)?)?(?: (?:in english|politely))?[\\s.?!]*$|(?:^|\\b(?:can|could|will|would) you |\\bplease |[,.!] *)help me(?: with (?:it|that|this|english|my english|the answer|the question))?(?:,? please)?\\W*$|too (?:hard|difficult) for (?:me|my english)\\W*$`,
      'i',
    ),
  ],
  [
    'waits',
    /^(?:(?:h+m+|wait|sorry|please|let me (?:think|see)(?: for)?|(?:just )?(?:give me )?(?:a|one) (?:moment|minute|second)|i need (?:a|one|some)? ?(?:moment|minute|second|time)(?: to think| for this one)?)\W*)+$/i,
  ],
  ['name', /\bwho are you\W*$|(?:^|\b(?:is|'s|was|and|know|have|tell me) )your name\b/i],
  ['bye', GOODBYE],
  ['thanks', /^(?:thanks|thank you)(?: (?:so|very) much| a lot)?\W*$/i],
  ['hello', /^(?:hi|hello|hey|good (?:morning|afternoon|evening))\b(?! (?:im|i am|its|it is)\b)[\w\s]{0,12}[.!]*$/i],
];

const OFFERS_HELP = /\b(?:help you|brings you|do for you|anything else|any questions|ask me)\b/i;
export const offersHelp = ({ question }: Turn): boolean => OFFERS_HELP.test(question.english);

const UNSURE =
  /^\W*(?:(?:i (?:really )?(?:do(?:n['’]?t| not) know|have no idea)|no idea|(?:i['’]?m |i am )?not sure)\W*)+$/i;

const UNFINISHED =
  /(?<!['’])\b(?:my \w+ is|the|a|an|and|or|but|because|if|when|except|for|by|with|(?<!\b(?:kind|sort) )of|my|your|our|(?<!, )very|i'm|(?<!\b(?:and|do|am|can|than) )i|^(?:can|could|would|will|do) you)\s*$/i;

const LEAST_CHANCE = {
  likelyAnswer: 0.4,
  sureAnswer: 0.7,
  generalReaction: 0.5,
  // Asked for the way to school: "My grandparents are dead."
  generalReactionToBadNews: 0.55,
};

const ASKS_NUMBER = /\b(?:how|salary|cost|fever|when|what time|who should i call)\b/i;

/** After "Where are you from?" the coach asks again if the answer is only "Yes.", but accepts "No." as a refusal. */
const BARE_YES = /^(?!\W*(?:thanks|thank you)\W*$)\W*(?:(?:yes|yeah|really|maybe|please|thanks|thank you)\b\W*)+$/i;
const YES_NO_QUESTION = /^(?:[\w ]+, )?(?:is|are|do|did|have|can|could|would|will|shall|may)\b(?!.* or )/i;
const isOpenQuestion = ({ question }: Turn) => {
  const asked = question.english.split(/(?<=[.!?]) /).at(-1)!;
  return asked.endsWith('?') && !YES_NO_QUESTION.test(asked);
};

export const invitesQuestions = ({ answers }: Turn) =>
  2 * answers.filter(({ english }) => english.includes('?')).length >= answers.length;

export function understand(text: string, turn: Turn): Meaning {
  const sentence = text.trim();
  const suggested = turn.answers.find((answer) => isSameAnswer(sentence, answer));
  if (suggested)
    return {
      kind: 'answer',
      answer: suggested,
      answerChance: 1,
      isSure: true,
      remark: 'other',
      generalReactionFits: true,
      mayBeBadNews: false,
    };

  if (UNFINISHED.test(sentence)) return { kind: 'unclear' };

  const { answer, answerChance, answeringChance, ...heard } = chooseReply(sentence, turn);
  // "The old one fell into the toilet and died, haha." wants no "I'm so sorry."
  const isJoke = heard.remark === 'sorry' && LAUGHS.test(sentence);
  const remark = isJoke ? 'other' : heard.remark;
  const impression = {
    remark,
    mayBeBadNews: heard.mayBeBadNews && !isJoke,
    generalReactionFits:
      answeringChance >= LEAST_CHANCE[heard.mayBeBadNews ? 'generalReactionToBadNews' : 'generalReaction'] && !isJoke,
  };
  const isSure = answerChance >= LEAST_CHANCE.sureAnswer;
  const isMostlyChinese = /\p{Script=Han}/u.test(sentence) && wordsIn(sentence).length < 2;
  if (isMostlyChinese && !isSure) return { kind: GOODBYE.test(sentence) ? 'bye' : 'chinese' };
  if (!isSentence(sentence, turn) || (BARE_YES.test(sentence) && isOpenQuestion(turn))) return { kind: 'unclear' };
  const general = INSTEAD_OF_ANSWER.find(([kind, pattern]) => {
    // After a yes-or-no question, "I don't know" is an answer and doesn't ask for help.
    const isAnswer = offersHelp(turn) || (UNSURE.test(sentence) && !isOpenQuestion(turn));
    // What begins with "yes" is an answer, not a request to repeat the question: "Yes, if you speak slowly."
    const isYes = kind === 'repeat' && /^(?:yes|ok(?:ay)?|sure|only)\b/i.test(sentence);
    return !(kind === 'help' && isAnswer) && !isYes && pattern.test(sentence);
  })?.[0];
  if (
    answer &&
    answerChance >= (general || !turn.generalReaction ? LEAST_CHANCE.sureAnswer : LEAST_CHANCE.likelyAnswer)
  )
    return { kind: 'answer', answer, answerChance, isSure, ...impression };
  if (general) return { kind: general } as Meaning;
  return turn.generalReaction || remark !== 'other' ? { kind: 'other', ...impression } : { kind: 'unclear' };
}

/** An answer to the scene's question, or news. */
export type Heard = Extract<Meaning, { remark: Remark }>;
/** All else, such as "Pardon?" and "Hello!" */
export type Request = Exclude<Meaning['kind'], Heard['kind']>;
export const isRequest = (kind: Meaning['kind']): kind is Request => kind !== 'answer' && kind !== 'other';

/** Words that the dictionary doesn't have count as names, for example "Zhao". */
function isProperName(written: string): boolean {
  const word = written.toLowerCase();
  if (word.length <= 2) return !usualWords.has(word) && readPinyin(word) !== undefined;
  const { kinds } = wordOf(word);
  return kinds === '' || kinds.includes(KINDS.name);
}

/** Sentences in which learners tell their name. A name in small letters counts only after a greeting. */
const INTRODUCED = [
  /\b(?:[Mm]y name(?:['’]s| is)|[Cc]all me|I am called) ([A-Z][a-z]+(?: [A-Z][a-z]+)?)\W*$/,
  /^(?:hi|hello|hey)\b.*\bmy name(?:['’]s| is) ([a-z]+(?: [a-z]+)?)\W*$/i,
];
export function introducedIn(text: string): string | undefined {
  const name = INTRODUCED.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);
  return name?.split(' ').some(isProperName) ? name.replace(/\b[a-z]/g, (sign) => sign.toUpperCase()) : undefined;
}

/** The name in an answer to "What's your name?" "Er, Tom." and "En, Tom." only begin with a hesitation. */
export function nameIn(text: string): string | undefined {
  const name = /^(?:I(?:['’]m| am) |It['’]s )?(?!E[nr]\b)([A-Z][a-z]+(?: [A-Z][a-z]+)?)(?=[.,!]|$)/.exec(text)?.[1];
  return introducedIn(text) ?? (name?.split(' ').some(isProperName) ? name : undefined);
}

const RANDOM_LETTERS = /[bcdfghjklmnpqrstvwxz]{7}/i;

const isSentence = (text: string, { question }: Turn) =>
  GOODBYE.test(text) || // 886
  (ASKS_NUMBER.test(question.english) && /\d/.test(text)) ||
  (/[aeiouy]/i.test(text) && !RANDOM_LETTERS.test(text) && wordsIn(text).some((word) => word.length > 1));
