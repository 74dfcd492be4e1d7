import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { draw, resizeWindow } from '@/testing/render';
import { LessonToolbar } from './bar/LessonToolbar';
import { ProgressSection } from './bar/ProgressSection';
import { clockText, titleParts } from './bar/titles';
import { TipsBar } from '@/practice/tips/TipsBar';
import { isCompactTips, submitLabel } from '@/practice/tips/tipsRules';

const names = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));

describe('the toolbar', () => {
  const titles = { book: '情景课文', unit: '第一次见面', fallback: '课程' };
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
    resizeWindow(559);
    expect(names()).toEqual(['返回', '学习选项', '专注模式', '学习设置']);
    resizeWindow(767);
    expect(names()).toEqual(['返回', '课程目录：第一次见面', '学习选项', '专注模式', '学习设置']);
    resizeWindow(768);
    expect(names().slice(2)).toEqual(['练习模式', '继续', '重新开始', '内容纠错', '专注模式', '学习设置']);
  });

  it('closes its menu before what was chosen there begins', () => {
    resizeWindow(390);
    const actions = on();
    draw(<LessonToolbar titles={titles} isPaused={false} {...actions} />);
    fireEvent.click(screen.getByRole('button', { name: '学习选项' }));
    fireEvent.click(screen.getByRole('button', { name: '课程目录' }));
    expect(actions.onOpenContentPanel).toHaveBeenCalledOnce();
    expect(actions.onPause).not.toHaveBeenCalled();
  });

  it.each([
    [
      { book: ' 书 ', unit: '一', fallback: '' },
      { book: '书', unit: '一' },
    ],
    [{ book: '  ', unit: '一', fallback: '' }, '一'],
    [{ book: '复习本', unit: '', fallback: '课' }, '复习本'],
    [{ book: '', unit: '', fallback: ' ' }, '课程'],
  ])('is headed by %o', (given, parts) => expect(titleParts(given)).toEqual(parts));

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
    draw(<ProgressSection completedCount={3} totalCount={12} progress={progress} learningTimeText="" />);
    expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe(filled);
    expect(screen.getByText('已完成3/12')).toBeTruthy();
    expect(screen.getByText('00:00')).toBeTruthy();
  });
});

describe('the actions under the card', () => {
  const actions = () => ({
    handlePlaySound: vi.fn(),
    handleStopSound: vi.fn(),
    handleFavoritePress: vi.fn(),
    handleMarkMastered: vi.fn(),
    handleSubmitAnswer: vi.fn(),
    goToNext: vi.fn(),
    goToPrev: vi.fn(),
  });
  const item = { isCurrentFavorited: false, isMastered: false };

  it('depend on how the lesson is practised', () => {
    resizeWindow(1280);
    const { rerender } = draw(<TipsBar {...item} {...actions()} spellMode="dictation" />);
    const both = ['收藏', '已掌握'];
    expect(names()).toEqual(['上一题', '播放发音', '显示答案', ...both, '提交答案', '隐藏', '下一题']);
    rerender(<TipsBar {...item} {...actions()} spellMode="walkman" />);
    expect(names()).toEqual(['上一题', ...both, '隐藏', '下一题']);
    rerender(<TipsBar {...item} {...actions()} spellMode="copy" showNavigationButtons={false} />);
    expect(names()).toEqual(['播放发音', ...both, '隐藏']);
  });

  it('submit what is there, go on from an answer, and stop a sound that is still loading', () => {
    const on = actions();
    const press = (name: string) => fireEvent.click(screen.getAllByRole('button', { name })[0]!);
    const { rerender } = draw(<TipsBar {...item} {...on} spellMode="dictation" />);
    press('提交答案');
    press('上一题');
    expect(on.handleSubmitAnswer).not.toHaveBeenCalled();
    expect(on.goToPrev).not.toHaveBeenCalled();
    rerender(<TipsBar {...item} {...on} spellMode="dictation" canSubmitAnswer hasPrevItem isPreparingSound />);
    press('提交答案');
    press('上一题');
    press('停止加载发音');
    expect(on.handleSubmitAnswer).toHaveBeenCalledOnce();
    expect(on.goToPrev).toHaveBeenCalledOnce();
    expect(on.handleStopSound).toHaveBeenCalledOnce();
    expect(on.handlePlaySound).not.toHaveBeenCalled();
    rerender(<TipsBar {...item} {...on} spellMode="dictation" isAnswerPhase isSentenceMode />);
    press('下一题');
    expect(on.goToNext, 'a double tap is one').not.toHaveBeenCalled();
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 400);
    press('下一题');
    expect(on.goToNext).toHaveBeenCalledOnce();
    vi.restoreAllMocks();
  });

  const progressive = { isSentenceMode: true, sentenceLearningMode: 'progressive' };
  it.each([
    [{}, '提交答案'],
    [{ isAnswerPhase: true, ...progressive }, '下一题'],
    [{ ...progressive, segmentNumerator: 2, segmentDenominator: 3 }, '分段练习 2/3'],
    [{ ...progressive, segmentNumerator: 0, segmentDenominator: 3 }, '分段练习'],
    [{ ...progressive, showSyntaxView: true }, '整句'],
    [{ isSentenceMode: true, sentenceLearningMode: 'whole' }, '整句'],
  ])('say for %o: %s', (state, label) => expect(submitLabel(state).label).toBe(label));

  it.each([
    [639, 'dictation', true],
    [640, 'dictation', false],
    [519, 'copy', true],
    [520, 'copy', false],
  ])('at %d in %s stand in two rows: %s', (width, mode, isCompact) =>
    expect(isCompactTips(width, mode)).toBe(isCompact),
  );
});
