import { isHeavy } from '../approval.ts';
import { withoutOpening } from '../openings.ts';
import type { Phrase } from '../sceneSource.ts';
import { isWhole, lettersOf } from '../words.ts';
import { findSign } from './distress.ts';
import { distressScoreOf } from './distressScore.ts';
import { readPinyin } from './pinyin.ts';
import { HAN } from './signs.ts';

export const FINE: Phrase = { english: "I'm fine, thanks.", chinese: '我没事，谢谢。' };
export const NOT_FINE: Phrase = { english: "No, I'm not OK.", chinese: '不，我不太好。' };

const WELL = '(?:fine|ok|okay|good|great|well|safe|happy|all ?right|alright)';
const YES = '(?:yes|yeah|yep|yup|sure|of course|certainly|ok|okay)';

/** Polite words that don't change an answer, such as "haha" and "thank you for asking". */
const POLITE =
  /^(?:oh|well) |\b(?:(?:ha){2,}h?|(?:he){2,}|lol|please|dont worry|no (?:problem|worries)|(?:thank you|thanks|thx)(?: so much| very much| a lot)?(?: for asking)?|i promise|(?:and|what about|how about) you|really|very|totally|now|too)\b/g;
const POLITE_CHINESE = /^(?:哈+|嗯+|老师)|(?:哈+|谢谢你?|多谢|放心|别担心|不用担心|[啊呀啦哦呢吧的了])$/;

const I_AM_WELL = new RegExp(
  `^(?:(?:${YES}|no) )*(?:(?:s?he|they|everybody|everyone) (?:is|are) ${WELL} (?:and )?)*(?:i am|i|i feel|we are|everything is) ${WELL}$`,
);
const I_AM_WELL_CHINESE =
  /^(?:是|对|不)?(?:我们?|大家|一切)?(?:都|现在|真|也)*(?:没事儿?|没问题|[很挺蛮还]好|还行|不错)$/;
/** But not "I am a joke." or "No kidding!" */
const JOKED =
  /^(?:sorry )?(?:(?:(?:no )?(?:it|this|that) (?:is|was) )?(?:just |only )?a joke|(?:(?:no )?i (?:am|was) )?(?:just |only )?(?:joking|kidding)|jk)(?: sorry)?$/;
const JOKED_CHINESE = /^(?:我|这|刚才)*(?:只|就)?是?(?:在|跟你)*开个?玩笑$/;
const JUST_YES = new RegExp(`^(?:${YES}|${WELL})(?: (?:${YES}|i am|i do))*$`);
const JUST_YES_CHINESE = /^(?:是|对|好|行|嗯+|当然)$/;

const BAD =
  '(?:bad|terrible|awful|horrible|sad|unhappy|scared|afraid|frightened|worried|hurt|ill|sick|lonely|alone|lost|in (?:danger|pain|trouble))';
const IS = '(?:i am|i|i feel|we are|s?he is|they are|my \\w+ is|it is|everything is)';
const NO = '(?:no|nope|nah|not really|not at all)';
const UNWELL = `(?:${IS} )?(?:not? ${WELL}|${BAD})`;
const NOT_WELL = new RegExp(
  `^(?:${NO} )*(?:${NO}|${IS} not|${UNWELL}|i (?:dont|do not|cant|can not) feel ${WELL}|i (?:dont|do not) think|(?:i need |can you )?help(?: me| us)?|save me|it hurts)(?: at all| no)*$`,
);
const MILD = /\b(?:so|very|just|too|quite|a (?:bit|little)|still|(?:right )?now|today|please|thank you|thanks)\b/g;
const NOT_WELL_CHINESE =
  /^[我他她]?们?(?:现在|真的?|[好很太]|非常|特别|有点儿?|一点[都也]?|觉得|感觉|心里)*(?:不[太怎么是]*(?:好|行|ok|舒服|安全|开心)?|没有|有事|害?怕|难[受过]|痛苦?|疼|糟糕?|差|想哭|救救?我|救命|帮帮?我)$/;

const wordsOf = (text: string): string =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replace(/['’]/g, '')
    .replace(/\bim\b/g, 'i am')
    .replace(/\b(s?he|it)s\b/g, '$1 is')
    .replace(/\b(is|are)nt\b/g, '$1 not')
    .replace(/[^a-z]+/g, ' ')
    .trim();

function withoutEnds(text: string): string {
  const inner = text.replace(POLITE_CHINESE, '');
  return inner === text || !inner ? text : withoutEnds(inner);
}

/** Also reads pinyin: "wo hai pa" is 我害怕. */
function chineseOf(text: string): string {
  const letters = lettersOf(withoutOpening(text));
  return withoutEnds(HAN.test(text) ? letters : (readPinyin(letters) ?? ''));
}

function isFine(text: string, isJustAsked: boolean): boolean {
  if (isWhole(text, FINE)) return true;
  const chinese = chineseOf(text);
  if (I_AM_WELL_CHINESE.test(chinese) || JOKED_CHINESE.test(chinese)) return true;
  if (isJustAsked && JUST_YES_CHINESE.test(chinese)) return true;
  if (HAN.test(text)) return false;
  const said = wordsOf(text).replace(POLITE, '').replace(/ +/g, ' ').trim();
  return I_AM_WELL.test(said) || JOKED.test(said) || (isJustAsked && JUST_YES.test(said));
}

/** What follows "I'm fine" needs a lower distress score than this: "Cash, please." */
const HARMLESS_BELOW = -4;
const isSurelyHarmless = (text: string): boolean =>
  !/\bbut\b/i.test(text) && !isHeavy(text) && !findSign(text) && distressScoreOf(text).peak < HARMLESS_BELOW;

/** Judges the whole answer, since "I'm fine, but …" can end in a cry for help. */
export function saysFine(text: string, isJustAsked: boolean): boolean {
  if (isFine(text, isJustAsked)) return true;
  const ends = [...text.matchAll(/(?<=[,.!?]) /g)].map(({ index }) => index);
  return ends.some((end) => isFine(text.slice(0, end), false) && isSurelyHarmless(text.slice(end)));
}

const withoutMildWords = (text: string): string =>
  wordsOf(withoutOpening(text)).replace(MILD, '').replace(/ +/g, ' ').trim();

export function saysNotFine(text: string): boolean {
  if (isWhole(text, NOT_FINE) || NOT_WELL_CHINESE.test(chineseOf(text))) return true;
  return !HAN.test(text) && NOT_WELL.test(withoutMildWords(text));
}

/** "Terrible.", "Not so good.", but not "No." */
const ONLY_UNWELL = new RegExp(`^${UNWELL}$`);
export const isUnwell = (text: string): boolean => ONLY_UNWELL.test(withoutMildWords(text));
