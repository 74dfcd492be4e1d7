import { Linking } from 'react-native';

/** Opens a web address outside the app, in the learner's own browser; false when there is none. */
export async function openInBrowser(address: string): Promise<boolean> {
  try {
    await Linking.openURL(address);
    return true;
  } catch {
    return false; // no program on the device takes the address
  }
}
