import { numberWords } from '../../src/app/values/numberWords.ts';
import type { Answer, Turn } from './sceneSource.ts';
import { tellingWords, wordsIn } from './words.ts';

/** What a sentence means at a point of the conversation. */
export type Meaning =
  | { kind: 'answer'; answer: Answer; asksBack: boolean }
  | { kind: 'other'; asksBack: boolean }
  | {
      kind:
        | 'asksBack'
        | 'question'
        | 'waits'
        | 'repeat'
        | 'help'
        | 'chinese'
        | 'hello'
        | 'thanks'
        | 'name'
        | 'bye'
        | 'unclear';
    };

const ASKS_BACK =
  /[\s,.]*\b(?:and|(?:and )?(?:what|how) about) (?:you|yours|yourself)\s*(?:\?+|(?=[.,!]|$))|^you first\b|^(?:wh\w+|how)\b[^.!?]{0,20}\byours\s*\?+$|^(?:when|where|why|how often) do you\s*\?+$|^(?:do|did|are|were|have|can|would) you\s*\?+$|^(?:(?:please )?tell me (?:about )?yours?|i(?:'d| would) like to hear yours|(?:can|could|would) you tell me yours)(?: first)?(?:,? please)?\W*$|[\s,.]*\b(?:and )?how(?:'s| is| was) your day\s*\?/i;
const ASKS_THE_SAME =
  /^(?:(?:do|are|have|can|did|would) you|(?:what|where|when|who|why|how|which)\b.* you(?:rs?)?)\b[^.!]*\?/i;
/** "Are fish pets?" answers nothing, but "Is Monday all right?" does. */
const MERE_QUESTION =
  /^(?:what|where|when|who|why|how|which|is|are|do|does|did|was|were|has|have)\b(?! about| not\b)(?!.*\b(?:ok(?:ay)?|all right|fine|possible|good)\b)[^.!?]*\?\s*$/i;
const QUESTION =
  /(?:^|[,.!] *)(?:(?:and|but|so|or|oh|well|sorry|hmm+|wait) )*(?:wh\w+|how|(?:is|are|was|were|am|do|does|did|has|have|had)(?:n't)?|(?:can|could|will|would|shall|should|may|must)(?:n't)?|can't|won't|you|your|any|ok(?:ay)?|right|really)\b[^.!?]*\?\s*$|^(?:what|where|when|who|why|how) (?:is|are|do|does|did|much|many)\b|^(?:(?:is|are|does|did) (?:it|there|you|he|she|they)|do (?:you|they))\b/i;
/** "Haven't you noticed how many leave?" "I do. Who doesn't?" "Do I have to answer that?" "How about noodles?" "Have you heard of Guilin?" "Do you cook, too?" */
const ANSWERS_BY_ASKING =
  /(?:^|[.,!] )(?:(?:have|has|had|do|does|did|is|are|was|were|ca|could|would)n['’]t\b|do i have to\b|(?:wh\w+|why) (?:not|\w+n['’]t)\W*$|who (?:cares|knows)|is this the (?:right|line|queue)|is .* (?:possible|too (?:early|late))\?$|(?:who|what|where|how) else\W*$|(?:how|what) about (?!you)|(?:have|do) you (?:ever )?(?:heard? of|tried|know (?!wh|how|if)))|\btoo\?$/i;
