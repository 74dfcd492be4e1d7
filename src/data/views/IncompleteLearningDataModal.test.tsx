/*
 * Follows the modal from the question to the list and back, then closes and reopens it to see that
 * it starts with the question again.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { draw } from '@/testing/render';
import { IncompleteLearningDataModal } from './IncompleteLearningDataModal';

it('asks first; shows each record with what it lacks; and asks again the next time', () => {
  const onDismiss = vi.fn();
  const dialog = (visible: boolean) => (
    <IncompleteLearningDataModal
      visible={visible}
      count={2}
      items={[{}, { content: { meaning: '茶' } }]}
      scopeLabel="复习本"
      onDismiss={onDismiss}
      onConfirm={() => {}}
    />
  );
  const { rerender } = draw(dialog(true));
  expect(screen.getByText(/^复习本中检测到 2 条记录缺少英文或中文释义，是否删除这些记录？/)).toBeDefined();
  const showList = () => fireEvent.click(screen.getByRole('button', { name: '查看记录' }));
  showList();
  expect(screen.getByRole('heading').textContent).toBe('复习本中的不完整记录');
  // The first item lacks both fields; the second has a meaning, so only its English is missing.
  expect(screen.getAllByText(/^缺少：/).map(({ textContent }) => textContent)).toEqual([
    '缺少：英文、中文释义',
    '缺少：英文',
  ]);
  // Escape in the list goes back one step and must not dismiss the dialog.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(screen.getByRole('heading').textContent).toBe('发现不完整记录');
  expect(onDismiss).not.toHaveBeenCalled();

  // This time the dialog is closed while the list is still shown.
  showList();
  rerender(dialog(false));
  rerender(dialog(true));
  expect(screen.getByRole('heading').textContent).toBe('发现不完整记录');
});
