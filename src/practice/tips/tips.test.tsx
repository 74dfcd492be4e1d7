/*
 * Checks which buttons `TipsBar` shows, which callbacks they reach, and the rules for labels and
 * widths. The bar is drawn with mock callbacks and then drawn again with other props, the way a
 * lesson moves from question to answer. Time stands still unless a test moves it, so the limit for
 * double taps can be tried without waiting.
 */
import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { draw, resizeWindow } from '@/testing/render';
import { TipsBar } from './TipsBar';
import { isCompactTips, submitLabel } from './tipsRules';

/**
 * Lists the labels in document order, so the comparisons below check the order of the buttons as
 * well as their presence.
 */
const names = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));

describe('the actions under the card', () => {
  const actions = () => ({
    handlePlaySound: vi.fn(),
    handleStopSound: vi.fn(),
    handleFavoritePress: vi.fn(),
    handleMarkMastered: vi.fn(),
    handleSubmitAnswer: vi.fn(),
    toggleShowMeaning: vi.fn(),
    goToNext: vi.fn(),
    goToPrev: vi.fn(),
  });
  const item = { isCurrentFavorited: false, isMastered: false };

  // At 1280 the window is above both limits of `isCompactTips`, so the wide layout is tested with
  // and without typing from memory.
  it('depend on how the lesson is practised', () => {
    resizeWindow(1280);
    const { rerender } = draw(<TipsBar {...item} {...actions()} isFromMemory hasSound />);
    const both = ['收藏', '已掌握'];
    expect(names()).toEqual(['上一题', '播放发音', '显示答案', ...both, '提交答案', '隐藏', '下一题']);
    rerender(<TipsBar {...item} {...actions()} isFromMemory={false} hasSound={false} />);
    expect(names()).toEqual(['上一题', ...both, '隐藏', '下一题']);
    rerender(<TipsBar {...item} {...actions()} isFromMemory={false} hasSound showNavigationButtons={false} />);
    expect(names()).toEqual(['播放发音', ...both, '隐藏']);
  });

  it('submit what is there, go on from an answer, and stop a sound that is still loading', () => {
    // Frozen at 1000, which makes presses without a change of the clock 0 ms apart, well within
    // the 400 ms of a double tap.
    const clock = vi.spyOn(performance, 'now').mockReturnValue(1000);
    // The same mocks are passed at each redraw, so the counts add up over the whole test.
    const on = actions();
    const press = (name: string) => fireEvent.click(screen.getAllByRole('button', { name })[0]!);
    const { rerender } = draw(<TipsBar {...item} {...on} isFromMemory hasSound />);
    // Neither `canSubmitAnswer` nor `hasPrevItem` is set yet, so these two presses must have no
    // effect.
    press('提交答案');
    press('上一题');
    expect(on.handleSubmitAnswer).not.toHaveBeenCalled();
    expect(on.goToPrev).not.toHaveBeenCalled();
    rerender(<TipsBar {...item} {...on} isFromMemory hasSound canSubmitAnswer hasPrevItem isPreparingSound />);
    press('提交答案');
    press('上一题');
    press('停止加载发音');
    press('显示答案');
    press('显示答案');
    expect(on.toggleShowMeaning, 'a double tap shows it').toHaveBeenCalledOnce();
    expect(on.handleSubmitAnswer).toHaveBeenCalledOnce();
    expect(on.goToPrev).toHaveBeenCalledOnce();
    expect(on.handleStopSound).toHaveBeenCalledOnce();
    expect(on.handlePlaySound).not.toHaveBeenCalled();
    rerender(<TipsBar {...item} {...on} isFromMemory hasSound isAnswerPhase isSentenceMode />);
    press('下一题');
    press('隐藏');
    expect(on.goToNext, 'a double tap is one').not.toHaveBeenCalled();
    // 4000 ms after the earlier taps, so the next press counts as a new one.
    clock.mockReturnValue(5000);
    press('下一题'); // still there: the quick tap on "隐藏" was ignored, too
    expect(on.goToNext).toHaveBeenCalledOnce();
    vi.restoreAllMocks();
  });

  const progressive = { isSentenceMode: true, sentenceLearningMode: 'progressive' };
  // The numerator 0 is the edge case here: the label then has no fraction, rather than "0/3".
  it.each([
    [{}, '提交答案'],
    [{ ...progressive, segmentNumerator: 2, segmentDenominator: 3 }, '分段练习 2/3'],
    [{ ...progressive, segmentNumerator: 0, segmentDenominator: 3 }, '分段练习'],
    [{ ...progressive, showSyntaxView: true }, '整句'],
    [{ isSentenceMode: true, sentenceLearningMode: 'whole' }, '整句'],
  ])('say for %o: %s', (state, label) => expect(submitLabel(state).label).toBe(label));

  // Each pair sits on both sides of a limit: 640 when typing from memory, 520 otherwise. The limit
  // itself already gives one row.
  it.each([
    [639, true, true],
    [640, true, false],
    [519, false, true],
    [520, false, false],
  ])('at %d, typed from memory: %s, stand in two rows: %s', (width, isFromMemory, isCompact) =>
    expect(isCompactTips(width, isFromMemory)).toBe(isCompact),
  );
});
