import { BackHandler } from 'react-native';

const layers: (() => void)[] = [];

/** Whether the device has a back key, which leaves the app from its first page. */
export const hasBackKey: boolean = true;

/** For Android's back key or gesture: `onBack` returns true if it has handled the press. */
export function whenBackKey(onBack: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', onBack);
  return () => subscription.remove();
}

/** Lets the back key, the browser's back button and Escape close a layer, such as a dialog. */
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

export const dropPageBelowFromBrowserHistory: () => void = () => {};

/** Props for every `Modal`, since Android reports the back key only to an open `Modal`. */
export const modalBack: { onRequestClose?: () => void } = { onRequestClose: () => layers.at(-1)?.() };
