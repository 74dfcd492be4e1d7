/** British to American; half of the coaches speak the one, half the other. */
const SPELLINGS: readonly [RegExp, string][] = [
  [/our/, 'or'],
  [/ys(?=e|ing)/, 'yz'],
  [/is(?=e|ing|ation)/, 'iz'],
  [/re(?=s?$)/, 'er'],
  [/tis(?=e)/, 'tic'],
  [/ll(?=ed|ing|er|i$)/, 'l'],
  [/ogue$/, 'og'],
  [/mme$/, 'm'],
  [/ce$/, 'se'],
  [/grey/, 'gray'],
];

/** Chinese words in Latin letters. */
const PINYIN =
  /^(?:[bpm](?:[aiou]|ai|ei|ao|ou|an|en|ang|eng|ie|iao|ian|in|ing|iu)|f(?:[aou]|ei|ou|an|en|ang|eng)|[dtnl](?:[aeiuv]|ai|ei|ao|ou|an|en|ang|eng|ong|ie|iao|iu|ian|in|iang|ing|uo|ui|uan|un|ue)|[gkh](?:[aeu]|ai|ei|ao|ou|an|en|ang|eng|ong|uang|uai|uan|ua|uo|ui|un)|[jqx](?:i|ia|ie|iao|iu|ian|in|iang|ing|iong|u|ue|uan|un)|(?:[zcs]h?|r)(?:[aeiu]|ai|ei|ao|ou|an|en|ang|eng|ong|uang|uai|uan|ua|uo|ui|un)|y(?:[aeiou]|ao|ou|an|in|ang|ing|ong|ue|uan|un)|w(?:[aou]|ai|ei|an|en|ang|eng)|[aoe]|ai|ao|ou|an|en|ang|er)+$/i;

function isOneLetterOff(one: string, other: string): boolean {
  const most = Math.min(one.length, other.length);
  let start = 0;
  while (start < most && one[start] === other[start]) start += 1;
  let end = 0;
  while (end < most - start && one.at(-1 - end) === other.at(-1 - end)) end += 1;
  return Math.max(one.length, other.length) - start - end <= 1;
}

/** Right words that the program would exchange for others. */
const CONFUSED = /^(?:it's its|there their|new knew|peking beijing)$/;

/**
 * What the grammar program finds fault with and a teacher doesn't: names, dishes, "OK", "favourite", "hot pot". Nothing
 * discourages more than a right sentence that is corrected.
 */
export function isFalseAlarm(said: string, better: string, before: string): boolean {
  const [word, other] = [said.toLowerCase().replace('’', "'"), better.toLowerCase()];
  if (/^ok$|^so so$/.test(word) || word.replace(/\s/g, '') === other || CONFUSED.test(`${word} ${other}`)) return true;
  if (SPELLINGS.some(([british, american]) => word.replace(british, american) === other)) return true;
  // "Are we friends?"
  if (/\b(?:are|were) (?:we|you|they) $/i.test(before) && word === `${other}s`) return true;
  const isCapital = /^[A-Z]/.test(said);
  return PINYIN.test(word)
    ? isCapital || !isOneLetterOff(word, other)
    : isCapital && (before !== '' || /^[A-Z]{2,}$/.test(said));
}
