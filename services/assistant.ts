import { randomBytes, randomInt, randomUUID } from 'node:crypto';
import type { FollowedLesson } from '../src/app/values/contract.ts';
import { SHORT_CODE_LENGTH } from '../src/app/values/shortCode.ts';
import type { SignIn } from './accounts.ts';
import { count } from './limits.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import type { Fields } from './values.ts';

const SESSION_LIFE_MS = 12 * 3_600_000;

/** What a streamer's second device shows during a live lesson. */
interface Assistant {
  sessionId: string | null;
  courseTitle: string | null;
  answer: string | null;
}

export function openSession(store: Store, { phone }: SignIn, courseTitle: string) {
  const session = { sessionId: randomUUID(), shortCode: freeShortCode(store), expiresAt: Date.now() + SESSION_LIFE_MS };
  const { sessionId, shortCode, expiresAt } = session;
  store.sql.run`INSERT INTO assistants (phone, sessionId, shortCode, expiresAt, courseTitle)
    VALUES (${phone}, ${sessionId}, ${shortCode}, ${expiresAt}, ${courseTitle})
    ON CONFLICT (phone) DO UPDATE SET sessionId = excluded.sessionId, shortCode = excluded.shortCode,
      expiresAt = excluded.expiresAt, courseTitle = excluded.courseTitle, answer = NULL`;
  return session;
}

function freeShortCode(store: Store): string {
  const code = String(randomInt(10 ** (SHORT_CODE_LENGTH - 1), 10 ** SHORT_CODE_LENGTH));
  return store.sql.get`SELECT 1 FROM assistants WHERE shortCode = ${code}` ? freeShortCode(store) : code;
}

export function publishAnswer(store: Store, { phone }: SignIn, sessionId: string, answer: unknown): void {
  const { changes } = store.sql.run`UPDATE assistants SET answer = ${JSON.stringify(answer)}
    WHERE phone = ${phone} AND sessionId = ${sessionId} AND expiresAt > ${Date.now()}`;
  if (!changes) throw new Refusal('助手会话已结束，请刷新短码');
}

export function closeSession(store: Store, { phone }: SignIn, sessionId: string): void {
  store.sql
    .run`UPDATE assistants SET sessionId = NULL, shortCode = NULL, expiresAt = NULL, courseTitle = NULL, answer = NULL
    WHERE phone = ${phone} AND sessionId = ${sessionId}`;
}

/** Lets a second device show the answers of a live lesson. It needs the short code, but no sign-in. */
export function bindDevice(store: Store, shortCode: string, network: string) {
  const wasRight = count(store, 'wrongShortCode', { phone: '', device: '', network });
  const assistantToken = randomBytes(24).toString('base64url');
  const session = store.sql.get`UPDATE assistants SET assistantToken = ${assistantToken}
    WHERE shortCode = ${shortCode} AND expiresAt > ${Date.now()} RETURNING sessionId, courseTitle` as
    Fields | undefined;
  if (!session) throw new Refusal('短码不正确或已失效，请向主播核对');
  wasRight();
  return { ...session, assistantToken };
}

export function followedAnswer(store: Store, assistantToken: string): FollowedLesson {
  const assistant = store.sql.get`SELECT sessionId, courseTitle, answer FROM assistants
    WHERE assistantToken = ${assistantToken}` as Assistant | undefined;
  if (!assistant) throw new Refusal('绑定已失效，请重新输入短码', 401);
  return { ...assistant, answer: assistant.answer === null ? null : JSON.parse(assistant.answer) };
}

export function hasDevice(store: Store, { phone }: SignIn): boolean {
  return store.sql.get`SELECT 1 FROM assistants WHERE phone = ${phone} AND assistantToken IS NOT NULL` !== undefined;
}

export function dropDevice(store: Store, { phone }: SignIn): void {
  store.sql.run`UPDATE assistants SET assistantToken = NULL WHERE phone = ${phone}`;
}

export function leaveDevice(store: Store, assistantToken: string): void {
  store.sql.run`UPDATE assistants SET assistantToken = NULL WHERE assistantToken = ${assistantToken}`;
}
