import { Linking } from 'react-native';

/** Returns false if no app on the device opens the address. */
export async function openInBrowser(address: string): Promise<boolean> {
  try {
    await Linking.openURL(address);
    return true;
  } catch {
    return false;
  }
}
