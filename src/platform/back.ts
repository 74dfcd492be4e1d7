import { BackHandler } from 'react-native';

/**
 * Runs `onBack` when the learner goes back, in place of whatever began to listen earlier; gives the way out. Back is
 * Android's key or gesture, a browser's button, Escape.
 */
export function whenBack(onBack: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    onBack();
    return true;
  });
  return () => subscription.remove();
}
