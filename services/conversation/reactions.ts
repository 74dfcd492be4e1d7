import type { Answer, Turn } from './sceneSource.ts';
import { inPlainWords, isNegative, withNumbersInWords } from './understanding.ts';
import { isWhole, oneOf, tellingWords, wordsIn } from './words.ts';

/**
 * "I'd love to, if my mum lets me" shares its words with a plain yes. Each of these counts, unless the suggested answer says
 * such a thing itself.
 */
const SAYS_OTHERWISE: readonly RegExp[] = [
  oneOf`if|unless|until|instead|rather|less`,
  oneOf`but|except|although|though`,
  oneOf`
    hate[sd]?|dislikes?|refused?|quit|stop(?:s|ped)?|tired of|sick of|fed up|allergic|forbidden|impossible|closed|spilled
    let me help|i'll carry|forgot(?:ten)?|left (?:my|it|school)|leave me|ate my|(?:looks?|smells?|sounds?|tastes?) like|(?:s?he|they) (?:loves?|likes?)|(?:asked|told|gave) me|bad for
    makes? me (?!happy|laugh|smile|feel)`,
  // What the coach is sorry to hear stands in `gravity.ts`.
  oneOf`
    hits?|kicks?|shout\w*|scream\w*|fight|fought|chased|mean to|cheat\w*|lied|police
    broke|broken|lost|lose|pain\w*|(?:head|stomach|tooth|ear|back) ?ach(?:es?)?|blood|kill\w*|drunk
    cry|cries|cried|crying|afraid|scare[ds]?|alone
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

/** So many of the telling words have to be those of the suggested answer, by number or share. Others get the general reaction. */
const LEAST_KNOWN = { words: 2, share: 1 / 4 };

/** Whether a reaction is for what was really said, however near the suggested answer comes. */
export function fitsReaction(said: string, answer: Answer, turn: Turn): boolean {
  if (isWhole(said, answer)) return true;
  const text = withNumbersInWords(said, turn);
  const { english, keys, reaction } = answer;
  const suggested = [english, ...keys].join(' ');
  if (SAYS_OTHERWISE.some((words) => words.test(text) && !words.test(suggested))) return false;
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
  const isKnown = (part: string) => {
    const telling = wordsIn(part).filter((word) => tellsMore.has(word) || keys.includes(word));
    const known = telling.filter((word) => expected.has(word)).length;
    return known >= LEAST_KNOWN.words || (known > 0 && known >= LEAST_KNOWN.share * telling.length);
  };
  // "By metro, line two, about forty minutes" answers first, and then tells more. "That's not why I came, …" doesn't.
  const opening = plain.split(/[,.;!?]/)[0]!;
  return isKnown(plain) || (!/\bnot\b|n['’]t\b/i.test(opening) && isKnown(opening));
}
