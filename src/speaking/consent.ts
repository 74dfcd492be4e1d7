import { useEffect, useState } from 'react';
import { storage } from '@/app/storage/storage';

/** The learner is asked for consent once for each purpose. */
const PURPOSES = {
  scoring: {
    key: '@speaking_ai_assessment_consent_v1',
    title: '口语评测授权',
    message:
      '口语评测会将你的麦克风录音音频、待朗读文本、用户 ID 和评测参数发送至语音评测服务，用于生成发音准确度、流利度、完整度、总分和逐词得分结果。不同意不会影响其他学习功能。',
    agreeText: '同意并开始评测',
  },
  conversation: {
    key: '@ai_talk_voice_consent_v1',
    title: '语音对话授权',
    message:
      '语音对话会将你的麦克风录音和用户 ID 发送至 AI 对话服务，用于识别你说的话、回复你并给出发音建议。不同意也可以用文字和 AI 助教对话。',
    agreeText: '同意并开始录音',
  },
};

type Purpose = keyof typeof PURPOSES;

export type VoiceConsent = {
  question: (typeof PURPOSES)[Purpose];
  isAsking: boolean;
  /** Runs `work` at once if the learner has given consent, otherwise after they do. */
  ask(work: () => void): void;
  agree(): Promise<void>;
  decline(): void;
};

/** Asks for consent before the first recording. */
export function useVoiceConsent(purpose: Purpose = 'scoring'): VoiceConsent {
  const question = PURPOSES[purpose];
  const [isGiven, setIsGiven] = useState(false);
  const [waiting, setWaiting] = useState<{ work: () => void } | null>(null);

  useEffect(() => {
    let isGone = false;
    void storage.get(question.key).then((answer) => {
      if (answer === true && !isGone) setIsGiven(true);
    });
    return () => {
      isGone = true;
    };
  }, [question]);

  return {
    question,
    isAsking: waiting !== null,
    ask: (work) => (isGiven ? work() : setWaiting({ work })),
    async agree() {
      if (!waiting) return;
      // If storing the answer fails, the learner is asked again next time.
      await storage.set(question.key, true);
      setIsGiven(true);
      setWaiting(null);
      waiting.work();
    },
    decline: () => setWaiting(null),
  };
}
