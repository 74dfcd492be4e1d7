import { writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findBrowser } from '../scripts/browser.ts';
import { speak } from '../services/voices/speak.ts';
import { makeWav } from '../src/sound/wav.ts';

const RATE = 16_000;
/** Until the signal has sounded, on a busy machine too. */
const LEAD = 2.5 * RATE;

/** What the browser takes for its microphone. It reads the file anew whenever the microphone is opened. */
const voiceFile = join(tmpdir(), `lexivo-voice-${process.pid}.wav`);

/** For `test.use`: a browser that hears what `sayNext` says. */
export const withMicrophone = {
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-audio-capture=${voiceFile}%noloop`],
  },
  permissions: ['microphone'],
};

/** The learner waits for the signal, reads, and says no more. */
export async function sayNext(text: string): Promise<void> {
  const speech = text ? await speak(text, 'aria') : new Int16Array(2 * RATE);
  const recording = new Int16Array(LEAD + speech.length + 20 * RATE);
  recording.set(speech, LEAD);
  writeFileSync(voiceFile, makeWav(recording, RATE));
}
