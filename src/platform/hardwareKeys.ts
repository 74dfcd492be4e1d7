import { NativeModule, requireOptionalNativeModule } from 'expo';

/** The fields mean the same as in a browser's `KeyboardEvent`. */
export type HardwareKey = {
  key: string;
  /** The key's position on the keyboard. On Android, "" for most keys. */
  code: string;
  isRepeat: boolean;
  ctrlKey: boolean;
  metaKey: boolean;
  altKey: boolean;
  shiftKey: boolean;
};

export type HardwareKeys = {
  /** In a browser, `onKey` returns true to keep the key from fields and buttons. */
  listen(onKey: (key: HardwareKey) => boolean): () => void;
  hasKeyboard(): boolean;
};

declare class KeysModule extends NativeModule<{ press(key: HardwareKey): void }> {
  hasKeyboard(): boolean;
}

/** Null in apps that were built without modules/hardware-keys. */
const keysModule = requireOptionalNativeModule<KeysModule>('HardwareKeys');

/** Some keyboards report a press twice within this time. */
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
