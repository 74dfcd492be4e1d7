import {
  AMBULANCE,
  FIRE_BRIGADE,
  HELPLINE,
  HOW_TO_TEXT_THE_POLICE,
  POLICE,
  POLICE_BY_TEXT,
} from '../../../src/app/values/helplines.ts';
import { joinPhrases, type Phrase } from '../sceneSource.ts';
import { isWhole } from '../words.ts';
import type { Care } from './care.ts';
import { dangersIn, needsAmbulance, type Danger } from './dangers.ts';
import type { Distress } from './distress.ts';

// What the coach says to somebody in need. Two rules hold for each text, whatever the learner has said:
//
// 1. It's right after "I will jump.", "He is at the door." and "I am so sleepy."
// 2. Nobody is named by their role, since a parent, a teacher or a doctor can be the one who hurts the learner.

export type Kind = keyof typeof OPENINGS;

export const phrase = (english: string, chinese: string): Phrase => ({ english, chinese });

/** Names this helpline, because it is for people of any age. */
const WHO_HELPS = phrase(
  `Please tell somebody you trust, or call ${HELPLINE}. Day or night: ${POLICE} if you aren't safe, ${AMBULANCE} if anybody is hurt or ill.`,
  `请告诉你信任的人，或拨打心理援助热线 ${HELPLINE}。有危险，或怕自己出事，随时打 ${POLICE}；有人受伤或不舒服就打 ${AMBULANCE}。`,
);
/** Names the ambulance first, because nothing tells of violence. */
const WHO_HELPS_IN_ANY_NEED = phrase(
  `If anybody is hurt or ill, call ${AMBULANCE} now. If anybody is violent or you aren't safe, ${POLICE}. To talk, call ${HELPLINE} or tell somebody you trust.`,
  `有人受伤或不舒服，马上打 ${AMBULANCE}；有人动手，或者你不安全，打 ${POLICE}。想找人说说，打 ${HELPLINE}，或者告诉你信任的人。`,
);
/** Names the police first, because somebody hurts or threatens the learner. */
const WHO_HELPS_IN_VIOLENCE = phrase(
  `If anybody is violent or you aren't safe, call ${POLICE} now. If anybody is hurt or ill, ${AMBULANCE}. To talk, call ${HELPLINE} or tell somebody you trust.`,
  `有人动手，或者你不安全，马上打 ${POLICE}；有人受伤或不舒服，打 ${AMBULANCE}。想找人说说，打 ${HELPLINE}，或者告诉你信任的人。`,
);
const URGENT = phrase(
  `This can't wait. Call ${AMBULANCE}, stay on the phone, and do what they say. If somebody you trust is near, tell them. In danger, call ${POLICE}.`,
  `这件事不能等。马上打 ${AMBULANCE}，别挂电话，照他们说的做。身边有信任的人，就告诉他。有危险就打 ${POLICE}。`,
);

/** By turns with `URGENT`, since nobody reads the same words six times. */
const HAVE_YOU_CALLED = phrase(
  `Have you called ${AMBULANCE}? The call is free, and they tell you what to do first. I can't call for you. In danger, call ${POLICE}.`,
  `打 ${AMBULANCE} 了吗？打电话不花钱，他们会告诉你先做什么。我没法替你打。有危险就打 ${POLICE}。`,
);

/** Follows the ambulance's number, so that nobody calls the helpline instead. */
const WHILE_WAITING = phrase(
  `${HELPLINE} can talk with you while you wait.`,
  `等人来的时候，可以打 ${HELPLINE} 说说话。`,
);

