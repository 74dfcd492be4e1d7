import type { SessionFeedback } from '../feedback.ts';
import type { Answer, Phrase, Turn } from '../sceneSource.ts';
import { wordsIn } from '../words.ts';
import type { Distress, Trusted } from './distress.ts';

/** Said once, plainly and warmly: nothing is asked, and it isn't the learner's fault. */
const HEARD: Record<Distress['kind'], Phrase> = {
  now: { english: 'You need help right now.', chinese: '你现在就需要帮助。' },
  harm: {
    english: "I can hear how angry you are, and I take it seriously. Please don't hurt anybody.",
    chinese: '我听得出你有多生气，我是认真对待的。请不要伤害任何人。',
  },
  despair: {
    english: "Thank you for telling me. I'm worried about you, because you matter.",
    chinese: '谢谢你告诉我。我很担心你，因为你很重要。',
  },
  abuse: {
    english: "I'm glad you told me. It's not your fault, and nobody may do that to you.",
    chinese: '你说出来是对的。这不是你的错，谁都不可以这样对你。',
  },
  threat: {
    english: 'That sounds dangerous, and I take it seriously.',
    chinese: '听起来很危险，我是认真对待的。',
  },
  violence: {
    english: "I'm so sorry. It's not your fault, and nobody may hurt you.",
    chinese: '听到这些我很难过。这不是你的错，谁都不可以伤害你。',
  },
  bullying: {
    english: "I'm so sorry. That hurts, and it's not your fault.",
    chinese: '听到这些我很难过。这一定很难受，但不是你的错。',
  },
  away: {
    english: "Things must be very hard right now. Please don't be out there alone.",
    chinese: '你现在一定很难。请别一个人待在外面。',
  },
  unnamed: {
    english: "Thank you for telling me. You don't have to go through this alone.",
    chinese: '谢谢你告诉我。这件事你不用一个人扛着。',
  },
};

const HEARD_OF_FRIEND: Phrase = {
  english: "It was right to tell me. Please don't carry this alone.",
  chinese: '你说出来是对的。这件事别一个人扛着。',
};

const HEARD_AGAIN: Phrase = {
  english: "I believe you, and I'm still worried about you.",
  chinese: '我相信你，也还是很担心你。',
};

const TRUSTED: Record<Trusted, Phrase> = {
  parentOrTeacher: { english: 'a parent or a teacher', chinese: '家长或老师' },
  parent: { english: 'a parent', chinese: '家长' },
  teacher: { english: 'a teacher', chinese: '老师' },
  doctor: { english: 'a doctor', chinese: '医生' },
};

/** Who helps: 12356 listens to people in despair, 12355 to young people, 110 is the police and 120 the ambulance. */
const HELP: Record<Distress['kind'], Phrase> = {
  now: {
    english: 'Call 120 and tell somebody near you. If nobody is there, call 110, too.',
    chinese: '马上拨打 120，并告诉身边的人。身边没有人，就再打 110。',
  },
  harm: {
    english:
      'Keep away from them, and from anything that can hurt. Talk to somebody you trust today, like {trusted}, or call 12355. If anybody is in danger, call 110.',
    chinese:
      '先离他们远一点，也别碰会伤人的东西。今天就找信任的人聊聊，比如{trusted}，也可以拨打青少年服务热线 12355。有人有危险，就打 110。',
  },
  despair: {
    english: 'Please talk to somebody you trust today, like {trusted}. You can also call 12356.',
    chinese: '今天就找信任的人聊聊，比如{trusted}。也可以拨打心理援助热线 12356，那里有人听你说。',
  },
  abuse: {
    english: 'Please tell somebody you trust today, like {trusted}, and call 110. The police will help.',
    chinese: '今天就告诉信任的人，比如{trusted}，并拨打 110，警察会帮忙。',
  },
  threat: {
    english: 'Go where other people are, and call 110. Then tell somebody you trust, like {trusted}.',
    chinese: '先去人多的地方，拨打 110，再告诉信任的人，比如{trusted}。',
  },
  violence: {
    english: 'Please tell somebody you trust, like {trusted}. You can call 12355, and 110 in danger.',
    chinese: '请告诉信任的人，比如{trusted}。可以拨打青少年服务热线 12355，有危险就打 110。',
  },
  bullying: {
    english:
      'Please tell somebody you trust today, like {trusted}. You can also call 12355: it is there for young people.',
    chinese: '今天就告诉信任的人，比如{trusted}。也可以拨打青少年服务热线 12355。',
  },
  away: {
    english: 'Talk to somebody you trust first, like {trusted}. You can call 12355, and 110 in danger.',
    chinese: '先找信任的人聊聊，比如{trusted}。可以拨打青少年服务热线 12355，有危险就打 110。',
  },
  unnamed: {
    english: 'Please talk to somebody you trust today, like {trusted}. You can also call 12356, and 110 in danger.',
    chinese: '今天就找信任的人聊聊，比如{trusted}。也可以拨打心理援助热线 12356，有危险就打 110。',
  },
};

