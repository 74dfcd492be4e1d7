// "Goodbye!", wherever a sentence begins with it, or what only takes leave at the end: "Now I have to go."

const BEFORE = `(?:^|[^\\p{L}\\p{N}\\s'’]\\s*|\\b(?:ok(?:ay)?|thanks|thank you(?: (?:doctor|teacher|coach|boss|sir))?|yeah|nope?|just|well|late,?|(?:and|so)(?! i )|now)\\s+)`;
const BYE = `(?:(?:good ?-?)?b+y+e+(?:[ -]?b+y+e+)*|b\\. ?y\\. ?e|cya|ciao|cheerio|adieu|ttyl|gtg|再见|拜拜|晚安)(?!["”\\p{L}]| (?:world|earth|for ?ever(?! \\(?until)|is|was|means?|to|party|all|every\\w*)\\b)(?:,? (?:coach|teacher|my friend)\\b)?`;
const AT_THE_END = `(?:(?:good ?night|see (?:you|ya))(?:,? [\\w'’]+){0,4}|(?:(?:talk to|catch|see) you )?later(?:,? \\w+)?|take care|farewell|over and out|so long,? my [\\w'’]+|(?:my|the) (?:bus|stop|train|taxi) is here|peace out|i['’]?m (?:out|off)|(?:i )?(?:have to|must|got ?ta) (?:go|run|bounce)(?: now)?)[^\\p{L}\\p{N}?]*$`;

/** "There is a wedding, and I have to go." takes no leave. */
export const GOODBYE = new RegExp(`${BEFORE}(?:${BYE}|${AT_THE_END})`, 'iu');

/** "Let's go on", but not "I can't go on" or "He will go on". */
export const GOES_ON =
  /(?:^|[,.!?，。！？]|\b(?:ok(?:ay)?|yes|please|now|and|so|just|let['’]?s|let us|(?:can|could|shall|may|will) (?:we|you|i)|we can|i want to|want)) *(?:(?:just|please) )*(?:(?:go|move|carry) on|continue|change the (?:topic|subject)|next(?: question| one)?)(?= *$| *[,.!?，。！？]| (?:with|please|now|then|the|our|to))|(?<!他|她|们|不)(?:继续|接着)(?=[吧聊说练学上]|[，。！,.! ]|$)|下一[题个]/i;

export const LAUGHS = /\b(?:(?:ha[ -]?){2,}h?|lol|lmao)\b|哈哈|[😀-😆😋😍😎😛-😝🤣🤪🥳]/iu;

/** After help: "it's CAKE, lady!", "I'm only joking.", but not "Forget it, I'm fine." */
export const DENIES =
  /^(?!.*\b(?:[Ff]orget it|[Nn]ever ?mind|nothing|[Nn]o joke)\b).*(?:\b[A-Z]{4,}\b|![^!]+!|\b(?:fine|(?:[Ii]['’]?m|all) ok(?:ay)?(?!\?)|jok(?:e|ing)|kidding)\b|玩笑)/;
