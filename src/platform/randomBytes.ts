import { getRandomBytes } from 'expo-crypto';

/** Random bytes, secure enough for keys. */
export const randomBytes: (count: number) => Uint8Array = getRandomBytes;
