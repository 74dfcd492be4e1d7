import { expect, it, vi } from 'vitest';
import { findOrCreateLearner } from '../accounts.ts';
import { taughtLexicon } from '../content/lexicon.ts';
import { openStore } from '../store.ts';
import { NOT_CHECKED } from './feedback.ts';
import { openConversations } from './service.ts';

vi.mock('../workerPool.ts', async (load) => {
  const { openWorkerPool, ...others } = await load<typeof import('../workerPool.ts')>();
  const broken = { run: () => Promise.reject(new Error('no grammar program')), warmUp() {}, close() {} };
  const open: typeof openWorkerPool = (file, options) =>
    file.includes('reviewing') ? broken : openWorkerPool(file, options);
  return { ...others, openWorkerPool: open };
});

// On a busy machine, the coach's thread takes seconds to load.
it('a coach whose corrections fail says so, as does the log, and talks on', { timeout: 40_000 }, async () => {
  const [store, lines] = [openStore(':memory:'), [] as string[]];
  const phone = '13800000001';
  findOrCreateLearner(store, phone);
  const { create, send, close } = openConversations(store, taughtLexicon(), (line) => void lines.push(line));
  const { talk } = create(phone, { scene: 32, level: 'A', coach: 1 }, '');
  const { turn } = await send(talk.id, phone, 's1', { text: 'Yes, I very like music.' }, 'A', true);
  expect(turn.reply).toMatchObject({ text: expect.stringContaining('?'), teacherFeedback: NOT_CHECKED });
  expect(lines.join()).toContain('no grammar program');
  close();
  store.close();
});
