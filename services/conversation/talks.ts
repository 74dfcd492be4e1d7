import { randomUUID } from 'node:crypto';
import type { CoachReply, Sentence, SessionFeedback } from '../../src/app/values/contract.ts';
import { Refusal } from '../refusal.ts';
import type { Store } from '../store.ts';
import type { Progress } from './conversation.ts';
import type { Review } from './review.ts';

export type Talk = {
  id: string;
  phone: string;
  scene: number;
  level: string;
  coach: number;
  progress: Progress;
  feedback?: SessionFeedback;
  updatedAt: number;
};

export type StoredReview = Review & { isFitting: boolean };
export type Turn = { turnNo: number; sentence?: Sentence; reply?: CoachReply; review?: StoredReview };

type Row = Record<string, string | number | null>;

const parsed = <Value>(text: unknown): Value | undefined =>
  typeof text === 'string' ? (JSON.parse(text) as Value) : undefined;
const written = (value: unknown): string | null => (value === undefined ? null : JSON.stringify(value));

const readTalk = (row: Row): Talk =>
  ({ ...row, progress: parsed(row.progress), feedback: parsed(row.feedback) }) as unknown as Talk;
const readTurn = ({ turnNo, sentence, reply, review }: Row): Turn => ({
  turnNo: Number(turnNo),
  sentence: parsed(sentence),
  reply: parsed(reply),
  review: parsed(review),
});

const notFound = () => new Refusal('没有找到这次对话，它可能已被删除。', 404);

export function openTalks({ sql, emptyLog }: Store) {
  return {
    create(talk: Omit<Talk, 'id' | 'updatedAt'>, requestKey: string): Talk {
      const id = randomUUID();
      const updatedAt = Date.now();
      sql.run`INSERT INTO talks (id, phone, requestKey, scene, level, coach, progress, updatedAt) VALUES
        (${id}, ${talk.phone}, ${requestKey || null}, ${talk.scene}, ${talk.level}, ${talk.coach},
        ${written(talk.progress)}, ${updatedAt})`;
      return { ...talk, id, updatedAt };
    },
    findByKey(phone: string, requestKey: string): Talk | undefined {
      const row = sql.get`SELECT * FROM talks WHERE phone = ${phone} AND requestKey = ${requestKey}`;
      return row && readTalk(row as Row);
    },
    get(id: string, phone: string): Talk {
      const row = sql.get`SELECT * FROM talks WHERE id = ${id} AND phone = ${phone}`;
      if (!row) throw notFound();
      return readTalk(row as Row);
    },
    list: (phone: string, limit: number): Talk[] =>
      sql.all`SELECT * FROM talks WHERE phone = ${phone} ORDER BY updatedAt DESC LIMIT ${limit}`.map((row) =>
        readTalk(row as Row),
      ),
    save(talk: Talk): Talk {
      const updatedAt = Date.now();
      sql.run`UPDATE talks SET level = ${talk.level}, coach = ${talk.coach}, progress = ${written(talk.progress)},
        feedback = ${written(talk.feedback)}, updatedAt = ${updatedAt} WHERE id = ${talk.id}`;
      return { ...talk, updatedAt };
    },
    /** Idempotent, since the app repeats requests whose response was lost. */
    remove(id: string, phone: string): void {
      sql.run`DELETE FROM talks WHERE id = ${id} AND phone = ${phone}`;
      if (sql.get`SELECT 1 FROM talks WHERE id = ${id}`) throw notFound();
      emptyLog();
    },

    /** The newest turns, oldest first. */
    turns: (talk: string, beforeTurnNo = Number.MAX_SAFE_INTEGER, limit = -1): Turn[] =>
      sql.all`SELECT * FROM talkTurns WHERE talk = ${talk} AND turnNo < ${beforeTurnNo} ORDER BY turnNo DESC LIMIT ${limit}`
        .map((row) => readTurn(row as Row))
        .reverse(),
    turnOf(talk: string, sentenceId: string): Turn | undefined {
      const row = sql.get`SELECT * FROM talkTurns WHERE talk = ${talk} AND sentenceId = ${sentenceId}`;
      return row && readTurn(row as Row);
    },
    /** Searches the newest turns first, since a conversation can have thousands. */
    turnWithReply(talk: string, replyId: string): Turn | undefined {
      const row = sql.get`SELECT * FROM talkTurns WHERE talk = ${talk} AND reply ->> 'id' = ${replyId}
        ORDER BY turnNo DESC LIMIT 1`;
      return row && readTurn(row as Row);
    },
    saveTurn(talk: string, { turnNo, sentence, reply, review }: Turn): void {
      sql.run`INSERT OR REPLACE INTO talkTurns VALUES (${talk}, ${turnNo}, ${sentence?.clientSentenceId ?? null},
        ${written(sentence)}, ${written(reply)}, ${written(review)})`;
    },
  };
}
