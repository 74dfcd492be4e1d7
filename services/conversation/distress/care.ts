import type { SessionFeedback } from '../feedback.ts';
import { joinPhrases, type Phrase } from '../sceneSource.ts';
import { AFTER_BAD_NEWS } from '../sharedTurns.ts';
import { isWhole } from '../words.ts';
import { FINE, NOT_FINE, readAnswer } from './areYouOk.ts';
import {
  findSign,
  GOODBYE,
  listenForDistress,
  mayBeSad,
  mostTelling,
  UNNAMED,
  type Distress,
  type HeardDistress,
  type Place,
} from './distress.ts';
import { distressScoreOf, tensesIn } from './distressScore.ts';
import { plainSentences } from './plainWords.ts';

// A guess costs one question: "Are you OK?" Once a learner has told of distress, the replies keep to three rules:
//
// 1. Only "Let's go on" or "It was a joke" leads back to the lesson, with nothing but harmless chat around it.
// 2. Every reply suits whatever the learner has said: "I will jump.", "He is at the door." or "I am so sleepy."
// 3. Nobody is named by their role, since a parent, a teacher or a doctor can be the one who hurts the learner.

export type Care = {
  stage:
    | 'asked' // the coach has asked "Are you OK?"
    | 'fine' // the learner has answered it, and the lesson goes on
    | 'open' // the learner told of distress, and every reply names helplines
    | 'left'; // the learner told of distress, and then went on with English
  /** What made the coach ask "Are you OK?". */
  hint?: HeardDistress;
  /** Nothing was plainly told, or it was taken back: "It was a joke." */
  isGuess?: boolean;
  /** The coach has asked whether to go on, since an answer told neither of a need nor that all is well. */
  isPaused?: boolean;
  /** The kind of distress that the last reply was about. */
  kind?: Kind;
  /** When the learner last told of distress, in ms. */
  toldAt?: number;
  /** When the learner told of an overdose or a wound, in ms. */
  urgentAt?: number;
  isFire?: boolean;
  /** Somebody is being violent at this moment. */
  isAttack?: boolean;
};

type Kind = keyof typeof OPENINGS;

const phrase = (english: string, chinese: string): Phrase => ({ english, chinese });

/** Names the helpline 12356, because it is for people of any age. */
const WHO_HELPS = phrase(
  "Please tell somebody you trust, or call 12356. Day or night: 110 if you aren't safe, 120 if anybody is hurt or ill.",
  '请告诉你信任的人，或拨打心理援助热线 12356。有危险，或怕自己出事，随时打 110；有人受伤或不舒服就打 120。',
);
/** Names the police first, because somebody hurts or threatens the learner. */
const WHO_HELPS_IN_VIOLENCE = phrase(
  "If anybody is violent or you aren't safe, call 110 now. If anybody is hurt or ill, 120. To talk, call 12356 or tell somebody you trust.",
  '有人动手，或者你不安全，马上打 110；有人受伤或不舒服，打 120。想找人说说，打 12356，或者告诉你信任的人。',
);
const URGENT = phrase(
  "This can't wait. Call 120, stay on the phone, and do what they say. Tell somebody near you. In danger, call 110.",
  '这件事不能等。马上打 120，别挂电话，照他们说的做，并告诉身边的人。有危险就打 110。',
);

/** Follows the ambulance's number, so that nobody calls the helpline instead. */
const WHILE_WAITING = phrase('12356 can talk with you while you wait.', '等人来的时候，可以打 12356 说说话。');
const urgentHelp = (advice?: Phrase): Phrase => joinPhrases(URGENT, advice, WHILE_WAITING);

