import { setStringAsync } from 'expo-clipboard';

/** Copies a text to the clipboard; false when the device refuses. */
export async function copyText(text: string): Promise<boolean> {
  try {
    return await setStringAsync(text);
  } catch {
    return false;
  }
}
