import { randomBytes, randomUUID } from 'node:crypto';
import type { Lexicon } from '../content/lexicon.ts';
import { Refusal } from '../refusal.ts';
import { expectedWords, type ExpectedWord } from './expected.ts';

const ADDRESS_LIFETIME_MS = 30_000;
/** How many readings aloud a learner can have open at a time. Another one ends the oldest. */
export const MOST_READINGS = 5;

export type Session = { id: string; phone: string; expected: readonly ExpectedWord[]; until: number };

export type Sessions = {
  /** Returns a secret. `take` exchanges it for the session, but only once. */
  create(text: string, phone: string): string;
  take(secret: string): Session | undefined;
};

/** Sessions are only kept in memory: after a restart, the app asks for a new one. */
export function openSessions(lexicon: Lexicon): Sessions {
  const sessions = new Map<string, Session>();
  const dropOld = () => {
    for (const [secret, { until }] of sessions) if (until <= Date.now()) sessions.delete(secret);
  };
  return {
    create(text, phone) {
      if (!text) throw new Refusal('没有要朗读的句子');
      const expected = expectedWords(text, lexicon);
      if (!expected.some(({ pronunciations }) => pronunciations.length)) throw new Refusal('这句话无法评测，请换一句');
      dropOld();
      const own = [...sessions.keys()].filter((secret) => sessions.get(secret)!.phone === phone);
      for (const secret of own.slice(0, 1 - MOST_READINGS)) sessions.delete(secret);
      const secret = randomBytes(24).toString('base64url');
      sessions.set(secret, {
        id: randomUUID(),
        phone,
        expected,
        until: Date.now() + ADDRESS_LIFETIME_MS,
      });
      return secret;
    },
    take(secret) {
      dropOld();
      const session = sessions.get(secret);
      sessions.delete(secret);
      return session;
    },
  };
}