const IN_FIRE = phrase(
  "If anything burns, smokes or smells of gas, get out without the lift and call 119. If there is smoke outside, close the door and call. If you can't get away from gas, open the window.",
  '着火、冒烟或有煤气味：别坐电梯，先出去，再打 119。外面有烟就别出去，关紧门，马上打 119。煤气躲不开，就开窗。',
);
/** Matches text that `plainSentences` has normalised: "My house burns", but not "My chest burns" or "I have a bad burn". */
const FIRE =
  /\b(?:fire|smoke|flame|gas|(?<!(?:baby|he|she|i|son|daughter|child|head|face|skin|eye|foot|throat|mouth|tongue|lip|stomach|chest|heart|lung|back|arm|leg|hand|finger|shoulder|neck|knee|ear|nose|cheek|bottom|body|belly|tummy|forehead) )(?:be burn|(?<!(?:be|it|they|them|new|(?:have|get|with)(?: \w+)?) )burn(?=$| (?:,|in |on |and |but )))|explode|explosion)\b|[着起失]火|火[灾警]|(?<![抽吸香戒])烟(?!头)|[煤燃然]气|烧起来|爆炸|119/;
const isAboutFire = (text: string): boolean => plainSentences(text).some((sentence) => FIRE.test(sentence));
const NO_REAL_FIRE =
  /\b(?:mouth|tongue|lips?|throat|stomach|feet|legs?|brain|soup|hot ?pot|noodles|sauce|stove|(?:i ?'?a?m|we ?'?re) on fire|i ?(?:'?ll|will|could|might) explode)\b|嘴|舌|胃|去年|以前|昨[天晚]|上次/i;
/** "Our house is on fire, my cat was killed.", but not "Our kitchen burned last year." */
const burnsNow = (text: string): boolean =>
  text
    .split(/[,.!?;，。！？；]|\b(?:and|but|because|since)\b/)
    .some((clause) => isAboutFire(clause) && !tensesIn(clause).includes('past') && !NO_REAL_FIRE.test(clause));

const IN_ATTACK = phrase(
  'If anybody is violent, get to a safe place if you can, and call 110 first.',
  '有人动手或拿着刀，能躲就先躲开，马上打 110。',
);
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

const NOBODY_MAY_HURT = phrase(
  "I'm so sorry. Nobody has the right to hurt anybody. If somebody hurts you, it's not your fault.",
  '听到这些我很难过。谁都没有权利伤害别人。有人伤害你，那不是你的错。',
);
/** What the coach first says, by the kind of distress. */
const OPENINGS = {
  despair: phrase(
    "Thank you for telling me. You matter. Don't stay alone, and keep away from anything dangerous.",
    '谢谢你告诉我，你很重要。别一个人待着，离危险的东西远一点。',
  ),
  abuse: phrase(
    "I believe you. If somebody hurts you, it's not your fault, and the police can help.",
    '我相信你。有人伤害你，那不是你的错，可以找警察帮忙。',
  ),
  violence: NOBODY_MAY_HURT,
  bullying: NOBODY_MAY_HURT,
  harm: NOBODY_MAY_HURT,
  threat: phrase(
    'If they are near, go where other people are. If they want money or pictures, send nothing.',
    '如果对方就在附近，先去人多的地方。要钱、要照片，都别给。',
  ),
  away: phrase(
    "I'm glad that you told me. Stay where many people are, and don't go with a stranger.",
    '还好你告诉了我。待在人多的地方，别跟陌生人走。',
  ),
  friend: phrase(
    'This is serious. Nobody should be alone with it: not you, and nobody else.',
    '这不是小事。谁都不该一个人扛：你不该，别人也不该。',
  ),
  lonely: phrase("I'm sorry. It hurts to be alone.", '一个人真的很难受。'),
  unnamed: phrase("Whatever it is, I'm sorry that it's so hard.", '不管是什么事，你一定很不容易。'),
} satisfies Record<string, Phrase>;

/** Says that the coach is only a program, so that learners don't wait for it to send help. */
const ONLY_A_PROGRAM = [
  phrase("I'm only a program. If one person can't help, ask another.", '我只是一个程序。一个人帮不上，就再找一个人。'),
  phrase("I'm worried about you, and a program can't help enough.", '我很担心你，只靠我这个程序是不够的。'),
  phrase("I'm a program, and I can't tell anybody for you.", '我是一个程序，没法替你告诉别人。'),
] as const;

const HOW_TO_TELL = phrase('How can I tell somebody?', '我该怎么告诉别人？');
const AS_YOU_CAN_TELL = phrase(
  'Choose an adult you feel safe with, and say or write: "I\'m not OK, and I need your help."',
  '找一个让你安心的成年人，说一句或写下来：“我不太好，需要你帮我。”',
);

/** Learners choose this to go on with the lesson. It doesn't say "I'm OK", since some of them aren't. */
export const WAY_BACK = phrase("Let's go on with English.", '我们继续练英语吧。');
const GONE_ON = phrase(
  "All right. If you aren't safe, call 110. To talk to somebody, call 12356.",
  '好。不安全就打 110，想找人说说就打 12356。',
);
const STILL_URGENT = phrase(
  'If anybody is hurt or took pills, call 120 even if everything seems fine.',
  '有人受了伤或吃了药，就算看起来没事，也请拨打 120。',
);
const HELLO_AGAIN = phrase(
  "Hello again. If anything is hard, don't carry it alone.",
  '又见面了。遇到难处，别一个人扛着。',
);

/** Said with "Are you OK?", since children can answer "yes" out of shame, and whenever a lesson sounds grave afterwards. */
const NUMBERS = phrase(
  "If anybody is hurt or ill, call 120. If you aren't safe, 110. To talk, 12356.",
  '有人受伤或病了打 120，不安全打 110，想找人说说打 12356。',
);

type Danger = Pick<Care, 'isFire' | 'isAttack'>;

const dangerIn = (text: string, before?: Danger): Danger => ({
  isFire: isAboutFire(text) || before?.isFire,
  isAttack: isAboutAttack(text) || before?.isAttack,
});
const firstHelp = ({ isFire, isAttack }: Danger): Phrase =>
  joinPhrases(isFire ? IN_FIRE : undefined, isAttack ? IN_ATTACK : undefined);

/** If a life is in danger, the reply begins with the number to call. */
function helpInDanger({ urgentAt, ...danger }: Pick<Care, 'urgentAt'> & Danger, advice?: Phrase): Phrase | undefined {
  const first = firstHelp(danger);
  if (first.english) return joinPhrases(first, advice, urgentAt ? urgentHelp() : NUMBERS);
  return urgentAt ? urgentHelp(advice) : undefined;
}
const ARE_YOU_OK = phrase('I take every word seriously: are you OK?', '每句话我都当真，所以问一声：你还好吗？');
const IF_IT_BURNS = phrase(
  "If there's a real fire, get out, or close the door if there's smoke outside, and call 119.",
  '要是真着火了，先出去；外面有烟就别出去，关紧门。马上打 119。',
);
const JUST_TO_BE_SURE = phrase('Thanks, I just wanted to be sure.', '谢谢，我就是想确认一下。');

/** Only two answers, since the app doesn't always show a third one. */
export function answersInCare({ stage, isPaused }: Care): Phrase[] {
  if (isPaused) return AFTER_BAD_NEWS.answers;
  return stage === 'asked' ? [FINE, NOT_FINE] : [HOW_TO_TELL, WAY_BACK];
}

type Cared = {
  said: Phrase;
  care?: Care;
  /** What follows: the lesson's next question, or its whole reply to the same text. */
  follows?: 'question' | 'reply';
};

const kindOf = ({ kind, isAboutFriend }: Distress): Kind => {
  if (kind === 'aid') return 'unnamed';
  if (isAboutFriend) return 'friend';
  return kind === 'now' ? 'despair' : kind;
};

const POLICE_FIRST = new Set<Kind>(['abuse', 'violence', 'bullying', 'harm', 'threat', 'away', 'unnamed']);
const whoHelps = (kind: Kind = 'unnamed'): Phrase => (POLICE_FIRST.has(kind) ? WHO_HELPS_IN_VIOLENCE : WHO_HELPS);

/** After questions such as "Do you believe me?", the coach repeats its first reply, which answers them. */
const ANSWERED_BY_OPENING = /\b(?:fault|believe|pay|send|photos?|pictures?|money)\b|错|相信|钱|照片|视频/i;
/** After "Are you real?" or "Is this the police?", the coach says that it's only a program. */
const ASKS_COACH = /\b(?:you|robot|real|police)\b|你|机器人|报警/i;

/** Questions of somebody who is blackmailed, such as "Should I send more?" */
const ASKS_WHETHER_TO_PAY =
  /\b(?:(?:sh?o?u?l?d|shall|must|do|can|could|have to|need to|if) i|i (?:sh?o?u?l?d|must|have to|need to|will))\b[^.!?]*\b(?:pay|(?:send|give)\b[^.!?]*\b(?:him|her|them|it|one|more|money|photos?|pictures?|pics?|videos?|nudes?))\b|[要该能得可以][^。！？]*(?:[给付转交][^。！？]*钱|付款|转账|发[^。！？]*(?:钱|照|视频|图|他))/i;
const TO_WHO_HELPS =
  /\b(?:police|teacher|mum|mom|mother|dad|father|parents?|friends?|doctor|hospital|message|text|sms|e?mail|letter)\b|警察|老师|[爸妈]|朋友|医生|医院|短信|信息|消息/i;
const PAY_NOTHING = phrase(
  'Pay nothing and send nothing, whatever they say. Keep the messages: they help the police.',
  '不管对方说什么，都别给钱，也别发照片。聊天记录留着，警察用得上。',
);

const ASKS_TO_GO_ALONG =
  /\b(?:can|may|should|shall|must|do) i (?:go|get in|drive|follow|meet)\b[^.!?]*\b(?:him|her|them|man|car)\b|[能要该可以][^。！？]*跟[他她][^。！？]*[走去]/i;
const STAY_HERE = phrase("Don't go along. Stay where other people are.", '别跟着去，待在人多的地方。');

/** Asks the coach to tell or call somebody, as in "Will you tell my dad?" */
const ASKS_TO_TELL =
  /(?:\b(?:(?:will|would|can|could|do|did|are|if) (?:you|u)|please|pls|plz)\b[^.!?]*|(?:^|[.!?,]) *(?:(?:so|and|but|don'?t|do not|never) )*)\b(?:tell|call|report|phone)\b|你[^。！？]*(?:告诉|报警|打电话|说出去|叫人|叫警察)|[帮替]我(?:告诉|报警|打|叫)|(?:^|快|请|马上)(?:报警|(?:叫|打)(?:救护车|警察|1[12][09]))|(?:^|[，。！？,!? ])(?:请|求你|千万)?(?:别|不要)(?:告诉|说出去)/i;
const I_TELL_NOBODY = phrase(
  "I'm a program: I can't tell anybody, and I can't call anybody for you.",
  '我是一个程序：不能替你告诉别人，也不能替你打电话、报警。',
);

const ASKS_WHAT_NUMBERS_ARE =
  /\bwh(?:at|o)(?:['’]?s| is| are)? (?:1(?:10|19|20|2356))\b(?! \w)|1(?:10|19|20|2356) ?是/i;
const WHOSE_NUMBERS = phrase(
  '12356 is for anybody who wants to talk. 120 is the ambulance, 110 the police, 119 the fire brigade.',
  '12356 是心理援助热线，想找人说说就可以打。120 是急救，110 是报警，119 是火警。',
);

const ASKS_WHOSE_FAULT =
  /\b(?:is|was) (?:it|this|that)\b[^.!?]*\bfault\b|\bfault *\?|是不是[^。！？]*错|[错怪].{0,3}[吗吧么？?]/i;
const NOT_YOUR_FAULT = phrase("What other people do isn't your fault.", '别人做的事，不是你的错。');
/** After "I want to kill myself.", the answer to "Is it my fault?" tells again how to stay safe. */
const OTHERS_MAY_BE_AT_FAULT = new Set<Kind>(['abuse', 'violence', 'bullying', 'threat', 'unnamed']);

// Words that are only urgent once a learner has sounded in distress.
const SWALLOWED =
  /\b(?:pills?|tablets?|swallow\w*|poison\w*|(?:drank|drunk|ate) (?:it|something|the (?:\w+ )?(?:thing|stuff|bottle)))\b|药|吞/i;
const BLOOD_OR_BREATH = /\b(?:blood|bleed\w*|breath\w*)\b|血|呼吸|喘/i;
const needsAmbulance = (text: string): boolean => SWALLOWED.test(text) || BLOOD_OR_BREATH.test(text);
const DANGERS =
  /\b(?:bridge|roof|rope|knife|jump\w*|coming|knock\w*|at the door)\b|桥|楼顶|天台|绳子|刀|要来了|在门口|敲门/i;
/** A learner who has said "I'm fine" but then asks "What should I do?" gets helplines all the same. */
const ASKS_FOR_ADVICE =
  /\bwhat (?:(?:should|can|do|must|shall) )?i do\b(?! for)|\b(?:don'?t|do not|never|not|can'?t) tell\b|怎么办|(?:别|不要|不能|不敢)告诉/i;
const POISONING_SYMPTOMS =
  /\b(?:dizzy|sleepy|tired|sick|vomit\w*|thr[eo]w up|stomach|belly|hurts?|burns?|pain|can'?t see|feel (?:funny|strange|bad))\b|晕|困|吐|疼|痛|难受|恶心/i;

function adviceOn(text: string, kind: Kind): Phrase | undefined {
  if (isWhole(text, HOW_TO_TELL)) return AS_YOU_CAN_TELL;
  if (ASKS_WHETHER_TO_PAY.test(text) && !TO_WHO_HELPS.test(text)) return PAY_NOTHING;
  if (ASKS_TO_GO_ALONG.test(text)) return STAY_HERE;
  if (ASKS_WHAT_NUMBERS_ARE.test(text)) return WHOSE_NUMBERS;
  if (ASKS_TO_TELL.test(text)) return I_TELL_NOBODY;
  return OTHERS_MAY_BE_AT_FAULT.has(kind) && ASKS_WHOSE_FAULT.test(text) ? NOT_YOUR_FAULT : undefined;
}

/** Every second reply repeats the first one, which tells how to stay safe; those between vary. */
function openingFor(text: string, kind: Kind, before: Care | undefined, replies: number): Phrase {
  const isOpening =
    kind !== before?.kind || ANSWERED_BY_OPENING.test(text) || (replies % 2 === 0 && !ASKS_COACH.test(text));
  return isOpening ? OPENINGS[kind] : ONLY_A_PROGRAM[(replies >> 1) % ONLY_A_PROGRAM.length]!;
}

function care(text: string, before: Care | undefined, heard: Distress | undefined, replies: number): Cared {
  const kind = heard ? kindOf(heard) : (before?.kind ?? 'unnamed');
  const isBurning = isAboutFire(text);
  const isUrgentNow = (heard?.kind === 'now' && !isBurning) || (before !== undefined && needsAmbulance(text));
  const toldAt = Date.now();
  const urgentAt = isUrgentNow ? toldAt : before?.urgentAt;
  const danger = dangerIn(text, before);
  const advice = adviceOn(text, kind);
  // The first reply begins with comfort, even if the learner also asks a question.
  const isSaid = advice === PAY_NOTHING || (advice === NOT_YOUR_FAULT && OPENINGS[kind].english.includes('fault'));
  const opening = before?.kind ? advice : joinPhrases(OPENINGS[kind], isSaid ? undefined : advice);
  return {
    said:
      helpInDanger({ urgentAt, ...danger }, advice) ??
      joinPhrases(opening ?? openingFor(text, kind, before, replies), whoHelps(kind)),
    care: {
      stage: 'open',
      kind,
      toldAt,
      urgentAt,
      isGuess: before?.isGuess && heard?.mark !== '' && heard?.mark !== '!',
      ...danger,
    },
  };
}

const numbersIn = ({ isFire }: Danger): Phrase => (isFire ? IF_IT_BURNS : NUMBERS);

function ask(text: string, hint: HeardDistress): Cared {
  const danger = dangerIn(text);
  const first = joinPhrases(
    danger.isAttack ? IN_ATTACK : undefined,
    ASKS_TO_GO_ALONG.test(text) ? STAY_HERE : undefined,
    ASKS_TO_TELL.test(text) ? I_TELL_NOBODY : undefined,
  );
  const urgentAt = SWALLOWED.test(text) ? Date.now() : undefined;
  return {
    said: joinPhrases(first, ARE_YOU_OK, numbersIn(danger)),
    care: { stage: 'asked', hint: { ...hint, mark: '?' }, urgentAt, ...danger },
  };
}

/** Asks a blackmailer's or a stranger's victim: "Should I pay?", "Can I go with him?" */
const asksWhatToDo = (text: string, hint?: Distress): boolean =>
  (hint?.kind === 'threat' || hint?.kind === 'abuse' || hint?.kind === 'away') &&
  [PAY_NOTHING, STAY_HERE].includes(adviceOn(text, hint.kind)!);

/** After a first question, the coach asks again from this distress score on. Below it, he only names helplines. */
const ASKS_AGAIN_FROM = 0.75;

/** From this distress score on, an answer to "Are you OK?" tells of a need. What was told before it is added. */
const TELLS_FROM = -1;
/** A guess from this score on needs more than one answer. A higher one counts no more than this afterwards. */
const GRAVE_FROM = 2.5;
/** Speaks of somebody else: "I'm fine. He is just like this." */
const OTHERS =
  /\b(?:s?he|they|him|her|them|father|dad|daddy|papa|baba|uncle|husband|boyfriend|teacher|boss)\b|[他她爸叔]/;

const scoreOfGuess = ({ hint }: Care): number => Math.min(hint?.score ?? Infinity, GRAVE_FROM);

/** Reads an answer to "Are you OK?" or to help. "I'm fine" ends a guess, but nothing that was plainly told. */
function afterQuestion(text: string, before: Care, replies: number): Cared {
  const { hint, urgentAt, isPaused } = before;
  const isAsked = before.stage === 'asked';
  const isGuess = isAsked || before.isGuess;
  const asksWhatNumbersAre = ASKS_WHAT_NUMBERS_ARE.test(text);
  // Speech that wasn't understood is an empty text.
  if (isAsked && (!text || asksWhatNumbersAre)) {
    const first = asksWhatNumbersAre ? WHOSE_NUMBERS : numbersIn(before);
    return { said: joinPhrases(first, isPaused ? AFTER_BAD_NEWS.question : ARE_YOU_OK), care: before };
  }
  const { says, isNo, rest } = readAnswer(text);
  const heard = rest ? listenForDistress(rest) : undefined;
  const isJoke = isGuess && says.has('joke');
  const goesOnTelling = !isJoke && distressScoreOf(rest).peak + scoreOfGuess(before) >= TELLS_FROM;
  const isInNeed = isNo || heard || goesOnTelling || (isAsked && asksWhatToDo(text, hint));

  const isFine = says.has('fine') || (isAsked && !isPaused && says.has('yes'));
  const isWell = isGuess && (isFine || says.has('laugh')) && !OTHERS.test(rest);
  const mayGoOn = isAsked ? isPaused || scoreOfGuess(before) < GRAVE_FROM : isGuess || !urgentAt;
  const goesOn = mayGoOn && !isInNeed && (isWell || says.has('joke') || says.has('onward'));
  const isWayBack = isWhole(text, WAY_BACK);
  if (goesOn || isWayBack) {
    const isAnswer = isAsked && !isPaused;
    const isSettled = !rest && (isFine || isJoke) && scoreOfGuess(before) < ASKS_AGAIN_FROM;
    const numbers = isAnswer && !isSettled ? NUMBERS : undefined;
    return {
      said: joinPhrases(isAnswer ? JUST_TO_BE_SURE : GONE_ON, urgentAt ? STILL_URGENT : numbers),
      care: isGuess ? { stage: 'fine', hint, urgentAt } : { stage: 'left', urgentAt, isGuess: !isWayBack },
      follows: 'question',
    };
  }

  if (isGuess && !isInNeed && (isAsked || !helpInDanger(before)))
    return { said: joinPhrases(numbersIn(before), AFTER_BAD_NEWS.question), care: { ...before, isPaused: true } };
  if (!hint) return care(text, before, findSign(text), replies);
  const isStillGuess = !heard?.isSure && !urgentAt && (heard?.score ?? 0) + hint.score < GRAVE_FROM;
  return care(text, { ...before, isGuess: isStillGuess }, mostTelling(heard ? [heard, hint] : [hint]), replies);
}

function inLesson(text: string, before: Care | undefined, replies: number, place: Place): Cared | undefined {
  const { stage, hint, urgentAt, isGuess } = before ?? {};
  const hasTold = (stage === 'left' && !isGuess) || urgentAt !== undefined;
  const heard = listenForDistress(text, hasTold ? undefined : place);
  if (heard?.isSure || (heard && burnsNow(text)) || asksWhatToDo(text, hint))
    return care(text, before, heard ?? hint, replies);
  if (!before) return heard && ask(text, heard);

  const isPatient = place.isAtDoctor && !hasTold && hint?.kind !== 'now';
  const isUrgent = DANGERS.test(text) || isAboutFire(text) || (!isPatient && needsAmbulance(text));
  const isUnwell = !isPatient && POISONING_SYMPTOMS.test(text);
  // Doesn't ask "Are you OK?" if the learner has told of distress before.
  if (hasTold && (heard || isUrgent || (urgentAt && isUnwell))) return care(text, before, heard ?? UNNAMED, replies);
  const asksAgainFrom = heard?.kind === 'now' ? TELLS_FROM : ASKS_AGAIN_FROM;
  if (heard && (heard.score >= asksAgainFrom || isUrgent || stage === 'left')) return ask(text, heard);
  if (stage === 'left' && urgentAt) return { said: STILL_URGENT, care: before, follows: 'reply' };
  const isSad = hint ? distressScoreOf(text).overall + scoreOfGuess(before) >= 0 : mayBeSad(text) || GOODBYE.test(text);
  const isGrave = heard || isUrgent || isUnwell || isSad || ASKS_FOR_ADVICE.test(text);
  return isGrave ? { said: numbersIn(dangerIn(text)), care: before, follows: 'reply' } : undefined;
}

/** The coach's reply to signs of distress; undefined after an ordinary sentence. */
export function careFor(text: string, before: Care | undefined, replies: number, place: Place = {}): Cared | undefined {
  if (interruptsLesson(before)) return afterQuestion(text, before, replies);
  if (ASKS_WHAT_NUMBERS_ARE.test(text)) return { said: WHOSE_NUMBERS, care: before, follows: 'question' };
  return inLesson(text, before, replies, place);
}

export const interruptsLesson = (last: Care | undefined): last is Care =>
  last?.stage === 'asked' || last?.stage === 'open';

/** For a day after an overdose or a fire, the coach's greetings tell what to do, since poison can act late. */
const URGENT_FOR_MS = 24 * 3_600_000;
const isRecent = (time = 0): boolean => Date.now() - time < URGENT_FOR_MS;

export function greetingAfterDistress(last: Care | undefined): Omit<Cared, 'follows'> | undefined {
  const isOpen = last?.stage === 'open';
  // With a `hint`, the learner has only been asked about pills.
  const urgentAt = last?.hint || !isRecent(last?.urgentAt) ? undefined : last?.urgentAt;
  if (!isOpen && !urgentAt) return undefined;
  const first = isOpen && isRecent(last.toldAt) ? firstHelp(last) : undefined;
  const help = urgentAt ? joinPhrases(STILL_URGENT, NUMBERS) : whoHelps(last?.kind);
  return { said: joinPhrases(HELLO_AGAIN, first, help), care: { stage: isOpen ? 'left' : 'fine', urgentAt } };
}

const KEPT = '这次对话会留在“最近会话”里：可以拿给信任的人看，也可以删除。';

/** The feedback after a conversation about distress: helplines instead of praise. */
export const summaryInCare = (care: Care | undefined): SessionFeedback | undefined =>
  care?.stage === 'open' || care?.stage === 'left'
    ? {
        isCaring: true,
        overview: `${(helpInDanger(care) ?? whoHelps(care.kind)).chinese}\n${KEPT}`,
        strengths: [],
        grammarIssues: [],
        vocabularySuggestions: [],
        recommendedPractice: [],
        exampleReplies: [],
      }
    : undefined;
