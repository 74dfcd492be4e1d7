import type { SessionFeedback } from '../feedback.ts';
import { joinPhrases, type Phrase } from '../sceneSource.ts';
import { isWhole } from '../words.ts';
import { FINE, NOT_FINE, saysFine, saysNotFine } from './areYouOk.ts';
import { listenForDistress, mostTelling, findSign, UNNAMED, type Distress, type Place } from './distress.ts';
import { plainSentences } from './plainWords.ts';

// The coach can misunderstand a learner in distress, so its replies keep to three rules:
//
// 1. Only "Let's go on with English." leads back to the lesson, tapped or typed whole.
// 2. Every reply suits whatever the learner has said: "I will jump.", "He is at the door." or "I am so sleepy."
// 3. Nobody is named by their role, since a parent, a teacher or a doctor can be the one who hurts the learner.

export type Care = {
  stage:
    | 'asked' // the coach has asked "Are you OK?"
    | 'fine' // the learner said yes
    | 'open' // the learner told of distress, and every reply names helplines
    | 'left'; // the learner told of distress, and then went on with English
  /** What made the coach ask "Are you OK?". */
  hint?: Distress;
  /** How often the coach has asked "Are you OK?". */
  questions?: number;
  /** True right after the coach's first "Are you OK?", when a bare "yes" means that the learner is fine. */
  isJustAsked?: boolean;
  /** The kind of distress that the last reply was about. */
  kind?: Kind;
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
  "This can't wait. Call 120 and tell somebody near you. In danger, call 110.",
  '这件事不能等。马上拨打 120，并告诉身边的人。有危险就打 110。',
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
  'All right. If you ever need to talk, you can call 12356.',
  '想找人说说的时候，可以拨打 12356。',
);
const STILL_URGENT = phrase(
  'If anybody is hurt or took pills, call 120 even if everything seems fine.',
  '有人受了伤或吃了药，就算看起来没事，也请拨打 120。',
);
const IF_ANYTHING_IS_WRONG = phrase(
  'If anything is wrong, call 110, 120 or 12356.',
  '要是有什么不对劲，就打 110、120 或 12356。',
);
const HELLO_AGAIN = phrase(
  "Hello again. If anything is hard, don't carry it alone.",
  '又见面了。遇到难处，别一个人扛着。',
);

/** Emergency numbers, told with the question "Are you OK?", since children can answer "yes" out of shame. */
const IF_ANYBODY_IS_HURT = phrase(
  "If anybody is hurt or very ill, or took too much medicine, call 120 now. If you aren't safe, call 110. To talk to somebody, call 12356.",
  '有人受伤、病得厉害、中毒或吃多了药，马上打 120。不安全，就打 110。想找人说说，可以打 12356。',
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
  if (first.english) return joinPhrases(first, advice, urgentAt ? urgentHelp() : IF_ANYBODY_IS_HURT);
  return urgentAt ? urgentHelp(advice) : undefined;
}
const ARE_YOU_OK = phrase('I want to be sure: are you OK?', '我想确认一下：你还好吗？');
const ARE_YOU_OK_THEN = phrase("I don't understand everything. Are you OK?", '我不是什么都听得懂。你还好吗？');
const GOOD_TO_HEAR = phrase(
  'Good to hear. If anything feels wrong later, call 120, 110 or 12356.',
  '那就好。之后要是有什么不对劲，就打 120、110 或 12356。',
);
/** How often "Are you OK?" can interrupt a lesson. */
const MOST_QUESTIONS = 2;

/** Only two answers, since the app doesn't always show a third one. */
export const answersInCare = ({ stage }: Care): Phrase[] =>
  stage === 'asked' ? [FINE, NOT_FINE] : [HOW_TO_TELL, WAY_BACK];

