import { useEffect, useEffectEvent } from 'react';
import { modalBack } from '@/platform/back';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { isLateKey, isReportedTwice } from '@/platform/latePresses';
import { isTypingKey, type KeyPress, normalizeKey } from './keyPress';

/** Returns whether it has used the key, or what the key does: that is done once a press, if the press isn't late. */
export type ReadKey = (press: KeyPress) => boolean | (() => void);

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
    const key = normalizeKey(press.key, press.code);
    const isSame = !press.isRepeat && isReportedTwice(key, press.at);
    const isRepeat = press.isRepeat || isSame;
    // Fields get every letter, and dialogs every Escape; as a shortcut, one that is reported twice counts as held down.
    if (isSame && key !== 'Escape' && (key === 'Enter' || !isTypingKey(press))) return true;
    const isTaken = pressKey({ ...press, key, isRepeat });
    if (!isTaken && key === 'Escape' && !isRepeat) closeTopDialogOnAndroid();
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
    const act = read(press);
    if (typeof act === 'function' && !press.isRepeat && !isLateKey(press.key)) act();
    if (act) return true;
    if (!passesOn) return false;
  }
  return false;
}

/** With `passesOn`, other keys go to the layer below. */
export function useKeys(isOpen: boolean, read: ReadKey, { passesOn = false } = {}): void {
  const readThis = useEffectEvent(read);
  useEffect(() => (isOpen ? addKeyLayer((press) => readThis(press), { passesOn }) : undefined), [isOpen, passesOn]);
}
