import { writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findBrowser } from '../scripts/browser.ts';
import { speak } from '../services/voices/speak.ts';
import { makeWav } from '../src/sound/wav.ts';

const RATE = 16_000;
/** Silence until the starting signal has sounded, on a busy machine too. */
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

/** The learner waits for the signal, reads, word by word if there is a pause, and says no more. */
export async function sayNext(text: string, pauseSeconds = 0): Promise<void> {
  const parts = (pauseSeconds ? text.split(' ') : [text]).filter(Boolean);
  const sounds = await Promise.all(parts.map((part) => speak(part, 'aria')));
  const step = (sound: Int16Array) => sound.length + pauseSeconds * RATE;
  const recording = new Int16Array(sounds.reduce((length, sound) => length + step(sound), LEAD + 20 * RATE));
  let at = LEAD;
  for (const sound of sounds) {
    recording.set(sound, at);
    at += step(sound);
  }
  writeFileSync(voiceFile, makeWav(recording, RATE));
}
