import { randomBytes, randomUUID } from 'node:crypto';
import type { Lexicon } from '../content/lexicon.ts';
import { Refusal } from '../refusal.ts';
import { expectedWords, type ExpectedWord } from './expected.ts';

/** How long the address to which the app sends a reading is valid. The app opens that address at once. */
const ADDRESS_LIFE_MS = 30_000;
/** How many readings a learner may have at a time, on all devices together. Starting another one ends the oldest. */
export const MOST_READINGS = 5;

export type Session = { id: string; phone: string; expected: readonly ExpectedWord[]; until: number };

export type Sessions = {
  /** Creates a session for one reading. Returns the secret by which `take` finds that session, but only once. */
  create(text: string, phone: string): string;
  take(secret: string): Session | undefined;
};

/** Keeps the sessions for readings in memory only: after a restart of the services, the app asks for a new session. */
export function openSessions(lexicon: Lexicon): Sessions {
  const sessions = new Map<string, Session>();
  const dropOld = () => {
    for (const [secret, { until }] of sessions) if (until <= Date.now()) sessions.delete(secret);
  };
  return {
    create(text, phone) {
      if (!text) throw new Refusal('没有要朗读的句子');
      const expected = expectedWords(text, lexicon);
      if (!expected.some(({ ways }) => ways.length)) throw new Refusal('这句话无法评测，请换一句');
      dropOld();
      const own = [...sessions.keys()].filter((secret) => sessions.get(secret)!.phone === phone);
      for (const secret of own.slice(0, 1 - MOST_READINGS)) sessions.delete(secret);
      const secret = randomBytes(24).toString('base64url');
      sessions.set(secret, {
        id: randomUUID(),
        phone,
        expected,
        until: Date.now() + ADDRESS_LIFE_MS,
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
