import { randomInt } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { inject, onTestFinished } from 'vitest';
import type { Fault } from '../../services/faults.ts';
import { env } from '@/app/config/env';
import { STORAGE_KEYS } from '@/app/config/constants';
import { envelopeTo, postEnvelope } from '@/app/requests/envelope';
import { storage } from '@/app/storage';
import { getLoginDeviceInfo } from '@/data/learner/deviceInfo';

/** A phone number that no other test uses. */
export const newPhone = (): string => `139${String(randomInt(1e8)).padStart(8, '0')}`;

export const smsCode = (phone: string): string => readFileSync(join(inject('phones'), phone), 'utf8');

/** Signs a learner in at the local services, and leaves the token where the app looks for it. */
export async function signIn(phone = newPhone()): Promise<{ phone: string; userId: string; token: string }> {
  await postEnvelope(envelopeTo('smsCodeApiUrl', { phoneNumber: phone, deviceId: '' }));
  const proof = { phoneNumber: phone, code: smsCode(phone), ...(await getLoginDeviceInfo()) };
  const reply = await postEnvelope(envelopeTo('loginWithCodeApiUrl', proof));
  const { token } = JSON.parse(reply.text).data;
  await storage.set(STORAGE_KEYS.TOKEN, token);
  return { phone, userId: `user-${phone}`, token };
}

const setFaults = (faults: readonly Fault[]) =>
  fetch(env.STATIC_BASE_URL.replace('/static', '/dev/faults'), {
    method: 'PUT',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ faults }),
  });

/** Makes requests go wrong until the test ends. */
export async function planFaults(...faults: Fault[]): Promise<void> {
  onTestFinished(async () => {
    await setFaults([]);
  });
  await setFaults(faults);
}
