import { writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findBrowser } from '../scripts/browser.ts';
import { speak } from '../services/voices/speak.ts';
import { makeWav } from '../src/sound/wav.ts';

const RATE = 16_000;
/** The voice must come after the app's starting signal, even on a busy machine. */
const SILENT_SAMPLES = 2.5 * RATE;

/** The browser plays this file in place of a microphone. */
const voiceFile = join(tmpdir(), `lexivo-voice-${process.pid}.wav`);

/** With `test.use(withMicrophone)`, the browser's microphone hears what a test says with `sayNext`. */
export const withMicrophone = {
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-audio-capture=${voiceFile}%noloop`],
  },
  permissions: ['microphone', 'screen-wake-lock'], // all others are refused
};

/** `pauseSeconds` is the pause between two words. */
export async function sayNext(text: string, pauseSeconds = 0): Promise<void> {
  const parts = (pauseSeconds ? text.split(' ') : [text]).filter(Boolean);
  const sounds = await Promise.all(parts.map((part) => speak(part, 'aria')));
  const step = (sound: Int16Array) => sound.length + pauseSeconds * RATE;
  const recording = new Int16Array(sounds.reduce((length, sound) => length + step(sound), SILENT_SAMPLES + 20 * RATE));
  let at = SILENT_SAMPLES;
  for (const sound of sounds) {
    recording.set(sound, at);
    at += step(sound);
  }
  writeFileSync(voiceFile, makeWav(recording, RATE));
}
