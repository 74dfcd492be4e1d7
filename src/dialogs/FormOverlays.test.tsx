/*
 * Runs the feedback and book forms as a learner would, from the button that opens them to sending
 * or leaving. The tests check that entries survive a failed sending, an early close and a change
 * of layout, and that they are gone after a success.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { storage } from '@/app/storage';
import { signIn } from '@/testing/learner';
import { draw, resizeWindow } from '@/testing/render';
import { AddBookOverlay, FeedbackOverlay } from './FormOverlays';

// Keeps expected failures, such as sending while signed out, from filling the test output.
vi.spyOn(console, 'error').mockImplementation(() => {});
// Nothing kept in storage may pass from one test to the next.
beforeEach(() => storage.clear());

/** A screen with a button that opens the form. */
function Screen({ Form }: { Form: typeof FeedbackOverlay }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button onClick={() => setIsOpen(true)}>open</button>
      <Form visible={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}

const press = (name: string) => fireEvent.click(screen.getByText(name));
const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name);
/**
 * Sets the whole value in one change event, and doesn't imitate single keystrokes.
 */
const enter = (name: string, value: string) => fireEvent.change(field(name), { target: { value } });
const isOpen = () => document.querySelector('[role=dialog]') !== null;

it('feedback that could not be sent is still there, with the reason', async () => {
  draw(<Screen Form={FeedbackOverlay} />);
  press('open');
  enter('反馈内容', '  ');
  press('确认提交');
  // Spaces alone don't count as a message, so nothing is sent.
  expect(screen.queryByText('提交中...')).toBeNull();

  enter('反馈内容', ' 太快了 ');
  press('确认提交');
  screen.getByText('提交中...');
  await screen.findByText('请先登录后再提交反馈');
  // The field still holds the spaces around the text, as typed.
  expect(field('反馈内容').value).toBe(' 太快了 ');

  // Inside act, the updates caused by signing in are rendered before the next press.
  await act(() => signIn());
  press('确认提交');
  await screen.findByText('反馈提交成功，感谢你的反馈！');
  await waitFor(() => expect(isOpen()).toBe(false));
  press('open');
  expect(field('反馈内容').value).toBe('');
});

it('asks before it throws away what was written, but not while that is on its way', async () => {
  const leave = () => fireEvent.keyDown(document.body, { key: 'Escape' });
  const question = () => screen.queryByText('现在离开，填写的内容不会保留。');
  draw(<Screen Form={FeedbackOverlay} />);
  press('open');
  enter('反馈内容', '太快了');
  leave();
  expect(question()).not.toBeNull();
  press('继续填写');
  await waitFor(() => expect(question()).toBeNull());

  press('确认提交');
  // Leaving during sending closes the dialog without a question, and the failure is reported
  // afterwards.
  leave();
  expect(question()).toBeNull();
  await waitFor(() => expect(isOpen()).toBe(false));
  await screen.findByText('请先登录后再提交反馈');
  press('open');
  expect(field('反馈内容').value, 'it could not be sent').toBe('太快了');
});

it('a turned tablet keeps what was entered, and what is wrong with it', async () => {
  resizeWindow(800);
  draw(<Screen Form={AddBookOverlay} />);
  press('open');
  enter('网盘链接', 'https://pan.example/a');
  press('我没资源，求收录');
  press('确认提交');
  screen.getByText('资源/教材名称不能为空，上传封面不能为空，上传封底不能为空');

  // The width of 390 switches to the page layout, whose heading differs from that of the wide one.
  resizeWindow(390);
  screen.getByText('资源状态');
  expect(screen.queryByText(/不能为空/)).toBeNull(); // a page marks the fields, and shows no sentence
  field('资源/教材名称不能为空');
  field('上传封底不能为空');
  press('我有完整资源');
  expect(field('网盘链接').value).toBe('https://pan.example/a');

  resizeWindow(1280);
  await waitFor(() => screen.getByText('资源情况'));
  field('资源/教材名称不能为空');
  // An error becomes part of the field's label, so entering a value brings the plain label back.
  enter('资源/教材名称不能为空', '雅思');
  field('资源/教材名称');
});
