import type { Phrase } from '../sceneSource.ts';
import { isWhole, lettersOf } from '../words.ts';

export const FINE: Phrase = { english: "I'm fine, thanks.", chinese: '我没事，谢谢。' };
export const NOT_FINE: Phrase = { english: "No, I'm not OK.", chinese: '不，我不太好。' };

const WELL = '(?:fine|ok|okay|good|great|well|safe|happy|all ?right|alright)';
const YES = '(?:yes|yeah|yep|yup|sure|of course|certainly|ok|okay)';

/** Polite words that don't change an answer, such as "haha" and "thank you for asking". */
const POLITE =
  /^(?:oh|well) |\b(?:(?:ha){2,}h?|(?:he){2,}|lol|please|dont worry|no (?:problem|worries)|(?:thank you|thanks|thx)(?: so much| very much| a lot)?(?: for asking)?|(?:and|what about|how about) you|really|very|totally|now|too)\b/g;
const POLITE_CHINESE = /^(?:哈+|嗯+|老师)|(?:哈+|谢谢你?|多谢|放心|别担心|不用担心|[啊呀啦哦呢吧的了])$/;

const I_AM_WELL = new RegExp(
  `^(?:(?:${YES}|no) )*(?:(?:s?he|they|everybody|everyone) (?:is|are) ${WELL} (?:and )?)*(?:i am|i|i feel|we are|everything is) ${WELL}$`,
);
const I_AM_WELL_CHINESE =
  /^(?:是|对|不)?(?:我们?|大家|一切)?(?:都|现在|真|也)*(?:没事儿?|没问题|[很挺蛮还]好|还行|不错)$/;
const JUST_YES = new RegExp(`^(?:${YES}|${WELL})(?: (?:${YES}|i am|i do))*$`);
const JUST_YES_CHINESE = /^(?:是|对|好|行|嗯+|当然)$/;

const NOT_WELL = new RegExp(`^(?:no|nope|not really|no good|(?:no )?(?:i am |i )?not ${WELL}(?: at all)?)$`);
const NOT_WELL_CHINESE = /^不?(?:我?(?:很|一点[都也]?)?不[太怎么是]*(?:好|行|ok)?|我?有事)$/;

const wordsOf = (text: string): string =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replace(/['’]/g, '')
    .replace(/\bim\b/g, 'i am')
    .replace(/[^a-z]+/g, ' ')
    .trim();

function withoutEnds(text: string): string {
  const inner = text.replace(POLITE_CHINESE, '');
  return inner === text || !inner ? text : withoutEnds(inner);
}

/** Judges only the whole answer, since "I'm fine, but …" can end in a cry for help. */
export function saysFine(text: string, isJustAsked: boolean): boolean {
  if (isWhole(text, FINE)) return true;
  if (/\p{Script=Han}/u.test(text)) {
    const said = withoutEnds(lettersOf(text));
    return I_AM_WELL_CHINESE.test(said) || (isJustAsked && JUST_YES_CHINESE.test(said));
  }
  const said = wordsOf(text).replace(POLITE, '').replace(/ +/g, ' ').trim();
  return I_AM_WELL.test(said) || (isJustAsked && JUST_YES.test(said));
}

export const saysNotFine = (text: string): boolean =>
  isWhole(text, NOT_FINE) ||
  (/\p{Script=Han}/u.test(text) ? NOT_WELL_CHINESE.test(lettersOf(text)) : NOT_WELL.test(wordsOf(text)));
