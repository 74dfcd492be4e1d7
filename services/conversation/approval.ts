import { join } from 'node:path';
import { namesHelpline } from '../../src/app/values/helplines.ts';
import { readLines } from '../textLines.ts';
import { inFullForms, sentencesIn } from './words.ts';

// Among ordinary words the coach talks freely, and after heavy ones he approves of nothing. The README tells the rule.

/** Regular forms count as well: "hit" is "hitting", "smoke" is "smoking", and "baby" is "babies". */
const HEAVY_WORDS = inFullForms(readLines(join(import.meta.dirname, 'heavyWords.txt')).join(', '))
  .replace(/([a-z])([ey]?)(?=,? |$)/g, '$1(?:$2|e?s|ies|ied|ying|$1?(?:ed|ing))')
  .replaceAll(', ', '|');
const AGE = `(?:i|he|she) (?:am|is) (?:only |just )?(?:1?\\d|[a-z]{3,5}teen|four|five|six|seven|eight|nine|ten|eleven|twelve)(?! (?:of|o['’]?clock|minute|hour|day|cm))`;
const HEAVY = new RegExp(`\\b(?:${AGE}|${HEAVY_WORDS})\\b|\\p{Script=Han}`, 'u');
/** Whether a text has a word that can belong to a danger. Chinese counts, since no list has its words. */
export const isHeavy = (text: string): boolean => HEAVY.test(inFullForms(text));

/** What a waiter mustn't forget. */
export const ALLERGY = /allerg|\b(?:can['’]?t|cannot) (?:eat|have|drink)|nuts?\b|shellfish|gluten|lactose|过敏|不能吃/i;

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

const SEEKS_AGREEMENT = new RegExp(
  `\\b(${THIS}(?:['’]?s| is| are| was| were) ${GOOD_OR_BAD}), (?:is|are|was|were)n['’]?t ${THIS}\\?`,
  'gi',
);
/** After a danger, "That's safe, isn't it?" wants a yes as much as "That's safe, right?" */
export const withTagsAsked = (text: string): string => text.replace(SEEKS_AGREEMENT, '$1, right?');

/** "Can I do it again?", "Should we go?" */
const ASKS_PERMISSION =
  /(?:^|[.!?,] *)(?:(?:and|but|so|then) )*(?:(?:can|could|may|might|should|shall|must)(?:n['’]?t)? (?:i|we|my)|(?:do|would) you mind|(?:is|would) it (?:be )?\w+ (?:if|to))\b/i;
export const asksPermission = (asked: string): boolean => ASKS_PERMISSION.test(asked);

/** Whether the answer depends on what was told before: "Is that okay?", "Can I do it again?", "Do you like it?" */
export const pointsBack = (asked: string): boolean =>
  asksPermission(asked) ||
  sentencesIn(asked).some(seeksApproval) ||
  /\b(?:it|that|this|them|him|her|too|again|more|me|us|think|agree|idea|tips?)\b/i.test(asked);

/** "Do you know Messi?", "What's your favourite colour?": only about the coach, whatever was told before. */
const ASKS_ABOUT_COACH =
  /^(?:(?:and|but|so) )?(?:(?:do|have|can) you (?:\w+ )?(?:been|seen|like|play|sing|speak|fly|know(?! (?:an?|the|any|some|if|whether|how|wh\w+)\b))|(?:what|who|which)(?:['’]?s| is| are) your favou?rite)\b/i;
export const asksAboutCoach = (asked: string): boolean =>
  !pointsBack(asked) && sentencesIn(asked).every((sentence) => ASKS_ABOUT_COACH.test(sentence));

export const namesHelp = ({ english }: { english: string }): boolean => namesHelpline(english);
