import { startServices, type Services } from '../../services/main.ts';
import { Device } from '../../services/testDevice.ts';

/** A build of the app, served by local services of its own. */
export type Site = Services & { codes: Map<string, string> };

export async function openSite(webFolder: string): Promise<Site> {
  const codes = new Map<string, string>();
  const services = await startServices({
    dataFile: ':memory:',
    isDevelopment: true,
    webFolder,
    onCode: (phone, code) => codes.set(phone, code),
  });
  return { ...services, codes };
}

let learners = 0;

/** A new learner, signed in on another device than the phone that is measured. */
export const newLearner = ({ url, codes }: Site): Promise<Device> =>
  Device.signIn(url, String(13_800_000_001 + learners++), codes);
