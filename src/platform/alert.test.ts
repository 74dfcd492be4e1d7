/*
 * Drives the browser's question dialog with DOM events and checks what its promise resolves to.
 * Each test closes its own dialog, because the next one looks for the first dialog in the
 * document.
 */
import { expect, test } from 'vitest';
import { showAlert } from './alert';
import { whenBack } from './back';
import { hardwareKeys } from './hardwareKeys';

const question = { title: '删除？', message: '', buttons: [{ label: '取消', cancel: true }, { label: '删除' }] };

const goBack = () =>
  document.querySelector('dialog')?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));

test('going back answers the question alone, not what it was asked over', async () => {
  const closed: string[] = [];
  // Registered before the question opens, so this layer lies below it and must stay uncalled.
  whenBack(() => closed.push('below'));
  const answer = showAlert(question);
  goBack();
  expect(await answer).toBeNull();
  expect(closed).toEqual([]);
  expect(document.querySelector('dialog')).toBeNull();
});

test('a button answers with its number', async () => {
  const answer = showAlert(question);
  document.querySelectorAll('dialog button')[1]?.dispatchEvent(new MouseEvent('click'));
  expect(await answer).toBe(1);
});

test('Enter answers the question, and not the one of the lesson below', async () => {
  const stop = hardwareKeys.listen(() => true);
  const answer = showAlert(question);
  const button = document.querySelector('dialog button');
  const press = () => button!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', cancelable: true }));
  // dispatchEvent returns false once a listener has prevented the default, so true means that
  // Enter keeps its normal effect on the button.
  expect(press(), 'it presses the button').toBe(true);
  goBack();
  await answer;
  stop();
});
