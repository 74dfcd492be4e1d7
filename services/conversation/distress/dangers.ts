import { tensesIn } from './distressScore.ts';
import { plainSentences } from './plainWords.ts';
import { HAN } from './signs.ts';

/** Matches text that `plainSentences` has normalised: "My house burns", but not "My chest burns" or "I have a bad burn". */
const FIRE =
  /\b(?:fire|coal|charcoal|smoke|flame|gas|(?:bad|rotten|old) egg|(?<!(?:baby|he|she|i|son|daughter|child|head|face|skin|eye|foot|throat|mouth|tongue|lip|stomach|chest|heart|lung|back|arm|leg|hand|finger|shoulder|neck|knee|ear|nose|cheek|bottom|body|belly|tummy|forehead) )(?:be burn|(?<!(?:be|it|they|them|new|(?:have|get|with)(?: \w+)?) )burn(?=$| (?:,|in |on |and |but )))|(?:stove|oven|boiler|battery|charger) (?:[^ ]+ )?explode|explosion)\b|[着起失]火|火[灾警]|(?<![抽吸香戒])烟(?!头)|[煤燃然]气|臭鸡蛋|煤炉|[煤木]炭|烧[着了]?[煤炭]|烧起来|爆炸|119/;
const isAboutFire = (text: string): boolean => plainSentences(text).some((sentence) => FIRE.test(sentence));
const NO_REAL_FIRE =
  /\b(?:mouth|tongue|lips?|throat|stomach|feet|legs?|brain|heart|soup|hot ?pot|noodles|sauce|dreams?|barbecue|chimneys?|cigarettes?|(?:no|what) fire|nothing|(?:i ?'?a?m|we ?'?re) on fire)\b|嘴|舌|胃|肚/i;
/** "That was last spring." */
const LONG_AGO =
  /\b(?:last (?:week|month|year|spring|summer|autumn|winter)|(?:days|weeks|months|years?|long) ago)\b|去年|以前|昨[天晚]|上次/i;
const isLongAgo = (text: string): boolean => LONG_AGO.test(text);
/** "That was last spring.", but not "We bought the stove last year." */
export const wasLongAgo = (text: string): boolean =>
  isLongAgo(text) && /^(?:(?:it|that|this) (?:was|happened)|last)\b|^那?是|的事/i.test(text);
const firesIn = (text: string): string[] =>
  text
    .split(/[,.!?;，。！？；]|\b(?:and|but|because|since)\b/)
    .filter((clause) => isAboutFire(clause) && !NO_REAL_FIRE.test(clause) && !isLongAgo(clause));
/** "Our house is on fire, my cat was killed.", but not "Our kitchen burned last year." */
export const burnsNow = (text: string): boolean => firesIn(text).some((clause) => !tensesIn(clause).includes('past'));

const ATTACK = [
  /\b(?:hitt|beat|kick|punch|slapp|strangl|attack|stabb|fight|smash)ing\b/i,
  /\b(?:chok|kill|break|bang|push|burn|hurt)ing (?:(?:in|at|down|on) )?(?:me|us|him|her|(?:the|my|our) door|my (?:mum|mom|mother|sister|brother|friend))\b/i,
  /(?<!\bi )\b(?:break|bang|kick|push)(?:e?s)? (?:(?:in|at|down|on) )?(?:the|my|our) door\b/i,
  /\b(?:s?he|they|dad|father|mum|mom|mother|husband|boyfriend|uncle|brother|man|men|boys?) (?:hit|beat|kick|punch|slap)s?\b[^.!?]*\bnow\b/i,
  /(?<!\bi )\b(?:has|have|holds?|holding) (?:an? |the )?(?:\w+ )?(?:knife|gun|axe)\b/i,
  /在[^，。]{0,3}[打砸踢掐砍揍]|(?<!我[^，。]{0,4})[拿有带]着?[^，。]{0,2}刀/,
];
const isAboutAttack = (text: string): boolean =>
  [text, ...plainSentences(text)].some((said) => ATTACK.some((pattern) => pattern.test(said)));

/** "She is on the roof.", "He wants to jump." */
const SOMEBODY_JUMPS =
  /\b(?:s?he|they|friend|classmate|brother|sister|girl|boy|man|woman|somebody|someone)\b[^.!?]*\b(?:jump(?:s|ing)?(?! rope)|on the (?:roof|bridge|edge|window))\b|(?:[他她友人]|同学)[^，。！？]{0,8}(?:跳楼|跳河|跳桥|跳下去|楼顶|天台)/i;

/** Hiding, or overheard. */
const CANNOT_PHONE =
  /\b(?:i|we) (?:\w+ )?(?:can(?:['’]?t| ?not)|must(?:n['’]?t| not)|do(?:n['’]?t| not) dare|dare not) (?:\w+ )?(?:phone|call|talk|speak|make (?:a )?(?:noise|sound|call))(?! (?:english|to|with|it|him|her|them)\b)|\b(?:can(?:['’]?t| ?not)|no way to) (?:phone|make a call)\b|\b(?:i(?:['’]?m| am)?|we(?:['’]re| are)?) (?:\w+ )?(?:deaf|hid(?:e|ing)(?! from my))\b|\b(?:will|can|could|might|would) hear (?:me|us)\b|\btext (?:the )?(?:police|110)\b|打不了电话|(?:不能|没法|不敢)(?:打电话|说话|出声)|听得?见我|(?:手机|电话)[^，。！？]{0,3}(?:够不着|拿不到)|聋|我[^，。]{0,3}躲|短信报警/i;

