// Opens the app without a network. The build fills in the first two lines.
const BUILD = 'development';
const FILES = [];

/** A slow network gets this long to bring the newest page. */
const NEWEST_PAGE_TIMEOUT_MS = 3000;

/** Fonts are asked for in two ways, but there is one of each. Names of files change with their content. */
const kept = (request) => caches.match(request, { ignoreVary: true });

/**
 * While a build is being uploaded, a plain web server sends the app's page in place of a script that isn't there yet, and
 * the browser keeps that as the script: then it's asked for past what the browser has.
 */
async function fetchFile(request) {
  for (const cache of ['default', 'reload']) {
    const response = await fetch(request, { cache });
    if (response.ok && !response.headers.get('content-type')?.includes('html')) return response;
  }
  throw new Error(`The server has no ${request.url ?? request}`);
}

/** Whether these files make this page: it may be another build's, or a hotel's for signing in. */
async function isOwnPage(page) {
  const scripts = [...(await page.text()).matchAll(/<script src="([^"]+)/g)];
  return scripts.length > 0 && scripts.every(([, address]) => FILES.includes(address));
}

/** Keeps what isn't kept yet. The page comes last: a build that has its page is whole. */
async function keepBuild() {
  const page = await fetch('/', { cache: 'no-cache' }); // the browser may still have that of the last build
  if (!(await isOwnPage(page.clone()))) throw new Error('The server has the page of another build');
  const cache = await caches.open(BUILD);
  const keep = async (file) => {
    if (!(await cache.match(file, { ignoreVary: true })))
      await cache.put(file, (await kept(file)) ?? (await fetchFile(file)));
  };
  try {
    await Promise.all(FILES.map(keep));
    await cache.put('/', page);
  } catch (error) {
    // Another try goes on from here; but the last room on a full disk is for the learner's work.
    if (error.name === 'QuotaExceededError') await caches.delete(BUILD);
    throw error;
  }
}

/** A page that was reloaded is newer than its worker: an older build may not know what the newer one has stored. */
async function newestKeptPage() {
  for (const name of (await caches.keys()).reverse()) {
    const page = await caches.match('/', { cacheName: name });
    if (page) return page;
  }
}

const late = () => new Promise((_resolve, reject) => setTimeout(reject, NEWEST_PAGE_TIMEOUT_MS));

/** The newest page, or the one that was kept with all its files. */
async function openPage(request) {
  const fromNetwork = fetch(request, { cache: 'no-cache' });
  const response = await Promise.race([fromNetwork, late()]).catch(() => undefined);
  if (response && response.status < 500) return response;
  return (await newestKeptPage()) ?? fromNetwork;
}

let mending;

/** A browser may have dropped what was kept: the first file that is missed brings all of it back. */
async function openFile(event) {
  const { request } = event;
  const file = await kept(request);
  if (file) return file;
  if (FILES.includes(new URL(request.url).pathname)) {
    mending ??= keepBuild()
      .catch(() => {}) // without a network, or when the server has the next build
      .finally(() => (mending = undefined));
    event.waitUntil(mending);
  }
  return fetchFile(request);
}

/** Recordings that were heard are no part of a build. */
const STAYING = [BUILD, 'sounds'];

async function forgetOtherBuilds() {
  const names = await caches.keys();
  await Promise.all(names.filter((name) => !STAYING.includes(name)).map((name) => caches.delete(name)));
}

// An open page keeps the files of its own build: the next one takes over when no page of the old one is left.
self.addEventListener('install', (event) => event.waitUntil(keepBuild()));
// The very first page has come without a worker: its later pages are to open without a network too.
self.addEventListener('activate', (event) => event.waitUntil(forgetOtherBuilds().then(() => self.clients.claim())));
self.addEventListener('fetch', (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.destination === 'document') event.respondWith(openPage(request));
  else if (origin === self.location.origin && /^\/(_expo|assets)\//.test(pathname)) event.respondWith(openFile(event));
});
