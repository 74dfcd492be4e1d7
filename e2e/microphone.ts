import { writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findBrowser } from '../scripts/browser.ts';
import { speak } from '../services/voices/speak.ts';
import { makeWav } from '../src/sound/wav.ts';

const RATE = 16_000;
/** Silence before the voice, in samples: the app's starting signal has to sound first, even on a busy machine. */
const LEAD = 2.5 * RATE;

/** The browser plays this file as its microphone, from the start each time that the app opens the microphone. */
const voiceFile = join(tmpdir(), `lexivo-voice-${process.pid}.wav`);

/** For `test.use`: a browser that hears what `sayNext` says. */
export const withMicrophone = {
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-audio-capture=${voiceFile}%noloop`],
  },
  permissions: ['microphone'],
};

/** Sets what the microphone hears next: `text` after the starting signal, with `pauseSeconds` between its words. */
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
