/*
 * Tests the lesson toolbar and the progress section as drawn, and the text helpers behind them
 * directly. The toolbar tests set a window width and compare the accessible names of the buttons,
 * which shows both what is present and in which order. The tables below them cover blank titles,
 * the change from minutes to hours, and progress values outside the valid range.
 */
import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { draw, resizeWindow } from '@/testing/render';
import { LessonToolbar } from './bar/LessonToolbar';
import { ProgressSection } from './bar/ProgressSection';
import { clockText, titleParts } from './bar/titles';

/**
 * Lists the buttons in document order. A button without an `aria-label` would show up as null.
 */
const names = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));

describe('the toolbar', () => {
  const titles = { courseBookTitle: '情景课文', courseUnitTitle: '第一次见面', fallback: '课程' };
  // A function, so that each test gets new mocks and no calls are carried over from another test.
  const on = () => ({
    onBack: vi.fn(),
    onOpenContentPanel: vi.fn(),
    onOpenPracticeCardDialog: vi.fn(),
    onPause: vi.fn(),
    onRestart: vi.fn(),
    onOpenFeedback: vi.fn(),
    onToggleFocusMode: vi.fn(),
    onOpenSettingsPanel: vi.fn(),
  });

  it('shows what a window has room for, and keeps the rest in a menu', () => {
    draw(<LessonToolbar titles={titles} isPaused {...on()} />);
    // One below the title's minimum of 560, so the unit button is missing. The component stays
    // mounted through the resizes, which tests that it reacts to them.
    resizeWindow(559);
    expect(names()).toEqual(['返回', '学习选项', '专注模式', '学习设置']);
    resizeWindow(700);
    expect(names()).toEqual(['返回', '课程目录：第一次见面', '学习选项', '专注模式', '学习设置']);
    resizeWindow(800);
    // `slice(2)` skips the back button and the unit title, which were checked at the width before.
    expect(names().slice(2)).toEqual(['练习模式', '继续', '重新开始', '内容纠错', '专注模式', '学习设置']);
  });

  it('closes its menu before what was chosen there begins', () => {
    // At this width the title is hidden and both titles are known, so the menu has a contents
    // option to choose.
    resizeWindow(390);
    const actions = on();
    draw(<LessonToolbar titles={titles} isPaused={false} {...actions} />);
    fireEvent.click(screen.getByRole('button', { name: '学习选项' }));
    fireEvent.click(screen.getByRole('button', { name: '课程目录' }));
    expect(actions.onOpenContentPanel).toHaveBeenCalledOnce();
    expect(actions.onPause).not.toHaveBeenCalled();
  });

  // The cases go down the order of choice: both titles trimmed, the unit alone, the book alone,
  // and the built-in word when even the fallback is blank.
  it.each([
    [
      { courseBookTitle: ' 书 ', courseUnitTitle: '一', fallback: '' },
      { courseBookTitle: '书', courseUnitTitle: '一' },
    ],
    [{ courseBookTitle: '  ', courseUnitTitle: '一', fallback: '' }, '一'],
    [{ courseBookTitle: '复习本', courseUnitTitle: '', fallback: '课' }, '复习本'],
    [{ courseBookTitle: '', courseUnitTitle: '', fallback: ' ' }, '课程'],
  ])('is headed by %o', (given, parts) => expect(titleParts(given)).toEqual(parts));

  // 3599.9 is still below an hour and its fraction is dropped, not rounded up. 36,061 seconds are
  // ten hours, one minute and one second, and the leading 1 stays because just a leading zero is
  // removed. NaN fails the comparison with 3600 and takes the short format.
  it.each([
    [0, '00:00'],
    [NaN, '00:00'],
    [3599.9, '59:59'],
    [3600, '1:00:00'],
    [36_061, '10:01:01'],
  ])('tells %d seconds as %s', (seconds, text) => expect(clockText(seconds)).toBe(text));

  it.each([
    [1.7, '100'],
    [-0.2, '0'],
    [NaN, '0'],
    [0.25, '25'],
  ])('fills its strip for %d to %s %', (progress, filled) => {
    // The empty learning time makes the section show 00:00, which is checked along with the strip.
    draw(<ProgressSection completedCount={3} totalCount={12} progress={progress} learningTimeText="" />);
    expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe(filled);
    expect(screen.getByText('已完成3/12')).toBeTruthy();
    expect(screen.getByText('00:00')).toBeTruthy();
  });
});
