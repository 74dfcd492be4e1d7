// The service worker, which opens the app without a network. The build fills in the first two lines.
const BUILD = 'development';
const FILES = {}; // the SHA-256 of each file, by path

/** How long to wait for the newest page over a slow network before the stored one opens. */
const NEWEST_PAGE_TIMEOUT_MS = 3000;

/**
 * Finds a file that was stored. `ignoreVary`, since fonts are requested with different headers. If the browser can't
 * read its disk, the file comes from the network.
 */
const kept = (path) => caches.match(path, { ignoreVary: true }).catch(() => undefined);

/** Whether a reply is no page: during an upload, plain web servers send the app's page in place of a missing script. */
const isFile = (response) => response.ok && !response.headers.get('content-type')?.includes('html');

/** Whether a file is complete: during an upload, web servers send half of it with a length that fits. */
async function isWhole(response, path) {
  const digest = await crypto.subtle.digest('SHA-256', await response.clone().arrayBuffer());
  return btoa(String.fromCharCode(...new Uint8Array(digest))) === FILES[path];
}

/** Tries twice, the second time without the browser's HTTP cache, which may hold a wrong reply. */
async function fetchFile(path, isGood) {
  for (const cache of ['default', 'reload']) {
    const response = await fetch(path, { cache });
    if (await isGood(response, path)) return response;
  }
  throw new Error(`The server has no ${path}, or only a part of it`);
}

/** The scripts of the app's page. A page that was cut off has none, nor has the sign-in page of a hotel's network. */
const scriptsOf = (page) =>
  page.includes('</html>') ? [...page.matchAll(/<script src="(\/_expo\/[^"]+)/g)].map(([, path]) => path) : [];

/**
 * Stores the files of this build that are still missing. The page comes last, so a build that has its page is complete.
 */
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
    const isSame = last && (await isWhole(last, path)); // older workers also stored incomplete files
    await cache.put(path, isSame ? last : await fetchFile(path, isWhole));
  };
  try {
    for (const path of scripts) await keep(path); // one by one: a server that changes scripts sends only the first
    await Promise.all(Object.keys(FILES).map(keep));
    // A new response, since browsers refuse to open one that was redirected.
    await cache.put('/', new Response(page, { headers: response.headers }));
    if (!(await caches.has(BUILD))) throw new Error('The last build has taken over just now, and has dropped this one');
    // The newest page is the only one, so that a release that was withdrawn doesn't come back.
    const others = (await caches.keys()).filter((name) => name !== BUILD);
    await Promise.all(others.map(async (name) => (await caches.open(name)).delete('/')));
  } catch (error) {
    // The next try needs only the missing files. But on a full disk, the space is left to the learner's work.
    if (error.name === 'QuotaExceededError') await caches.delete(BUILD);
    throw error;
  }
}

/**
 * Whether a reply is a complete page of the app. An error isn't, nor a page that is still being uploaded, nor an old
 * one from a proxy, whose scripts are gone.
 */
async function isWholePage(response) {
  if (response.type === 'opaqueredirect') return true; // to the sign-in page of a hotel's network, for one
  if (!response.ok || isFile(response)) return false;
  const page = await response.clone().text();
  // Reads the scripts to their end: over a slow network, that is long after `fetch` has returned.
  const arrive = async (script) => (await kept(script)) ?? (await fetchFile(script, isFile)).arrayBuffer();
  await Promise.all(scriptsOf(page).map(arrive));
  return page.includes('</html>');
}

const late = () => new Promise((resolve) => setTimeout(resolve, NEWEST_PAGE_TIMEOUT_MS));

/**
 * Whether a path has a file ending, as customer service and legal pages have. (An id may end in a dot and a number.)
 */
const isOtherPage = (path) => /\.[a-z]{2,5}$/.test(path) && path !== '/index.html';

/** Opens the newest page or, if the network fails or is slow, the stored one. */
async function openPage(request) {
  const fromNetwork = fetch(request, { cache: 'no-cache' });
  const isBetter = fromNetwork.then((response) => isWholePage(response));
  const isInTime = await Promise.race([isBetter, late()]).catch(() => false);
  return (!isInTime && (await kept('/'))) || fromNetwork;
}

let mending;

/** Gives a stored file. If it's missing, the browser may have deleted others too, so all are stored again. */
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

/** Caches that a new build doesn't delete: its own, and the recordings that were played. */
const STAYING = [BUILD, 'sounds'];

async function forgetOtherBuilds() {
  const names = await caches.keys();
  await Promise.all(names.filter((name) => !STAYING.includes(name)).map((name) => caches.delete(name)));
}

// An open page keeps the files of its own build: the next build takes over when no page of the old one is open.
self.addEventListener('install', (event) => event.waitUntil(keepBuild()));
// `claim`: the first page was opened before there was a service worker, and has to work without a network too.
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
