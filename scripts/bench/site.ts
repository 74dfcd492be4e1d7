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

/** Signs a new learner in on a second device, which can upload data for the measured phone to download. */
export const newLearner = ({ url, smsCodesByPhone }: Site): Promise<Device> =>
  Device.signIn(url, String(13_800_000_001 + learners++), smsCodesByPhone);