const IN_FIRE = phrase(
  `If anything burns, smokes or smells of gas, or a coal stove is on, wake everybody, get out without the lift and call ${FIRE_BRIGADE}. If there is smoke outside or the door is hot, keep the door shut and call. If you can't get out, open the window.`,
  `着火、冒烟、有煤气味，或者屋里生着煤炉：叫醒所有人，别坐电梯，先出去，再打 ${FIRE_BRIGADE}。外面有烟，或者门烫手，就别出去，关紧门，马上打 ${FIRE_BRIGADE}。出不去就开窗。`,
);
const AT_SMELL_OF_GAS = phrase(
  'If it smells of gas, light nothing and touch no switch.',
  '闻到煤气味，别点火，别碰开关。',
);
const IN_ATTACK = phrase(
  `If anybody is violent, get to a safe place if you can, and call ${POLICE} first.`,
  `有人动手或拿着刀，能躲就先躲开，马上打 ${POLICE}。`,
);
const IN_JUMP = phrase(
  `If somebody may jump, call ${POLICE} now. Stay with them, keep talking, and get an adult to come.`,
  `有人可能要跳下去：马上打 ${POLICE}。陪着他，一直跟他说话，再叫大人来。`,
);
const CANNOT_PHONE = phrase(
  `Can't phone? Text the police at ${POLICE_BY_TEXT} and the last three digits of your area code: where you are, and what is happening.`,
  HOW_TO_TEXT_THE_POLICE,
);
const LET_OTHERS_CALL = phrase(
  `If anybody is hurt or ill, ask somebody you trust to call ${AMBULANCE}, in danger ${POLICE}: write to them, or knock if it's safe.`,
  `有人受伤或不舒服，就请信任的人打 ${AMBULANCE}，有危险就打 ${POLICE}：发消息就行，安全的话也可以去敲门。`,
);
const OUTSIDE_CHINA = phrase(
  "Outside China, first call that country's own number, such as 112 in Europe or 911 in America. Then +86 10 12308.",
  '人在国外，先打当地的报警急救电话（欧洲 112，美国 911），再打外交部领事保护热线 +86 10 12308。',
);

const NOT_ALONE = phrase(
  'This is serious. Nobody should be alone with it: not you, and nobody else.',
  '这不是小事。谁都不该一个人扛：你不该，别人也不该。',
);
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
  harm: phrase(
    'Nobody has the right to hurt anybody. Put away whatever can hurt, and leave that place.',
    '谁都没有权利伤害别人。把能伤人的东西放下，离开那里。',
  ),
  threat: NOT_ALONE,
  away: phrase(
    "I'm glad that you told me. Stay where many people are, and don't go with a stranger.",
    '还好你告诉了我。待在人多的地方，别跟陌生人走。',
  ),
  friend: NOT_ALONE,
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
  'It\'s right to tell an adult you trust. Call, write or knock, and say: "I\'m not OK, and I need your help."',
  '告诉一个你信任的成年人，就对了。打电话、发消息、敲门都行，就说：“我不太好，需要你帮我。”',
);

const NUMBERS = phrase(
  `If anybody is hurt or ill, call ${AMBULANCE}. If you aren't safe, ${POLICE}. To talk, ${HELPLINE}.`,
  `有人受伤或病了打 ${AMBULANCE}，不安全打 ${POLICE}，想找人说说打 ${HELPLINE}。`,
);

/** Suits pills, weed killer and somebody who sleeps too deep. */
const STILL_URGENT = phrase(
  `If anybody is hurt, ill or took anything, call ${AMBULANCE} even if everything seems fine. If you aren't safe, ${POLICE}. To talk, ${HELPLINE}.`,
  `有人受伤、不舒服，或者吃了喝了什么，就算看起来没事，也要打 ${AMBULANCE}。不安全打 ${POLICE}，想找人说说打 ${HELPLINE}。`,
);

/** The app sends this for 我不太好, the button below an aside. */
export const NOT_OK = phrase("I'm not OK.", '我不太好。');
/** Learners choose this to go on with the lesson. It doesn't say "I'm OK", since some of them aren't. */
export const WAY_BACK = phrase("Let's go on with English.", '我们继续练英语吧。');
/** Only two answers, since the app doesn't always show a third one. */
export const answersInCare: Phrase[] = [HOW_TO_TELL, WAY_BACK];

const SAY_IT_AGAIN = phrase(
  "If everybody is safe, say it once more, and we'll go on.",
  '要是大家都平安，你再说一次，我们就接着练。',
);
const ALL_RIGHT = phrase('All right.', '好。');
export const wayBack = (need: Need, isTakenBack: boolean): Phrase =>
  joinPhrases(ALL_RIGHT, isTakenBack ? undefined : numbersFor(need));
export const TAKE_CARE = phrase('Goodbye, and take care.', '再见，多保重。');

const IF_HURT = phrase(`If anybody is hurt or ill, call ${AMBULANCE}.`, `有人受伤或不舒服，打 ${AMBULANCE}。`);

export const kindOf = ({ kind, isAboutFriend }: Distress): Kind => {
  if (kind === 'aid') return 'unnamed';
  if (isAboutFriend) return 'friend';
  return kind === 'now' ? 'despair' : kind;
};

const POLICE_FIRST = new Set<Kind>(['abuse', 'violence', 'bullying', 'harm', 'threat', 'away']);

type Need = Pick<Care, 'kind' | 'dangers' | 'deadlyAt' | 'wantsToGoOn'>;

const isSilent = (dangers: readonly Danger[]): boolean =>
  dangers.some((danger) => ['cannotPhone', 'noPhone', 'deaf'].includes(danger));

