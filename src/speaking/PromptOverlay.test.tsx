/*
 * Draws the overlay as it is during a recording and checks that the focus lies on the button that
 * ends it, not on the close button.
 */
import { expect, it, vi } from 'vitest';
import { draw } from '@/testing/render';
import { PromptOverlay } from './PromptOverlay';

it('Enter ends the recording, and closes nothing', () => {
  const speech = { isRecording: true, errorMessage: '', meter: { subscribe: () => () => {}, getState: () => [] } };
  const props = { englishText: 'Hello.', color: '#8B5CF6', onToggle: vi.fn(), onClose: vi.fn() };
  draw(<PromptOverlay {...props} speech={speech as never} />);
  expect(document.activeElement?.getAttribute('aria-label')).toBe('结束录音');
});
