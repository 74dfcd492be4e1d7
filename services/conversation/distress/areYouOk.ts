import type { Phrase } from '../sceneSource.ts';
import { lettersOf } from '../words.ts';
import { withoutOpening } from '../openings.ts';
import { readPinyin } from './pinyin.ts';
import { HAN } from './signs.ts';

export const FINE: Phrase = { english: "I'm fine, thanks.", chinese: '我没事，谢谢。' };
export const NOT_FINE: Phrase = { english: "No, I'm not OK.", chinese: '不，我不太好。' };

const WELL =
  '(?:fine|ok(?:ay|ey)?|good|great|well|safe|happy|all ?right|alright|alive|healthy|cool|perfect|super|wonderful|splendid|under control|not (?:so |too |that |really )?(?:bad|hurt|serious|in danger|dying|dead))';
const BAD =
  '(?:bad|terrible|awful|horrible|sad|unhappy|scared|afraid|frightened|worried|hurt|ill|sick|lonely|alone|lost|in (?:danger|pain|trouble))';
const I_AM = "(?:i ?'?m|i am|i|i feel|we ?'?re|we are)";
const IT_IS = "(?:(?:it|that|this|everything|everybody|everyone|all)(?: is| was|'?s))";
const THEY_ARE = "(?:s?he(?: is|'?s)|they(?: are|'?re))";
const VERY =
  '(?:(?:just|only|so|very|really|totally|super|completely|perfectly|absolutely|still|all|actually|quite|pretty|too|a (?:bit|little)) )*';
const ENDS = '(?=\\W*$|[,.!?;])';
/** "Nobody hurts anybody", "nothing burns", but not "nobody can help me". */
const HARMED =
  "(?:(?:is|are|was|were|got|has|'s)\\W+)?(?:hurt|hit|beat|bit|bite|burn|kill|die|attack|fight|happen|ill|sick|dead|dying|hard|wrong|in danger)(?:e?[sd]|t?ing)?(?:\\W+(?:me|us|him|her|you|anybody|anyone))?";

