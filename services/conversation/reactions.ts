import type { Answer, Turn } from './sceneSource.ts';
import { inPlainWords, isNegative, withNumbersInWords } from './understanding.ts';
import { isWhole, oneOf, tellingWords, wordsIn } from './words.ts';

/** What makes another answer of the same words: "I'd love to, if my mum lets me", "I broke my arm playing basketball". */
const TURNS: readonly RegExp[] = [
  oneOf`if|unless|until|instead|rather|less`,
  oneOf`but|except|although|though`,
  oneOf`
    hate[sd]?|dislikes?|refused?|quit|stop(?:s|ped)?|tired of|sick of|fed up
    allergic|forbidden|closed|spilled|forgot(?:ten)?|left (?:my|it|school)|leave me|ate my|looks? like|(?:asked|told|gave) me|impossible|bad for|makes? me (?!happy|laugh|smile|feel)`,
  oneOf`
    hurts?|hits?|beat(?:s|en)?|kick(?:s|ed)|shout\w*|scream\w*|laugh(?:s|ed)? at|fight|fought|chased|mean to
    steals?|stole|stolen|robbed|cheat\w*|lied|police
    broke|broken|burnt|burned|crash\w*|cancel\w*|miss(?:ed)?|lost|lose|fail\w*|fell
    sick|pain\w*|\w*ache|blood|dead|kill\w*|drunk
    cry|cries|cried|crying|afraid|scare[ds]?|angry|(?:'m|am) alone
    (?<!\bnot (?:so |too )?)bad(?! (?:headache|cough|cold))|worse|worst|wrong|(?<!no )problem
    terrible|awful|horrible|disgusting|boring|stupid|ugly|dirty|dangerous|unfair|rude|strict`,
];

/** "My dog would love it" tells of somebody else. */
const ABOUT_OTHERS = /^(?:my|our) (\w+)\b(?! (?:says?|thinks?|wants?))/i;

/** "I'm not shy" is the opposite of "I'm too shy". */
const deniedIn = (text: string): string | undefined =>
  tellingWords(/(?:\bnot|n['’]t|\bnever) (?:(?:too|so|very|that|really) )?(\w+)/i.exec(text)?.[1] ?? '')[0];

/** "A friend will pick me up" isn't "Could somebody pick me up?" */
const ONLY_ASKS = /^(?!yes|no)[^.!?]+\?$/i;
const ASKS_TOO =
  /\?|\b(?:please|need|want|like|looking for|tell me)\b|^(?:what|where|when|who|how|can|could|does?|is|are)\b/i;

/** Of the words that tell something, either is enough: whatever is less alike gets the general reaction. */
const LEAST_KNOWN = { words: 2, share: 1 / 4 };

/** Whether a reaction is for what was really said, however near the suggested answer comes. */
export function fitsReaction(said: string, answer: Answer, turn: Turn): boolean {
  if (isWhole(said, answer)) return true;
  const text = withNumbersInWords(said, turn);
  const { english, keys, reaction } = answer;
  const suggested = [english, ...keys].join(' ');
  if (TURNS.some((turns) => turns.test(text) && !turns.test(suggested))) return false;
  if (ONLY_ASKS.test(english) && !ASKS_TOO.test(text)) return false;

  const asked = new Set(tellingWords(turn.question.english));
  const expected = new Set([...wordsIn(english), ...keys]);
  const denied = deniedIn(text);
  if (denied && expected.has(denied) && denied !== deniedIn(english)) return false;
  const [somebody] = tellingWords(ABOUT_OTHERS.exec(text)?.[1] ?? '');
  if (somebody && !expected.has(somebody) && !asked.has(somebody)) return false;

  const plain = inPlainWords(text, asked);
  const words = wordsIn(plain);
  // "London! Take an umbrella" is for those who have said London.
  const repeated = tellingWords(reaction.english).filter((word) => wordsIn(english).includes(word) && !asked.has(word));
  if (repeated.some((word) => !words.includes(word))) return false;

  const [first = ''] = words;
  if (['yes', 'no'].includes(first) && keys.includes(first)) return true;
  if (first === 'no' && !isNegative([...expected])) return false;
  const tellsMore = new Set(tellingWords(plain).filter((word) => !asked.has(word)));
  const telling = words.filter((word) => tellsMore.has(word) || keys.includes(word));
  const known = telling.filter((word) => expected.has(word)).length;
  return known >= LEAST_KNOWN.words || known >= LEAST_KNOWN.share * telling.length;
}
