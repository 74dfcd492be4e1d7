import { numberWords } from '../../src/app/values/numberWords.ts';
import type { Answer, Turn } from './sceneSource.ts';
import { isWhole, tellingWords, wordsIn } from './words.ts';

/** What a sentence means at a point of the conversation. */
export type Meaning =
  | { kind: 'answer'; answer: Answer; asksBack: boolean }
  | { kind: 'other'; asksBack: boolean }
  | {
      kind:
        | 'asksBack'
        | 'question'
        | 'repeat'
        | 'help'
        | 'chinese'
        | 'hello'
        | 'thanks'
        | 'name'
        | 'bye'
        /** Neither yes nor no, where one of them was asked for. */
        | 'vague'
        | 'unclear';
    };

const ASKS_BACK = /[\s,.]*\b(?:and|what about|how about) (?:you|yours|yourself)\b\s*\?*/i;
const ASKS_THE_SAME =
  /^(?:(?:do|are|have|can|did|would) you|(?:what|where|when|who|why|how|which)\b.* you(?:rs?)?)\b[^.!]*\?/i;
/** "Are fish pets?" answers nothing, but "Is Monday all right?" does. */
const MERE_QUESTION =
  /^(?:what|where|when|who|why|how|which|is|are|do|does|did|was|were|has|have)\b(?! about| not\b)(?!.*\b(?:ok(?:ay)?|all right|fine|possible|good)\b)[^.!?]*\?\s*$/i;
const QUESTION =
  /\?\s*$|^(?:what|where|when|who|why|how) (?:is|are|do|does|did|much|many)\b|^(?:is|are|do|does|did) (?:it|there|you|he|she|they)\b/i;
/** "I'm on a diet" answers the question about dessert, "The train leaves at nine" doesn't. */
const ABOUT_ONESELF =
  /^\W*(?:it|its|that|this|they|let|maybe|perhaps|sorry|please|only|if)\b|\b(?:i|my|me|we|our|you|your)\b/i;
