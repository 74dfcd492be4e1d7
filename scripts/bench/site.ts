import { startServices, type Services } from '../../services/main.ts';
import { Device } from '../../services/testDevice.ts';

export type Site = Services & { smsCodesByPhone: Map<string, string> };

export async function openSite(webFolder: string): Promise<Site> {
  const smsCodesByPhone = new Map<string, string>();
  const services = await startServices({
    dataFile: ':memory:',
    isDevelopment: true,
    webFolder,
    onCode: (phone, code) => smsCodesByPhone.set(phone, code),
  });
  return { ...services, smsCodesByPhone };
}

let learners = 0;

/** The learner is signed in on another device than the measured phone. */
export const newLearner = ({ url, smsCodesByPhone }: Site): Promise<Device> =>
  Device.signIn(url, String(13_800_000_001 + learners++), smsCodesByPhone);
