import { NativeModule, requireOptionalNativeModule } from 'expo';

/**
 * A press of a real keyboard's key, described as browsers do it. `ctrlKey` and the like tell what was held down at that
 * moment.
 */
export type HardwareKey = {
  key: string;
  /** The key's place on the keyboard, where the device tells it. */
  code: string;
  /** The key is held down, and this press is a repeat. */
  isRepeat: boolean;
  ctrlKey: boolean;
  metaKey: boolean;
  altKey: boolean;
  shiftKey: boolean;
};

export type HardwareKeys = {
  /**
   * Calls `onKey` once for each press. If `onKey` returns true in a browser, fields and buttons don't get the key;
   * Android ignores the result.
   */
  listen(onKey: (key: HardwareKey) => boolean): () => void;
  /** Whether a real keyboard is connected. */
  hasKeyboard(): boolean;
};

declare class KeysModule extends NativeModule<{ press(key: HardwareKey): void }> {
  hasKeyboard(): boolean;
}

/**
 * The native module in modules/hardware-keys; null in apps that were built without it, such as a development client.
 */
const keysModule = requireOptionalNativeModule<KeysModule>('HardwareKeys');

/** Some keyboards report a press twice. Nobody presses the same key again this fast. */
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
