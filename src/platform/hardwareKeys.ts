import { NativeModule, requireOptionalNativeModule } from 'expo';

/** By the names that browsers use. The modifiers are those held at this press: none is remembered. */
export type HardwareKey = {
  key: string;
  /** The place on the keyboard, where known. */
  code: string;
  /** The key is held down. */
  isRepeat: boolean;
  ctrlKey: boolean;
  metaKey: boolean;
  altKey: boolean;
  shiftKey: boolean;
};

export type HardwareKeys = {
  /**
   * Each press once. In a browser the answer true keeps the key from fields, buttons and the browser itself. Android
   * can't wait for an answer: it gives fields and buttons their keys first, and the listeners what is left. Up and Down
   * go past a field of one line, Enter and Space past a button that the Tab key hasn't led to.
   */
  listen(onKey: (key: HardwareKey) => boolean): () => void;
  /** Whether there are keys to type with, besides those on the screen. */
  hasKeyboard(): boolean;
};

declare class KeysModule extends NativeModule<{ press(key: HardwareKey): void }> {
  hasKeyboard(): boolean;
}

/** In modules/hardware-keys; other apps that run this code, such as a development client, have none. */
const keysModule = requireOptionalNativeModule<KeysModule>('HardwareKeys');

/** Some keyboards report a press twice; nobody presses one key that fast. */
const SAME_PRESS_MS = 32;

export const hardwareKeys: HardwareKeys = {
  listen(onKey) {
    let last = { key: '', at: 0 };
    const subscription = keysModule?.addListener('press', (press) => {
      const now = performance.now();
      const isSame = press.key === last.key && now - last.at < SAME_PRESS_MS;
      last = { key: press.key, at: now };
      if (!isSame || press.isRepeat) onKey(press);
    });
    return () => subscription?.remove();
  },
  hasKeyboard: () => keysModule?.hasKeyboard() ?? false,
};
