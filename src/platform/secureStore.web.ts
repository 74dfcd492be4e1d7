import { del, get, promisifyRequest, set } from 'idb-keyval';
import { openDatabase } from './browserDatabase';
import type { SecureStore } from './secureStore';

type Sealed = { iv: Uint8Array<ArrayBuffer>; text: ArrayBuffer };

const values = openDatabase('lexivo-secure', 'values');
const keys = openDatabase('lexivo-secure-key', 'keys');

// A page that came over plain http from another machine has no Web Crypto: its values last until the reload.
const unsealed = new Map<string, string>();

/** The key never leaves the browser: it can be used, but not read. */
async function sealingKey(): Promise<CryptoKey> {
  const kept = await get<CryptoKey>('key', keys);
  if (kept) return kept;
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  await keys('readwrite', (store) => promisifyRequest(store.add(fresh, 'key'))).catch((error) => {
    if (error.name !== 'ConstraintError') throw error; // another window was first
  });
  return (await get<CryptoKey>('key', keys)) ?? fresh;
}

let key: Promise<CryptoKey> | undefined;
function keptKey(): Promise<CryptoKey> {
  key ??= sealingKey().catch((error) => {
    key = undefined;
    throw error;
  });
  return key;
}

export const secureStore = {
  async get(name) {
    if (!globalThis.crypto.subtle) return unsealed.get(name) ?? null;
    const sealed = await get<Sealed>(name, values);
    if (!sealed) return null;
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await keptKey(), sealed.text);
    return new TextDecoder().decode(plain);
  },
  async set(name, text) {
    if (!globalThis.crypto.subtle) {
      unsealed.set(name, text);
      return;
    }
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const sealed = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await keptKey(),
      new TextEncoder().encode(text),
    );
    await set(name, { iv, text: sealed } satisfies Sealed, values);
  },
  async remove(name) {
    unsealed.delete(name);
    await del(name, values);
  },
} satisfies SecureStore;
