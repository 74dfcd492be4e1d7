// `npm run apk` builds the Android app as a file that learners install.
import { createInterface } from 'node:readline/promises';
import { Writable } from 'node:stream';
import { styleText } from 'node:util';
import { makeKey, makePackage } from './androidPackage.ts';
import { findAndroidTools } from './androidTools.ts';
import { Advice, main, readOptions } from './programs.ts';

const help = `npm run apk -- [options]
  --key /path/to/key       the key of your own that signs the app: each update needs the same
  --new-key /path/to/key   make it, the first time`;

await main(async () => {
  const { key, 'new-key': newKey } = readOptions(help, { key: { type: 'string' }, 'new-key': { type: 'string' } });
  if (!key && !newKey) throw new Advice(help);
  // With both options, the key is made first and can sign in the same run. With `--new-key` alone,
  // the run ends before the build.
  if (newKey) {
    const made = await makeKey(newKey, await findAndroidTools());
    console.log(
      `${made} is your key. Keep it and its password for ever, in two places: without them there is no update.`,
    );
  }
  if (!key) return;
  const file = await makePackage({ key, askPassword }, findAndroidTools);
  const { adb } = await findAndroidTools();
  console.log(`\nLearners install ${styleText('bold', file)}`);
  console.log(`On a connected phone: "${adb}" install "${file}"`);
});

/** The terminal doesn't show the typed password. */
async function askPassword(): Promise<string> {
  // The prompt is written directly, because `readline` writes only to the stream that swallows
  // everything.
  process.stdout.write('Password of the key: ');
  // Each write has to call `done`, or the stream would wait for ever.
  const silence = new Writable({ write: (_text, _encoding, done) => done() });
  const terminal = createInterface({ input: process.stdin, output: silence, terminal: process.stdin.isTTY });
  // In a terminal, `readline` receives Ctrl+C itself, so the script has to end here. 130 is 128
  // plus 2, the number of SIGINT.
  terminal.on('SIGINT', () => process.exit(130));
  const password = await terminal.question('');
  terminal.close();
  // The line break of the Enter key was swallowed, too.
  console.log();
  return password;
}
