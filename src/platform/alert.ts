import { Alert, AppState } from 'react-native';

export type AlertButton = { label: string; cancel?: boolean };

/** A question over everything else on the screen. */
export type AlertQuestion = { title: string; message: string; buttons: readonly AlertButton[] };

/** React Native loses a question that is asked while the app is away: it would never be answered. */
const whenInFront = (): Promise<void> =>
  new Promise((resolve) => {
    if (AppState.currentState !== 'background') return resolve();
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });

/** Asks, and gives the number of the button pressed, or null when the learner leaves the question. */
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
