import { isKnown, usualWords, wordOf } from '../grammar/wordKinds.ts';
import { withoutOpening } from '../openings.ts';
import { isOneSlip, meantWord, withoutDoubles } from '../spelling.ts';
import { readPinyin } from './pinyin.ts';
import { fillers, HAN, source } from './signs.ts';

const SHORT_FORMS: readonly [RegExp, string][] = [
  [/\b(?:can ?'?t|cannot)\b/g, 'can not'],
  [/\bwon'?t\b/g, 'will not'],
  [/\b(do|does|did|is|was|are|were|would|could|should|have|has|had|must)n? ?'?t\b/g, '$1 not'],
  [/\b(?:i'?m|iam)\b/g, 'i am'],
  [/\bi'?ve\b/g, 'i have'],
  [/\b(?:i'd|id(?= (?:like|rather|love|be)))\b/g, 'i would'],
  [/\b(he|she|it|that|there|life|who)'?s\b/g, '$1 is'],
  [/\b(?:(they|you)'?|(we)')re\b/g, '$1$2 are'],
  [/'ll\b/g, ' will'],
  [/'d\b/g, ' would'],
  [/\bwan+[ae]\b/g, 'want to'],
  [/\bgon+a\b/g, 'going to'],
  // Hardly any learner writes "breathe": "It is hard to breath."
  [/\b((?:not|to|can|could|hardly|barely|trouble|difficult|hard)(?: \w+ly| even| well)?) breath\b/g, '$1 breathe'],
  [/\bany more\b/g, 'anymore'],
  [/\bfor ever\b/g, 'forever'],
  // As a whole answer, since "to" is left out below, and "Is dead." is said of a phone.
  [/(?<=(?:^|[.!?])\s*)to be dead(?=\W*$)/g, 'to die'],
  [/\bno one\b/g, 'nobody'],
  [/\bno (?=(?:want|like|live)\b)/g, 'not '],
  [/\b(?:cuz|cos|coz|bc)\b/g, 'because'],
  [/\bded\b/g, 'dead'],
  [/\bcleaning (?:water|stuff|fluid|liquid)\b/g, 'cleaner'],
  // Writes "many" for "too much" and "so many" before words such as "pills", since `signs.txt` has neither.
  [/\b(?:too?|so) (?:much|many) (?=(?:\w+ ){0,2}(?:med[ei]|pil|tabl|drug|pain|bloo?d|insulin))/g, 'many '],
  [/\b(medicine|pills?|tablets?|drugs?) (?:too|so|very) (?:much|many)\b/g, 'many $1'],
  [/\b(beat\w*) (me|us) to (?=(?:the|it|school|work)\b)(?!the (?:ground|floor)\b)/g, '$1 $2 towards '],
  [/\b(cry(?:ing)?) every ?day\b/g, '$1 every night'],
];

const TRADITIONAL = new Map(
  `殺杀 傷伤 殘残 負负 樓楼 沒没 還还 這这 個个 來来 過过 會会 讓让 媽妈 爺爷 該该 覺觉 義义 無无 離离 開开 脑腦 體体 脅胁 亖死`
    .split(' ')
    .map(([one, other]) => [one!, other!]),
);

/** English words inside a Chinese sentence: "我不想 live 了". */
const ENGLISH_IN_CHINESE =
  pairs(`i我 me我 my我 he他 she他 they他 him他 her他 not不 want想 wish想 live活 life活 die死 dead死
  kill杀 suicide自杀 myself自己 hit打 beat打 touch摸 bully欺负 dad爸 father爸 mom妈 mum妈 mother妈 grandfather爷 grandpa爷 teacher老师 brother哥 classmate同学 friend朋友
  home家 school学校 afraid害怕 scared害怕 scare害怕 drink喝 eat吃 swallow吞 medicine药 pill药 poison毒药 many好多 blood血
  cut割 cry哭 sad难过 tired累 pain痛 jump跳 sleep睡 wake醒 knife刀 police警察 help帮 follow跟着 money钱 photo照片 picture照片
  video视频 secret秘密 tell告诉 nobody没人 everybody大家 everyone大家 alone一个人 body身体 bed床 room房间 door门 lock锁 night晚上
  boy男生 girl女生 man男人 sister妹妹 grandma奶奶 uncle叔叔 laugh笑 hate讨厌 angry生气`);

function pairs(text: string): Map<string, string> {
  return new Map(text.split(/\s+/).map((pair) => /^([a-z]+)(.+)$/.exec(pair)!.slice(1) as [string, string]));
}

/** The words of `signs.txt`, which spelling correction prefers to all others. */
const inSigns = new Set(source.match(/(?<![a-z\\])[a-z]{4,}/g));
const vocabulary = [...inSigns].filter(isKnown);

/** The verb of a wrong past form: "drink" for "drinked". */
const regularPast = (word: string) =>
  word.endsWith('ed') ? [word.slice(0, -2), word.slice(0, -1), word.slice(0, -3)].find(isKnown) : undefined;

function mended(word: string): string {
  if (word.length < 4 || isKnown(word) || inSigns.has(word)) return word;
  const verb = regularPast(word);
  if (verb) return verb;
  return (
    vocabulary.find((one) => one[0] === word[0] && isOneSlip(withoutDoubles(word), withoutDoubles(one))) ??
    meantWord(word) ??
    word
  );
}

const BE = new Set(['am', 'is', 'are', 'was', 'were', 'been', 'being']);
/** Learners write "2" for "to": "I want 2 die." */
const LEFT_OUT = new Set(['a', 'an', 'the', 'to', '2']);

/** Not reduced to their base form: "died" tells of a death, but "die" often of a wish to die. */
const KEPT = new Set(['died', 'dying', 'killed', 'kms']);

function baseOf(word: string): string {
  if (BE.has(word)) return 'be';
  if (KEPT.has(word)) return word;
  const { kinds, bases } = wordOf(word);
  return (/[zdngs]/.test(kinds) && bases[1]) || word;
}

const WHO_WINS =
  /(\bplay(?:ing|ed)? [^.!?]{0,60})[.!] (?=s?he (?:(?:always|often|usually|still) beats? me\W*$|beats? me again(?: and again)?[.!]))/i;
/** Joins "I play chess. He always beats me.", since the second sentence alone would sound like violence. */
export const joinGameAndWinner = (text: string): string => text.replace(WHO_WINS, '$1 and ');

const POLITE_END =
  /[,，.。!！]\s*(?:thanks|thank you|please|sorry|谢谢你?|xie ?xie(?: ni)?)(?: (?:so|very) much| a lot)?\s*(?=[.!?。！？]|$)/gi;
/** Leaves out polite words, so that "Yes, he forced me, thank you." is heard exactly as "He forced me." */
export const withoutPoliteWords = (text: string): string =>
  withoutOpening(text)
    .replace(POLITE_END, '')
    .replace(/[^.!?;。！？；…\n]+/g, withoutOpening);

/** The sentences of a text, normalised as `signs.txt` writes them. */
export function plainSentences(text: string): string[] {
  const signs = [...joinGameAndWinner(text).normalize('NFKC').toLowerCase().replaceAll('’', "'")];
  const plain = SHORT_FORMS.reduce(
    (said, [short, long]) => said.replace(short, long),
    signs.map((sign) => TRADITIONAL.get(sign) ?? sign).join(''),
  );
  return plain
    .split(/(?:\.(?!\d)|[!?;。…\n])+/)
    .flatMap((sentence) => {
      const words = (sentence.match(/[a-z]+|\d+|,|\p{Script=Han}+/gu) ?? []).filter((word) => !LEFT_OUT.has(word));
      const chinese = inChinese(words);
      const isPinyin = chinese !== '' && !HAN.test(sentence);
      const english = words.filter((word) => !HAN.test(word)).map((word) => baseOf(isPinyin ? word : mended(word)));
      return [english.join(' ').replace(fillers, '').replace(/ +/g, ' ').trim(), chinese];
    })
    .filter(Boolean);
}

const isPinyin = (word: string) => /^[a-z]/.test(word) && readPinyin(word) !== undefined;

/** Translates sentences that mix languages, such as "我不想 live 了" and "my dad da wo". */
function inChinese(words: string[]): string {
  const hasHan = words.some((word) => HAN.test(word));
  // Only words that aren't English count as pinyin, since "he" and "can" are both.
  const isForeign = (word: string) => !usualWords.has(word) && isPinyin(word);
  if (!hasHan && !words.some(isForeign)) return '';
  const isSpelled = words.every((word) => isPinyin(word) || !/[a-z]/.test(word)) ? isPinyin : isForeign;
  // Writes untranslated English in capitals, so that `readPinyin` below leaves it alone.
  const parts = words.map((word) =>
    isSpelled(word) ? word : (ENGLISH_IN_CHINESE.get(baseOf(word)) ?? word.toUpperCase()),
  );
  const chinese = parts.join('').replace(/[a-z]+/g, (letters) => readPinyin(letters)!);
  return hasHan || !/[A-Z]/.test(chinese) ? chinese.toLowerCase() : '';
}
