import { Alert, AppState } from 'react-native';

export type AlertButton = { label: string; cancel?: boolean };

/** A question in a system dialog, above everything else on the screen. */
export type AlertQuestion = { title: string; message: string; buttons: readonly AlertButton[] };

/**
 * Waits until the app is in the foreground: React Native loses an alert that opens in the background, and it would
 * never be answered.
 */
const whenInFront = (): Promise<void> =>
  new Promise((resolve) => {
    if (AppState.currentState !== 'background') return resolve();
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });

/**
 * Asks the question. Resolves to the index of the pressed button, or to null when the learner closes it without an
 * answer.
 */
export async function showAlert({ title, message, buttons }: AlertQuestion): Promise<number | null> {
  await whenInFront();
  return new Promise((resolve) => {
    Alert.alert(
      title,
      message,
      buttons.map(({ label, cancel }, index) => ({
        text: label,
        style: cancel ? 'cancel' : 'default',
        onPress: () => resolve(index),
      })),
      { cancelable: true, onDismiss: () => resolve(null) },
    );
  });
}
