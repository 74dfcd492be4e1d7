import type { VoiceName } from '../voices/speech.ts';
import type { Phrase } from './sceneSource.ts';

export type Coach = {
  roleId: number;
  name: string;
  accentLabel: string;
  genderLabel: string;
  voice: VoiceName;
  /** Said before the scene's first question. */
  hello: Phrase;
  /** Said before a question that the coach repeats. */
  asksAgain: Phrase[];
};

const phrases = (lines: string): Phrase[] =>
  lines
    .trim()
    .split('\n')
    .map((line) => {
      const [english = '', chinese = ''] = line.trim().split(' = ');
      return { english, chinese };
    });

/** Ella is warm, Leo dry, Lily lively and Theo calm. */
export const coaches: readonly Coach[] = [
  {
    roleId: 1,
    name: 'Ella',
    accentLabel: '美音',
    genderLabel: '女声',
    voice: 'aria',
    hello: {
      english: "Hi, I'm Ella. It's lovely to see you! Let's begin.",
      chinese: '你好，我是 Ella。见到你真高兴！我们开始吧。',
    },
    asksAgain: phrases(`
      I didn't quite understand. = 我没太明白。
      Hmm, I'm not sure I follow. = 嗯，我不太明白。
      Let me ask you once more. = 我再问你一次。
      Here's my question again. = 我的问题是这样的。
      Help me out a little here. = 帮我理解一下。`),
  },
  {
    roleId: 2,
    name: 'Leo',
    accentLabel: '英音',
    genderLabel: '男声',
    voice: 'ryan',
    hello: { english: "Hello there, I'm Leo. Shall we begin?", chinese: '你好，我是 Leo。我们开始吧？' },
    asksAgain: phrases(`
      I'm afraid you've lost me there. = 恐怕我没跟上。
      My fault, I'm sure. Let me ask again. = 肯定是我的问题，我再问一遍。
      I had something else in mind. = 我想问的是另一件事。
      Forgive me for asking twice. = 请原谅我问两遍。
      Let's go back one step. = 我们退回一步。`),
  },
  {
    roleId: 3,
    name: 'Lily',
    accentLabel: '美音',
    genderLabel: '女声',
    voice: 'alysa',
    hello: { english: "Hey, I'm Lily! Ready? Here we go!", chinese: '嘿，我是 Lily！准备好了吗？开始啦！' },
    asksAgain: phrases(`
      Wait, wait, you lost me! = 等等，我晕了！
      Ooh, say it another way! = 哦，换个说法告诉我！
      My brain needs one more try. = 我的脑子需要再来一次。
      Here comes my question again! = 我的问题又来啦！
      Sorry, I didn't get that. = 对不起，我没听懂。`),
  },
  {
    roleId: 4,
    name: 'Theo',
    accentLabel: '苏格兰音',
    genderLabel: '男声',
    voice: 'scott',
    hello: {
      english: "Hello, I'm Theo. Take all the time you need. Let's begin.",
      chinese: '你好，我是 Theo。慢慢来，不着急。我们开始吧。',
    },
    asksAgain: phrases(`
      No hurry. Let's look at the question again. = 不着急，我们再看看这个问题。
      I didn't quite understand. = 我没太明白。
      Take a breath, and try a short sentence. = 深呼吸，用一个短句试试。
      Let me ask again, slowly. = 我慢慢再问一次。
      We have time. Here's my question. = 我们有时间，问题是这样的。`),
  },
];

export const coachOf = (roleId: unknown): Coach =>
  coaches.find((coach) => coach.roleId === Number(roleId)) ?? coaches[0]!;
