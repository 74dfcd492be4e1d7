import { isCommand } from '@/app/keys/keyPress';
import { useKeys } from '@/app/keys/keyLayers';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { isFieldFocused } from '@/platform/keyboard';

/** Speaks, or tries again: one letter, which texts name as well. */
export const SPEAKING_KEY = 'V';

/** Two presses so close are one, whoever heard the first of them: held, it must not record, retry and record again. */
const KEY_GAP_MS = 180;

let lastActedAt = -KEY_GAP_MS;

const NAMED_KEY = new RegExp(`或按(一下)?[“ ]${SPEAKING_KEY}[” ]`, 'g');

/** What is to be done, without the key for it where there are no keys. */
export const withKeysAtHand = (text: string): string =>
  hardwareKeys.hasKeyboard() ? text : text.replaceAll(NAMED_KEY, '');

type Actions = {
  /** By `SPEAKING_KEY`. */
  speak?: () => void;
  /** Goes on. */
  enter?: () => void;
};

/** The two keys of speaking. With `passesOn` all others reach the page below. Letters typed into a field stay there. */
export function useSpeakingKeys(isOpen: boolean, { speak, enter }: Actions, options: { passesOn: boolean }): void {
  useKeys(
    isOpen,
    (press) => {
      const speaks = press.code === `Key${SPEAKING_KEY}` || press.key.toUpperCase() === SPEAKING_KEY;
      const act = speaks ? speak : press.key === 'Enter' ? enter : undefined;
      if (!act || isCommand(press) || isFieldFocused()) return false;
      const now = performance.now();
      if (press.isRepeat || now - lastActedAt < KEY_GAP_MS) return true;
      lastActedAt = now;
      act();
      return true;
    },
    options,
  );
}
