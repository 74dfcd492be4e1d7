import { expect, test, vi } from 'vitest';
import { modalBack, whenBack } from './back.ts'; // Android's: without its ending the name means the browser's

test("Android's back key, which an open dialog keeps to itself, closes the topmost layer alone", () => {
  vi.spyOn(console, 'error').mockReturnValue(); // a browser has no such key, and says so
  const closed: string[] = [];
  const open = (name: string) => {
    const leaveLayers = whenBack(() => {
      closed.push(name);
      leaveLayers();
    });
  };
  open('dialog');
  open('question');
  const press = () => modalBack.onRequestClose?.();
  press();
  expect(closed).toEqual(['question']);
  press();
  press();
  expect(closed).toEqual(['question', 'dialog']);
});
