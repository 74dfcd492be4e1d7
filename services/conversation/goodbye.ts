// "Goodbye!", wherever a sentence begins with it, or what only takes leave at the end: "Now I have to go."

const BEFORE = `(?:^|[^\\p{L}\\p{N}\\s'’]\\s*|\\b(?:ok(?:ay)?|thanks|thank you|yeah|nope?|just|well|late,?|(?:and|so)(?! i )|now)\\s+)`;
const BYE = `(?:(?:good ?-?)?b+y+e+(?:[ -]?b+y+e+)*|b\\. ?y\\. ?e|cya|ciao|cheerio|gtg|再见|拜拜|晚安)(?!["”\\p{L}]| (?:world|earth|for ?ever|is|was|means?|to|party|all|every\\w*)\\b)(?:,? (?:coach|teacher|my friend)\\b)?`;
const AT_THE_END = `(?:(?:good ?night|see (?:you|ya))(?:,? [\\w'’]+){0,4}|(?:(?:talk to|catch|see) you )?later(?:,? \\w+)?|take care|farewell|peace out|i['’]?m (?:out|off)|(?:i )?(?:have to|must|got ?ta) (?:go|run|bounce)(?: now)?)[^\\p{L}\\p{N}?]*$`;

/** "There is a wedding, and I have to go." takes no leave. */
export const GOODBYE = new RegExp(`${BEFORE}(?:${BYE}|${AT_THE_END})`, 'iu');
