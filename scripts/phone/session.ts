/*
 * Opens phones that run the app's exported bundle against services started for the tests. The
 * bundle is compiled once on import, but a phone can only start after `beforeAll`, since its
 * manifest needs the address of the services. Signing in goes through the app's own pages, and the
 * code comes from the services by way of `smsCodesByPhone`.
 */
import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Script } from 'node:vm';
import { afterAll, beforeAll, inject } from 'vitest';
import { settings } from '../../services/config.ts';
import { startServices, type Services } from '../../services/main.ts';
import { Device } from '../../services/testDevice.ts';
import type { WalkmanSettings } from '../../src/app/settings/learnSettings.ts';
import { startPhone, until } from './phone.ts';

export type Phone = ReturnType<typeof startPhone>;

const folder = inject('phoneAppFolder');
const [name = ''] = globSync('_expo/**/*.js', { cwd: folder });
const file = join(folder, name);
/**
 * Removes the bundle's source comments, so that errors name `filename` as their place.
 */
const app = new Script(readFileSync(file, 'utf8').replace(/\n\/\/# source\w+=.*/g, ''), { filename: file });

const smsCodesByPhone = new Map<string, string>();
let services: Services;
let learners = 0;
/**
 * Counts up from 13800000001, so no two learners in a test file share an account.
 */
export const newNumber = () => String(13_800_000_001 + learners++);

beforeAll(async () => {
  const onCode = (number: string, code: string) => smsCodesByPhone.set(number, code);
  services = await startServices({ dataFile: ':memory:', isDevelopment: true, onCode });
});
afterAll(() => services.close());

function manifest() {
  // Replacing in the JSON text reaches the placeholder at any depth and leaves `settings` itself
  // unchanged.
  const extra = JSON.parse(JSON.stringify(settings).replaceAll('{services}', services.url));
  return { name: 'Lexivo', version: '1.0.0', extra: { ...extra, webOrigin: services.url } };
}

export function reopen(phone: Phone, beforeStart = (_storage: ReturnType<Phone['end']>) => {}): Phone {
  // The former phone ends first, so `beforeStart` can change the storage while no app uses it.
  const storage = phone.end();
  beforeStart(storage);
  return startPhone(app, manifest(), null, storage);
}

/** `prepare` changes the phone before the app reads anything. */
export async function openFirst(link: string | null = null, prepare = (_phone: Phone) => {}): Promise<Phone> {
  const phone = startPhone(app, manifest(), link);
  // Isn't awaited, so `prepare` must do its work synchronously.
  prepare(phone);
  await phone.press('同意');
  return phone;
}

export async function openSignedIn(number = newNumber(), prepare?: (phone: Phone) => void): Promise<Phone> {
  const phone = await openFirst(null, prepare);
  await phone.press('验证码登录');
  await phone.press('手机号');
  await phone.type(number);
  await phone.press('获取验证码');
  await phone.see('验证码发送成功，请注意查收短信。');
  await phone.press('验证码');
  await phone.type(
    await until(
      () => smsCodesByPhone.get(number),
      () => `a code for ${number}`,
    ),
  );
  await phone.press('我已阅读并同意服务条款和隐私政策');
  await phone.press('登录');
  await phone.press('留学族');
  await phone.press('确认选择');
  return phone;
}

/** Signs the learner in on another device, too. */
export async function signInElsewhere(number: string): Promise<Device> {
  const device = await Device.signIn(services.url, number, smsCodesByPhone);
  // Otherwise `openSignedIn` would find this used code at once and not wait for its own.
  smsCodesByPhone.delete(number);
  return device;
}

export async function openWithMode(mode: string, listening: Partial<WalkmanSettings> = {}): Promise<Phone> {
  const number = newNumber();
  const otherDevice = await signInElsewhere(number);
  // Given values win: `{ playCount: 3 }` still keeps the interval of 500 ms.
  const walkmanSettings = { playCount: 1, sentenceIntervalMs: 500, ...listening };
  await otherDevice.call('userData', 'syncUserSettings', {
    settings: { isNew: true, practiceSettings: { mode, walkmanSettings } },
    timestamp: Date.now(),
  });
  // Signs in last, so that the account already has these settings when the app first asks for
  // them.
  return openSignedIn(number);
}
