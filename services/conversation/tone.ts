// "Goodbye!", wherever a sentence begins with it, or what only takes leave at the end: "Now I have to go."

const BEFORE = `(?:^|[^\\p{L}\\p{N}\\s'’]\\s*|\\b(?:ok(?:ay)?|thanks|thank you(?: (?:doctor|teacher|coach|boss|sir))?|yeah|nope?|just|well|late,?|(?:and|so)(?! i )|now)\\s+)`;
const BYE = `(?:(?:good ?-?)?b+y+e+(?:[ -]?b+y+e+)*|b\\. ?y\\. ?e|cya|ciao|cheerio|adieu|farewell|ttyl|gtg|再见|拜拜|晚安)(?!["”\\p{L}]| (?:world|earth|for ?ever(?! \\(?until)|is|was|means?|to|party|all|every\\w*)\\b)(?:,? (?:coach|teacher|my friend)\\b)?`;
const AT_THE_END = `(?:(?:good ?night|see (?:you|ya))(?:,? [\\w'’]+){0,4}|(?:(?:talk to|catch|see) you )?later(?:,? \\w+)?|take care|886|over and out|so long,? my [\\w'’]+|(?:my|the) (?:bus|stop|train|taxi) is here|peace out|i['’]?m (?:out|off)|(?:i )?(?:have to|must|got ?ta) (?:go|run|dash|bounce)(?: now)?|it(?:['’]s been| was) a pleasure(?: [\\w'’]+){0,3})[^\\p{L}\\p{N}?]*$`;

/** "There is a wedding, and I have to go." takes no leave. */
export const GOODBYE = new RegExp(`${BEFORE}(?:${BYE}|${AT_THE_END})`, 'iu');

/** "Let's go on", but not "I can't go on" or "He will go on". */
export const GOES_ON =
  /(?:^|[,.!?，。！？]|\b(?:ok(?:ay)?|yes|please|now|and|so|just|let['’]?s|let us|(?:can|could|shall|may|will) (?:we|you|i)|we can|i want to|want)) *(?:(?:just|please) )*(?:(?:go|move|carry) on|continue|change the (?:topic|subject)|next(?: question| one)?)(?= *$| *[,.!?，。！？]| (?:with|please|now|then|the|our|to))|(?<![他她]们?|不)(?:继续|接着)(?=[吧聊说练学上]|[，。！,.! ]|$)|下一[题个]/i;

export const LAUGHS = /\b(?:(?:ha[ -]?){2,}h?|lol|lmao)\b|哈哈|[😀-😆😋😍😎😛-😝🤣🤪🥳]/iu;

/** "haha", "I'm only joking.", "just a figure of speech", but not "It's no joke." or "I'm not joking." */
export const JOKES = new RegExp(
  `${LAUGHS.source}|^(?!.*(?:(?:\\bnot?|n['’]?t)(?: an?)? (?:jok|kidd)|[没不]是?在?开?玩笑)).*(?:\\b(?:jok(?:e|ing)|kidding|figure of speech)\\b|玩笑)`,
  'iu',
);

/**
 * "I'm fine.", "Nobody was hurt.", but not "I'm not fine.", "It will be fine soon." or "He says it's fine.", nor "Forget
 * it, I'm fine.": who hides something writes in a low voice. 大家都平安 is what the coach asks for.
 */
export const IS_FINE =
  /^(?!.*\b(?:forget it|never ?mind|nothing|but|(?:s?he|they) sa(?:ys?|id))\b).*(?:(?:^|[,.!] *|\b(?:it|s?he)(?:['’]?s| is) )(?:(?!not\b)\w+ )?fine|\b(?:i['’]?m|i am|i feel|we['’]re|we are|all|every\w+(?:['’]s| is)) (?:(?!not\b)\w+ )?(?:fine|ok(?:ay)?|well|good|all ?right|safe)|\bno(?:body|[ -]?one) (?:was|is|got) hurt)\b(?!\?)|(?:^|[,.!，。！] *)大家都平安(?! *[吗?？])/i;