/** "I'd love to, but I have to ask my parents" is no yes. */
const PUTS_OFF = /\bbut i (?:have to|must|can'?t|need to)\b/i;
/** "Does coffee count?", "Congee. Do you know it?" and "Here's sixty yuan, is that enough?" answer, and ask on top of that. */
const ANSWERS_FIRST = [
  /^(.+\w), (?:is|would) (?:it|that)(?: be)? (?:enough|ok(?:ay)?|fine|all right|possible|too \w+)\s*\?$/i,
  /^(.+\w), (?:but|and) (?:is|are|do|does|can|could|will) [^.!?]+\?$/i,
  /^[^.!?]+\?\s+((?:then )?(?:yes|no)\b.*)$/i,
  /^(?:does|do|would) (.+) count\?$/i,
  /^(.*[^\s.!…][.!…]+)\s+[^.!…]+\?\s*$/,
  /^((?:(?:i|it|here|there|that|this|we|s?he|they)(?:'\w+)?|my \w+) \w[^?]*), (?:wh\w+|how|is|are|was|do|does|did|has|have|can)(?:n't)? [^.!?]+\?\s*$/i,
];
const MERE_OPENING =
  /^(?:(?:hi|hello|hey|sorry|excuse me|pardon|wait|h+m+|oh|well|ok(?:ay)?|wow|please|thanks?|thank you)\b\W*)+$/i;
export function toldBeforeQuestion(text: string): string | undefined {
  const told = ANSWERS_FIRST.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);
  return told && !MERE_OPENING.test(told) && tellingWords(told).length > 0 ? told : undefined;
}
/** A request isn't put off as a question is: most coaches can do what is asked. */
const REQUEST = /\b(?:can|could|may|would|will|shall|should) (?:my|the|i|you|we|he|she|they|somebody)\b/i;

/** What learners say in any scene. It counts only when the sentence is no answer to the question. */
const ANYWHERE: readonly [Extract<Meaning, { kind: string }>['kind'], RegExp][] = [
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

/** "I gave it back, don't you remember?" */
const TAG =
  /, (?:is|are|was|were|do|does|did|have|has|ca|wo|would)n['’]t (?:i|you|it|we|he|she|they|that)(?: \w+)?\?$/i;
/** "Well, I'm tired" is no "well", and "I don't know, my teacher told us to go there" no "no". */
const WELL = /^(?:well|h+m+|i don['’]t know|i(?:['’]m| am) not sure), /i;
/** "Can I help you?" "I don't know." */
const OFFERS_HELP = /\b(?:help you|do for you|anything else|any questions|ask me)\b/i;
export const offersHelp = ({ question }: Turn): boolean => OFFERS_HELP.test(question.english);
/** It answers "Do you have a fever?", and not "What's your name?" */
const UNSURE = /^\W*(?:(?:i (?:really )?(?:don'?t know|have no idea)|no idea|(?:i'?m )?not sure)\W*)+$/i;
/** "My name is", "When I", "Could you", sent too early */
const UNFINISHED =
  /(?<!['’])\b(?:my \w+ is|the|a|an|and|or|but|because|if|when|except|for|by|with|(?<!\b(?:kind|sort) )of|my|your|our|(?<!, )very|i'm|(?<!\b(?:and|do|am|can|than) )i|^(?:can|could|would|will|do) you)\s*$/i;

/** Half of the words of an answer aren't enough: "I'm flying to Paris" is not "I'm flying to London". */
const LEAST_FIT = 1;

/** Ways to say yes and no. Each also stands for the plain word, which answers have among their keys. */
const PLAIN_WORDS: readonly [RegExp, string][] = [
  [/\bnot (?:too |so |very |that )?(?:bad|tired|sleepy|sad|bored|busy)\b|\bdon't have to work\b/i, 'good'],
  [/\bno idea\b/i, 'unknown'],
  [
    /^(?:yeah|yep|yup|sure|ok(?:ay)?|(?:of course|certainly|definitely|absolutely)(?! not)|why not|all ?right|no problem|i(?:'m afraid| think| hope| guess) so|i (?:do|am|have|did|can|would|will)(?=\W*$)|always|sometimes|an? (?:little|bit))\b/i,
    'yes',
  ],
  [
    /^(?:good idea|(?:that )?sounds (?:good|great|nice|lovely|fun)|that would (?:help|be (?:great|good|nice|lovely|kind))|go ahead|with pleasure|gladly|i'd (?:be happy|like|love) to(?=\W*$))/i,
    'yes, $&',
  ],
  // "That's sweet of you, but it's my grandma's birthday."
  [
    /^(?:(?:that(?:'s| is) (?:\w+ )?(?:sweet|kind|nice)(?: of you)?|i(?:'d| would) (?:love|like) to|thank(?:s| you)(?: \w+){0,3}|sorry),? but\b|(?:\w+[\w' ]*[.,] )?i(?:'m not coming| (?:can't|won't) come| don't feel like|'ve changed my mind)\b|.*\b(?:not|isn't|aren't) my thing\b)/i,
    'no, $&',
  ],
  [
    /^(?:(?:nope|nah|never|not|none|(?:of course|certainly|definitely|absolutely) not|i(?:'d| would) (?:rather|prefer) not(?: to)?(?=\W*$)|i (?:don't|do not) think so|i hope not|i'm afraid not)\b|i(?:'m| am) not(?=\W*$)|i (?:do|ca|have|did|wo)n't(?=\W*$))/i,
    'no, $&',
  ],
];

const NEGATIVE_WORDS = new Set(
  wordsIn(
    `no not never don't doesn't didn't isn't aren't wasn't weren't can't cannot couldn't haven't hasn't won't wouldn't
    nothing none nobody without hate hates dislike`,
  ),
);
export const isNegative = (words: readonly string[]) => words.some((word) => NEGATIVE_WORDS.has(word));

export function inPlainWords(text: string, asked: ReadonlySet<string>): string {
  const plain = PLAIN_WORDS.reduce((said, [pattern, word]) => said.replace(pattern, word), text);
  // "I don't like music" is a no to "Do you like music?", "I don't eat pork" none to "Is there anything you can't eat?"
  const isNo =
    /^i\b/i.test(plain) &&
    isNegative(wordsIn(plain)) &&
    !isNegative([...asked]) &&
    tellingWords(plain).some((word) => asked.has(word));
  return isNo ? `no, ${plain}` : plain;
}

const ASKS_NUMBER = /\b(?:how (?:many|much|old|long|far|often)|salary|cost|fever|when|what time|should i call if)\b/i;

/** "4" and "8000" answer "How many?" and "How much?", and nobody's "What's your name?" */
export const withNumbersInWords = (text: string, { question }: Turn): string =>
  ASKS_NUMBER.test(question.english)
    ? text.replace(/\b(\d+)(?:\.\d+)?(k)?\b/gi, (_, number: string, thousand?: string) =>
        numberWords([thousand ? `${number}000` : number]).join(' '),
      )
    : text;

/** A bare "yes" is no answer to a question for a name, place or choice. A bare "no" is: it refuses. */
const BARE_YES = /^\W*(?:(?:yes|yeah|really|maybe|please|thanks|thank you)\b\W*)+$/i;
const YES_NO_QUESTION = /^(?:so, )?(?:is|are|do|did|have|can|could|would|will|shall|may)\b(?!.* or )/i;
const asksForMore = ({ question }: Turn) => {
  const asked = question.english.split(/(?<=[.!?]) /).at(-1)!;
  return asked.endsWith('?') && !YES_NO_QUESTION.test(asked);
};
/** "Do you have any questions?" */
const invitesQuestions = ({ answers }: Turn) =>
  2 * answers.filter(({ english }) => english.includes('?')).length >= answers.length;

export function understand(text: string, turn: Turn): Meaning {
  const sentence = text.trim();
  const asked = new Set(tellingWords(turn.question.english));
  const words = tellingWords(sentence);
  const asksTheSame =
    turn.ownAnswer !== undefined &&
    ASKS_THE_SAME.test(sentence) &&
    words.length > 0 &&
    words.every((word) => asked.has(word));
  const asksBack = asksTheSame || ASKS_BACK.test(sentence);
  const rest = sentence.replace(ASKS_BACK, ' ').trim().replace(WELL, '').replace(TAG, '.');
  const said = asksTheSame ? '' : withNumbersInWords(rest, turn);
  if (UNFINISHED.test(said)) return { kind: 'unclear' };

  const nearestTo = (text: string) => {
    const plain = inPlainWords(text, asked);
    return turn.answers
      .map((answer) => ({ answer, fit: fitOf(plain, answer, asked) }))
      .reduce((one, other) => (other.fit > one.fit ? other : one));
  };
  const nearest = nearestTo(said);
  // "A tortoise. How old is your cat?" tells of no cat, but "I'd love to! What time does it start?" is suggested.
  const told = nearest.answer.english.includes('?') ? undefined : toldBeforeQuestion(said);
  const best = told ? nearestTo(told) : nearest;
  // "Yes, 我喜欢" says enough.
  const isChinese = /\p{Script=Han}/u.test(sentence) && wordsIn(sentence).length < 2;
  if (isChinese && best.fit <= LEAST_FIT) return { kind: 'chinese' };
  const general = ANYWHERE.find(([kind, pattern]) => {
    const isAnswer = offersHelp(turn) || (UNSURE.test(sentence) && !asksForMore(turn));
    // "Yes please, if you speak slowly."
    const isYes = kind === 'repeat' && /^(?:yes|ok(?:ay)?|sure|only)\b/i.test(sentence);
    return !(kind === 'help' && isAnswer) && !isYes && pattern.test(sentence);
  })?.[0];
  const isGeneral = general && general !== 'thanks';
  const isMereQuestion = MERE_QUESTION.test(said) && !best.answer.english.includes('?');
  if (!isMereQuestion && best.fit > (isGeneral ? 2 * LEAST_FIT + 1 : LEAST_FIT))
    return { kind: 'answer', answer: best.answer, asksBack };
  if (general) return { kind: general } as Meaning;
  if (asksBack && turn.ownAnswer && !/[a-z]/i.test(said)) return { kind: 'asksBack' };
  if (!isSentence(said)) return { kind: 'unclear' };
  const canAskAgain = turn.question.english.includes('?') && !invitesQuestions(turn) && !offersHelp(turn);
  if (QUESTION.test(said) && !REQUEST.test(said) && !ANSWERS_BY_ASKING.test(said) && canAskAgain)
    return told ? understand(told, turn) : { kind: 'question' };
  if (BARE_YES.test(said) && asksForMore(turn)) return { kind: 'unclear' };
  return turn.otherwise ? { kind: 'other', asksBack } : { kind: 'unclear' };
}

/** Keys weigh most; the earliest of them decides between "yes, but no sugar" and "no, sugar". */
function fitOf(text: string, answer: Answer, asked: ReadonlySet<string>): number {
  const words = wordsIn(text);
  const ownWords = wordsIn(answer.english);
  const saysYes = words[0] === 'yes';
  const isYes = answer.keys.includes('yes');
  // "I don't like rock" is no praise of rock, but "Yes, I'd get lost without it" is a yes.
  if (isNegative(words) && !isNegative([...ownWords, ...answer.keys])) return saysYes && isYes ? LEAST_FIT + 0.5 : 0;
  if (isYes && !saysYes && PUTS_OFF.test(text)) return 0;
  if (saysYes && (ownWords[0] === 'no' || (answer.keys.includes('no') && !isYes))) return 0;
  // "I have no present" is no "no".
  const found = answer.keys.filter((key) => (/^(?:yes|no)$/.test(key) ? words.slice(0, 2) : words).includes(key));
  const first = Math.min(...found.map((key) => words.indexOf(key)));
  const expected = new Set(tellingWords(answer.english).filter((word) => !asked.has(word)));
  const shared = new Set(tellingWords(text).filter((word) => expected.has(word))).size;
  return found.length + (found.length && 0.5 / (1 + first)) + (expected.size && (2 * shared) / expected.size);
}

/**
 * Within a sentence, or all there is of it: "New York." Each word ends before the next begins (`\b`), or a text in capitals
 * would be taken apart in endless ways.
 */
const NAME =
  /(?:^(?:To|From|In|Maybe|After) |[a-z,:] |^(?=(?:[A-Z]\w*\b ?){2,}(?:[,.!]|$|(?:when|if|but|because|and|for|with)\b)))(?!China|Chinese|English|Class|Grade|(?:My|Before|Every|New(?! (?:York|Zealand|Delhi|Orleans))|Year|Christmas)\b|\w+days?\b|(?:January|February|March|April|May|June|July|August|September|October|November|December)\b)(?<!\b(?:Class|Grade|[Tt]he|an?) )([A-Z][a-z]+(?:['’](?!s\b)[a-z]+)?(?: [A-Z][a-z]+)*)\b(?!['’])/;

/** A name to take up: "Shanghai" of "I'm from Shanghai.", and never "We" of "WeChat". */
export function nameIn(text: string): string | undefined {
  if (text.includes('?') || isNegative(wordsIn(text))) return undefined;
  // "Sydney via Hong Kong"
  const name = NAME.exec(text.replace(/\b(?:via|but|then) .*/i, ''))?.[1];
  // "In September", "Let It Be"
  return name && tellingWords(name).length === wordsIn(name).length ? name : undefined;
}

/** "Call me Amy.", but not "Call me tomorrow." In small letters a name comes with a greeting: "hello, my name is wang fang" */
const INTRODUCED = [
  /\b(?:[Mm]y name(?:['’]s| is)|[Cc]all me|I am called) ([A-Z][a-z]+(?: [A-Z][a-z]+)?)\W*$/,
  /^(?:hi|hello|hey)\b.*\bmy name(?:['’]s| is) ([a-z]+(?: [a-z]+)?)\W*$/i,
];
export const introducedIn = (text: string): string | undefined =>
  INTRODUCED.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);

const KEYBOARD_ROW = /[bcdfghjklmnpqrstvwxz]{7}/i;

/** Whether the text has words, and not just letters as a cat leaves them on a keyboard. */
const isSentence = (text: string) =>
  /^\W*\d+ ?%/.test(text) ||
  (/[aeiouy]/i.test(text) && !KEYBOARD_ROW.test(text) && wordsIn(text).some((word) => word.length > 1));
