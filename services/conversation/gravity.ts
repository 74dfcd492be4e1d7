import { AT_CHECK_IN, type Answer, type Scene, type Turn } from './sceneSource.ts';
import { oneOf, tellingWords, wordsIn } from './words.ts';

/** For all that a text tells of it, not only the first. */
const everyOne = (pattern: RegExp) => new RegExp(pattern, 'gi');

/** What nobody answers with a joke. */
const GRAVE = {
  // A nurse works "in a hospital", somebody ill is "in hospital".
  badNews: everyOne(oneOf`
    (?<!\b(?:nearly|almost|battery|phone|computer|laptop|watch|car) )died(?! (?:out|laughing)\b)|passed away|put to sleep|bury(?:ing)? (?:him|her|my|our)|(?:was|were|we) buried(?! it)|funeral(?! (?:march|music))|ashes|urn|mourning
    drowned|(?:was|were|been|got|have|has) killed|(?:killed|hanged) (?:him|her|them)sel(?:f|ves)|suicide|(?:didn't|not) survive
    (?<=\b(?:is|was|cat|dog|fish|bird|rabbit|hamster|grand(?:pa|ma|father|mother)) )die
    (?<!\b(?:battery|phone|legs?|arms?)(?: is| are|'?s) |\b(?:the|not|that's|plays?|winter it's|nearly|almost) )dead(?! (?:battery|tired))
    (?<=\b(?:am|m|is|s|are|re|was|were|been|feel|felt|fell|very|so|really|me|everybody) )ill
    sick(?! (?:notes?|leave|of)\b)|cancer|chemo(?:therapy)?|diabetes|parkinson's|dementia|(?:had|since) (?:a|my|his|her) stroke
    (?<!by )accidents?|crushed|(?:in)?to (?:the )?hospital(?! where i work)|threw up|throw(?:ing)? up|(?:home|me) from (?:the )?hospital
    (?<!\b(?:work(?:s|ed|ing)?|job|nurses?|doctors?) )in (?:the )?hospital(?! where i work)|(?<=\b(?:is|was|are|were) )in a hospital
    (?<!\bsomething (?:really |very |so )?)sad(?! (?:\w+ )?(?:ones?|songs?|music|films?|movies?|stor(?:y|ies)|books?|endings?|faces?))
    unhappy|depressed|miserable|misery|lonely
    (?<=\b(?:it|he|she|cat|dog|bird|rabbit|hamster) )(?:ran|fly|flew) away
    divorced?|broke up|lost (?:my|his|her|our|their|everything|an? (?:friend|colleague|baby)|\w+ fingers?)|failed|fired
    hurts?|dizzy|nightmares?|(?:feels?|felt|getting) worse|(?:can'?t|don'?t|couldn'?t) (?:\w+ )?sleep
    (?<=\w )(?:hit|kick|push|punch)(?:s|es|ed)? (?:me|my|him|her|us)|bit me
    (?<!\b(?:don't|not|never|to|would|'d|'ll|will) )(?:shout|yell|scream|laugh)(?:s|ed)? at (?:me|my|us|him|her)
    (?:was|got) (?:hit|kicked|beaten|bitten|robbed|cheated|cancelled)
    stole|stolen|robbed|(?:somebody|someone) took|in prison
    (?:and|that) it broke|broke (?:my|his|her|our|down|off)|(?:is|are|was|were|(?:it|he|she)'s) (?:already )?(?:broken|gone)|faint(?:s|ed)|(?:is|are) (?:lost|missing)
    (?<=\b(?:i|it|was|got|my|his|her|house|home|flat|village|we) )burn(?:t|ed)|crashed|(?:torn|tore|pulled) down|(?:run over|under a car)|destroyed
    flood(?:s|ed)?|earthquake|typhoon|bleed(?:s|ing)?|(?:have|has|full of) blood
    (?<!would |tooth )f[ae]ll (?:off|down|over|out|from|into)
    (?:missed|lost|forgot) (?:my|the) (?:bus|train|plane|flight|way|keys?|wallet|bag|phone)
    no (?:money|friends|home|family)|(?:not|n't) with us any ?more|friends moved away|(?:girlfriend|boyfriend|wife|husband) left(?! (?:for|early))|split up|collapsed|went bankrupt|had to give my \w+ away|sold my \w+ to pay|can't hear very well|before my stroke|was crying|can'?t (?:afford|buy|pay (?:for|the rent|my rent))|don'?t have (?:any |many |enough )?(?:money|friends|a home)|had to sell my
    let me down|left (?:me|us)|scared(?! to)|frightened|afraid of(?! the dark)|tried to save (?:my|his|her)|only shout(?:s|ed)?
    (?:cried|crying) (?:all|for|every|the whole)|now i'm (?:\w+ )?alone|can't (?:hear|see|walk|work) (?:\w+ )?since|(?:hear|see|walk) (?:\w+ )?since my
    ^(?:terrible|awful|horrible)(?=\W|$)|(?:terrible|awful|horrible) (?:day|night|week|month|year|time|news)|los(?:ing|t) (?:my|the|his|her) (?:hearing|sight|hair)
    was bullied|(?:evenings|nights|mornings) are hard|miss my (?:wife|husband|mum|mom|dad|mother|father|son|daughter)|(?:wasn't|not) good news|hardly stand|had a big fight|(?:found|saw) something in my (?:lung|head|breast|blood|stomach)|don't (?:talk|speak) to each other any ?more|since my operation|because of the pain
    (?:is having|needs?) an operation|grave|leukaemia|in court|always alone|(?<!the )deaf|threw me out|poisoned|crying since|had to marry|there was a fire|didn't like me|nobody (?:talks|talked|speaks|spoke) to me|treated (?:\w+ )?badly|doesn't recogni[sz]e (?:me|us)|means death|ran off with my|at the hospital with my|hit (?:a|my|our) (?:dog|cat)|(?:is|are|was|were) ruined|just drank|so quiet since|(?:stayed|were|was) with (?:him|her|my \w+) until the end|my late (?:husband|wife|father|mother|son|daughter|brother|sister)|(?:got|get) ill|is dying(?! for)|cost me my (?:marriage|job|health)`),
  threat: everyOne(oneOf`bombs?|explosives?`),
} as const;
export type Gravity = keyof typeof GRAVE;

