import { Linking } from 'react-native';

/** Opens a web address in the device's browser; false when there is no app for it. */
export async function openInBrowser(address: string): Promise<boolean> {
  try {
    await Linking.openURL(address);
    return true;
  } catch {
    return false; // no program on the device takes the address
  }
}
