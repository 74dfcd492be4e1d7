import { audioFiles } from '@/platform/audioFiles';

const NAME = /^soe-recording-(\d+)-/;

export const recordingName = (now: number): string => `soe-recording-${now}-${Math.random().toString(36).slice(2)}.wav`;

/** Deletes recordings that were left behind because the app was closed during scoring. */
export async function removeLeftRecordings(files = audioFiles): Promise<void> {
  const startedAt = Date.now();
  const left = await files.names((name) => Number(NAME.exec(name)?.[1] ?? Infinity) < startedAt);
  await Promise.all(left.map((name) => files.remove(name)));
}
