/*
 * Checks that each film address of the handbook leads to sounds the mouth can form, and that one
 * finished film has the expected tracks and length. The first test joins `findFilm` and `poseAt`
 * without rendering anything. The second asks the recordings for one film and reads the bytes
 * back.
 */
import { BufferSource, Input, MP4 } from 'mediabunny';
import { expect, test } from 'vitest';
import {
  AMERICAN_PRONUNCIATIONS,
  BRITISH_PRONUNCIATIONS,
  PHONICS_GROUPS,
} from '../../src/knowledge/handbook/handbookEntries.ts';
import { openRecordings } from '../voices/recordings.ts';
import { findFilm } from './films.ts';
import { poseAt } from './mouth.ts';

const addresses = [
  ...PHONICS_GROUPS.flatMap(({ entries }) => entries).map(({ name }) => `app_media/phonics2024/${name}`),
  ...BRITISH_PRONUNCIATIONS.map(({ name }) => `words_app_data/uk_phonetic_bbc_mp4/${name}`),
  ...AMERICAN_PRONUNCIATIONS.map(({ name }) => `words_app_data/us_phonetic_mp4/${name}`),
];

test('the mouth knows every sound of the handbook', () => {
  // `poseAt` falls back to the rest pose for names it doesn't know, as for "pau", so an equal pose
  // reveals a missing sound.
  const closed = JSON.stringify(poseAt(0.5, [{ name: 'pau', start: 0, end: 1 }]));
  for (const address of addresses) {
    const wish = findFilm(address);
    // An address without a film still yields one name that has no pose, so it fails below instead
    // of being skipped.
    const phonemes = wish?.kind === 'film' ? (/ph="([^"]+)"/.exec(wish.sound.ssml)?.[1] ?? '').split(' ') : [''];
    for (const phoneme of phonemes) {
      // The pose table has no digits in its keys: "ae1" has to become "ae".
      const pose = poseAt(0.5, [{ name: phoneme.replace(/\d/, ''), start: 0, end: 1 }]);
      expect(JSON.stringify(pose), `${address} ${phoneme}`).not.toBe(closed);
    }
  }
  expect(findFilm('words_app_data/us_phonetic_mp4/nothing.mp4')).toBeUndefined();
});

test('a film has pictures and sound of two seconds', { timeout: 30_000 }, async () => {
  const recordings = openRecordings();
  const film = await recordings.get(findFilm('words_app_data/us_phonetic_mp4/D-2.mp4')!);
  recordings.close();
  const input = new Input({ source: new BufferSource(new Uint8Array(film)), formats: [MP4] });
  // Precision 0 accepts a difference of less than half a second.
  expect(await input.computeDuration()).toBeCloseTo(2, 0);
  expect((await input.getPrimaryVideoTrack())?.codec).toBe('avc');
  expect((await input.getPrimaryAudioTrack())?.codec).toBe('aac');
});
