// Opens the app without a network. The build fills in the first two lines.
const BUILD = 'development';
const FILES = {}; // the SHA-256 of each

/** A slow network gets this long to bring the newest page. */
const NEWEST_PAGE_TIMEOUT_MS = 3000;

/**
 * Fonts are asked for in two ways, but there is one of each. Names of files change with their content. Where the browser
 * can't read its own disk, the network has them.
 */
const kept = (path) => caches.match(path, { ignoreVary: true }).catch(() => undefined);

/** While a build is being uploaded, a plain web server sends the app's page in place of a script that isn't there yet. */
const isFile = (response) => response.ok && !response.headers.get('content-type')?.includes('html');

/** It sends half of a file that is just being written, with a length that fits. */
async function isWhole(response, path) {
  const digest = await crypto.subtle.digest('SHA-256', await response.clone().arrayBuffer());
  return btoa(String.fromCharCode(...new Uint8Array(digest))) === FILES[path];
}

/** The browser keeps whatever came as a file: the second time it's asked for past what the browser has. */
async function fetchFile(path, isGood) {
  for (const cache of ['default', 'reload']) {
    const response = await fetch(path, { cache });
    if (await isGood(response, path)) return response;
  }
  throw new Error(`The server has no ${path}, or only a part of it`);
}

/** The app's scripts stand at the end of its page. One that was cut has none, and nor has a hotel's for signing in. */
const scriptsOf = (page) =>
  page.includes('</html>') ? [...page.matchAll(/<script src="(\/_expo\/[^"]+)/g)].map(([, path]) => path) : [];

/** Keeps what isn't kept yet. The page comes last: a build that has its page is whole. */
async function keepBuild() {
  const response = await fetch('/', { cache: 'no-cache' }); // the browser may still have that of the last build
  const page = await response.text();
  const scripts = scriptsOf(page);
  if (!scripts.length || !scripts.every((path) => path in FILES))
    throw new Error('The server has the page of another build');
  const cache = await caches.open(BUILD);
  const keep = async (path) => {
    if (await cache.match(path, { ignoreVary: true })) return;
    const last = await kept(path);
    const isSame = last && (await isWhole(last, path)); // older workers kept halves, too
    await cache.put(path, isSame ? last : await fetchFile(path, isWhole));
  };
  try {
    for (const path of scripts) await keep(path); // a server that changes scripts on their way sends no more than the first
    await Promise.all(Object.keys(FILES).map(keep));
    // Browsers refuse to open a response that was redirected.
    await cache.put('/', new Response(page, { headers: response.headers }));
    if (!(await caches.has(BUILD))) throw new Error('The last build has taken over just now, and has dropped this one');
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

/**
 * Whether an answer is better than what is kept. A refusal isn't, nor a page that an upload has written by half, nor
 * yesterday's from a cache in between, whose scripts are gone.
 */
async function isWholePage(response) {
  if (response.type === 'opaqueredirect') return true; // to a hotel's page, for one
  if (!response.ok || isFile(response)) return false;
  const page = await response.clone().text();
  await Promise.all(scriptsOf(page).map(async (script) => (await kept(script)) ?? fetchFile(script, isFile)));
  return page.includes('</html>');
}

const late = () => new Promise((resolve) => setTimeout(resolve, NEWEST_PAGE_TIMEOUT_MS));

/** Customer service and the legal pages aren't the app's. An id may have a dot too, before a number. */
const isOtherPage = (path) => /\.[a-z]{2,5}$/.test(path) && path !== '/index.html';

/** The newest page, or the one that was kept with all its files. */
async function openPage(request) {
  const fromNetwork = fetch(request, { cache: 'no-cache' });
  const isBetter = fromNetwork.then((response) => isWholePage(response));
  const isInTime = await Promise.race([isBetter, late()]).catch(() => false);
  return (!isInTime && (await newestKeptPage().catch(() => {}))) || fromNetwork;
}

let mending;

/** A browser may have dropped what was kept: the first file that is missed brings all of it back. */
async function openFile(event, path) {
  const file = await kept(path);
  if (file) return file;
  if (path in FILES) {
    mending ??= keepBuild()
      .catch(() => {}) // without a network, or when the server has the next build
      .finally(() => (mending = undefined));
    event.waitUntil(mending);
  }
  return fetchFile(path, isFile);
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
  if (request.destination === 'document') {
    if (!isOtherPage(pathname)) event.respondWith(openPage(request));
  } else if (origin === self.location.origin && /^\/(_expo|assets)\//.test(pathname)) {
    event.respondWith(openFile(event, pathname));
  }
});
