import { createHash } from 'node:crypto';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import packageJson from '../package.json' with { type: 'json' };
import { originOf, pathOf, networkOf } from './config.ts';
import { whenOver } from './entrance.ts';
import { openLibrary, type Library } from './content/library.ts';
import { readLegalPages } from './legalPages.ts';
import { openMedia } from './media.ts';
import { hasPicture } from './pictures/pictures.ts';
import { Refusal } from './refusal.ts';
import { hasHashedName, sendFile, type StaticFile } from './staticFiles.ts';
import { markOf } from './voices/recordings.ts';
import { syllableTimes } from './voices/speech.ts';

/** Recordings are named after their text, which can be a whole sentence. */
const named = { for: 'anybody', longestUrl: 4000 } as const;

/** Shared, because tests open the services many times, and the dictionary loads slowly. */
let library: Library | undefined;

export function addStaticFiles(
  app: FastifyInstance,
  web: Map<string, StaticFile> | undefined,
  recordingsFolder?: string,
  ownLegalFolder?: string,
): Library {
  const send = (request: FastifyRequest, reply: FastifyReply, file: StaticFile | undefined) => {
    if (!file) throw new Refusal('请求的内容不存在', 404);
    return sendFile(request, reply, file);
  };
  type Path = { Params: { '*': string } };

  // Open pages offer to reload when the web app's build changes.
  const build = web?.get('/index.html')?.body ?? '';
  const version = [packageJson.version, build && createHash('sha1').update(build).digest('hex').slice(0, 8)]
    .filter(Boolean)
    .join('-');
  app.get(`${pathOf('staticBaseUrl')}/version.json`, { config: { for: 'anybody' } }, async () => ({ version }));
  const content = (library ??= openContent());
  app.get<Path>(`${pathOf('staticJsonUrl')}/*`, { config: named }, (request, reply) =>
    send(request, reply, content.file(request.params['*'], originOf(request) + pathOf('staticJsonUrl'))),
  );

  const media = openMedia(content, recordingsFolder);
  // Loads the voices before a learner needs them. If this fails, the first request for a recording loads them.
  app.addHook('onListen', async () => void media.warmUp().catch(() => {}));
  app.addHook('onClose', async () => media.close());
  app.get<Path>(`${pathOf('mediaBaseUrl')}/*`, { config: named }, async (request, reply) => {
    const connection = new AbortController();
    whenOver(reply, () => connection.abort());
    const caller = { id: networkOf(request), signal: connection.signal };
    return send(request, reply, await media.file(request.params['*'], caller));
  });

  const legalPage = readLegalPages(ownLegalFolder);
  app.get<{ Params: { page: string }; Querystring: { theme?: string } }>(
    `${pathOf('legalBaseUrl')}/html/ferrolin_en/:page`,
    { config: { for: 'anybody' } },
    (request, reply) => send(request, reply, legalPage(request.params.page, request.query.theme ?? '')),
  );
  return content;
}

function openContent(): Library {
  const content = openLibrary({ syllableTimes, hasPicture, markOf });
  content.file('words/go.json'); // loads the dictionary before the first learner needs it
  return content;
}

/** Every page of the app is index.html (single-page application). */
export function addWebApp(app: FastifyInstance, web = new Map<string, StaticFile>()): void {
  app.setNotFoundHandler(async (request, reply) => {
    const path = decodeURIComponent(request.url.split('?')[0]!);
    const file = web.get(path) ?? (/\.\w+$/.test(path) ? undefined : web.get('/index.html'));
    // Monitoring tools send HEAD requests.
    if (!file || !['GET', 'HEAD'].includes(request.method)) throw new Refusal('请求的内容不存在', 404);
    return sendFile(request, reply, file, hasHashedName(path));
  });
}
