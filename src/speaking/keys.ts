import { isCommand } from '@/app/keys/keyPress';
import { useKeys } from '@/app/keys/keyLayers';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { isFieldFocused } from '@/platform/keyboard';

/** Two presses so close are one, whoever heard the first of them: a held V must not record, retry and record again. */
const KEY_GAP_MS = 180;

let lastActedAt = -KEY_GAP_MS;

/** What is to be done, without the key for it where there are no keys. */
export const withKeysAtHand = (text: string): string =>
  hardwareKeys.hasKeyboard() ? text : text.replaceAll(/或按(一下)?[“ ]V[” ]/g, '');

type Actions = {
  /** Speaks, or tries again. */
  v?: () => void;
  /** Goes on. */
  enter?: () => void;
};

/** The two keys of speaking. With `passesOn` all others reach the page below. Letters typed into a field stay there. */
export function useSpeakingKeys(isOpen: boolean, { v, enter }: Actions, options: { passesOn: boolean }): void {
  useKeys(
    isOpen,
    (press) => {
      const isV = press.code === 'KeyV' || press.key.toLowerCase() === 'v';
      const act = isV ? v : press.key === 'Enter' ? enter : undefined;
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
