import { describe, expect, it } from 'vitest';
import { preparedItems } from '@/lesson/engine/items';
import { lessonLayout } from './layout';
import { segmentPlace } from './useLessonProgress';

describe("a lesson's page", () => {
  const phone = { width: 392, height: 800 };
  const tablet = { width: 800, height: 1280 };

  it.each([
    ['never on a phone', phone, 'copy', true, false],
    ['for copying on a large window', tablet, 'copy', false, true],
    ['for dictation when it is wanted', tablet, 'dictation', true, true],
    ['not for dictation otherwise', tablet, 'dictation', false, false],
    ['not where nothing is typed', tablet, 'walkman', true, false],
    ['not on a wide, low window', { width: 1280, height: 800 }, 'copy', true, false],
  ] as const)('has its pictured keyboard %s', (_, window, mode, withKeyboard, showsKeyboard) =>
    expect(lessonLayout(window, mode, withKeyboard)).toMatchObject({ showsKeyboard }),
  );

  it('scrolls where the window is low, and keeps the keyboard at a readable size', () => {
    expect(lessonLayout(phone, 'copy', true)).toMatchObject({ keyboardScale: 0.68 });
    expect(lessonLayout(tablet, 'copy', true)).toMatchObject({ keyboardScale: 1.12 });
  });

  it('tells which part of its sentence is practised', () => {
    const parts = ['I', 'I love', 'I love reading.'].map((english) => ({
      id: english,
      english,
      parentSentence: { english: 'I love reading.' },
    }));
    const items = preparedItems([{ id: 'Hello', english: 'Hello' }, ...parts], 'Text1');
    expect(segmentPlace(items, 2)).toEqual({ segmentNumerator: 2, segmentDenominator: 3 });
    expect(segmentPlace(items, 0)).toEqual({});
  });
});
