import { seeksApproval, WANTS_YES } from './approval.ts';
import { withoutOpening } from './openings.ts';
import { asksForWord } from './questions/meaningOf.ts';
import type { Turn } from './sceneSource.ts';
import { isSameAnswer, sentencesIn, tellingWords, wordsIn } from './words.ts';

/** A learner's message, cut into what it tells and what it asks. */
export type Message = {
  /** An answer, an order or news. */
  told: string;
  /** Questions to the coach. What can be both stands in both: "Could I have a tea?" */
  asked: string;
  /** "And you?", or the coach's own question. */
  asksBack: boolean;
};

const ASKS_BACK =
  /[\s,.]*\b(?:and|(?:and )?(?:what|how) about) (?:you|yours|yourself)\s*(?:\?+|(?=[.,!]|$))|^you first\b|^(?:wh\w+|how)\b[^.!?]{0,20}\byours\s*\?+$|(?<!\b(?:name|number)\b.*)[.,!?]\s*wh(?:at|o)(?:['’]?s| is) yours\s*\?+$|^(?:when|where|why|how often) do you\s*\?+$|^(?:do|did|are|were|have|can|would) you\s*\?+$|^(?:(?:please )?tell me (?:about )?yours?|i(?:'d| would) like to hear yours|(?:can|could|would) you tell me yours)(?: first)?(?:,? please)?\W*$|[\s,.]*\b(?:and )?how(?:'s| is| was) your day\s*\?/i;
const ASKS_THE_SAME =
  /^(?:(?:do|are|have|can|did|would) you|(?:what|where|when|who|why|how|which)\b.* you(?:rs?)?)\b[^.!]*\?/i;

function repeatsQuestion(sentence: string, { question }: Turn): boolean {
  const asked = wordsIn(question.english);
  const telling = tellingWords(sentence);
  // "Who do you want to thank?" has no telling words.
  return (telling.length > 0 ? telling : wordsIn(sentence)).every((word) => asked.includes(word));
}

function asksTheSame(text: string, turn: Turn): boolean {
  const sentence = text.replace(/^(?:(?:and|but|so) )+/i, '');
  // No scene knows the coach's name.
  if (!turn.ownAnswer || !ASKS_THE_SAME.test(sentence) || /\byour name\b/i.test(sentence)) return false;
  return repeatsQuestion(sentence, turn);
}

const AUXILIARY = `(?:is|are|am|was|were|do|does|did|has|have|can|could|may|will|would|shall|should|must)(?:n['’]?t)?`;
const QUESTION_WORD = `(?:wh(?:at|ere|en|o|y|ich|ose)|how|any)(?:['’]?s|['’]re)?`;
const ASKING = `(?:${QUESTION_WORD}|${AUXILIARY})`;
const SUBJECT = `(?:i|you|he|she|it|we|they|my|your|his|her|our|their|the|this|that|these|those|there|anybody|anyone|somebody|someone)`;
/** Many learners write no question mark: "excuse me where is the toilet", "Can I go home." */
const IS_QUESTION = new RegExp(
  `^(?:(?:and|but|or|so|then|because|also) )*(?:${ASKING}\\b.*\\?|(?:when|(?!when)${QUESTION_WORD}(?: \\w+){0,2}?) ${AUXILIARY}\\b|(?!(?:do|have) (?!i\\b|you|we|they))${AUXILIARY} ${SUBJECT}\\b)`,
  'i',
);
const isQuestion = (sentence: string): boolean => IS_QUESTION.test(sentence);

/** What only calls somebody: "Excuse me, sir, where is …?" */
export const CALLS =
  /^(?:(?:hi|hello|hey|sorry|excuse me|pardon me|please|thank you|thanks|sir|miss|madam|doctor|teacher)\b\W*)+$/i;
const SAYS_YES_OR_NO = /\b(?:yes|yeah|yep|yup|no|nope|sure|of course)\b/i;
/** Cuts "Here's sixty yuan, is that enough?", but not "If it rains, can we go?" */
const QUESTION_BEHIND_COMMA = new RegExp(
  `^(?!(?:if|when|while|because|since|after|before|as|${ASKING})\\b)(.+?), (?:(?:and|but|so|or) )?(${ASKING}\\b.*\\?)$`,
  'i',
);
/** Wants no answer: "It's nice, isn't it?" */
const QUESTION_TAG =
  /, (?:(?:is|are|was|were|do|does|did|have|has|ca|wo|would)n['’]t (?:i|you|it|we|he|she|they|that|there)(?: \w+)?|you know)\?$/i;
/** Wants a yes: "He's thirty, but that's love, right?" */
const ASKS_FOR_YES = new RegExp(`^(.+), ?(${WANTS_YES}\\?)$`, 'i');
/** Questions that can be answers: "Could I have a tea, please?", "How about Friday?", "Does coffee count?" */
const CAN_BE_ANSWER =
  /^(?:(?:can|could|may|might|shall|should|would|will) (?:i|we|it|you|my)\b|why don['’]?t we\b|(?:how|what) about\b|do(?:es)? .+ count\b|(?:is|would) .+ (?:ok(?:ay)?|fine|all right|possible)\W*$)/i;

function cut(sentence: string, turn: Turn): Message {
  if (seeksApproval(sentence)) return { told: '', asked: sentence, asksBack: false };
  const [, statement, yes] = ASKS_FOR_YES.exec(sentence) ?? [];
  if (statement && yes) return { ...cut(`${statement}.`, turn), asked: yes };
  const text = sentence.replace(QUESTION_TAG, '.');
  const [, first = '', question = ''] = QUESTION_BEHIND_COMMA.exec(text) ?? [];
  if (question) return { ...cut(question, turn), told: CALLS.test(first) ? '' : first };
  const bare = withoutOpening(text);
  const opening = text.slice(0, text.length - bare.length);
  const told = SAYS_YES_OR_NO.test(opening) ? opening : '';
  if (asksTheSame(bare, turn)) return { told, asked: '', asksBack: true };
  if (asksForWord(bare, turn)) return { told, asked: bare, asksBack: false };
  if (!isQuestion(bare)) return { told: text, asked: text.endsWith('?') ? text : '', asksBack: false };
  return { told: CAN_BE_ANSWER.test(bare) ? text : told, asked: bare, asksBack: false };
}

/** "Dessert? Bring me the whole trolley!", but not "A tablet? I have an iPad." and "Boarding? I don't know this word." */
const REPEATED_WORD = /^(?!an? )(?:[\w'’-]+ ?){1,3}\?(?= *[^\s.!?][^.!?]*(?:[.!]|$))(?!.*\b(?:what is|word)\b)/i;

export function readMessage(text: string, turn: Turn): Message {
  const asksBack = ASKS_BACK.test(text);
  const whole = text.replace(ASKS_BACK, ' ').trim();
  const word = REPEATED_WORD.exec(whole)?.[0] ?? '';
  const rest = isQuestion(word) || !repeatsQuestion(word, turn) ? whole : whole.slice(word.length).trim();
  if (turn.answers.some((answer) => isSameAnswer(rest, answer))) return { told: rest, asked: '', asksBack };
  const parts = sentencesIn(rest).map((sentence) => cut(sentence, turn));
  const join = (half: 'told' | 'asked') =>
    parts
      .map((part) => part[half])
      .filter(Boolean)
      .join(' ');
  return {
    told: join('told'),
    asked: join('asked'),
    asksBack: asksBack || parts.some((part) => part.asksBack),
  };
}