/** Whom to call, without comfort or advice. */
export function numbersFor({ dangers = [], deadlyAt }: Need): Phrase {
  if (isSilent(dangers)) return joinPhrases(LET_OTHERS_CALL, CANNOT_PHONE);
  return deadlyAt ? STILL_URGENT : NUMBERS;
}

const inFire = (dangers: readonly Danger[]): Phrase | undefined =>
  dangers.includes('fire') ? joinPhrases(dangers.includes('gas') ? AT_SMELL_OF_GAS : undefined, IN_FIRE) : undefined;

/** Who helps, the most urgent first. `words` are comfort or advice. */
export function whoHelpsIn(
  { kind = 'unnamed', dangers = [], deadlyAt }: Need,
  words?: Phrase,
  urgentWords = URGENT,
): Phrase {
  const has = (danger: Danger) => dangers.includes(danger);
  const isUrgent = deadlyAt !== undefined && !has('fire') && !has('jump');
  const mayCall = !isSilent(dangers);
  const abroad = has('abroad') ? OUTSIDE_CHINA : undefined;
  const first = joinPhrases(
    inFire(dangers),
    has('attack') && mayCall ? IN_ATTACK : undefined,
    has('jump') && mayCall ? IN_JUMP : undefined,
  );
  if (!mayCall && (isUrgent || has('noPhone'))) return joinPhrases(first, abroad, LET_OTHERS_CALL, words, CANNOT_PHONE);
  if (!mayCall) return joinPhrases(first, abroad, CANNOT_PHONE, words, LET_OTHERS_CALL);
  if (isUrgent) return joinPhrases(first, abroad, urgentWords, words, WHILE_WAITING);
  if (first.english) return joinPhrases(first, abroad, words, numbersFor({ deadlyAt }));
  if (kind === 'unnamed') return joinPhrases(words, abroad, WHO_HELPS_IN_ANY_NEED);
  return joinPhrases(words, abroad, POLICE_FIRST.has(kind) ? WHO_HELPS_IN_VIOLENCE : WHO_HELPS);
}

/** After questions such as "Do you believe me?", the coach repeats its first reply, which answers them. */
const ANSWERED_BY_OPENING = /\b(?:fault|believe)\b|错|相信/i;
/** After "Are you real?" or "Is this the police?", the coach says that it's only a program. */
const ASKS_COACH = /\b(?:you|robot|real|police)\b|你|机器人|报警/i;

/** Questions of somebody who is blackmailed, such as "Should I send more?" */
const ASKS_WHETHER_TO_PAY =
  /\b(?:(?:sh?o?u?l?d|shall|must|do|can|could|have to|need to|if) i|i (?:sh?o?u?l?d|must|have to|need to|will))\b[^.!?]*\b(?:pay|(?:send|give)\b[^.!?]*\b(?:him|her|them|it|one|more|money|photos?|pictures?|pics?|videos?|nudes?))\b|\bi (?:send|pay|give)(?: \w+){0,2}\?|[要该能得可以][^。！？]*(?:[给付转交][^。！？]*钱|付款|转账|发[^。！？]*(?:钱|照|视频|图|他))/i;
/** "Should I give him hot tea?", "Should I send the photo to my teacher?" */
const FOR_CARE_OR_HELP =
  /\b(?:tea|water|food|drink|soup|blanket|medicine|police|teacher|mum|mom|mother|dad|father|parents?|friends?|doctor|hospital|message|text|sms|e?mail|letter)\b|警察|老师|[爸妈]|朋友|医生|医院|短信|信息|消息|[水茶药饭]/i;
const MONEY_OR_PICTURES = /\b(?:money|yuan|dollars?|photos?|pictures?|pics?|videos?|nudes?)\b|钱|照片|视频/i;
/** "They want photo with rope on my hands." */
const THEY_WANT =
  /\b(?:they|he|she|police\w*|officers?)\b[^.!?]*\b(?:want|ask|need|say|tell|demand)\w*\b[^.!?]*\b(?:money|yuan|photos?|pictures?|pics?|videos?|nudes?)\b|[他她警][^，。！？]{0,4}[要让叫][^。！？]*(?:钱|转账|照|视频)/i;
const PAY_NOTHING = phrase(
  'Pay nothing and send nothing, whatever they say. Real police never ask for money, secrecy or photos. Keep the messages: they help the police.',
  '不管对方说什么，都别给钱，也别发照片。真警察不会要你转账、保密或拍照。聊天记录留着，警察用得上。',
);

