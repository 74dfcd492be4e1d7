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
  /** Said before some reactions, so they must suit any answer, even a complaint. */
  asides: Phrase[];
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
    asides: phrases(`
      I see. = 明白了。
      Ah, all right. = 啊，好的。
      Right. = 好的。`),
    asksAgain: phrases(`
      I'd love to understand you better. = 我很想更明白你的意思。
      Hmm, I'm not sure I follow, but that's all right. = 嗯，我不太明白，不过没关系。
      Let me ask you once more. = 我再问你一次。
      You're doing fine. Let's try that again. = 你做得不错，我们再试一次。
      Help me out a little here. = 帮我理解一下。`),
  },
  {
    roleId: 2,
    name: 'Leo',
    accentLabel: '英音',
    genderLabel: '男声',
    voice: 'ryan',
    hello: { english: "Hello there, I'm Leo. Shall we begin?", chinese: '你好，我是 Leo。我们开始吧？' },
    asides: phrases(`
      Right. = 好。
      Ah, okay. = 啊，这样。
      I see. = 我明白了。`),
    asksAgain: phrases(`
      I'm afraid you've lost me there. = 恐怕我没跟上。
      My fault, I'm sure. Let me ask again. = 肯定是我的问题，我再问一遍。
      An interesting thought, but I had something else in mind. = 有意思的想法，不过我想问的是另一件事。
      Forgive an old teacher for asking twice. = 请原谅老教师问两遍。
      Let's go back one step. = 我们退回一步。`),
  },
  {
    roleId: 3,
    name: 'Lily',
    accentLabel: '美音',
    genderLabel: '女声',
    voice: 'alysa',
    hello: { english: "Hey, I'm Lily! Ready? Here we go!", chinese: '嘿，我是 Lily！准备好了吗？开始啦！' },
    asides: phrases(`
      Okay! = 好的！
      Got it! = 明白！
      Oh, I see! = 哦，懂了！`),
    asksAgain: phrases(`
      Wait, wait, you lost me! = 等等，我晕了！
      Ooh, say it another way! = 哦，换个说法告诉我！
      My brain needs one more try. = 我的脑子需要再来一次。
      Almost! Let's do that one again. = 差一点！这个我们再来一遍。
      Sorry, I was daydreaming. One more time? = 对不起，我走神了。再来一次？`),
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
    asides: phrases(`
      I see. = 我明白了。
      All right. = 好的。
      Ah, okay. = 啊，这样。`),
    asksAgain: phrases(`
      No hurry. Let's look at the question again. = 不着急，我们再看看这个问题。
      I didn't quite understand, and that's fine. = 我没太明白，这没关系。
      Take a breath, and try a short sentence. = 深呼吸，用一个短句试试。
      Let me ask again, slowly. = 我慢慢再问一次。
      We have time. Once more. = 我们有时间，再来一次。`),
  },
];

export const coachOf = (roleId: unknown): Coach =>
  coaches.find((coach) => coach.roleId === Number(roleId)) ?? coaches[0]!;
