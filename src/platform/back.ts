import { BackHandler } from 'react-native';

const layers: (() => void)[] = [];

/** Whether the device has a back key, which also leaves the app from its first page. */
export const hasBackKey: boolean = true;

/**
 * Calls `onBack` on Android's back key or gesture, before older listeners; `onBack` returns true when it has handled
 * it. Returns a function that removes the listener.
 */
export function whenBackKey(onBack: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', onBack);
  return () => subscription.remove();
}

/**
 * Calls `onBack` to close a layer, such as a dialog: on Android's back key, in a browser on its back button and Escape.
 * Returns a function to call when the layer closes.
 */
export function whenBack(onBack: () => void): () => void {
  const layer = () => onBack();
  layers.push(layer);
  const leaveKey = whenBackKey(() => {
    layer();
    return true;
  });
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    leaveKey();
  };
}

/**
 * Call this when a page closes together with the page below it, so that a browser's back button doesn't lead to the
 * address of the page below.
 */
export const leavePageBelow: () => void = () => {};

/**
 * Props for every `Modal`. Android reports the back key only to an open `Modal`, so the `Modal` has to close the
 * topmost layer.
 */
export const modalBack: { onRequestClose?: () => void } = { onRequestClose: () => layers.at(-1)?.() };
