/*
 * Drives the range slider and the two font size controls built on it through the DOM, with keys,
 * touches and the quick buttons. Panel plays the settings page: it keeps the values in state,
 * hands them to a control with matching setters, and prints the state so that a test can compare
 * it with the thumb's aria-valuenow. The tests of the bare slider cover its arithmetic, its wait
 * for the settings and how it tells a slide from a scroll. Those of the controls cover which
 * fields a chosen level writes.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { WordFontSizeControlAdaptiveSliderStyles, WordFontSizeControlStyleOnly } from './fontSliders';
import { NativeRangeSlider, resolveNativeRangeSliderValue } from './NativeRangeSlider';

type Stored = Record<string, number | undefined>;

/** Stores the font sizes that the slider sets, as the settings page does. */
function Panel({ Control, initial }: { Control: typeof WordFontSizeControlStyleOnly; initial: Stored }) {
  const [stored, setStored] = useState(initial);
  // A field missing from initial gets no setter, and some tests depend on that: the adaptive
  // control writes font sizes when it isn't given setWordFontSizeLevel.
  const setters = Object.keys(initial).map((field) => [
    `set${field.charAt(0).toUpperCase()}${field.slice(1)}`,
    (value: number) => setStored((fields) => ({ ...fields, [field]: value })),
  ]);
  return (
    <>
      <Control isDarkMode={false} {...stored} {...Object.fromEntries(setters)} />
      <output>{JSON.stringify(stored)}</output>
    </>
  );
}

const storedNow = () => JSON.parse(screen.getByRole('status').textContent ?? '');
const shownNow = () => Number(screen.getByRole('slider').getAttribute('aria-valuenow'));

afterEach(cleanup);

describe('the value under the finger', () => {
  // At 100 of 200 the finger is halfway from -3 to 4, at 0.5, which Math.round takes to 1. Touches
  // beyond either end stop at that end, and a track without a width gives fallbackValue.
  const levels = { min: -3, max: 4, step: 1, fallbackValue: 2, clampValue: Math.round, trackWidth: 200 };
  it.each([
    [{ locationX: 100 }, 1],
    [{ locationX: -30 }, -3],
    [{ locationX: 500 }, 4],
    [{ locationX: 100, trackWidth: 0 }, 2],
    [{ locationX: 190, clampValue: () => 3 }, 3],
  ])('at %j is %i', (touch, value) => expect(resolveNativeRangeSliderValue({ ...levels, ...touch })).toBe(value));
});

it('keeps the thumb where the learner left it until the settings have caught up', () => {
  const slider = (value: number) => (
    <NativeRangeSlider title="音量" min={0} max={9} step={1} clampValue={Math.round} value={value} isDarkMode />
  );
  const { rerender } = render(slider(4));
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  // After the key the thumb is at 5. The old 4 and the first 3 arrive before the settings have
  // confirmed 5, so they don't move it. Once 5 has arrived, the next 3 counts as a real change and
  // is shown.
  const shown = [4, 3, 5, 3].map((value) => {
    rerender(slider(value));
    return shownNow();
  });
  expect(shown).toEqual([5, 5, 5, 3]);
});

it.each([
  ['ArrowRight', 1],
  ['ArrowLeft', 0.75],
])('a speed of 0.9 between two steps goes with %s to the next one, %d', (key, next) => {
  const onChange = vi.fn();
  // Rounds to quarters. Adding a step to 0.9 before rounding would give 1.15, then 1.25, and skip
  // the step at 1.
  const toStep = (speed: number) => Math.round(speed * 4) / 4;
  const range = { min: 0.5, max: 2, step: 0.25, clampValue: toStep };
  render(<NativeRangeSlider title="语速" {...range} value={0.9} onChange={onChange} isDarkMode />);
  fireEvent.keyDown(screen.getByRole('slider'), { key });
  expect(onChange).toHaveBeenCalledWith(next);
});

