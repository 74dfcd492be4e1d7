// `npm start` runs the app for browsers and its services on this machine.
import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { styleText } from 'node:util';
import { startServices } from '../services/main.ts';
import { outliveFailures } from '../services/refusal.ts';
import { codeLine } from '../services/smsCodes.ts';
import { openStore, removeStore } from '../services/store.ts';
import { freePort, ownAddress } from './network.ts';
import { main, readOptions, root } from './programs.ts';
import { buildWebApp } from './webApp.ts';

const help = `npm start -- [options]
  --phone      phones on the same network can open the app too
  --reset      begin anew: forget all learners and what they saved. Your browser brings back what it has; a private window has nothing
  --port 8787  another port`;

/**
 * Keeps the terminal free for the codes. A line that ends in ` 404 12 ms` is dropped, one that
 * ends in ` 503 12 ms` is printed, and so is any line without a status at its end.
 */
function reportServerError(line: string): void {
  const status = / (\d{3}) \d+ ms$/.exec(line)?.[1];
  if (!status || Number(status) >= 500) console.error(line);
}

await main(async () => {
  const options = readOptions(help, {
    phone: { type: 'boolean' },
    reset: { type: 'boolean' },
    port: { type: 'string', default: '8787' },
  });
  const port = await freePort(options.port);
  const host = options.phone ? await ownAddress() : '127.0.0.1';
  const webFolder = await buildWebApp();

  const dataFile = join(root, '.data/services.db');
  // Both steps on the data file must come before `startServices`, which gets the same file.
  if (options.reset) removeStore(dataFile);
  // The services would ask whether learners were lost, and here there were none.
  if (options.reset || !existsSync(dirname(dataFile))) openStore(dataFile).close();
  await startServices({
    port,
    host: options.phone ? '0.0.0.0' : host,
    dataFile,
    webFolder,
    log: reportServerError,
    isDevelopment: !options.phone,
    onCode: (phone, code) => console.log(codeLine(phone, styleText('bold', code))),
  });

  // Comes after the awaited start, whose errors go to `main`: it prints them and exits with code
  // 1.
  outliveFailures(console.error);

  console.log(`\nLexivo is ready: ${styleText('bold', `http://${host}:${port}`)}\n`);
  console.log(
    process.env.LEXIVO_CONFIG
      ? `It talks to the services that ${process.env.LEXIVO_CONFIG} names.`
      : 'Choose 验证码登录, and any mainland mobile number such as 13800000000. The code appears here.',
  );
  // `main` doesn't exit when this function returns, so the servers keep the process alive until a
  // signal comes.
  console.log('Ctrl+C ends everything.');
});
