/*
 * Speaks Chinese text with eSpeak NG and trims the silence around it. The speaker gets its voice
 * and speed while loading; each call then joins the pieces it produces and converts them.
 */
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { Speaker } from '@echogarden/espeak-ng-emscripten';
import { loadOnce } from '../loadOnce.ts';
import { cut, fromInt16, type Sound } from './sound.ts';

const SAMPLE_RATE = 22_050;
const WORDS_PER_MINUTE = 150;
/**
 * About 328 of 32,768 in 16-bit samples.
 */
const SILENCE_LEVEL = 0.01;

const dataFile = createRequire(import.meta.url).resolve('@echogarden/espeak-ng-emscripten/espeak-ng.data');

const loadSpeaker = loadOnce(async (): Promise<Speaker> => {
  // Imported only when needed, since the package is large.
  const { default: openEspeak } = await import('@echogarden/espeak-ng-emscripten');
  // By itself, the package doesn't find its data in a folder with "#" or "?" in its name.
  const { buffer } = await readFile(dataFile);
  const speaker = await new (await openEspeak({ getPreloadedPackage: () => buffer })).eSpeakNGWorker();
  speaker.set_voice('cmn', '', 0, 0, 0);
  speaker.rate = WORDS_PER_MINUTE;
  return speaker;
});

export async function speakMandarin(text: string): Promise<Sound> {
  const speaker = await loadSpeaker();
  const pieces: Int16Array[] = [];
  // Returning false lets the speaker go on to the end of the text.
  speaker.synthesize(text, (piece) => {
    if (piece) pieces.push(piece);
    return false;
  });
  const sound = fromInt16(Int16Array.from(pieces.flatMap((piece) => [...piece])), SAMPLE_RATE);
  const isLoud = (sample: number) => Math.abs(sample) > SILENCE_LEVEL;
  // Without a loud sample, both indexes are -1, and the result is about 0.09 s of near silence.
  const from = sound.samples.findIndex(isLoud) / SAMPLE_RATE;
  const to = sound.samples.findLastIndex(isLoud) / SAMPLE_RATE;
  // Sound from 0.2 to 0.9 s is cut at 0.17 and 0.96 s, which keeps soft edges and leaves room for
  // the fades.
  return cut(sound, from - 0.03, to + 0.06);
}
