import { audioFiles } from '@/platform/audioFiles';

const NAME = /^soe-recording-(\d+)-/;

export const recordingName = (now: number): string => `soe-recording-${now}-${Math.random().toString(36).slice(2)}.wav`;

/** Removes learners' voices that stayed because the app was ended in the middle of a score. For the start: nobody speaks yet. */
export async function removeLeftRecordings(files = audioFiles): Promise<void> {
  const startedAt = Date.now();
  const left = await files.names((name) => Number(NAME.exec(name)?.[1] ?? Infinity) < startedAt);
  await Promise.all(left.map((name) => files.remove(name)));
}
