import { useEffect, useState } from 'react';
import { storage } from '@/app/storage/storage';

/** One answer for the whole app: whoever has agreed is asked nowhere else. */
const CONSENT_KEY = '@speaking_ai_assessment_consent_v1';

const hasVoiceConsent = async (): Promise<boolean> => (await storage.get(CONSENT_KEY)) === true;

/** A device that can't keep it asks again next time. */
const giveVoiceConsent = (): Promise<boolean> => storage.set(CONSENT_KEY, true);

export type VoiceConsent = {
  isAsking: boolean;
  /** Does it at once for a learner who has agreed, else after the question. */
  ask(work: () => void): void;
  agree(): Promise<void>;
  decline(): void;
};

/** Stands before the first recording. Until the stored answer has been read, a learner counts as not asked. */
export function useVoiceConsent(): VoiceConsent {
  const [isGiven, setIsGiven] = useState(false);
  const [waiting, setWaiting] = useState<{ work: () => void } | null>(null);

  useEffect(() => {
    let isGone = false;
    void hasVoiceConsent().then((has) => {
      if (has && !isGone) setIsGiven(true);
    });
    return () => {
      isGone = true;
    };
  }, []);

  return {
    isAsking: waiting !== null,
    ask: (work) => (isGiven ? work() : setWaiting({ work })),
    async agree() {
      if (!waiting) return;
      await giveVoiceConsent();
      setIsGiven(true);
      setWaiting(null);
      waiting.work();
    },
    decline: () => setWaiting(null),
  };
}
