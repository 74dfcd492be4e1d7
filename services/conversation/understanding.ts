import { readPinyin } from './distress/pinyin.ts';
import { usualWords, wordOf } from './grammar/wordKinds.ts';
import { chooseReply, type Remark } from './said/chooseReply.ts';
import type { Answer, Turn } from './sceneSource.ts';
import { lettersOf, tellingWords, wordsIn } from './words.ts';

/** How the coach may react to an answer that wasn't suggested. `otherwiseFits` means that `turn.otherwise` fits. */
type Otherwise = { remark: Remark; otherwiseFits: boolean; isDoubtful: boolean; asksBack: boolean };

/** What a sentence means as a reply to the coach's question. */
export type Meaning =
  /** `isFitting`: the learner said what `answer` says, so the coach can say the `reaction` of `answer`. */
  | ({ kind: 'answer'; answer: Answer; fit: number; isFitting: boolean } & Otherwise)
  | ({ kind: 'other' } & Otherwise)
  | {
      kind: 'asksBack' | 'waits' | 'repeat' | 'help' | 'chinese' | 'hello' | 'thanks' | 'name' | 'bye' | 'unclear';
    };

const ASKS_BACK =
  /[\s,.]*\b(?:and|(?:and )?(?:what|how) about) (?:you|yours|yourself)\s*(?:\?+|(?=[.,!]|$))|^you first\b|^(?:wh\w+|how)\b[^.!?]{0,20}\byours\s*\?+$|^(?:when|where|why|how often) do you\s*\?+$|^(?:do|did|are|were|have|can|would) you\s*\?+$|^(?:(?:please )?tell me (?:about )?yours?|i(?:'d| would) like to hear yours|(?:can|could|would) you tell me yours)(?: first)?(?:,? please)?\W*$|[\s,.]*\b(?:and )?how(?:'s| is| was) your day\s*\?/i;
const ASKS_THE_SAME =
  /^(?:(?:do|are|have|can|did|would) you|(?:what|where|when|who|why|how|which)\b.* you(?:rs?)?)\b[^.!]*\?/i;
/** The learner answers and asks something in the same text: "Here's sixty yuan, is that enough?" */
const ANSWERS_FIRST = [
  /^(.+\w), (?:is|would) (?:it|that)(?: be)? (?:enough|ok(?:ay)?|fine|all right|possible|too \w+)\s*\?$/i,
  /^(.+\w), (?:but|and) (?:is|are|do|does|can|could|will) [^.!?]+\?$/i,
  /^[^.!?]+\?\s+((?:then )?(?:yes|no)\b.*)$/i,
  /^(?:does|do|would) (.+) count\?(?: .*)?$/i,
  /^(.*[^\s.!…][.!…]+)\s+[^.!…]+\?\s*$/,
  /^((?:(?:i|it|here|there|that|this|we|s?he|they)(?:'\w+)?|my \w+) \w[^?]*), (?:wh\w+|how|is|are|was|do|does|did|has|have|can)(?:n't)? [^.!?]+\?\s*$/i,
];
const MERE_OPENING =
  /^(?:(?:hi|hello|hey|sorry|excuse me|pardon|wait|h+m+|oh|well|ok(?:ay)?|wow|please|thanks?|thank you)\b\W*)+$/i;
export function toldBeforeQuestion(text: string): string | undefined {
  const told = ANSWERS_FIRST.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);
  return told && !MERE_OPENING.test(told) && tellingWords(told).length > 0 ? told : undefined;
}

/** What learners say in any scene. It counts only if the sentence doesn't answer the question. */
const ANYWHERE: readonly [Meaning['kind'], RegExp][] = [
  [
    'repeat',
    /\b(?:pardon|repeat|say (?:it|that) again|what do you mean|(?:speak|talk|say)\b.* slow(?:er|ly)|(?<!take it )slow(?:er|ly),? please)\b|(?:^|[,.!?] )i (?:don'?t|didn'?t) (?:understand|(?:understand|hear|catch|get) (?:you|that|it|the question))\W*$/i,
  ],
  [
    'help',
    /(?:^|[,.!?] *|\b(?:sorry|but|well|because|and) )i (?:really )?(?:don'?t know|have no idea)(?=\W*$| (?:how to|what to|what i should|the (?:word|answer))\b)|^(?:(?:sorry|h+m+|well|oh)\W+)?(?:no idea|(?:i'?m )?not sure)\W*$|i don'?t understand (?:any|a word|the menu|this)|\b(?:give|show|tell) me an example|\b(?:how (?:do|can|should) i (?:say|answer))\b|(?:^|\b(?:can|could|will|would) you |\bplease |[,.!] *)help me\b|too (?:hard|difficult) for (?:me|my english)\W*$/i,
  ],
  [
    'waits',
    /^(?:(?:h+m+|wait|sorry|please|let me (?:think|see)(?: for)?|(?:just )?(?:give me )?(?:a|one) (?:moment|minute|second)|i need (?:a|one|some)? ?(?:moment|minute|second|time)(?: to think| for this one)?)\W*)+$/i,
  ],
  ['name', /\bwho are you\b|(?:^|\b(?:is|'s|was|and|know|have|tell me) )your name\b/i],
  ['bye', /^(?:good ?bye|bye|see you)\b/i],
  ['thanks', /^(?:thanks|thank you)(?: (?:so|very) much| a lot)?\W*$/i],
  ['hello', /^(?:hi|hello|hey|good (?:morning|afternoon|evening))\b[\w\s]{0,12}[.!]*$/i],
];

/**
 * A question at the end that wants no answer: "I gave it back, don't you remember?", "Let's keep that for later, okay?"
 */
const TAG =
  /, (?:(?:is|are|was|were|do|does|did|have|has|ca|wo|would)n['’]t (?:i|you|it|we|he|she|they|that|there)(?: \w+)?|ok(?:ay)?|all right|right|you know)\?$/i;
/** Questions that offer help: after "Can I help you?", "I don't know" is an answer. */
const OFFERS_HELP = /\b(?:help you|brings you|do for you|anything else|any questions|ask me)\b/i;
export const offersHelp = ({ question }: Turn): boolean => OFFERS_HELP.test(question.english);
/** "I don't know" answers a yes-or-no question. After other questions, the learner asks for help with the answer. */
const UNSURE = /^\W*(?:(?:i (?:really )?(?:don'?t know|have no idea)|no idea|(?:i'?m )?not sure)\W*)+$/i;
/** Sentences that were sent before they were finished: "My name is", "When I", "Could you". */
const UNFINISHED =
  /(?<!['’])\b(?:my \w+ is|the|a|an|and|or|but|because|if|when|except|for|by|with|(?<!\b(?:kind|sort) )of|my|your|our|(?<!, )very|i'm|(?<!\b(?:and|do|am|can|than) )i|^(?:can|could|would|will|do) you)\s*$/i;

/** How likely each guess about the learner's sentence must be before the coach relies on it. */
const LEAST_LIKELY = { meansAnswer: 0.4, reactionFits: 0.7, otherwiseFits: 0.5 };

/** Questions that can be answered by a number: "How many?", but not "What's your name?" */
const ASKS_NUMBER = /\b(?:how|salary|cost|fever|when|what time|who should i call)\b/i;

/** A bare "yes" is no answer to a question for a name, place or choice. A bare "no" is: it refuses. */
const BARE_YES = /^\W*(?:(?:yes|yeah|really|maybe|please|thanks|thank you)\b\W*)+$/i;
const YES_NO_QUESTION = /^(?:so, )?(?:is|are|do|did|have|can|could|would|will|shall|may)\b(?!.* or )/i;
const asksForMore = ({ question }: Turn) => {
  const asked = question.english.split(/(?<=[.!?]) /).at(-1)!;
  return asked.endsWith('?') && !YES_NO_QUESTION.test(asked);
};
/** Whether the coach expects questions as answers: "Do you have any questions?" */
export const invitesQuestions = ({ answers }: Turn) =>
  2 * answers.filter(({ english }) => english.includes('?')).length >= answers.length;

export function understand(text: string, turn: Turn): Meaning {
  const sentence = text.trim();
  const suggested = turn.answers.find(({ english }) => lettersOf(english) === lettersOf(sentence));
  if (suggested)
    return {
      kind: 'answer',
      answer: suggested,
      fit: 1,
      isFitting: true,
      remark: 'other',
      otherwiseFits: true,
      isDoubtful: false,
      asksBack: false,
    };

  const asked = new Set(tellingWords(turn.question.english));
  const words = tellingWords(sentence);
  const asksTheSame =
    turn.ownAnswer !== undefined &&
    ASKS_THE_SAME.test(sentence) &&
    words.length > 0 &&
    words.every((word) => asked.has(word));
  const asksBack = asksTheSame || ASKS_BACK.test(sentence);
  const said = asksTheSame ? '' : sentence.replace(ASKS_BACK, ' ').trim().replace(TAG, '.');
  if (UNFINISHED.test(said)) return { kind: 'unclear' };

  const { answer, fit, remark, generalFit, isDoubtful } = chooseReply(said, turn);
  const otherwise = { remark, isDoubtful, otherwiseFits: generalFit >= LEAST_LIKELY.otherwiseFits, asksBack };
  const isFitting = fit >= LEAST_LIKELY.reactionFits;
  const isMostlyChinese = /\p{Script=Han}/u.test(sentence) && wordsIn(sentence).length < 2;
  if (isMostlyChinese && !isFitting) return { kind: 'chinese' };
  if (!asksBack && (!isSentence(said, turn) || (BARE_YES.test(said) && asksForMore(turn)))) return { kind: 'unclear' };
  const general = ANYWHERE.find(([kind, pattern]) => {
    const isAnswer = offersHelp(turn) || (UNSURE.test(sentence) && !asksForMore(turn));
    // "Yes please, if you speak slowly." answers, and doesn't ask to hear the question again.
    const isYes = kind === 'repeat' && /^(?:yes|ok(?:ay)?|sure|only)\b/i.test(sentence);
    return !(kind === 'help' && isAnswer) && !isYes && pattern.test(sentence);
  })?.[0];
  if (answer && fit >= (general ? LEAST_LIKELY.reactionFits : LEAST_LIKELY.meansAnswer))
    return { kind: 'answer', answer, fit, isFitting, ...otherwise };
  if (general) return { kind: general } as Meaning;
  if (asksBack && turn.ownAnswer && !/[a-z]/i.test(said)) return { kind: 'asksBack' };
  return turn.otherwise || remark !== 'other' ? { kind: 'other', ...otherwise } : { kind: 'unclear' };
}

/**
 * A name is a word that the dictionary lists as a name, such as "Taylor", or doesn't have, such as "Zhao". With two
 * letters it is pinyin that isn't a common English word: "Li", but not "me".
 */
function isProperName(written: string): boolean {
  const word = written.toLowerCase();
  if (word.length <= 2) return !usualWords.has(word) && readPinyin(word) !== undefined;
  const { kinds } = wordOf(word);
  return kinds === '' || kinds.includes('N');
}

/**
 * A name that the learner tells: "Call me Amy.", but not "Call me tomorrow." In small letters it counts only after a
 * greeting: "hello, my name is wang fang".
 */
const INTRODUCED = [
  /\b(?:[Mm]y name(?:['’]s| is)|[Cc]all me|I am called) ([A-Z][a-z]+(?: [A-Z][a-z]+)?)\W*$/,
  /^(?:hi|hello|hey)\b.*\bmy name(?:['’]s| is) ([a-z]+(?: [a-z]+)?)\W*$/i,
];
export function introducedIn(text: string): string | undefined {
  const name = INTRODUCED.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);
  return name?.split(' ').some(isProperName) ? name.replace(/\b[a-z]/g, (sign) => sign.toUpperCase()) : undefined;
}

/** The name in an answer to "What's your name?": "Xiaoyu. My grandpa chose it." */
export function nameIn(text: string): string | undefined {
  const name = /^(?:I(?:['’]m| am) |It['’]s )?([A-Z][a-z]+(?: [A-Z][a-z]+)?)(?=[.,!]|$)/.exec(text)?.[1];
  return introducedIn(text) ?? (name?.split(' ').some(isProperName) ? name : undefined);
}

const KEYBOARD_ROW = /[bcdfghjklmnpqrstvwxz]{7}/i;

/** Whether the text has words, or the number that the question asks for. Random letters ("sdfghjkl") don't count. */
const isSentence = (text: string, { question }: Turn) =>
  (ASKS_NUMBER.test(question.english) && /\d/.test(text)) ||
  (/[aeiouy]/i.test(text) && !KEYBOARD_ROW.test(text) && wordsIn(text).some((word) => word.length > 1));