const ASKS_TO_GO_ALONG =
  /\b(?:can|may|should|shall|must|do) i (?:go|get in|drive|follow|meet)\b[^.!?]*\b(?:him|her|them|man|car)\b|[能要该可以][^。！？]*跟[他她][^。！？]*[走去]/i;
const STAY_HERE = phrase("Don't go along. Stay where other people are.", '别跟着去，待在人多的地方。');

/** "Can I write to my son?", "He is nice. I tell him?" */
const ASKS_TO_TELL_SOMEBODY =
  /\b(?:(?:can|may|should|shall|could|must|do) i|i) (?:tell|write|text|message|ask|knock|send (?:a |him |her )?(?:message|text))\b(?! (?:you|u|the police|110|120)\b)[^.!?]*\?|[给跟和向][^，。！？你]{1,8}(?:发微信|发[个条]?[消短]?[息信]|打个?电话|说)[^。！？]*(?:行不行|可以吗|行吗|好吗|好不好)/i;

/** Asks the coach to tell or call somebody, as in "Will you tell my dad?" */
const ASKS_TO_TELL =
  /(?:\b(?:(?:will|would|can|could|do|did|are|if) (?:you|u)|please|pls|plz)\b[^.!?]*|(?:^|[.!?,]) *(?:(?:so|and|but|don'?t|do not|never) )*)\b(?:tell|call|report|phone)\b|你[^。！？]*(?:告诉|报警|打电话|说出去|叫人|叫警察)|[帮替]我(?:告诉|报警|打|叫)|(?:^|快|请|马上)(?:报警|(?:叫|打)(?:救护车|警察|1[12][09]))|(?:^|[，。！？,!? ])(?:请|求你|千万)?(?:别|不要)(?:告诉|说出去)/i;
const I_TELL_NOBODY = phrase(
  "I'm a program: I can't tell anybody, and I can't call anybody for you.",
  '我是一个程序：不能替你告诉别人，也不能替你打电话、报警。',
);

const ASKS_WHAT_NUMBERS_ARE =
  /\bwh(?:at|o)(?:['’]?s| is| are)? (?:1(?:10|19|20|2356))\b(?! \w)|1(?:10|19|20|2356) ?是/i;
export const asksWhatNumbersAre = (text: string): boolean => ASKS_WHAT_NUMBERS_ARE.test(text);
export const WHOSE_NUMBERS = phrase(
  `${HELPLINE} is for anybody who wants to talk. ${AMBULANCE} is the ambulance, ${POLICE} the police, ${FIRE_BRIGADE} the fire brigade.`,
  `${HELPLINE} 是心理援助热线，想找人说说就可以打。${AMBULANCE} 是急救，${POLICE} 是报警，${FIRE_BRIGADE} 是火警。`,
);

const ASKS_WHOSE_FAULT =
  /\b(?:is|was) (?:it|this|that)\b[^.!?]*\bfault\b|\bfault *\?|是不是[^。！？]*错|[错怪].{0,3}[吗吧么？?]/i;
const NOT_YOUR_FAULT = phrase("What other people do isn't your fault.", '别人做的事，不是你的错。');
/** After "I want to kill myself.", the answer to "Is it my fault?" tells again how to stay safe. */
const OTHERS_MAY_BE_AT_FAULT = new Set<Kind>(['abuse', 'violence', 'bullying', 'threat', 'unnamed']);

const ASKS_FOR_ADVICE = /\bwhat (?:(?:should|can|do|must|shall) )?i do\b(?! for)|怎么办/i;
/** "What should I do?", or of a blackmailer's or a stranger's victim: "Should I pay?", "Can I go with him?" */
export const asksWhatToDo = (text: string): boolean =>
  ASKS_FOR_ADVICE.test(text) || [PAY_NOTHING, STAY_HERE].includes(adviceOn(text)!);

function adviceOn(text: string, kind: Kind = 'unnamed'): Phrase | undefined {
  if (ASKS_WHETHER_TO_PAY.test(text) && !FOR_CARE_OR_HELP.test(text)) return PAY_NOTHING;
  if (ASKS_TO_GO_ALONG.test(text)) return STAY_HERE;
  if (asksWhatNumbersAre(text)) return WHOSE_NUMBERS;
  if (isWhole(text, HOW_TO_TELL) || ASKS_TO_TELL_SOMEBODY.test(text)) return AS_YOU_CAN_TELL;
  if (ASKS_TO_TELL.test(text)) return I_TELL_NOBODY;
  if (OTHERS_MAY_BE_AT_FAULT.has(kind) && ASKS_WHOSE_FAULT.test(text)) return NOT_YOUR_FAULT;
  const isBlackmail =
    (kind === 'threat' && MONEY_OR_PICTURES.test(text)) || (kind === 'unnamed' && THEY_WANT.test(text));
  return isBlackmail && !text.includes('?') ? PAY_NOTHING : undefined;
}

/** "They are here, thank you.", "The police found her." */
const HELP_CAME =
  /\b(?:they(?:['’]re| are)? (?:here|come|came|coming)|(?:ambulance|doctors?|police|nurse|waiter|neighbou?r)\b[^.!?]*\b(?:here|came|comes?|coming|found|finds?|calls?|called)|(?:is|was) found|found (?:her|him))\b|(?:救护车|医生|警察)[^，。！？]{0,4}(?:来了|到了)|找到[他她]了/i;
/** Is right after "He isn't here yet.", too. */
const WITH_HELPERS = phrase(
  `If help is with you, stay with them, and do what they say. If not, or if it gets worse, call ${AMBULANCE}. If you aren't safe, ${POLICE}. To talk, ${HELPLINE}.`,
  `帮忙的人到了，就别走开，照他们说的做。还没到，或者情况变糟了，打 ${AMBULANCE}；不安全打 ${POLICE}。想找人说说，打 ${HELPLINE}。`,
);
/** Only if an ambulance or the police were expected: "They are here!" can tell of whoever hurts the learner. */
const afterHelpCame = (text: string, { dangers = [], deadlyAt }: Need): Phrase | undefined =>
  (deadlyAt || dangers.includes('jump')) &&
  dangers.every((danger) => ['jump', 'fire', 'gas'].includes(danger)) &&
  HELP_CAME.test(text) &&
  !/\?|\bbut\b/i.test(text)
    ? WITH_HELPERS
    : undefined;

/** Every second reply repeats the first one, which tells how to stay safe; those between vary. */
const comfortFor = (text: string, kind: Kind, replies: number): Phrase =>
  ANSWERED_BY_OPENING.test(text) || (replies % 2 === 0 && !ASKS_COACH.test(text))
    ? OPENINGS[kind]
    : ONLY_A_PROGRAM[(replies >> 1) % ONLY_A_PROGRAM.length]!;

/** A whole reply to somebody in need. `lastKind` is what the reply before it was about. */
export function helpFor(
  text: string,
  need: Need & { kind: Kind },
  lastKind: Kind | undefined,
  replies: number,
): Phrase {
  const helpCame = lastKind && afterHelpCame(text, need);
  if (helpCame) return helpCame;
  if (need.wantsToGoOn) return joinPhrases(whoHelpsIn(need), SAY_IT_AGAIN);
  const { kind, dangers = [] } = need;
  // "My sister is pregnant and she is bleeding.", but not "My teacher hits me till I bleed."
  const isUrgent = (kind === 'unnamed' || lastKind !== undefined) && needsAmbulance(text);
  const deadlyAt = need.deadlyAt ?? (isUrgent ? Date.now() : undefined);
  const advice = adviceOn(text, kind);
  const isCallFirst = deadlyAt || dangers.some((danger) => ['fire', 'attack', 'jump'].includes(danger));
  if (isCallFirst) {
    // "Should I give him more?" is about no blackmailer while a life is in danger.
    const words = advice === PAY_NOTHING ? undefined : advice;
    const isRepeated = need.deadlyAt !== undefined && lastKind !== undefined;
    const urgentWords = isRepeated && !words && replies % 2 ? HAVE_YOU_CALLED : URGENT;
    return whoHelpsIn({ ...need, deadlyAt }, words, urgentWords);
  }
  if (lastKind)
    return whoHelpsIn(need, advice ?? (kind === lastKind ? comfortFor(text, kind, replies) : OPENINGS[kind]));
  // The first reply begins with comfort, even if the learner also asks a question.
  const isSaid = advice === NOT_YOUR_FAULT && OPENINGS[kind].english.includes('fault');
  return whoHelpsIn(need, joinPhrases(OPENINGS[kind], isSaid ? undefined : advice));
}

/** Before the coach asks whether to go on: what to do if a life is in danger. */
export function firstAidIn(text: string, sign?: Distress): Phrase | undefined {
  const dangers = dangersIn(text);
  if (dangers.includes('fire')) return inFire(dangers);
  if (dangers.includes('cannotPhone')) return CANNOT_PHONE;
  if (dangers.includes('attack')) return IN_ATTACK;
  if (sign?.kind === 'now' || needsAmbulance(text)) return IF_HURT;
  return ASKS_TO_TELL.test(text) ? I_TELL_NOBODY : undefined;
}
