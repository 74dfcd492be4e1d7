import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { dirname, join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import fastify, { type FastifyInstance, type FastifyRequest } from 'fastify';
import { recallDeletedAccounts, setRoles } from './accounts.ts';
import { addCloudFunctions, addEnvelopeEndpoints, addFiles } from './apiRoutes.ts';
import { cloudFunctions } from './cloudFunctions.ts';
import { mendCopies } from './collections.ts';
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
import { isInMemory, openStore } from './store.ts';
import { isFields, textOf } from './values.ts';
import { makeRoom } from './voices/recordings.ts';

export interface ServicesOptions {
  /** 0 takes a free one. */
  port?: number;
  /** Phones on the same network reach "0.0.0.0". */
  host?: string;
  /** ":memory:" forgets everything at the end. */
  dataFile: string;
  /** The built web app. */
  webFolder?: string;
  /** Addresses of proxies that tell truly for whom they ask. One on this machine does so anyway. */
  proxies?: string[];
  /** Gets a line for each request, and for a new data file its place. */
  log?: Log;
  /** The only place where codes come out. */
  onCode?: OnCode;
  faults?: FaultPlan;
  /**
   * Only whoever writes or tests the app can reach them: they may ask for faults and roles under `/dev`, and for as many codes
   * as they like.
   */
  isDevelopment?: boolean;
}

export interface Services {
  url: string;
  close(): Promise<void>;
}

/** 8 MB over a very slow network. Whoever sends a letter a minute would keep a connection for ever, and soon all of them. */
const SLOWEST_REQUEST_MS = 5 * 60_000;
/** Of a reply that has begun: whoever reads nothing of it would keep it in memory for ever. */
const SILENCE_TIMEOUT_MS = 60_000;

/** Connections that wait to be accepted, as when a whole school opens the app. Any more are only tried again seconds later. */
const MOST_CONNECTING = 4096;

/** What answers; without a network, too: `app.inject`. Closing it closes the store. */
export function createServices(options: ServicesOptions): FastifyInstance {
  const { log: say = () => {}, onCode = () => {}, isDevelopment = false } = options;
  // What strangers send gets no line of its own there, and gives no orders to the terminal.
  const log: Log = (text) => say(text.replaceAll('\n', '\n  ').replace(/[^\P{C}\n]/gu, '?'));
  const web = options.webFolder === undefined ? undefined : readFolder(options.webFolder);
  // Says so, because the services may have been started in another folder than the one with everybody's work.
  if (!isInMemory(options.dataFile) && !existsSync(options.dataFile))
    log(`No learners yet: begins with an empty file, ${resolve(options.dataFile)}`);
  const store = openStore(options.dataFile);
  recallDeletedAccounts(store, log);
  const app = fastify({
    bodyLimit: STRANGER_BODY_BYTES,
    forceCloseConnections: true,
    requestTimeout: SLOWEST_REQUEST_MS,
    // Some monitors offer HTTP/2, too: they get an ordinary reply.
    http: { shouldUpgradeCallback: ({ headers }) => headers.upgrade?.toLowerCase() === 'websocket' },
    trustProxy: ['loopback', ...(options.proxies ?? [])],
    // The name of a long text may be cut within "%20": then the percent sign is just a letter.
    rewriteUrl: ({ url = '/' }) => url.replace(/%(?![\da-f]{2})/gi, '%25'),
  });
  app.addHook('onClose', async () => store.close());

  letAppsIn(app);
  guardEntrance(app, store);
  // `inject` has no real connection.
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
  const earlier = beside('recordings'); // earlier versions kept there what learners said to coaches
  if (earlier) app.addHook('onListen', async () => void makeRoom(earlier, 0).catch(() => {}));
  const { lexicon, hasBook, sources } = addStaticFiles(app, web, beside('voices'));
  const scoring = addScoring(app, lexicon, log);
  const sendCode = codeSender(store, onCode, isDevelopment);
  const joiner = openJoiner();
  app.addHook('onClose', async () => joiner.close());
  const mended = mendedTexts(sources, lexicon);
  // What isn't mended when the services end is mended after their next start.
  app.addHook('onListen', async () => {
    void mendCopies(store, mended, joiner.workFor).catch((error) => explain(error, log));
  });
  const surroundings = { sendCode, scoring, joiner, hasBook, mended, isDevelopment };
  addCloudFunctions(app, cloudFunctions(store, surroundings), store, log);
  addConversation(app, store, lexicon, log);
  addEnvelopeEndpoints(app, store, sendCode, log);
  addFiles(app, store, log);
  addWebApp(app, web);
  return app;
}

export async function startServices(options: ServicesOptions): Promise<Services> {
  const { port = 0, host = '127.0.0.1' } = options;
  const app = createServices(options);
  try {
    await app.listen({ port, host, backlog: MOST_CONNECTING });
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

/** The app runs on this machine, or on the address under which a phone reached us. */
function letAppsIn(app: FastifyInstance): void {
  app.addHook('onRequest', async (request, reply) => {
    const { origin } = request.headers;
    reply.headers({
      vary: 'Origin',
      // Another website could show the app in a frame, and lay its own buttons over it.
      'x-frame-options': 'SAMEORIGIN',
      // Talks and study times would stay in a school's browser after signing out. What may stay says so itself.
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

/**
 * "POST /fn/mistake syncMistakes": what the log and the faults call a request. Addresses of files are secret, and those of what
 * is said in a conversation hold the learner's own sentence, put right.
 */
function nameOf({ method, url, body }: FastifyRequest): string {
  const path = url.split('?')[0]!.replace(/(?<=\/files\/|\/app_media\/conversation\/).+/, '…');
  const [action = ''] = /^\w{1,50}$/.exec(isFields(body) ? textOf(body.action) : '') ?? [];
  return [method, path.slice(0, 200), action].filter(Boolean).join(' ');
}

// `npx node services/main.ts --port 8787 --data .data/services.db`: the services by themselves.
if (import.meta.main) {
  const { port, host, data, web, proxy } = parseArgs({
    options: {
      port: { type: 'string' },
      host: { type: 'string' },
      data: { type: 'string', default: '.data/services.db' },
      web: { type: 'string' },
      proxy: { type: 'string', multiple: true },
    },
  }).values;
  const say = (line: string) => console.log(new Date().toLocaleString('sv'), line);
  const services = await startServices({
    port: Number(port ?? 0),
    host,
    dataFile: data,
    webFolder: web,
    proxies: proxy,
    log: say,
    onCode: (phone, code) => say(codeLine(phone, code)),
  });
  outliveFailures(say);
  console.log(services.url);
}