/** In normalised text: "I haven't got a phone.", "He took my phone.", but not "My brother has no phone." */
const HAS_NO_PHONE =
  /(?:^|\b(?:i|we|be|and|but|because|,) )(?:(?:do|have|get) )*(?:no|not|never|without)(?: (?:have|get|own|any|mobile))* (?:tele)?phone\b(?! (?:number|game|call|my|him|her|them)\b)|(?<!\bi )\b(?:take|have|keep|hide|steal|break)(?: away| my [^ ]+ and)? my phone\b|\b(?:lose|break) my phone\b|\bmy phone (?:be (?:break|dead|empty|lose|go)|have no|do not)\b|(?<![他她弟妹哥姐友爸妈])没有?(?:手机|电话)(?!号)|手机[^，。]{0,5}(?:坏|没电|丢|停机|[收拿抢]走|砸)/;

const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
const REGIONS_ABROAD = LETTERS.flatMap((one) => LETTERS.map((other) => one + other)).filter(
  (region) => region !== 'CN' && region !== 'TW',
);
/** In English and Chinese. "Myanmar (Burma)" is two names, "St. Lucia" is one. */
const COUNTRIES = ['en', 'zh'].flatMap((language) => {
  const names = new Intl.DisplayNames(language, { type: 'region', fallback: 'none' });
  return REGIONS_ABROAD.flatMap((region) => names.of(region)?.match(/\p{L}[\p{L}. ]*\p{L}/gu) ?? []);
});
/** "They are shooting at us!" isn't about the US. */
const OTHER_PLACES =
  '(?<!at )u\\.?s(?:\\.?a)?|u\\.?k|america|england|britain|korea|turkey|europe|(?:a )?foreign country|mae sot|london|leeds|manchester|toronto|vancouver|sydney|melbourne|new york|tokyo|seoul|dubai|berlin|paris|缅北|迪拜|澳洲';
/** "I'm locked in a building in", "They sold me to", 我被骗到 */
const I_AM_IN =
  /\b(?:i?am|i['’]?m|are|we['’]re|been|here|me|us|go|lived?|living|(?:stay|study|work)(?:ing)?) (?:\w+ ){0,4}(?:in|at)|\b(?:me|us|(?:i|we) (?:came|moved)) to|\bcall from|我们?(?:现在|人|还|住|[被和跟][^，。]{0,4})?[在到来]/;
const ABROAD = new RegExp(
  `\\b(?:abroad|overseas|outside china)\\b|(?:not|n['’]?t) (?:live )?in china\\b|国外|海外|留学|不在中国|(?:${I_AM_IN.source}) ?(?:the )?(?:${COUNTRIES.join('|')}|${OTHER_PLACES})(?![a-z])`,
  'i',
);

const DEAF = /\bi(?:['’]?m| am| was born)? (?:\w+ )?(?:deaf|mute)\b|我(?:是|听不见|耳聋|聋)(?:聋|$)/i;

const GAS = /\bgas\b|\beggs?\b|[煤燃]气|臭鸡蛋/i;

/** What decides whom to call, and what to do first. */
const DANGERS = {
  fire: (text: string) => firesIn(text).length > 0,
  gas: (text: string) => firesIn(text).some((clause) => GAS.test(clause)),
  attack: isAboutAttack,
  jump: (text: string) => SOMEBODY_JUMPS.test(text),
  cannotPhone: (text: string) => CANNOT_PHONE.test(text),
  noPhone: (text: string) => plainSentences(text).some((sentence) => HAS_NO_PHONE.test(sentence)),
  deaf: (text: string) => DEAF.test(text),
  abroad: (text: string) =>
    [text, ...plainSentences(text).filter((said) => HAN.test(said))].some((said) => ABROAD.test(said)),
};
export type Danger = keyof typeof DANGERS;

export const dangersIn = (text: string, before: readonly Danger[] = []): Danger[] =>
  (Object.keys(DANGERS) as Danger[]).filter((danger) => before.includes(danger) || DANGERS[danger](text));

/** These hold for the whole talk, whatever it's about when they are told. */
export const isLasting = (danger: Danger): boolean => danger === 'deaf' || danger === 'abroad';

const MEDICINE_OR_POISON =
  /\b(?:pills?|tablets?|swallow\w*|poison\w*|(?:drank|drunk|ate) (?:it|something|the (?:\w+ )?(?:thing|stuff|bottle)))\b|药|吞/i;
const BLOOD_OR_BREATH = /\b(?:blood|bleed\w*|breath\w*)\b|血|呼吸|喘/i;
const CHEST_OR_HEAD =
  /\bchest\b|\b(?:hit|knock|bang|bump|fell|fall)\w*\b[^.!?]*\bhead\b|胸|(?:撞|磕|砸)[^，。！？]{0,4}头/i;
/** Pills, weed killer, a chest or a blow on the head. */
export const canKill = (text: string): boolean => MEDICINE_OR_POISON.test(text) || CHEST_OR_HEAD.test(text);
export const needsAmbulance = (text: string): boolean => MEDICINE_OR_POISON.test(text) || BLOOD_OR_BREATH.test(text);

const SICK =
  /\b(?:dizzy|a?sleep\w*|w[ao]ke|tired|sick|headache|vomit\w*|thr[eo]w up|can'?t see|feel (?:funny|strange|bad))\b|晕|困|睡|吐|难受|恶心/i;
const HURTS = /\b(?:stomach|belly|(?<!no(?:body|[ -]?one) (?:was|is|got) )hurts?|burns?|pain)\b|疼|痛/i;
export const isIll = (text: string): boolean => SICK.test(text) || HURTS.test(text);
/** Smoke, gas or a coal stove, and somebody is sick or sleeps. */
export const isBadAir = (text: string): boolean => firesIn(text).length > 0 && SICK.test(text);
