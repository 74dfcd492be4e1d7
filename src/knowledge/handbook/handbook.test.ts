/*
 * Checks the handbook's tables against the groups that show them, and the film's state machine
 * against short runs of events. Both work on plain data, so no player or screen is needed.
 */
import { expect, test } from 'vitest';
import { type FilmEvent, newFilm, stepFilm } from './filmState';
import {
  AMERICAN_PRONUNCIATION_SECTIONS,
  AMERICAN_PRONUNCIATIONS,
  BRITISH_PRONUNCIATION_SECTIONS,
  BRITISH_PRONUNCIATIONS,
  PHONICS_GROUPS,
} from './handbookEntries';

test('every sound has its card, and every card a film of its own', () => {
  const phonics = PHONICS_GROUPS.flatMap(({ entries }) => entries.map(({ name }) => name));
  // A repeated film name would shrink the set below the list.
  expect(new Set(phonics).size).toBe(phonics.length);
  for (const [table, sections] of [
    [BRITISH_PRONUNCIATIONS, BRITISH_PRONUNCIATION_SECTIONS],
    [AMERICAN_PRONUNCIATIONS, AMERICAN_PRONUNCIATION_SECTIONS],
  ] as const) {
    const shown = sections.flatMap(({ groups }) => groups.flatMap(({ entries }) => entries));
    // A group drops a phonetic that its table lacks, so the length reveals a misspelt one. The
    // sets below catch an entry shown twice in place of another.
    expect(shown).toHaveLength(table.length);
    expect(new Set(shown)).toEqual(new Set(table));
  }
});

const play = (...events: FilmEvent[]) => events.reduce(stepFilm, newFilm);

// In the third row, the silent retry gives key 1, the reload 2, and a fresh silent retry 3.
test.each<[FilmEvent[], string, number]>([
  [['failed'], 'loading', 1],
  [['failed', 'failed'], 'failed', 1],
  [['failed', 'failed', 'reload', 'failed'], 'loading', 3],
  [['playing', 'failed'], 'playing', 0],
  [['playing', 'ended', 'failed'], 'ended', 0],
  [['playing', 'ended', 'replay'], 'playing', 0],
  [['paused', 'replay'], 'loading', 0],
  [['paused', 'replay', 'playing'], 'playing', 0],
  [['paused', 'failed', 'paused', 'failed'], 'failed', 1],
  [['playing', 'paused'], 'paused', 0],
  [['playing', 'ended', 'paused'], 'ended', 0],
])('after %o a film is %s, at attempt %i', (events, phase, reloadKey) => {
  expect(play(...events)).toMatchObject({ phase, reloadKey });
});
