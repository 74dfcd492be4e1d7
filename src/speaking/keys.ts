import { isCommand } from '@/app/keys/keyPress';
import { useKeys } from '@/app/keys/keyLayers';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { isFieldFocused } from '@/platform/keyboard';

/** The key that starts speaking or tries again. */
export const SPEAKING_KEY = 'V';

const NAMED_KEY = new RegExp(`或按(一下)?[“ ]${SPEAKING_KEY}[” ]`, 'g');

/** Removes hints such as 或按“V” from a text if the device has no keyboard. */
export const withKeysAtHand = (text: string): string =>
  hardwareKeys.hasKeyboard() ? text : text.replaceAll(NAMED_KEY, '');

type Actions = {
  /** Called for the key in `SPEAKING_KEY`. */
  speak?: () => void;
  enter?: () => void;
};

/** With `passesOn`, all other keys reach the page. */
export function useSpeakingKeys(isOpen: boolean, { speak, enter }: Actions, options: { passesOn: boolean }): void {
  useKeys(
    isOpen,
    (press) => {
      const speaks = press.code === `Key${SPEAKING_KEY}` || press.key.toUpperCase() === SPEAKING_KEY;
      const act = speaks ? speak : press.key === 'Enter' ? enter : undefined;
      return act && !isCommand(press) && !isFieldFocused() ? act : false;
    },
    options,
  );
}