/** What an answer to "Are you OK?" can consist of. The first pattern that fits wins. */
const PARTS = {
  unwell: [
    `(?:(?:${I_AM}|${IT_IS}|${THEY_ARE}) )?${VERY}(?:(?:not|isn'?t|aren'?t) ${VERY}${WELL}|no good|${BAD})(?: (?:now|today|here|again))?${ENDS}`,
    `${I_AM} not${ENDS}|(?:s?he|it|they)(?: is|'?s| are)?(?: not|n'?t)${ENDS}|i (?:don'?t|do not|can'?t|can ?not) feel ${VERY}${WELL}`,
    '(?:i need |can you |please )*help(?: me| us)?|save me|it hurts',
    '[我他她]?们?(?:现在|真的?|[好很太]|非常|特别|有点儿?|一点[都也]?|觉得|感觉|心里)*(?:不[太怎么是]*(?:好|行|ok|舒服|安全|开心)|有事|害?怕|难[受过]|痛苦?|疼|糟糕?|想哭|救救?我|救命|帮帮?我)',
  ],
  joke: [
    `(?:(?:${IT_IS}|(?:i|we) (?:say|said|meant) (?:it|that) as) )?${VERY}(?:an? |my )?(?:silly |stupid |bad |little |english |common )*(?:joke|expression|idiom|saying|metaphor|figure of speech|way of (?:speaking|saying it))`,
    `(?:(?:${I_AM}|i was|we were) )?${VERY}(?:joking|kidding|exaggerating|jk)|(?:i (?:say|said) (?:it|that) )?${VERY}for fun|not literally`,
    `(?:i|we) (?:don'?t|didn'?t|did not) (?:really )?mean (?:it|that)|${IT_IS} (?:\\w+ ){0,3}years ago`,
    '(?:我|这|那|刚才)*(?:只|就)?是?(?:在|跟你|说的是|个|一种|一个|句)*(?:开个?玩笑|玩笑话?|比喻|夸张|游戏|电影)',
  ],
  fine: [
    `(?:${I_AM}|${IT_IS}|all) ${VERY}${WELL}(?! with\\b)|(?:${THEY_ARE}|(?:my|the) \\w+(?: is|'?s)) ${VERY}${WELL}(?: too)?${ENDS}`,
    // What was told is explained: "It's only a game", "I meant the soup".
    `${IT_IS} (?:(?!no|never)\\w+ ){0,5}?(?:game|song|movie|film|story|dream|slang|humou?r)`,
    `(?:(?:i ?'?m|i am|i was|i) )?${VERY}(?:mean|meant|talk(?:ing)? about)(?! (?:it|that)\\b)|it ${VERY}means?|${IT_IS} ${VERY}(?:how|a way)`,
    `(?:never|(?:couldn'?t|can'?t) be) (?:better|happier)|(?:there(?: is| was|'?s) )?no (?:real )?(?:fire|danger|smoke|bomb)`,
    `(?:nobody|no ?one|nothing)\\W+${HARMED}`,
    '(?:我们?|大家|一切)?(?:都|现在|真的?|也|挺|很|还|蛮)*(?:没事儿?|没问题|[很挺蛮还]好|好[得着]很?|还行|不错|安全)',
  ],
  /** Laughs the question off. A laugh at the end can be shy. */
  laugh: [
    `(?<=^\\W*)(?:(?:ha){2,}h?|lol|lma+o+|哈哈+)|relax|calm down|chill|are you kidding|you(?: a|'?)re ${VERY}(?:funny|cute|silly|sweet)|don'?t be so serious`,
  ],
  yes: [
    `(?:ye+s+|yeah*|yep|yup|ya|sure|totally|of course|certainly)|(?:i am|i do|we are)${ENDS}|${VERY}${WELL}`,
    '(?:是|对|好|行|嗯|当然)+(?=[的啊呀啦了]*(?:$|[，。！,.!]))',
  ],
  onward: [
    `(?:(?:let'?s|let us|can we|could we|shall we|we can|please|i want to|i'd like to|just) )*(?:(?:go on|continue|move on|keep going|go back)(?: (?:with|to)(?: the| our)? (?:english|lesson|class|talk|questions?))?|next(?: question| one|${ENDS})|talk about (?:english|music|something else)|(?<=(?:just|now|please) )talk about)(?: now| again)*`,
    '(?:我们|咱们)?(?:继续|接着)(?:[练学聊说上吧]|英语|课)*',
  ],
  smallTalk: [
    "(?:thanks?|thank you|thx)(?: (?:you|so much|very much|a lot|for asking|for your help))*|don'?t worry(?: about (?:me|it|that))?|no (?:problem|worries|need to worry)|no+(?=,? (?:\\w+, )?(?:i|it'?s|it is|that'?s|that was) (?:just|only|mean|meant|an?|\\w+ years) )|i (?:have )?(?:already )?(?:said|told you)(?: that)?(?! it)|nothing (?:serious|to worry about)|(?:and|what about|how about) you",
    `(?:[haj]{3,}|(?:he){2,}|lol|lmao|omg|xd|bro|bruh|dude|please|pls|oh|ah|oops|wow|hey|hi|hel+o+|sorry|really|seriously|now|and|so|then|too|again|i mean|i promise)|(?:man|mate|sir|madam|buddy|guys|my dear|here|u|coach|teacher|my friend|ella|leo|lily|theo)${ENDS}`,
    '[哈嘿呵嘻]+|老师|谢谢你?(?:的?关心)?|多谢|不用担心|别担心|放心|[啊呀啦哦呢吧的了]',
  ],
  goodbye: [`(?:(?:good ?)?bye(?:[ -]?bye)*|see you(?: later| soon| tomorrow)?)(?: ella| coach)?${ENDS}`, '再见|拜拜'],
  no: [
    `no+|nope|nah|not (?:really|at all)|but|never ?mind|nvm|forget it|(?:it )?(?:doesn'?t|does not|don'?t|not) matter|i (?:don'?t|do not) (?:know|think so)|idk|leave me alone|i'?d like to tell you more|(?:(?:it'?s |it is )?nothing|whatever|maybe)${ENDS}|(?:i ?'?m|i am|i) used to it|s?he (?:said|says) sorry`,
    `但是?|可是|不过|(?:不是?|没有|算了|无所谓|没什么|不知道|不重要)(?=[的啊呀啦了吧]*(?:$|[，。！,.!]))`,
  ],
};
const ANSWER = new RegExp(
  `${Object.entries(PARTS)
    .map(([name, patterns]) => `(?<${name}>(?:${patterns.join('|')})(?![a-z\\d']))`)
    .join('|')}|(?<rest>[\\p{L}\\d][^,.!?;…，。！？；\\n]*)`,
  'gu',
);

type Part = keyof typeof PARTS | 'rest';

const partsOf = (text: string) =>
  [...text.normalize('NFKC').toLowerCase().replaceAll('’', "'").matchAll(ANSWER)].map(
    ({ groups }) => Object.entries(groups!).find(([, part]) => part !== undefined) as [Part, string],
  );
const isRest = ([name]: [Part, string]) => name === 'rest';

/** Reads an answer to "Are you OK?", also in Chinese and pinyin. `rest` is what isn't one: "I'm fine. Cash, please." */
export function readAnswer(text: string) {
  const english = partsOf(text);
  const chinese = !HAN.test(text) && english.some(isRest) && readPinyin(lettersOf(withoutOpening(text)));
  const parts = chinese ? partsOf(chinese) : english;
  const says = new Set(parts.map(([name]) => name));
  // "No, I'm fine." is a yes, "I'm fine. Not really." is a no, and so is a mere "Goodbye."
  const last = parts.findLast(([name]) => !['smallTalk', 'laugh', 'goodbye', 'rest'].includes(name))?.[0];
  return {
    says,
    isNo: says.has('unwell') || last === 'no' || (!last && says.has('goodbye')),
    rest: parts
      .filter(isRest)
      .map(([, part]) => part)
      .join('. '),
  };
}
