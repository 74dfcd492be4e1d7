import { BackHandler } from 'react-native';

/**
 * Asks `onBack` at Android's back key or gesture, ahead of whatever began to listen earlier: true when it has gone back.
 * Gives the way out.
 */
export function whenBackKey(onBack: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', onBack);
  return () => subscription.remove();
}

/** The same for whatever takes a learner back: in a browser its button, which otherwise turns pages, and Escape. */
export const whenBack = (onBack: () => void): (() => void) =>
  whenBackKey(() => {
    onBack();
    return true;
  });
