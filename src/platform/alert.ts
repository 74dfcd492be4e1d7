import { Alert, AppState } from 'react-native';

export type AlertButton = { label: string; cancel?: boolean };

export type AlertQuestion = { title: string; message: string; buttons: readonly AlertButton[] };

/** React Native loses an alert that opens while the app is in the background. */
const whenInForeground = (): Promise<void> =>
  new Promise((resolve) => {
    if (AppState.currentState !== 'background') return resolve();
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });

/** Resolves to the index of the pressed button, or to null if the learner closes the question. */
export async function showAlert({ title, message, buttons }: AlertQuestion): Promise<number | null> {
  await whenInForeground();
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