it.each([
  ['scrolls the page from it', [0, 30], fireEvent.touchCancel, 0], // a page that scrolls cancels the touch
  ['would scroll a page that has no more', [0, 30], fireEvent.touchEnd, 0],
  ['slides along it', [30, 3], fireEvent.touchEnd, 1],
  ['taps it', [1, 1], fireEvent.touchEnd, 1],
] as const)('a finger that %s', (_, [x, y], end, times) => {
  const onSlidingComplete = vi.fn();
  const props = { min: 0, max: 9, step: 1, clampValue: Math.round, value: 4, isDarkMode: false, onSlidingComplete };
  render(<NativeRangeSlider title="音量" {...props} />);
  const target = screen.getByRole('slider').lastElementChild!;
  const touchAt = (pageX = 0, pageY = 0) => {
    const changedTouches = [{ identifier: 0, target, pageX, pageY, clientX: pageX, clientY: pageY }];
    return { changedTouches, touches: changedTouches };
  };
  fireEvent.touchStart(target, touchAt());
  fireEvent.touchMove(target, touchAt(x, y));
  // A lifted finger is listed in changedTouches but no longer in touches.
  end(target, { ...touchAt(x, y), touches: [] });
  expect(onSlidingComplete).toHaveBeenCalledTimes(times);
});

describe('the slider of a phone', () => {
  const phone = { mobileWordFontSize: 20, mobilePosFontSize: 11, mobileGrammarFontSize: 12 };

  it('brings the sizes in step with the stored level, then with the chosen one', () => {
    const initial = { ...phone, mobileTranslationTitleFontSize: 18, wordFontSizeLevel: 2.4 };
    render(<Panel Control={WordFontSizeControlStyleOnly} initial={initial} />);
    // The stored 2.4 is shown as level 2, and the control's effect writes the sizes for it without
    // a click.
    expect(shownNow()).toBe(2);
    expect(storedNow()).toMatchObject({ mobileWordFontSize: 45, mobilePosFontSize: 18 });

    fireEvent.click(screen.getByRole('button', { name: '极大' }));
    expect(shownNow()).toBe(4);
    expect(storedNow()).toEqual({
      mobileWordFontSize: 68,
      mobilePosFontSize: 27.2,
      mobileGrammarFontSize: 34,
      mobileTranslationTitleFontSize: 28,
      wordFontSizeLevel: 4,
    });
  });

  it('finds the level from the word where none is stored', () => {
    // The other sizes have no setter here, so the control has to skip them.
    render(<Panel Control={WordFontSizeControlStyleOnly} initial={{ mobileWordFontSize: 31 }} />);
    expect(shownNow()).toBe(0);
  });
});

describe('the slider of wider windows', () => {
  const adaptive = { adaptiveEnglishFontSize: 22, adaptiveRoleFontSize: 16, adaptiveTranslationTitleFontSize: 18 };

  it('leaves the sizes to who stores the level', () => {
    const initial = { ...adaptive, wordFontSizeLevel: -5 };
    render(<Panel Control={WordFontSizeControlAdaptiveSliderStyles} initial={initial} />);
    // -5 is clamped to the lowest level, -3. This slider counts from 0, so levels -3 to 4 are
    // shown as 0 to 7.
    expect(shownNow()).toBe(0);
    fireEvent.click(screen.getByRole('button', { name: '极大' }));
    expect(shownNow()).toBe(7);
    expect(storedNow()).toEqual({ ...adaptive, wordFontSizeLevel: 4 });
    fireEvent.click(screen.getByRole('button', { name: '默认' }));
    expect(storedNow().wordFontSizeLevel).toBe(DEFAULT_BOOK_SETTINGS.wordFontSizeLevel);
  });

  it('writes the sizes for the window where no level is stored', () => {
    // The width has to be set before the control renders, as the sizes depend on it. A property
    // defined like this can't be changed again, so 1024 also holds for later tests in this file.
    Object.defineProperty(document.documentElement, 'clientWidth', { value: 1024 });
    window.dispatchEvent(new Event('resize'));
    render(<Panel Control={WordFontSizeControlAdaptiveSliderStyles} initial={adaptive} />);
    fireEvent.click(screen.getByRole('button', { name: '极大' }));
    expect(storedNow()).toEqual({
      adaptiveEnglishFontSize: 99,
      adaptiveRoleFontSize: 50,
      adaptiveTranslationTitleFontSize: 83,
    });
    // With no level stored, 7 is worked out from the new English size, 99.
    expect(shownNow()).toBe(7);
  });

  it('moves by a step at a key', () => {
    render(<Panel Control={WordFontSizeControlAdaptiveSliderStyles} initial={{ wordFontSizeLevel: 0 }} />);
    fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
    expect(storedNow()).toEqual({ wordFontSizeLevel: 1 });
  });
});
