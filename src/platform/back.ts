import { BackHandler } from 'react-native';

const layers: (() => void)[] = [];

/** Whether there is a key that goes back within the app, and out of it where there is nothing to go back to. */
export const hasBackKey: boolean = true;

/**
 * Asks `onBack` at Android's back key or gesture, ahead of whatever began to listen earlier: true when it has gone
 * back. Gives a function that stops listening.
 */
export function whenBackKey(onBack: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', onBack);
  return () => subscription.remove();
}

/** Like `whenBackKey`, for whatever leads back: in a browser its button, which otherwise turns pages, and Escape. */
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

/** For a page that goes together with the one below it: a browser's back button would lead to that one's address. */
export const leavePageBelow: () => void = () => {};

/** For every `Modal`: an open one keeps Android's back key to itself, and so has to close the topmost layer. */
export const modalBack: { onRequestClose?: () => void } = { onRequestClose: () => layers.at(-1)?.() };
