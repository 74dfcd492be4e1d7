import { useEffect, useEffectEvent } from 'react';
import { modalBack } from '@/platform/back';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { type KeyPress, normalizeKey } from './keyPress';

// Who gets a key: whoever opened last. A dialog that has no use for a key still keeps it from the lesson beneath.

export type ReadKey = (press: KeyPress) => boolean;

type Layer = { read: ReadKey; passesOn: boolean };

const layers: Layer[] = [];

/** The keyboard is heard only while somebody wants its keys. */
let stopListening: (() => void) | undefined;

/** Gives the way out. */
export function addKeyLayer(read: ReadKey, { passesOn = false } = {}): () => void {
  const layer = { read, passesOn };
  layers.push(layer);
  stopListening ??= hardwareKeys.listen((press) => {
    const isTaken = pressKey({ ...press, key: normalizeKey(press.key, press.code) });
    // Browsers and a `Modal` close at Escape by themselves; on Android, what is drawn inside a page does so here.
    if (!isTaken && press.key === 'Escape' && !press.isRepeat) modalBack.onRequestClose?.();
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

/** True when somebody took the key: it must go no further. */
export function pressKey(press: KeyPress): boolean {
  for (const { read, passesOn } of layers.toReversed()) {
    if (read(press)) return true;
    if (!passesOn) return false;
  }
  return false;
}

/**
 * Reads the keys while this is the topmost open layer. `read` answers true for a key that it took. With `passesOn` the
 * others go to the layer below: for a popup over a page whose shortcuts stay in use.
 */
export function useKeys(isOpen: boolean, read: ReadKey, { passesOn = false } = {}): void {
  const readThis = useEffectEvent(read);
  useEffect(() => (isOpen ? addKeyLayer((press) => readThis(press), { passesOn }) : undefined), [isOpen, passesOn]);
}
