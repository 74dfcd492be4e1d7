import type { AudioFiles } from './audioFiles';

/** A cache that public/offline.js doesn't delete when a new build is installed. */
const CACHE = 'sounds';

const TYPES: Record<string, string> = { wav: 'audio/wav', ogg: 'audio/ogg', m4a: 'audio/mp4', aac: 'audio/aac' };

/**
 * Addresses of the recordings that this page has opened. Without Cache Storage (plain http, some private windows) only
 * these can be found.
 */
const opened = new Map<string, string>();

const requestOf = (name: string) => `/${CACHE}/${name}`;

const openCache = async () => (typeof caches === 'undefined' ? null : caches.open(CACHE).catch(() => null));

function open(name: string, blob: Blob): string {
  const address = URL.createObjectURL(blob);
  opened.set(name, address);
  return address;
}

export const audioFiles = {
  async find(name) {
    const address = opened.get(name);
    if (address) return address;
    const kept = await (await openCache())?.match(requestOf(name));
    const blob = await kept?.blob();
    return blob?.size ? (opened.get(name) ?? open(name, blob)) : null;
  },
  async keep(name, bytes) {
    const blob = new Blob([bytes], { type: TYPES[name.split('.').at(-1)!] ?? 'audio/mpeg' });
    await (await openCache())?.put(requestOf(name), new Response(blob)).catch(() => {}); // a full disk: it sounds all the same
    return open(name, blob);
  },
  async remove(name) {
    URL.revokeObjectURL(opened.get(name) ?? '');
    opened.delete(name);
    await (await openCache())?.delete(requestOf(name));
  },
  async names(isMeant) {
    const requests = (await (await openCache())?.keys()) ?? [];
    const kept = requests.map(({ url }) => url.slice(url.lastIndexOf('/') + 1));
    return [...new Set([...kept, ...opened.keys()])].filter(isMeant);
  },
  isOwn: (address) => address.startsWith('blob:'),
} satisfies AudioFiles;
