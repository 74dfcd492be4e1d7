import { expect, it, vi } from 'vitest';
import { whenBack } from '@/platform/back';
import { type HardwareKey, hardwareKeys } from '@/platform/hardwareKeys';
import { addKeyLayer } from './keyLayers';

const keyboard = vi.hoisted(() => ({ listeners: [] as ((press: Partial<HardwareKey>) => void)[] }));
vi.mock('expo', () => {
  const addListener = (_: string, listener: (typeof keyboard.listeners)[0]) => keyboard.listeners.push(listener);
  return { requireOptionalNativeModule: () => ({ addListener }) };
});
// Tests Android's modules: without ".ts", the browser's would be loaded (".web.ts").
vi.mock('@/platform/back', () => vi.importActual('../../platform/back.ts'));
vi.mock('@/platform/hardwareKeys', () => vi.importActual('../../platform/hardwareKeys.ts'));

it("Escape on an Android tablet's keyboard closes what is open in the page once, unless somebody takes it", () => {
  vi.spyOn(console, 'error').mockReturnValue(); // the simulated browser logs that it has no back key
  const press = (key: string) => keyboard.listeners.forEach((listener) => listener({ key }));
  const close = vi.fn();
  whenBack(close);
  let isTaken = true;
  addKeyLayer(() => isTaken);
  hardwareKeys.listen(() => false); // a second listener, which takes no key
  press('Escape');
  expect(close).not.toHaveBeenCalled();
  isTaken = false;
  press('a');
  press('Escape');
  press('Escape'); // some keyboards report it twice
  expect(close).toHaveBeenCalledTimes(1);
});
