import { del, get, promisifyRequest, set } from 'idb-keyval';
import { openDatabase } from './browserDatabase';
import type { SecureStore } from './secureStore';

type Encrypted = { iv: Uint8Array<ArrayBuffer>; text: ArrayBuffer };

const values = openDatabase('lexivo-secure', 'values');
const keys = openDatabase('lexivo-secure-key', 'keys');

// Over plain http, browsers can't encrypt, so the texts stay only in memory and are lost on reload.
const unencrypted = new Map<string, string>();

/** The page can use this key, but not read it. */
const keyOf = (bytes: Uint8Array<ArrayBuffer>): Promise<CryptoKey> =>
  crypto.subtle.importKey('raw', bytes, 'AES-GCM', false, ['encrypt', 'decrypt']);

async function readKey(): Promise<CryptoKey | undefined> {
  const kept = await get<CryptoKey | Uint8Array<ArrayBuffer>>('key', keys).catch(() => undefined);
  return ArrayBuffer.isView(kept) ? keyOf(kept) : (kept ?? undefined);
}

async function encryptionKey(): Promise<CryptoKey> {
  const kept = await readKey();
  if (kept) return kept;
  const bytes = crypto.getRandomValues(new Uint8Array(32));
  const fresh = await keyOf(bytes);
  const write = (how: 'add' | 'put', form: CryptoKey | Uint8Array) =>
    keys('readwrite', (store) => promisifyRequest(store[how](form, 'key')));
  // Some iPhones and private windows can't store a `CryptoKey`: then its bytes are stored.
  const keep = (how: 'add' | 'put') =>
    write(how, fresh).catch((error) => {
      if (error.name !== 'DataCloneError') throw error;
      return write(how, bytes);
    });
  await keep('add').catch((error) => {
    if (error.name !== 'ConstraintError') throw error; // another tab has stored its key first
  });
  const shared = await readKey();
  if (!shared) await keep('put'); // the stored key is unreadable
  return shared ?? fresh;
}

let key: Promise<CryptoKey> | undefined;
function keptKey(): Promise<CryptoKey> {
  key ??= encryptionKey().catch((error) => {
    key = undefined;
    throw error;
  });
  return key;
}

export const secureStore = {
  async get(name) {
    if (!globalThis.crypto.subtle) return unencrypted.get(name) ?? null;
    const encrypted = await get<Encrypted>(name, values);
    if (!encrypted) return null;
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: encrypted.iv }, await keptKey(), encrypted.text);
    return new TextDecoder().decode(plain);
  },
  async set(name, text) {
    if (!globalThis.crypto.subtle) {
      unencrypted.set(name, text);
      return;
    }
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const encrypted = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await keptKey(),
      new TextEncoder().encode(text),
    );
    await set(name, { iv, text: encrypted } satisfies Encrypted, values);
  },
  async remove(name) {
    unencrypted.delete(name);
    await del(name, values);
  },
} satisfies SecureStore;
