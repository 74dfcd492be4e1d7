import { Alert } from 'react-native';

export type AlertButton = { label: string; cancel?: boolean };

/** A question over everything else on the screen. */
export type AlertQuestion = { title: string; message: string; buttons: readonly AlertButton[] };

/** Asks, and gives the number of the button pressed, or null when the learner leaves the question. */
export function showAlert({ title, message, buttons }: AlertQuestion): Promise<number | null> {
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