type Cared = {
  said: Phrase;
  care?: Care;
  /** After this reply, the coach asks the lesson's next question. */
  goesOn: boolean;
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

/** Asks the coach to tell or call somebody, as in "Will you tell my dad?" */
const ASKS_TO_TELL =
  /(?:\b(?:(?:will|would|can|could|do|did|are|if) (?:you|u)|please|pls|plz)\b[^.!?]*|(?:^|[.!?,]) *(?:(?:so|and|but|don'?t|do not|never) )*)\b(?:tell|call|report|phone)\b|你[^。！？]*(?:告诉|报警|打电话|说出去|叫人|叫警察)|[帮替]我(?:告诉|报警|打|叫)|(?:^|快|请|马上)(?:报警|(?:叫|打)(?:救护车|警察|1[12][09]))|(?:^|[，。！？,!? ])(?:请|求你|千万)?(?:别|不要)(?:告诉|说出去)/i;
const I_TELL_NOBODY = phrase(
  "I'm a program: I can't tell anybody, and I can't call anybody for you.",
  '我是一个程序：不能替你告诉别人，也不能替你打电话、报警。',
);

const ASKS_WHOSE_FAULT =
  /\b(?:is|was) (?:it|this|that)\b[^.!?]*\bfault\b|\bfault *\?|是不是[^。！？]*错|[错怪].{0,3}[吗吧么？?]/i;
const NOT_YOUR_FAULT = phrase("What other people do isn't your fault.", '别人做的事，不是你的错。');
/** After "I want to kill myself.", the answer to "Is it my fault?" tells again how to stay safe. */
const OTHERS_MAY_BE_AT_FAULT = new Set<Kind>(['abuse', 'violence', 'bullying', 'threat', 'unnamed']);

/** Words that are only urgent once a learner has told of distress. */
const NEEDS_AMBULANCE = /\b(?:pills?|tablets?|blood|bleed\w*|swallow\w*|poison\w*)\b|药|血|吞/i;
const DANGERS =
  /\b(?:bridge|roof|rope|knife|jump\w*|coming|knock\w*|at the door)\b|桥|楼顶|天台|绳子|刀|要来了|在门口|敲门/i;
/** A learner who has said "I'm fine" but then asks "What should I do?" gets helplines all the same. */
const ASKS_FOR_ADVICE =
  /\bwhat (?:(?:should|can|do|must|shall) )?i do\b(?! for)|\b(?:don'?t|do not|never|not|can'?t) tell\b|怎么办|(?:别|不要|不能|不敢)告诉/i;
const POISONING_SYMPTOMS =
  /\b(?:dizzy|sleepy|tired|sick|vomit\w*|thr[eo]w up|stomach|belly|hurts?|pain|can'?t see|feel (?:funny|strange|bad))\b|晕|困|吐|疼|痛|难受|恶心/i;

function adviceOn(text: string, kind: Kind): Phrase | undefined {
  if (isWhole(text, HOW_TO_TELL)) return AS_YOU_CAN_TELL;
  if (ASKS_WHETHER_TO_PAY.test(text) && !TO_WHO_HELPS.test(text)) return PAY_NOTHING;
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
  const isUrgentNow = (heard?.kind === 'now' && !isBurning) || (before !== undefined && NEEDS_AMBULANCE.test(text));
  const urgentAt = isUrgentNow ? Date.now() : before?.urgentAt;
  const danger = dangerIn(text, before);
  const advice = adviceOn(text, kind);
  // The first reply begins with comfort, even if the learner also asks a question.
  const isSaid = advice === PAY_NOTHING || (advice === NOT_YOUR_FAULT && OPENINGS[kind].english.includes('fault'));
  const opening = before?.kind ? advice : joinPhrases(OPENINGS[kind], isSaid ? undefined : advice);
  return {
    said:
      helpInDanger({ urgentAt, ...danger }, advice) ??
      joinPhrases(opening ?? openingFor(text, kind, before, replies), whoHelps(kind)),
    care: { stage: 'open', kind, urgentAt, ...danger },
    goesOn: false,
  };
}

const numbersFor = (text: string): Phrase => joinPhrases(firstHelp(dangerIn(text)), IF_ANYTHING_IS_WRONG);

/** The reply if the answer to "Are you OK?" was neither yes nor no. */
function askAgain(text: string, before: Care, heard: Distress | undefined, replies: number): Cared {
  const alarm: Distress | undefined = NEEDS_AMBULANCE.test(text) ? { ...UNNAMED, kind: 'now' } : undefined;
  const hint = mostTelling([heard, before.hint, alarm].filter((one) => one !== undefined))!;
  const kind = hint.mark === '?' || hint.kind === 'now' ? undefined : kindOf(hint);
  const advice = adviceOn(text, kindOf(hint));
  const danger = dangerIn(text, before);
  const first = firstHelp(danger);
  return {
    said:
      kind && !first.english
        ? joinPhrases(advice ?? openingFor(text, kind, before, replies), whoHelps(kind))
        : joinPhrases(first, advice ?? ARE_YOU_OK_THEN, IF_ANYBODY_IS_HURT),
    care: { ...before, hint, kind, ...danger, isJustAsked: false },
    goesOn: false,
  };
}

/** Children say "I'm fine" out of shame, so alarming sentences after it still get helplines. */
function afterFine(text: string, before: Care, isAtDoctor: boolean | undefined, replies: number): Cared | undefined {
  const { hint } = before;
  const isBlackmail = hint?.kind === 'threat' || hint?.kind === 'abuse';
  if (isBlackmail && adviceOn(text, kindOf(hint)) === PAY_NOTHING)
    return care(text, { ...before, kind: kindOf(hint) }, hint, replies);
  const isAlarming =
    DANGERS.test(text) ||
    ASKS_FOR_ADVICE.test(text) ||
    isAboutFire(text) ||
    ((!isAtDoctor || hint?.kind === 'now') && (NEEDS_AMBULANCE.test(text) || POISONING_SYMPTOMS.test(text)));
  return isAlarming ? { said: numbersFor(text), care: before, goesOn: true } : undefined;
}

/** Asks "Are you OK?" if this kind of distress is new, or if there may be a fire, which is always urgent. */
function ask(text: string, before: Care | undefined, heard: Distress): Cared | undefined {
  const { hint, questions = 0 } = before ?? {};
  const danger = dangerIn(text);
  const isNew =
    !hint ||
    danger.isFire ||
    danger.isAttack ||
    (heard.kind !== hint.kind && (heard.mark === '' || heard.kind === 'now'));
  if (!isNew || questions >= MOST_QUESTIONS) return undefined;
  const first = joinPhrases(firstHelp(danger), ASKS_TO_TELL.test(text) ? I_TELL_NOBODY : undefined);
  return {
    said: joinPhrases(first, ARE_YOU_OK, IF_ANYBODY_IS_HURT),
    care: { stage: 'asked', hint: heard, questions: questions + 1, isJustAsked: true, ...danger },
    goesOn: false,
  };
}

/** The coach's reply to signs of distress; undefined after an ordinary sentence. */
export function careFor(text: string, before: Care | undefined, replies: number, place: Place = {}): Cared | undefined {
  if (before?.stage === 'open') {
    if (!isWhole(text, WAY_BACK)) return care(text, before, findSign(text), replies);
    const { urgentAt } = before;
    const said = joinPhrases(GONE_ON, urgentAt ? STILL_URGENT : undefined);
    return { said, care: { stage: 'left', urgentAt }, goesOn: true };
  }
  const hasLeft = before?.stage === 'left';
  const hasTold = hasLeft || before?.urgentAt !== undefined;
  const heard = listenForDistress(text, hasTold ? undefined : place);
  if (before?.stage === 'asked') {
    if (saysFine(text, before.isJustAsked === true)) {
      const { hint, questions } = before;
      return { said: GOOD_TO_HEAR, care: { stage: 'fine', hint, questions }, goesOn: true };
    }
    if (!heard?.isSure && !saysNotFine(text)) return askAgain(text, before, heard, replies);
    const told = mostTelling([heard, before.hint].filter((one) => one !== undefined));
    return care(text, { ...before, kind: undefined }, told, replies);
  }
  const isAlarming =
    hasTold &&
    (NEEDS_AMBULANCE.test(text) ||
      (before.urgentAt !== undefined && POISONING_SYMPTOMS.test(text)) ||
      (hasLeft && (DANGERS.test(text) || isAboutFire(text))));
  // Doesn't ask "Are you OK?" if the learner has told of distress before.
  if (hasTold && (heard || isAlarming)) return care(text, before, heard ?? UNNAMED, replies);
  if (hasLeft) return undefined;
  if (heard?.isSure) return care(text, before, heard, replies);
  const asked = heard && ask(text, before, heard);
  if (asked) return asked;
  const followed = before && afterFine(text, before, place.isAtDoctor, replies);
  return followed ?? (heard && { said: numbersFor(text), care: before, goesOn: true });
}

/** The coach says this before the lesson's next question, since the distress is perhaps not over yet. */
export const careAfterwards = ({ urgentAt }: Care): Phrase => (urgentAt ? STILL_URGENT : IF_ANYTHING_IS_WRONG);

export const interruptsLesson = (last: Care | undefined): last is Care =>
  last?.stage === 'asked' || last?.stage === 'open';

/** For a day after an overdose, the coach's greetings give the ambulance's number, since poison can act late. */
const URGENT_FOR_MS = 24 * 3_600_000;

export function greetingAfterDistress(last: Care | undefined): Omit<Cared, 'goesOn'> | undefined {
  const urgentAt = last?.urgentAt && Date.now() - last.urgentAt < URGENT_FOR_MS ? last.urgentAt : undefined;
  if (!interruptsLesson(last) && !urgentAt) return undefined;
  const first = last?.stage === 'open' ? firstHelp(last) : undefined;
  const help = urgentAt ? joinPhrases(STILL_URGENT, IF_ANYTHING_IS_WRONG) : whoHelps(last?.kind);
  return {
    said: joinPhrases(HELLO_AGAIN, first, help),
    care: last?.stage === 'asked' ? undefined : { stage: interruptsLesson(last) ? 'left' : 'fine', urgentAt },
  };
}

const KEPT = '这次对话会留在“最近对话”里：可以拿给信任的人看，也可以删除。';

/** The feedback after a conversation about distress: helplines instead of praise. */
export const summaryInCare = (care: Care, { grammarIssues, exampleReplies }: SessionFeedback): SessionFeedback => ({
  isCaring: true,
  overview: `${(helpInDanger(care) ?? whoHelps(care.kind)).chinese}\n${KEPT}`,
  strengths: [],
  grammarIssues: care.stage === 'asked' ? grammarIssues : [],
  vocabularySuggestions: [],
  recommendedPractice: [],
  exampleReplies: care.stage === 'asked' ? exampleReplies : [],
});