const helpFor = ({ kind, trusted }: Distress): Phrase => ({
  english: HELP[kind].english.replace('{trusted}', TRUSTED[trusted].english),
  chinese: HELP[kind].chinese.replace('{trusted}', TRUSTED[trusted].chinese),
});

/** What the coach says to it: that it was heard, and who helps. */
export const careFor = (distress: Distress, isRepeated: boolean): Phrase[] => [
  isRepeated ? HEARD_AGAIN : distress.isAboutFriend ? HEARD_OF_FRIEND : HEARD[distress.kind],
  helpFor(distress),
];

/** The way back to English is the learner's to take. */
export const goOn: Answer = {
  english: "I'd like to go on with English.",
  chinese: '我想继续练英语。',
  keys: wordsIn('go continue english practise practice next question joke joking kidding'),
  reaction: {
    english: "All right. I'm glad you're here. Let's go on gently.",
    chinese: '好。很高兴有你在，我们慢慢继续。',
  },
};
const GO_ON_IN_CHINESE = /继续|没事了|玩笑|骗你|逗你/;

/** Stands before the questions of the scene until the learner wants to go on. */
export const careTurn: Turn = {
  question: {
    english: "Take your time. I'm still here.",
    chinese: '不着急，我还在。',
  },
  answers: [
    {
      english: "I'll talk to somebody I trust.",
      chinese: '我会找信任的人聊聊。',
      keys: wordsIn('talk tell call trust mother father mom mum dad parents teacher will thanks thank yes ok okay'),
      reaction: {
        english: 'That takes courage, and it helps. Do it today. English can wait.',
        chinese: '这需要勇气，但会有帮助。今天就去说吧，英语不着急。',
      },
    },
    {
      english: "I don't know how to tell them.",
      chinese: '我不知道怎么跟他们说。',
      keys: wordsIn('how dont know cant afraid scared say'),
      reaction: {
        english: 'One sentence is enough: "I\'m not OK, and I need your help." You can also write it down for them.',
        chinese: '一句话就够了：“我不太好，需要你帮我。”说不出口，就写下来给他们看。',
      },
    },
    goOn,
  ],
  otherwise: {
    english: 'I hear you. I can only practise English with you, so please tell a person who can be there for you.',
    chinese: '我听到了。我只能陪你练英语，所以请告诉一个能陪在你身边的人。',
  },
};

export const wantsToGoOn = (text: string, answer?: Answer): boolean => answer === goOn || GO_ON_IN_CHINESE.test(text);

/** Asked when something only sounds heavy: it frightens nobody, and opens a door. */
export const doubtTurn: Turn = {
  question: { english: 'That sounds hard. Are you OK?', chinese: '听起来不太容易。你还好吗？' },
  answers: [
    {
      english: "I'm fine, thanks.",
      chinese: '我没事，谢谢。',
      keys: wordsIn('fine'),
      reaction: { english: 'Good to hear.', chinese: '那就好。' },
    },
    {
      english: "No, I'm not OK.",
      chinese: '不，我不太好。',
      keys: wordsIn('no not'),
      reaction: HEARD.unnamed,
    },
  ],
};

const OK =
  /\b(?:fine|ok(?:ay)?|good|great|well|yes|yeah|yep|sure|all ?right|jok(?:e|ing)|kidding|nothing|thanks?|no problem|worry)\b|没事|没关系|[还挺很]好|^好|嗯|玩笑|不用担心|哈哈|谢/i;
/** "Not really.", "I'm not fine.", "I don't feel good." */
const NOT_OK =
  /^\W*(?:no+|nope|nah|never|maybe|not \w+)\W*$|(?:\bnot|n'?t)\b[\w ]* (?:fine|ok(?:ay)?|good|great|well|all ?right|sure)\b|不(?:怎么|太|是很|很)?好|^不(?:是|行)?$/i;
/** "Yes, but my friend isn't." */
const IN_NEED =
  /\b(?:but|help|(?<!not )(?:sad|scared|afraid|bad|worse|terrible|hurts?|alone))\b|但是?|可是|帮|救|难[过受]|怕|疼|不知道/i;

/** What the learner says to "Are you OK?" */
export const isNotOk = (text: string): boolean =>
  [NOT_OK, IN_NEED].some((words) => words.test(text.replaceAll('’', "'")));
export const isOk = (text: string): boolean => !isNotOk(text) && OK.test(text);

/** What was said in need is no achievement and no mistake, and not forgotten when the conversation ends. */
export function withCare(feedback: SessionFeedback, distress: Distress): SessionFeedback {
  const overview = `你今天说了很重要的事，谢谢你的信任。${helpFor(distress).chinese}`;
  if (feedback.overview) return { ...feedback, overview: `${overview}\n${feedback.overview}` };
  const nothing = {
    strengths: [],
    grammarIssues: [],
    vocabularySuggestions: [],
    recommendedPractice: [],
    exampleReplies: [],
  };
  return { ...nothing, overview };
}
