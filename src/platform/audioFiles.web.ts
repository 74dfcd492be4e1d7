import type { AudioFiles } from './audioFiles';

/** public/offline.js deletes all caches of earlier builds except the one with this name. */
const CACHE = 'sounds';

const TYPES: Record<string, string> = { wav: 'audio/wav', ogg: 'audio/ogg', m4a: 'audio/mp4', aac: 'audio/aac' };

/** Without Cache Storage, as over plain http, recordings are only in this map. */
const addresses = new Map<string, string>();

const requestOf = (name: string) => `/${CACHE}/${name}`;

const openCache = async () => (typeof caches === 'undefined' ? null : caches.open(CACHE).catch(() => null));

function open(name: string, blob: Blob): string {
  const address = URL.createObjectURL(blob);
  addresses.set(name, address);
  return address;
}

export const audioFiles = {
  async find(name) {
    const address = addresses.get(name);
    if (address) return address;
    const kept = await (await openCache())?.match(requestOf(name));
    const blob = await kept?.blob();
    return blob?.size ? (addresses.get(name) ?? open(name, blob)) : null;
  },
  async keep(name, bytes) {
    const blob = new Blob([bytes], { type: TYPES[name.split('.').at(-1)!] ?? 'audio/mpeg' });
    await (await openCache())?.put(requestOf(name), new Response(blob)).catch(() => {}); // on a full disk, only this page has the recording
    return open(name, blob);
  },
  async remove(name) {
    URL.revokeObjectURL(addresses.get(name) ?? '');
    addresses.delete(name);
    await (await openCache())?.delete(requestOf(name));
  },
  async names(isMeant) {
    const requests = (await (await openCache())?.keys()) ?? [];
    const kept = requests.map(({ url }) => url.slice(url.lastIndexOf('/') + 1));
    return [...new Set([...kept, ...addresses.keys()])].filter(isMeant);
  },
  isOwn: (address) => address.startsWith('blob:'),
} satisfies AudioFiles;
