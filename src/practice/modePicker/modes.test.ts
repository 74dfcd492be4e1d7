/*
 * Checks the pure functions of modes.ts: how a chosen card becomes stored settings and is found
 * again, and how picks move between tabs and methods.
 */
import { describe, expect, it } from 'vitest';
import {
  normalizeSentenceSplitMethod,
  pickMethod,
  pickMode,
  pickStored,
  pickTab,
  resolveDialogMode,
  resolvePracticeChoice,
} from './modes';

describe('choosing how to practise', () => {
  // The two dictation rows share a stored mode, so only `fullSentenceOnly` can lead each back to
  // its own card.
  it.each([
    ['dictation', { mode: 'dictation', sentenceDifficulty: 'medium', fullSentenceOnly: false }],
    ['dictation_full', { mode: 'dictation', sentenceDifficulty: 'hard', fullSentenceOnly: true }],
    ['copy', { mode: 'copy', sentenceDifficulty: 'easy', fullSentenceOnly: false }],
    ['walkman', { mode: 'walkman', sentenceDifficulty: 'easy', fullSentenceOnly: false }],
  ] as const)('%s is stored as %o, and found again', (mode, stored) => {
    const choice = resolvePracticeChoice(mode, 'skeleton');
    expect(choice).toEqual({ ...stored, sentenceSplitMethod: 'skeleton' });
    expect(resolveDialogMode(choice)).toBe(mode);
  });

  // No copy card has whole sentences on, so the first card with that mode is taken; a mode without
  // cards falls back to dictation.
  it.each([
    ['copy', true, 'copy'],
    ['unknown', true, 'dictation'],
    ['', false, 'dictation'],
  ])('stored "%s" with whole sentences %s opens with %s', (mode, fullSentenceOnly, chosen) =>
    expect(resolveDialogMode({ mode, fullSentenceOnly })).toBe(chosen),
  );

  it('offers a method that a learner can know in place of the one that nobody is offered', () => {
    expect(normalizeSentenceSplitMethod('progressive')).toBe('chunking');
    expect(normalizeSentenceSplitMethod('skeleton')).toBe('skeleton');
  });

  // The special tab has no last choice at first, so it opens with its first card, `learn`. Picking
  // `speaking` then records it under that tab. Opening again with stored dictation overwrites the
  // `common` entry only, so `speaking` is still there.
  it('remembers what was chosen in each tab, also over the next opening', () => {
    const stored = { mode: 'dictation', fullSentenceOnly: false, sentenceSplitMethod: 'progressive' };
    const opened = pickStored({}, stored);
    expect(opened).toMatchObject({ mode: 'dictation', tab: 'common', method: 'chunking' });
    const special = pickTab(opened, 'special');
    expect(special.mode).toBe('learn');
    const back = pickTab(pickMode(special, 'speaking'), 'common');
    expect(back.mode).toBe('dictation');
    expect(pickTab(back, 'special').mode).toBe('speaking');
    expect(pickTab(pickStored(back.lastInTab, stored), 'special').mode).toBe('speaking');
  });

  // Starts from a copy card to show that the mode changes along with the method. Picking `walkman`
  // afterwards keeps `skeleton`, although that card doesn't split sentences, so the method is
  // still there on returning to the split card.
  it('choosing a method chooses the split mode', () => {
    const picked = pickMethod(
      pickStored({}, { mode: 'copy', fullSentenceOnly: false, sentenceSplitMethod: '' }),
      'skeleton',
    );
    expect(picked).toMatchObject({ mode: 'dictation', method: 'skeleton', tab: 'common' });
    expect(pickMode(picked, 'walkman').method).toBe('skeleton');
  });
});
