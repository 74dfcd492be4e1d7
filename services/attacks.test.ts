// @vitest-environment node
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { Device, startServicesInThread } from './testDevice.ts';

// What one learner with bad intentions tries against all others. `siege.ts` measures more of it.

const folder = mkdtempSync(join(tmpdir(), 'attacks-'));
let services: Awaited<ReturnType<typeof startServicesInThread>>;

beforeAll(async () => {
  services = await startServicesInThread(join(folder, 'services.db'));
});
afterAll(async () => {
  await services.close();
  rmSync(folder, { recursive: true });
});

const signIn = (phone: string) => Device.signIn(services.url, phone, services.codes);

it('others get their replies while the nonsense of one learner is joined, and it can be read back', async () => {
  const [other, ...both] = [await signIn('13800000001'), await signIn('13800000002'), await signIn('13800000002')];
  const nonsense = (word: string) => Array.from({ length: 40_000 }, (_, at) => ({ word: `${word} ${at % 30_000}` }));
  await both[0]!.upload('masteredWord', nonsense('one'));
  let [replies, isJoined] = [0, false];
  const joined = both[1]!.upload('masteredWord', nonsense('other')).finally(() => (isJoined = true));
  for (; !isJoined; replies++) await other!.call('userData', 'getUserInfo');
  expect(await joined).toMatchObject({ success: true });
  expect(replies).toBeGreaterThan(20);
  expect(await both[0]!.look('masteredWord')).toHaveLength(80_000);
});