/** "Hiking, unless my knee hurts", "Music helps me when I'm sad" and "Nothing was stolen" are no bad news. */
const NO_NEWS: readonly RegExp[] = [
  /\b(?:if|unless|in case|pretend) [^,.;!?]+|^then i(?:'m| am|'d be) sad/gi,
  /\b(?:when(?:ever)?|if) (?:i|you|we|they|people)(?:['’]?(?:m|re)| (?:am|are|was|were|feel|felt)) (?:\w+ )?(?:ill|sick|sad|unhappy|lonely)\b/gi,
  /\b(?:say|said|that question|then) (?:my \w+ |i |it )?(?:hurts?|can't sleep)\b|\b(?:fever|pain|cough|headache)(?: is| was|['’]s) (?:\w+ )?gone\b|\b(?:almost|nearly) gone\b/gi,
  /\b(?:gone from my (?:head|mind)|let me think.* gone)\b/gi,
  /\bnotice (?:that )?\w+ (?:was|were) (?:gone|missing)\b/gi,
  /\bwhen (?:i|you) can['’]?t sleep\b/gi,
  /\b(?:not|never|no|nobody|nothing|\w+n['’]?t) (?:\w+ ){0,2}(?:hurt|stolen|broken|gone|scared|afraid|sad|ill|sick|lonely)\b/gi,
];
/** "I fell off my bike, and then I tried again." */
const ENDS_WELL =
  /\b(?:now i can|in time|a better job|tr(?:y|ied) again|taught me|i learn(?:ed|t)|(?:better|fine|ok(?:ay)?|all right) (?:now|again)|laughed(?! at)|i found (?:it|him|her)|found (?:it|him|her) again)\b/i;
/** Nor are "You stole my phone!" and "Does it hurt?" */
const TELLS_NOTHING = /^you\b|^(?:wh\w+|how|is|are|was|were|do|does|did|can|could|has|have|will|would)\b.*\?$/i;

/** What a suggested answer says itself has its own reaction, and "What if it fails?" asked for a failure. */
export function gravityOf(text: string, scene: Scene, { question }: Turn, answer?: Answer): Gravity | undefined {
  if (ENDS_WELL.test(text)) return undefined;
  const news = NO_NEWS.reduce((said, pattern) => said.replace(pattern, ''), text)
    .split(/(?<=[.!?]) /)
    .filter((sentence) => !TELLS_NOTHING.test(sentence))
    .join(' ');
  const expected = [...wordsIn(question.english), ...(answer ? [...wordsIn(answer.english), ...answer.keys] : [])];
  return (Object.keys(GRAVE) as Gravity[]).find((kind) => {
    // Elsewhere people tell of a game, or of a war.
    if (kind === 'threat' && scene.id !== AT_CHECK_IN) return false;
    const told = [...news.matchAll(GRAVE[kind])];
    return told.some(([words]) => !tellingWords(words).some((word) => expected.includes(word)));
  });
}
