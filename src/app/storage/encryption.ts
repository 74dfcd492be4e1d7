/*
 * Encrypts texts with AES in CBC mode and the app's content key, and opens them again. The vector
 * travels in front of the ciphertext, so decryption needs just the text and the key.
 */
import { cbc } from '@noble/ciphers/aes.js';
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js';
import { env } from '@/app/config/env';
import { fromUtf8 } from '@/app/values/bytes';
import { randomBytes } from '@/platform/randomBytes';

// An encrypted text is the initialisation vector, ":" and the ciphertext, all in hexadecimal.

const IV_DIGITS = 32;

const cipher = (iv: Uint8Array) => cbc(utf8ToBytes(env.CONTENT_AES_KEY), iv);

export function isEncryptedFormat(value: unknown): value is string {
  if (typeof value !== 'string') return false;
  const parts = value.split(':');
  return parts.length === 2 && /^[0-9a-f]{32}$/i.test(parts[0] ?? '');
}

export function encryptText(text: string): string {
  // A new vector each time makes equal texts encrypt differently; its 16 bytes give the 32 digits
  // that decryption expects.
  const iv = randomBytes(16);
  return `${bytesToHex(iv)}:${bytesToHex(cipher(iv).encrypt(utf8ToBytes(text)))}`;
}

export function decryptText(text: string): string {
  const [iv = '', encrypted, ...rest] = text.split(':');
  if (encrypted === undefined || rest.length) throw new Error('加密数据格式错误，应为 "iv:encryptedText" 格式');
  if (iv.length !== IV_DIGITS) throw new Error('IV长度错误，应为32个十六进制字符');
  return fromUtf8(cipher(hexToBytes(iv)).decrypt(hexToBytes(encrypted)));
}

/** Reads JSON, encrypted or plain. */
export async function smartDecryptJSON(text: string): Promise<unknown> {
  try {
    // Tried first, since two hexadecimal parts joined by a colon are never valid JSON, so an
    // encrypted text fails here.
    return JSON.parse(text);
  } catch {
    if (!isEncryptedFormat(text)) throw new Error('数据既不是有效的JSON格式，也不是加密格式');
  }
  return JSON.parse(decryptText(text));
}
