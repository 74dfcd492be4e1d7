import { expect, it, vi } from 'vitest';
import { whenBack } from './back.ts'; // Android's: without its ending the name means the browser's
import { type HardwareKey, hardwareKeys } from './hardwareKeys.ts';

const keyboard = vi.hoisted(() => ({ press: (_: Partial<HardwareKey>) => {} }));
vi.mock('expo', () => {
  const addListener = (_: string, press: typeof keyboard.press) => Object.assign(keyboard, { press });
  return { requireOptionalNativeModule: () => ({ addListener }) };
});
vi.mock('./back', () => vi.importActual('./back.ts'));

it("Escape on an Android tablet's keyboard closes what is open in the page, unless somebody takes it", () => {
  vi.spyOn(console, 'error').mockReturnValue(); // a browser has no back key, and says so
  const close = vi.fn();
  whenBack(close);
  let isTaken = true;
  hardwareKeys.listen(() => isTaken);
  keyboard.press({ key: 'Escape' });
  expect(close).not.toHaveBeenCalled();
  isTaken = false;
  keyboard.press({ key: 'a' });
  keyboard.press({ key: 'Escape' });
  keyboard.press({ key: 'Escape' }); // some keyboards report it twice
  expect(close).toHaveBeenCalledTimes(1);
});
