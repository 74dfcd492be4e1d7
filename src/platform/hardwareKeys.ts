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
  /** The event's own time in ms; missing on Android. */
  at?: number;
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

export const hardwareKeys: HardwareKeys = {
  listen(onKey) {
    const subscription = keysModule?.addListener('press', onKey);
    return () => subscription?.remove();
  },
  hasKeyboard: () => keysModule?.hasKeyboard() ?? false,
};
