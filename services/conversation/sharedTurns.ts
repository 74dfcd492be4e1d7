import type { Phrase, Turn } from './sceneSource.ts';

// Values of `leadsTo` that aren't the name of a question.
export const TO_START = '@start';
export const NO_QUESTION = '@stay';

/** Fits news that can be good or bad, such as "I stopped drinking in May." */
export const THANK_YOU: Phrase = { english: 'Thank you for telling me.', chinese: '谢谢你告诉我。' };

/** After bad news, the coach asks this first, since the scene's next question would often sound heartless. */
export const AFTER_BAD_NEWS: Turn = {
  question: {
    english: 'Would you like to tell me more, or shall we go on?',
    chinese: '你想多说一点吗？还是我们接着聊？',
  },
  answers: [
    {
      english: "Let's go on.",
      chinese: '我们接着聊吧。',
      reaction: { english: "Then I'll go on.", chinese: '那我接着说。' },
    },
    {
      english: "I'd like to tell you more.",
      chinese: '我想多说一点。',
      leadsTo: NO_QUESTION,
      reaction: { english: "I'm listening.", chinese: '我听着呢。' },
    },
  ],
  generalReaction: THANK_YOU,
};

export const END_OF_SCENE: Turn = {
  question: {
    // Not too cheerful, since the learner can have told bad news just before.
    english:
      'That was our last question, and it was good to talk to you. Would you like to go through this scene once more?',
    chinese: '这是最后一个问题了，很高兴和你聊天。你想把这个场景再来一遍吗？',
  },
  answers: [
    {
      english: "Yes, let's do it again.",
      chinese: '好，我们再来一遍。',
      leadsTo: TO_START,
      reaction: {
        english: 'From the beginning, then. Try some new answers this time.',
        chinese: '那我们从头再来。这次试试新的回答吧。',
      },
    },
    {
      english: "No, that's enough for today.",
      chinese: '不了，今天就到这儿。',
      leadsTo: NO_QUESTION,
      reaction: {
        english: "See you soon, then! End the conversation above, and I'll show you what went well.",
        chinese: '那下次见！点上面的“结束会话”，我告诉你哪里说得好。',
      },
    },
  ],
};
