// `npm run dev` shows every change of the code at once, in a browser and on an Android device.
import { join } from 'node:path';
import { startServices } from '../services/main.ts';
import { codeLine } from '../services/smsCodes.ts';
import { refreshAndroidProject } from './androidProject.ts';
import { findAndroidTools, requireDevice } from './androidTools.ts';
import { readConfiguration } from './configuration.ts';
import { freePort } from './network.ts';
import { main, readOptions, root, run } from './programs.ts';

const help = `npm run dev -- [options]
  --android    build the app, install and open it on the connected device or an emulator
  --port 8081  another port; the services take the one after it`;

await main(async () => {
  const options = readOptions(help, {
    android: { type: 'boolean' },
    port: { type: 'string', default: '8081' },
  });
  readConfiguration(); // explains errors in the file better than Expo would
  const android = options.android ? await findAndroidTools() : null;
  if (android) await requireDevice(android);
  const port = await freePort(options.port, 2);
  const services = await startServices({
    port: port + 1,
    dataFile: join(root, '.data/services.db'),
    log: console.log,
    isDevelopment: true,
    onCode: (phone, code) => console.log(codeLine(phone, code)),
  });
  if (android) {
    letDeviceReach(port + 1, android.adb);
    await refreshAndroidProject(services.url);
  }

  console.log(`In a browser: http://localhost:${port}`);
  if (!android) console.log('On an Android device: npm run dev -- --android');
  const { ok } = await run(android ? `expo run:android --port ${port}` : `expo start --localhost --port ${port}`, {
    env: { ...android?.env, LEXIVO_SERVICES: services.url, EXPO_NO_QR_CODE: '1' },
    show: true,
  });
  process.exit(ok ? 0 : 1);
});

/** Forwards a port of the Android device to the same port of this computer. */
function letDeviceReach(port: number, adb: string): void {
  void run(`"${adb}" wait-for-device reverse tcp:${port} tcp:${port}`).then(({ ok, output }) => {
    if (!ok) console.error(`The device can't reach the services: ${output}`);
  });
}
