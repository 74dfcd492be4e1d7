import { del, get, promisifyRequest, set } from 'idb-keyval';
import { openDatabase } from './browserDatabase';
import type { SecureStore } from './secureStore';

type Sealed = { iv: Uint8Array<ArrayBuffer>; text: ArrayBuffer };

const values = openDatabase('lexivo-secure', 'values');
const keys = openDatabase('lexivo-secure-key', 'keys');

// For pages over plain http, which lack Web Crypto: texts in this map are lost on reload.
const unsealed = new Map<string, string>();

/** Imports a key that the page can use but not read (`extractable` is false). */
const keyOf = (bytes: Uint8Array<ArrayBuffer>): Promise<CryptoKey> =>
  crypto.subtle.importKey('raw', bytes, 'AES-GCM', false, ['encrypt', 'decrypt']);

/** The stored key; undefined when there is none or the browser can't read it any more. */
async function readKey(): Promise<CryptoKey | undefined> {
  const kept = await get<CryptoKey | Uint8Array<ArrayBuffer>>('key', keys).catch(() => undefined);
  return ArrayBuffer.isView(kept) ? keyOf(kept) : (kept ?? undefined);
}

async function sealingKey(): Promise<CryptoKey> {
  const kept = await readKey();
  if (kept) return kept;
  const bytes = crypto.getRandomValues(new Uint8Array(32));
  const fresh = await keyOf(bytes);
  const write = (how: 'add' | 'put', form: CryptoKey | Uint8Array) =>
    keys('readwrite', (store) => promisifyRequest(store[how](form, 'key')));
  // Some iPhones can't store a `CryptoKey`, nor can private windows and Lockdown Mode: then its bytes are stored.
  const keep = (how: 'add' | 'put') =>
    write(how, fresh).catch((error) => {
      if (error.name !== 'DataCloneError') throw error;
      return write(how, bytes);
    });
  await keep('add').catch((error) => {
    if (error.name !== 'ConstraintError') throw error; // another window was first
  });
  const shared = await readKey();
  if (!shared) await keep('put'); // what stands there can't be opened
  return shared ?? fresh;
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
