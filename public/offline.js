// Opens the app without a network. The build fills in the first two lines.
const BUILD = 'development';
const FILES = [];

/** A slow network gets this long to bring the newest page. */
const NEWEST_PAGE_TIMEOUT_MS = 3000;

/** Fonts are asked for in two ways, but there is one of each. Names of files change with their content. */
const kept = (request) => caches.match(request, { ignoreVary: true });

/** A page that was reloaded is newer than its worker: an older build may not know what the newer one has stored. */
async function newestKeptPage() {
  for (const name of (await caches.keys()).reverse()) {
    const page = await caches.match('/', { cacheName: name });
    if (page) return page; // a build is kept whole or not at all
  }
}

const late = () => new Promise((_resolve, reject) => setTimeout(reject, NEWEST_PAGE_TIMEOUT_MS));

/** The newest page, or the one that was kept with all its files. */
async function openPage(request) {
  const fromNetwork = fetch(request);
  const response = await Promise.race([fromNetwork, late()]).catch(() => undefined);
  if (response && response.status < 500) return response;
  return (await newestKeptPage()) ?? fromNetwork;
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
  else if (origin === self.location.origin && /^\/(_expo|assets)\//.test(pathname))
    event.respondWith(openFile(request));
});
