// Opens the app without a network. The build fills in the first two lines.
const BUILD = 'development';
const FILES = [];

/** A slow network gets this long to bring the newest page. */
const NEWEST_PAGE_TIMEOUT_MS = 3000;

/** Fonts are asked for in two ways, but there is one of each. */
const kept = (request) => caches.match(request, { cacheName: BUILD, ignoreVary: true });

const late = () => new Promise((_resolve, reject) => setTimeout(reject, NEWEST_PAGE_TIMEOUT_MS));

/** The newest page, or the one that was kept with all its files. */
async function openPage(request) {
  const fromNetwork = fetch(request);
  try {
    return await Promise.race([fromNetwork, late()]);
  } catch {
    return (await kept('/')) ?? fromNetwork;
  }
}

const openFile = async (request) => (await kept(request)) ?? fetch(request);

/** Recordings that were heard are no part of a build. */
const STAYING = [BUILD, 'sounds'];

async function forgetOtherBuilds() {
  const names = await caches.keys();
  await Promise.all(names.filter((name) => !STAYING.includes(name)).map((name) => caches.delete(name)));
}

// An open page keeps the files of its own build: the next one takes over when no page of the old one is left.
self.addEventListener('install', (event) =>
  event.waitUntil(caches.open(BUILD).then((cache) => cache.addAll(['/', ...FILES]))),
);
// The very first page has come without a worker: its later pages are to open without a network too.
self.addEventListener('activate', (event) => event.waitUntil(forgetOtherBuilds().then(() => self.clients.claim())));
self.addEventListener('fetch', (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.destination === 'document') event.respondWith(openPage(request));
  else if (origin === self.location.origin && FILES.includes(pathname)) event.respondWith(openFile(request));
});
