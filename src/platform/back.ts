import { BackHandler } from 'react-native';

/** Runs `onBack` at Android's back key or gesture, in place of whatever began to listen earlier; gives the way out. */
export function whenBackKey(onBack: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    onBack();
    return true;
  });
  return () => subscription.remove();
}

/** The same for whatever takes a learner back: in a browser its button, which otherwise turns pages, and Escape. */
export const whenBack = whenBackKey;
