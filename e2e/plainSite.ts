import { createHash } from 'node:crypto';
import { createServer, request as ask } from 'node:http';
import type { AddressInfo } from 'node:net';
import { settings } from '../services/config.ts';
import { fillWorker } from '../scripts/webApp.ts';
import { readFolder, type StaticFile } from '../services/staticFiles.ts';

/** Where the services answer: "/fn" for one. */
const SERVICES = Object.values(settings).flatMap((value) => /^\{services\}(\/\w+)/.exec(value)?.[1] ?? []);

/** Long ago: without a header that forbids it, browsers then use their copy for a while without asking. */
const CHANGED = new Date(Date.now() - 10 * 86_400_000).toUTCString();

/**
 * A web server as it is after its installation: it tells when a file has changed but not how long it may be kept, and an
 * address without a file gets the app's page. It passes requests on to the services. A test puts another build into
 * `files` while the server runs: an open page would get no answer during a restart.
 */
export async function openPlainSite(folder: string, services: string) {
  const server = createServer((request, response) => {
    const { method, headers, url = '/' } = request;
    const path = url.split('?')[0]!;
    if (['/files', ...SERVICES].some((service) => path.startsWith(`${service}/`))) {
      const asked = ask(services + url, { method, headers }, (reply) =>
        reply.pipe(response.writeHead(reply.statusCode!, reply.headers)),
      );
      return void request.pipe(asked.on('error', () => response.destroy()));
    }
    if (site.refusal) return void response.writeHead(site.refusal).end();
    const { type, body } = site.files.get(path) ?? site.files.get('/index.html')!;
    const etag = `"${createHash('sha1').update(body).digest('hex')}"`;
    const isKnown = headers['if-none-match'] === etag;
    response.writeHead(isKnown ? 304 : 200, { etag, 'last-modified': CHANGED, 'content-type': type });
    response.end(isKnown ? undefined : body);
  });
  // The server runs until the last test ends: a page that is being left still asks for things.
  await new Promise<void>((ready) => server.unref().listen(0, '127.0.0.1', ready));
  const site = {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    files: readFolder(folder),
    /** The status that every request for a file gets. */
    refusal: undefined as number | undefined,
  };
  return site;
}

/** The same app as another build, whose scripts have other names. */
export function buildAnew(files: Map<string, StaticFile>): Map<string, StaticFile> {
  const rename = (text: string) => text.replaceAll('/js/web/', '/js/new/');
  const build = new Map(
    [...files].map(([path, { type, body }]) => [
      rename(path),
      { type, body: /html|javascript/.test(type) ? rename(Buffer.from(body).toString()) : body },
    ]),
  );
  const worker = build.get('/offline.js')!;
  const kept = [...build]
    .filter(([path]) => /^\/(_expo|assets)\//.test(path))
    .map(([path, { body }]) => [path, body] as const);
  return build.set('/offline.js', { ...worker, body: fillWorker(String(worker.body), 'new', kept) });
}
