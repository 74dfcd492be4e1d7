import { expect, test, vi } from 'vitest';
import { modalBack, whenBack } from './back.ts'; // with `.ts`, this is Android's module

test("Android's back key, which an open dialog keeps to itself, closes the topmost layer alone", () => {
  vi.spyOn(console, 'error').mockReturnValue(); // React Native Web warns that browsers have no back key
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
