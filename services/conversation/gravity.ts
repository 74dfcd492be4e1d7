import type { Answer } from './sceneSource.ts';
import { oneOf } from './words.ts';

/** What nobody answers with a joke, the gravest first. */
const GRAVE = {
  threat: oneOf`bombs?|explosives?`,
  // A nurse works "in a hospital", somebody ill is "in hospital".
  badNews: oneOf`
    died|passed away|put to sleep|bury|buried|funeral|ashes
    (?<=\b(?:is|was|cat|dog|fish|bird|rabbit|hamster|grand(?:pa|ma|father|mother)) )die
    (?<!\b(?:battery|phone)(?: is|'?s) )dead
    (?<=\b(?:am|m|is|s|are|re|was|were|been|feel|felt|fell|very|so|really|me|everybody) )ill
    sick|cancer|accident|to hospital
    (?<!\b(?:work(?:s|ed|ing)?|job|nurses?|doctors?) )in (?:the )?hospital
    sad(?! (?:\w+ )?(?:ones?|songs?|music|films?|movies?|stor(?:y|ies)|books?|endings?))
    unhappy|depressed|miserable|lonely
    (?<=\b(?:it|he|she|cat|dog|bird|rabbit|hamster) )ran away
    divorced?|broke up|lost my|failed|fired`,
  mishap: oneOf`
    hurts?|nightmares?|(?:feels?|felt|getting) worse|(?:can'?t|don'?t|couldn'?t) (?:\w+ )?sleep
    (?:hit|kick|push|punch|beat)(?:s|es|ed|en)? (?:me|my|him|her|us)|bit me
    (?:shout|yell|scream|laugh)(?:s|ed)? at (?:me|my|us|him|her)
    (?:was|got) (?:hit|kicked|beaten|bitten|robbed|cheated|cancelled)
    stole|stolen|robbed|(?:somebody|someone) took|in prison
    broke (?:my|his|her|our|down|off)|(?:is|are|was|were|it's) (?:broken|gone)|(?:is|are) (?:lost|missing)
    burnt|burned|crashed|torn down|destroyed|flood(?:s|ed)?|earthquake
    fell (?:off|down|over|out|from|into)
    (?:missed|lost|forgot) (?:my|the) (?:bus|train|plane|flight|way|keys?|wallet|bag|phone)
    no (?:money|friends|home)|don'?t have (?:any |enough )?(?:money|friends|a home)
    let me down|left (?:me|us)|scared of|afraid of`,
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
