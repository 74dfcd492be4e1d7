import { isUtf8 } from 'node:buffer';
import { existsSync, statSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import fastify, { type FastifyInstance, type FastifyRequest } from 'fastify';
import { deleteRestoredAccounts, setRoles } from './accounts.ts';
import { addCloudFunctions, addEnvelopeEndpoints, addFiles } from './apiRoutes.ts';
import { cloudFunctions } from './cloudFunctions.ts';
import { mendAllCopies } from './collections.ts';
import { mendedTexts } from './content/mendedTexts.ts';
import { addConversation } from './conversation/routes.ts';
import { guardEntrance, STRANGER_BODY_BYTES } from './entrance.ts';
import { addFaults, readFaultPlan, type FaultPlan } from './faults.ts';
import { openJoiner } from './joining/joiner.ts';
import { explain, type Log, outliveFailures } from './refusal.ts';
import { addScoring } from './scoring/scoring.ts';
import { readFolder } from './staticFiles.ts';
import { addStaticFiles, addWebApp } from './staticRoutes.ts';
import { codeLine, codeSender, type OnCode } from './smsCodes.ts';
import { isInMemory, openStore, type Store } from './store.ts';
import { isFields, textOf } from './values.ts';

export interface ServicesOptions {
  /** 0 chooses a free port. */
  port?: number;
  /** "0.0.0.0" lets phones on the same network in. */
  host?: string;
  dataFile: string;
  webFolder?: string;
  /** Pages in this folder replace those of the same name in `legal/`. */
  legalFolder?: string;
  /** Proxies to trust (`X-Forwarded-For`), besides those on this machine. */
  proxies?: string[];
  log?: Log;
  /** Sends the codes for signing in: connect an SMS provider here. */
  onCode?: OnCode;
  faults?: FaultPlan;
  /** Opens the routes under `/dev`, and allows any number of SMS codes. */
  isDevelopment?: boolean;
}

export interface Services {
  url: string;
  close(): Promise<void>;
}

/** Enough for 16 MB over a slow network, and short enough against Slowloris attacks. */
const SLOWEST_REQUEST_MS = 5 * 60_000;
/** Closes a connection after this time without traffic, since a reply that nobody reads would stay in memory. */
const SILENCE_TIMEOUT_MS = 60_000;

/** So many connections can wait to be accepted, since a whole school can open the app in the same moment. */
const BACKLOG = 4096;

/** Without a port: tests send requests with `app.inject`. */
export function createServices(options: ServicesOptions): FastifyInstance {
  const { log: say = () => {}, onCode = () => {}, isDevelopment = false } = options;
  // Against log injection: indents further lines, so that text from a request can't pass for a log entry.
  const log: Log = (text) => say(text.replaceAll('\n', '\n  ').replace(/[^\P{C}\n]/gu, '?'));
  const web = options.webFolder === undefined ? undefined : readFolder(options.webFolder);
  const store = openData(options.dataFile, log);
  const app = fastify({
    bodyLimit: STRANGER_BODY_BYTES,
    forceCloseConnections: true,
    requestTimeout: SLOWEST_REQUEST_MS,
    // Some monitoring tools offer an upgrade to HTTP/2, which must not count as a WebSocket.
    http: { shouldUpgradeCallback: ({ headers }) => headers.upgrade?.toLowerCase() === 'websocket' },
    trustProxy: ['loopback', ...(options.proxies ?? [])],
    // Escapes a "%" that isn't part of a code such as "%20", and codes that are no characters, such as "%E4" alone.
    rewriteUrl: ({ url = '/' }) =>
      url
        .replace(/%(?![\da-f]{2})/gi, '%25')
        .replace(/(?:%[\da-f]{2})+/gi, (codes) =>
          isUtf8(Buffer.from(codes.replaceAll('%', ''), 'hex')) ? codes : codes.replaceAll('%', '%25'),
        ),
  });
  app.addHook('onClose', async () => store.close());

  allowCors(app);
  guardEntrance(app, store);
  // With `app.inject`, the socket has no `setTimeout`.
  app.addHook('onSend', async ({ raw }) => void raw.socket.setTimeout?.(SILENCE_TIMEOUT_MS));
  app.addHook('onResponse', async (request, reply) =>
    log(`${nameOf(request)} ${reply.statusCode} ${Math.round(reply.elapsedTime)} ms`),
  );
  app.setErrorHandler((error, _request, reply) => {
    const { status, message } = explain(error, log);
    return reply.code(status ?? 200).send({ success: false, message, statusCode: status });
  });
  const faults = addFaults(app, options.faults, nameOf);
  if (isDevelopment) {
    const config = { for: 'developer' } as const;
    app.put('/dev/faults', { config }, async ({ body }) => {
      faults.setPlan(readFaultPlan(body));
      return { success: true };
    });
    app.put('/dev/roles', { config }, async ({ body }) => {
      const { phone, roles } = isFields(body) ? body : {};
      setRoles(store, textOf(phone), textOf(roles));
      return { success: true };
    });
  }
  const beside = (name: string) => (isInMemory(options.dataFile) ? undefined : join(dirname(options.dataFile), name));
  const { lexicon, hasBook, sources } = addStaticFiles(app, web, beside('voices'), options.legalFolder);
  const scoring = addScoring(app, lexicon, log);
  const sendCode = codeSender(store, onCode, isDevelopment);
  const joiner = openJoiner();
  app.addHook('onClose', async () => joiner.close());
  const mended = mendedTexts(sources, lexicon);
  app.addHook('onListen', async () => {
    void mendAllCopies(store, mended, joiner.runnerFor).catch((error) => explain(error, log));
  });
  const surroundings = { sendCode, scoring, joiner, hasBook, mended, isDevelopment };
  addCloudFunctions(app, cloudFunctions(store, surroundings), store, log);
  addConversation(app, store, lexicon, log);
  addEnvelopeEndpoints(app, store, sendCode, log);
  addFiles(app, store);
  addWebApp(app, web);
  return app;
}

/** SQLite's codes for a damaged file: SQLITE_CORRUPT and SQLITE_NOTADB. */
const DAMAGED = [11, 26];

function openData(file: string, log: Log): Store {
  // Logs that there is no data yet, since this could be the wrong folder, or a file that has lost everything.
  if (!isInMemory(file) && !(existsSync(file) && statSync(file).size))
    log(
      `No learners yet: begins with an empty file, ${resolve(file)}. If there were some before, "To restore a backup" in docs/school.md helps.`,
    );
  try {
    const store = openStore(file);
    deleteRestoredAccounts(store, log);
    return store;
  } catch (error) {
    const { errcode, message } = error as Error & { errcode?: number };
    if (!errcode || !DAMAGED.includes(errcode & 0xff)) throw error;
    throw new Error(
      `${resolve(file)} is damaged (${message}). "To restore a backup" in docs/school.md helps, also without one.`,
    );
  }
}

export async function startServices(options: ServicesOptions): Promise<Services> {
  const { port = 0, host = '127.0.0.1' } = options;
  const app = createServices(options);
  try {
    await app.listen({ port, host, backlog: BACKLOG });
  } catch (error) {
    await app.close();
    if ((error as NodeJS.ErrnoException).code === 'EADDRINUSE')
      throw new Error(`Port ${port} is taken by another program.`);
    throw error;
  }
  const address = app.server.address() as AddressInfo;
  return {
    url: `http://${host === '0.0.0.0' ? '127.0.0.1' : host}:${address.port}`,
    close: () => app.close(),
  };
}

function allowCors(app: FastifyInstance): void {
  app.addHook('onRequest', async (request, reply) => {
    const { origin } = request.headers;
    reply.headers({
      vary: 'Origin',
      // Against clickjacking.
      'x-frame-options': 'SAMEORIGIN',
      // On a shared computer, a learner's data must not stay in the browser's cache.
      'cache-control': 'no-store',
    });
    if (
      origin &&
      URL.canParse(origin) &&
      ['localhost', '127.0.0.1', request.hostname].includes(new URL(origin).hostname)
    ) {
      reply.headers({
        'access-control-allow-origin': origin,
        'access-control-allow-methods': 'GET, POST, PUT, DELETE',
        'access-control-allow-headers':
          'Accept, Authorization, Content-Encoding, Content-Type, Idempotency-Key, X-API-Secret, X-Cloud-Secret',
        'access-control-max-age': 600,
      });
    }
    if (request.method === 'OPTIONS') return reply.code(204).send();
  });
}

/** A request's name in the log, for example "POST /fn/mistake syncMistakes". */
function nameOf({ method, url, body }: FastifyRequest): string {
  // Keeps secret addresses, and sentences that a learner has said, out of the log.
  const path = url.split('?')[0]!.replace(/(?<=\/files\/|\/app_media\/conversation\/).+/, '…');
  const [action = ''] = /^\w{1,50}$/.exec(isFields(body) ? textOf(body.action) : '') ?? [];
  return [method, path.slice(0, 200), action].filter(Boolean).join(' ');
}

/** `--codes` names a module of your own, which sends the codes for signing in. */
async function readCodeSender(file: string): Promise<OnCode> {
  const { default: sendCode } = await import(pathToFileURL(resolve(file)).href);
  if (typeof sendCode !== 'function') throw new Error(`${file} needs an "export default" of a function (phone, code).`);
  return sendCode;
}

// Starts the services, for example with: npx node services/main.ts --port 8787 --data .data/services.db
if (import.meta.main) {
  const { port, host, data, web, proxy, codes, legal } = parseArgs({
    options: {
      port: { type: 'string' },
      host: { type: 'string' },
      data: { type: 'string', default: '.data/services.db' },
      web: { type: 'string' },
      proxy: { type: 'string', multiple: true },
      codes: { type: 'string' },
      legal: { type: 'string' },
    },
  }).values;
  const say = (line: string) => console.log(new Date().toLocaleString('sv'), line);
  const services = await startServices({
    port: Number(port ?? 0),
    host,
    dataFile: data,
    webFolder: web,
    legalFolder: legal,
    proxies: proxy,
    log: say,
    onCode: codes ? await readCodeSender(codes) : (phone, code) => say(codeLine(phone, code)),
  });
  outliveFailures(say);
  console.log(services.url);
}
