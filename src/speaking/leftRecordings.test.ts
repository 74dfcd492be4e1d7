/*
 * Checks that the clean-up chooses files by the time in their names.
 */
import { expect, it } from 'vitest';
import { audioFiles } from '@/platform/audioFiles';
import { recordingName, removeLeftRecordings } from './leftRecordings';

it('only a voice that was left behind is removed at the start', async () => {
  // The second is dated a minute ahead and the third has no time, so both stay.
  const names = [recordingName(Date.now() - 1000), recordingName(Date.now() + 60_000), 'word.mp3'];
  for (const name of names) await audioFiles.keep(name, new Uint8Array([1]));
  await removeLeftRecordings();
  expect(await audioFiles.names(() => true)).toEqual(names.slice(1));
});
