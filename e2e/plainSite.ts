import { createHash } from 'node:crypto';
import { createServer, request as ask } from 'node:http';
import type { AddressInfo } from 'node:net';
import { settings } from '../services/config.ts';
import { fillWorker } from '../scripts/webApp.ts';
import { readFolder, type StaticFile } from '../services/staticFiles.ts';

/** Requests below these paths, such as "/fn", go to the services, not to the site's own files. */
const SERVICE_PATHS = Object.values(settings).flatMap((value) => /^\{services\}(\/\w+)/.exec(value)?.[1] ?? []);

/** Without a Cache-Control header, browsers reuse a file for a tenth of its age: here for a day. */
const LAST_MODIFIED = new Date(Date.now() - 10 * 86_400_000).toUTCString();

/** Serves the app without a Cache-Control header, like a web server that nobody has configured. */
export async function openPlainSite(folder: string, services: string) {
  const server = createServer((request, response) => {
    const { method, headers, url = '/' } = request;
    const path = url.split('?')[0]!;
    if (['/files', ...SERVICE_PATHS].some((service) => path.startsWith(`${service}/`))) {
      const asked = ask(services + url, { method, headers }, (reply) =>
        reply.pipe(response.writeHead(reply.statusCode!, reply.headers)),
      );
      return void request.pipe(asked.on('error', () => response.destroy()));
    }
    if (site.refusal) return void response.writeHead(site.refusal).end();
    const { type, body } = site.files.get(path) ?? site.files.get('/index.html')!;
    const etag = `"${createHash('sha1').update(body).digest('hex')}"`;
    const isKnown = headers['if-none-match'] === etag;
    response.writeHead(isKnown ? 304 : 200, { etag, 'last-modified': LAST_MODIFIED, 'content-type': type });
    response.flushHeaders();
    setTimeout(() => response.end(isKnown ? undefined : body), path.includes('/index-') ? site.mainScriptMs : 0);
  });
  // The server stays open, because pages still send requests at the end of a test.
  await new Promise<void>((ready) => server.unref().listen(0, '127.0.0.1', ready));
  const site = {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    files: readFolder(folder), // tests can replace them by another build
    /** The status with which all requests for files are refused. */
    refusal: undefined as number | undefined,
    /** How long the body of the app's main script takes, as over a slow network. */
    mainScriptMs: 0,
  };
  return site;
}

/** Another build of the same app: only the names of its scripts are new. */
export function rebuild(files: Map<string, StaticFile>): Map<string, StaticFile> {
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
