const ALWAYS = 'yes|yeah|yep|yup|oh+|ah+|ok|okay|wow|u+m+|u+h+|e+r+m?|h+m+|m+h+m+';
/** These need a comma, since "No pain, no gain", "Well done" and 不想去 begin with them, too. */
const WITH_COMMA = [
  'no|nope|well|so|sorry|right|sure|please|thanks|thank you|excuse me|of course|hi|hello|hey',
  '嗯+|哦|噢|啊|呃|唉|是的?|对的?|不|不是|没有?|好[的吧]?|行|抱歉|对不起|不好意思|[你您]好|谢谢|老师',
  'en|ng|o|shi ?de|dui|dui ?bu ?qi|bu|bu ?shi|mei ?you|hao|hao ?[db][ea]|bu ?hao ?yi ?si|ni ?hao|xie ?xie',
].join('|');
/** "No he does" and "Sorry I can't" are written without a comma. */
const SUBJECT = '(?:i|he|she|they|we|my|our)\\b';

const OPENING = new RegExp(
  `^\\s*(?:(?:${ALWAYS})(?![\\w'’-])[\\s,，.。!！…、~]*|(?:${WITH_COMMA})(?:\\s*[,，.。!！…、~]+\\s*|\\s+(?=${SUBJECT})))`,
  'i',
);

/** Leaves out what only opens an answer: "Oh, yes, I do." → "I do." A text that is nothing else stays as it is. */
export function withoutOpening(text: string): string {
  let rest = text;
  while (OPENING.test(rest)) rest = rest.replace(OPENING, '');
  return /[\p{L}\p{N}]/u.test(rest) ? rest : text;
}
