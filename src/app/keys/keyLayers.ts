import { useEffect, useEffectEvent } from 'react';
import { modalBack } from '@/platform/back';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { type KeyPress, normalizeKey } from './keyPress';

export type ReadKey = (press: KeyPress) => boolean;

type Layer = { read: ReadKey; passesOn: boolean };

/** The open pages, dialogs and menus that read keys, with the topmost last. */
const layers: Layer[] = [];

/** The keyboard listener exists only while at least one layer reads keys. */
let stopListening: (() => void) | undefined;

const closeTopDialogOnAndroid = (): void => modalBack.onRequestClose?.();

/** Returns a function that removes the layer. */
export function addKeyLayer(read: ReadKey, { passesOn = false } = {}): () => void {
  const layer = { read, passesOn };
  layers.push(layer);
  stopListening ??= hardwareKeys.listen((press) => {
    const isTaken = pressKey({ ...press, key: normalizeKey(press.key, press.code) });
    if (!isTaken && press.key === 'Escape' && !press.isRepeat) closeTopDialogOnAndroid();
    return isTaken;
  });
  return () => {
    const place = layers.indexOf(layer);
    if (place >= 0) layers.splice(place, 1);
    if (layers.length) return;
    stopListening?.();
    stopListening = undefined;
  };
}

/** Returns whether the key was used. */
export function pressKey(press: KeyPress): boolean {
  for (const { read, passesOn } of layers.toReversed()) {
    if (read(press)) return true;
    if (!passesOn) return false;
  }
  return false;
}

/** `read` returns true for a key that it has used. With `passesOn`, other keys go to the layer below. */
export function useKeys(isOpen: boolean, read: ReadKey, { passesOn = false } = {}): void {
  const readThis = useEffectEvent(read);
  useEffect(() => (isOpen ? addKeyLayer((press) => readThis(press), { passesOn }) : undefined), [isOpen, passesOn]);
}