/** "I'd love to, but I have to ask my parents" is no yes. */
const PUTS_OFF = /\bbut i (?:have to|must|can'?t|need to)\b/i;
/** They want something done, and most scenes can do it. */
const REQUEST = /\b(?:can|could|may|would|will|shall|should) (?:i|you|we|he|she|they|somebody)\b/i;

/** What learners say in any scene. It counts only when the sentence is no answer to the question. */
const ANYWHERE: readonly [Extract<Meaning, { kind: string }>['kind'], RegExp][] = [
  [
    'repeat',
    /\b(?:pardon|repeat|say (?:it|that) again|(?:don'?t|didn'?t) (?:understand|hear|catch|get) (?:you|that|it|the question)(?=\W*$)|what do you mean|slow(?:er|ly))\b|^i (?:don'?t|didn'?t) understand\W*$/i,
  ],
  [
    'help',
    /\bi (?:really )?(?:don'?t know|have no idea)(?=\W*$| (?:how to|what to|what i should|the (?:word|answer))\b)|\b(?:no idea|not sure)\W*$|\b(?:how (?:do|can|should) i (?:say|answer))\b|(?:^|\b(?:can|could|will|would) you |\bplease |[,.!] *)help me\b/i,
  ],
  ['name', /\b(?:who are you|your name)\b/i],
  ['bye', /^(?:good ?bye|bye|see you)\b/i],
  ['thanks', /^(?:thanks|thank you)(?: (?:so|very) much| a lot)?\W*$/i],
  ['hello', /^(?:hi|hello|hey|good (?:morning|afternoon|evening))\b[\w\s]{0,12}[.!]*$/i],
];

/** "Can I help you?" "I don't know." */
const OFFERS_HELP = /\b(?:help you|do for you)\b/i;
/** "My name is", "Could you", sent too early */
const UNFINISHED = /(?:^when i|^(?:can|could|would|will|do) you|\bmy \w+ is|\b(?:the|a|and|because|my|your|i'm))\s*$/i;

/** Half of the words of an answer aren't enough: "I'm flying to Paris" is not "I'm flying to London". */
const LEAST_FIT = 1;

/** Ways to say yes and no. Each also stands for the plain word, which answers have among their keys. */
const PLAIN_WORDS: readonly [RegExp, string][] = [
  [/\bnot (?:too |so )?bad\b/i, 'good'],
  [
    /^(?:yeah|yep|yup|sure|ok(?:ay)?|of course|certainly|definitely|absolutely|why not|all ?right|no problem|i(?:'m afraid| think| hope| guess) so|i (?:do|am|have|did|can|would|will)(?=\W*$)|always|sometimes|an? (?:little|bit))\b/i,
    'yes',
  ],
  [
    /^(?:(?:nope|never|not|none|i (?:don't|do not) think so|i hope not|i'm afraid not)\b|i(?:'m| am) not(?=\W*$)|i (?:do|ca|have|did|wo)n't(?=\W*$))/i,
    'no, $&',
  ],
];

const NEGATIVE_WORDS = new Set(
  wordsIn(
    `no not never don't doesn't didn't isn't aren't wasn't weren't can't cannot couldn't haven't hasn't won't wouldn't
    shouldn't nothing none nobody without hate hates dislike`,
  ),
);
const isNegative = (words: readonly string[]) => words.some((word) => NEGATIVE_WORDS.has(word));

function inPlainWords(text: string, asked: ReadonlySet<string>): string {
  const plain = PLAIN_WORDS.reduce((said, [pattern, word]) => said.replace(pattern, word), text.replaceAll('’', "'"));
  // "I don't like music" is a no to "Do you like music?", "I don't eat pork" none to "Is there anything you can't eat?"
  const isNo =
    /^i\b/i.test(plain) &&
    isNegative(wordsIn(plain)) &&
    !isNegative([...asked]) &&
    tellingWords(plain).some((word) => asked.has(word));
  return isNo ? `no, ${plain}` : plain;
}

const has = (turn: Turn, key: string) => turn.answers.some(({ keys }) => keys.includes(key));
const ASKS_NUMBER = /\b(?:how (?:many|much|old|long|far|often)|salary|cost|fever|when|what time)\b/i;

/** "4" and "8000" answer "How many?" and "How much?", and nobody's "What's your name?" */
const withNumbersInWords = (text: string, { question }: Turn): string =>
  ASKS_NUMBER.test(question.english)
    ? text.replace(/\b(\d+)(?:\.\d+)?(k)?\b/gi, (_, number: string, thousand?: string) =>
        numberWords([thousand ? `${number}000` : number]).join(' '),
      )
    : text;

/** Neither tells a name, a place or a choice. */
const BARE_ANSWER = /^\W*(?:(?:yes|yeah|no|nope|not|really|maybe|please|thanks|thank you)\b\W*)+$/i;
const YES_NO_QUESTION = /^(?:so, )?(?:is|are|do|did|have|can|could|would|will|shall|may)\b(?!.* or )/i;
const asksForMore = ({ question }: Turn) => {
  const asked = question.english.split(/(?<=[.!?]) /).at(-1)!;
  return asked.endsWith('?') && !YES_NO_QUESTION.test(asked);
};
/** "Do you have any questions?" */
const invitesQuestions = ({ answers }: Turn) =>
  2 * answers.filter(({ english }) => english.includes('?')).length >= answers.length;

export function understand(text: string, turn: Turn, misses = 0): Meaning {
  const sentence = text.trim();
  const asked = new Set(tellingWords(turn.question.english));
  const words = tellingWords(sentence);
  const asksTheSame = ASKS_THE_SAME.test(sentence) && words.length > 0 && words.every((word) => asked.has(word));
  const asksBack = asksTheSame || ASKS_BACK.test(sentence);
  const said = asksTheSame
    ? ''
    : withNumbersInWords(
        sentence
          .replace(ASKS_BACK, ' ')
          .trim()
          .replace(/^well, /i, ''),
        turn,
      );

  if (UNFINISHED.test(said)) return { kind: 'unclear' };

  const plain = inPlainWords(said, asked);
  const best = turn.answers
    .map((answer) => ({ answer, fit: fitOf(plain, answer, asked) }))
    .reduce((one, other) => (other.fit > one.fit ? other : one));
  // "Yes, 我喜欢" says enough.
  const isChinese = /\p{Script=Han}/u.test(sentence) && wordsIn(sentence).length < 2;
  if (isChinese && best.fit <= LEAST_FIT) return { kind: 'chinese' };
  const general = ANYWHERE.find(([kind, pattern]) => {
    const isAnswer = kind === 'help' && OFFERS_HELP.test(turn.question.english);
    return !isAnswer && pattern.test(sentence);
  })?.[0];
  const isGeneral = general && general !== 'thanks';
  const isMereQuestion = MERE_QUESTION.test(said) && !best.answer.english.includes('?');
  if (!isMereQuestion && best.fit > (isGeneral ? 2 * LEAST_FIT + 1 : LEAST_FIT))
    return { kind: 'answer', answer: best.answer, asksBack };
  if (general) return { kind: general } as Meaning;
  if (asksBack && turn.ownAnswer && !tellingWords(said).length) return { kind: 'asksBack' };
  if (!isSentence(said)) return { kind: 'unclear' };
  const canAskAgain = turn.question.english.includes('?') && !invitesQuestions(turn);
  if (QUESTION.test(said) && !REQUEST.test(said) && canAskAgain) return { kind: 'question' };
  const isAside =
    wordsIn(said).length > 3 &&
    !ABOUT_ONESELF.test(said) &&
    !PUTS_OFF.test(said) &&
    !tellingWords(said).some((word) => asked.has(word));
  if (isAside && !gravityOf(said) && !misses && !invitesQuestions(turn) && has(turn, 'yes') && has(turn, 'no'))
    return { kind: 'vague' };
  if (BARE_ANSWER.test(said) && asksForMore(turn)) return { kind: 'unclear' };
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

/** What nobody answers with a joke, the gravest first. A nurse works "in a hospital", somebody ill is "in hospital". */
const GRAVE = {
  threat: /\b(?:bombs?|explosives?)\b/i,
  badNews:
    /\b(?:died|(?<=\b(?:is|was|cat|dog|fish|bird|rabbit|hamster|grand(?:pa|ma|father|mother)) )die|(?<!\b(?:battery|phone)(?: is|'?s) )dead|(?<=\b(?:am|m|is|s|are|re|was|were|been|feel|felt|fell|very|so|really|me|everybody) )ill|sick|to hospital|(?<!\b(?:work(?:s|ed|ing)?|job|nurse|doctor) )in (?:the )?hospital|accident|cancer|divorced?|lonely|sad(?! (?:\w+ )?(?:ones?|songs?|music|films?|movies?|stor(?:y|ies)|books?|endings?))|unhappy|depressed|miserable|passed away|(?<=\b(?:it|he|she|cat|dog|bird|rabbit|hamster) )ran away|lost my|broke up|failed|fired)\b/i,
  /** Whoever tells of it hears the same, and not "Wonderful!" */
  mishap:
    /\b(?:hurts?|(?:hit|kick|push|punch|slapp?|beat)(?:s|es|ed|en)? (?:me|my|him|her|us)|(?:shout|yell|scream|laugh)(?:s|ed)? at (?:me|my|us|him|her)|(?:was|got) (?:hit|kicked|beaten|bitten|robbed|cheated|cancelled)|bit me|stole|stolen|robbed|broke (?:my|his|her|our|down|off)|(?:is|are|was|were|it's) (?:broken|gone)|burnt|burned|crashed|fell (?:off|down|over|out|from|into)|let me down|left (?:me|us)|torn down|destroyed|flood(?:s|ed)?|earthquake|in prison|no (?:money|friends|home)|don'?t have (?:any |enough )?(?:money|friends|a home)|scared of|afraid of|(?:missed|lost|forgot) (?:my|the) (?:bus|train|plane|flight|way|keys?|wallet|bag|phone)|(?:can'?t|don'?t|couldn'?t) (?:\w+ )?sleep|(?:feel|feels|felt|getting) worse|nightmares?)\b/i,
} as const;
export type Gravity = keyof typeof GRAVE;

/** "Music helps me when I'm sad" and "She took care of me when I was ill" are no bad news. */
const WHENEVER =
  /\b(?:when(?:ever)?|if) (?:i|you|we|they|people)(?:['’]?(?:m|re)| (?:am|are|was|were|feel|felt)) (?:\w+ )?(?:ill|sick|sad|unhappy|lonely)\b/gi;
/** "You stole my phone!" and "Does it hurt?" tell of no mishap, nor does "Nothing was stolen". */
const NO_MISHAP =
  /^you\b|\?|\b(?:not|never|no|nobody|nothing|\w+n['’]?t) (?:\w+ )?(?:hurt|stolen|broken|gone|scared|afraid)\b/i;

/** What a suggested answer says itself has its own reaction. */
export function gravityOf(text: string, answer?: Answer): Gravity | undefined {
  const news = text.replace(WHENEVER, '');
  const suggested = answer ? [answer.english, ...answer.keys].join(' ') : '';
  return (Object.keys(GRAVE) as Gravity[]).find(
    (kind) => GRAVE[kind].test(news) && !GRAVE[kind].test(suggested) && !(kind === 'mishap' && NO_MISHAP.test(news)),
  );
}

/** What makes another answer of the same words: "I'd love to, if my mum lets me", "I broke my arm playing basketball". */
const TURNS: readonly RegExp[] = [
  /\b(?:if|unless|until|instead|rather)\b/i,
  /\b(?:but|except|although|though)\b/i,
  /\b(?:hate[sd]?|dislikes?|allergic|forbidden|refused?|quit|stop(?:s|ped)?|tired of|sick of|fed up|forgot|left (?:my|it)|closed|spilled|bad for)\b/i,
  /\b(?:hurts?|hits?|beat(?:s|en)?|kick(?:s|ed)|shout\w*|scream\w*|laugh(?:s|ed)? at|steals?|stole|stolen|robbed|cheat\w*|lied|police|fight|fought|broke|broken|burnt|burned|crash\w*|cancel\w*|miss(?:ed)?|lost|lose|fail\w*|fell|dirty|sick|pain\w*|blood|dead|kill\w*|cry|cries|cried|crying|afraid|scared|angry|alone|worse|worst|terrible|awful|horrible|disgusting|boring|stupid|ugly|dangerous|unfair|rude|drunk|mean to|(?<!no )problem|strict|wrong)\b/i,
];

/** The general reaction suits any sentence, so what is only half alike gets that. */
const LEAST_KNOWN = { words: 2, share: 1 / 4 };

/** "My dog would love it" tells of somebody else. */
const ABOUT_OTHERS = /^(?:my|our) (\w+)\b(?! (?:says?|thinks?|wants?))/i;

/** Whether a reaction is for what was really said, however near the suggested answer comes. */
export function fitsReaction(said: string, answer: Answer, turn: Turn): boolean {
  if (isWhole(said, answer)) return true;
  const text = withNumbersInWords(said, turn);
  const { english, keys, reaction } = answer;
  const suggested = [english, ...keys].join(' ');
  if (TURNS.some((words) => words.test(text) && !words.test(suggested))) return false;

  const asked = new Set(tellingWords(turn.question.english));
  const expected = new Set([...wordsIn(english), ...keys]);
  const somebody = tellingWords(ABOUT_OTHERS.exec(text)?.[1] ?? '')[0];
  if (somebody && !expected.has(somebody) && !asked.has(somebody)) return false;

  const plain = inPlainWords(text, asked);
  const words = wordsIn(plain);
  // "London! Take an umbrella" is for those who have said London.
  const repeated = new Set(tellingWords(reaction.english));
  if (tellingWords(english).some((word) => !asked.has(word) && repeated.has(word) && !words.includes(word)))
    return false;

  if (/^(?:yes|no)$/.test(words[0] ?? '') && keys.includes(words[0]!)) return true;
  if (words[0] === 'no' && !isNegative([...expected])) return false;
  const telling = tellingWords(plain).filter((word) => !asked.has(word) || keys.includes(word));
  const known = telling.filter((word) => expected.has(word)).length;
  return known >= LEAST_KNOWN.words || known >= LEAST_KNOWN.share * telling.length;
}

/**
 * Within a sentence, or all there is of it: "New York." Each word ends before the next begins (`\b`), or a text in capitals
 * would be taken apart in endless ways.
 */
const NAME =
  /(?:^(?:To|From|In|Maybe|After) |[a-z,] |^(?=(?:[A-Z]\w*\b ?){2,}\W*$))(?!China|Chinese|English|Class|Grade|My\b|\w+days?\b|(?:January|February|March|April|May|June|July|August|September|October|November|December)\b)(?<!\b(?:Class|Grade) )([A-Z][a-z]+(?: [A-Z][a-z]+)*)\b/;

/** A name to take up: "Shanghai" of "I'm from Shanghai.", and never "We" of "WeChat". */
export const nameIn = (text: string): string | undefined =>
  isNegative(wordsIn(text)) ? undefined : NAME.exec(text)?.[1];

/** "Hello, my name is Wang Fang." */
export const introducedIn = (text: string): string | undefined =>
  /\b(?:[Mm]y name(?:'s| is)|[Cc]all me|I am called) ([A-Z][a-z]+(?: [A-Z][a-z]+)?)\W*$/.exec(
    text.replaceAll('’', "'"),
  )?.[1];

const KEYBOARD_ROW = /[bcdfghjklmnpqrstvwxz]{5}/i;

/** Not what a cat writes on a keyboard. */
const isSentence = (text: string) =>
  /[aeiouy]/i.test(text) && !KEYBOARD_ROW.test(text) && wordsIn(text).some((word) => word.length > 1);
