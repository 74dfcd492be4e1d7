import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { RefusedEnvelope } from '../src/app/values/contract.ts';
import { readToken, userIdOf } from './accounts.ts';
import type { FunctionName } from './cloudFunctions.ts';
import { pathOf, settings } from './config.ts';
import { type Action, answerTo, callerOf, callOf, countLargeRequest, whenOver } from './entrance.ts';
import { envelopeEndpoints, openEnvelope } from './envelopes.ts';
import { checkUpload, LARGEST_UPLOAD_BYTES, readFile, receiveUpload, type StoredFile, type Upload } from './files.ts';
import { isPacked } from './packing.ts';
import { openRemaker, REMADE_TYPE } from './photos/remaker.ts';
import { AccountDeleted, explain, notAllowed, Refusal, type Log } from './refusal.ts';
import type { SendCode } from './smsCodes.ts';
import { sendCompressed } from './staticFiles.ts';
import type { Store } from './store.ts';
import { isFields, textOf, type Fields } from './values.ts';

const LEARNER_BODY_BYTES = 1024 * 1024;

export function addCloudFunctions(
  app: FastifyInstance,
  functions: Record<FunctionName, Record<string, Action>>,
  store: Store,
  log: Log,
): void {
  for (const name of Object.keys(functions) as FunctionName[]) {
    const actions = functions[name];
    const header = name === 'auth' ? 'x-api-secret' : 'x-cloud-secret';
    const onRequest = async (request: FastifyRequest): Promise<void> => {
      if (request.headers[header] !== settings[`${name}CloudFunctionSecret`]) throw notAllowed();
    };
    const route = { bodyLimit: LEARNER_BODY_BYTES, onRequest, config: { for: 'action' } } as const;
    app.post(pathOf(`${name}CloudFunctionUrl`), route, async (request, reply) => {
      const given: Fields = isFields(request.body) ? request.body : {};
      const asked = textOf(given.action);
      const action = Object.hasOwn(actions, asked) && actions[asked];
      if (!action) throw new Refusal('不支持的操作', 400);
      const signedIn = () => {
        const caller = callerOf(store, request);
        const { userId = userIdOf(caller.phone), phone = caller.phone } = given;
        if (userId !== userIdOf(caller.phone) || phone !== caller.phone) throw notAllowed();
        return caller;
      };
      const result = await answerTo(action, given, callOf(request, reply, signedIn, log));
      const { data, ...fields } = { success: true, ...result } as Fields;
      if (!(data instanceof Uint8Array)) return { ...fields, data };
      // As a string, the collection would take four times the memory.
      const before = Buffer.from(`${JSON.stringify(fields).slice(0, -1)},"data":`);
      const body = Buffer.concat([before, data, Buffer.from('}')]);
      return sendCompressed(request, reply, { type: 'application/json; charset=utf-8', body }, signedIn().phone);
    });
  }
}

export function addEnvelopeEndpoints(app: FastifyInstance, store: Store, sendCode: SendCode, log: Log): void {
  for (const [name, action] of Object.entries<Action>(envelopeEndpoints(store, sendCode))) {
    const path = name.startsWith('/') ? name : pathOf(name as keyof typeof settings);
    app.post(path, { config: { for: 'action' } }, async (request, reply) => {
      try {
        const given = openEnvelope(request.body);
        const signedIn = () => readToken(store, textOf(given.token));
        return { success: true, code: 0, ...(await answerTo(action, given, callOf(request, reply, signedIn, log))) };
      } catch (error) {
        // The HTTP status stays 200: with any other one, the app would show the raw JSON.
        const { status = 400, message } = explain(error, log);
        const isAccountDeleted = error instanceof AccountDeleted || undefined;
        return { success: false, code: status, message, isAccountDeleted } satisfies RefusedEnvelope;
      }
    });
  }
}

function uploadAt(secret: string, query: Record<string, string | undefined>): Upload {
  const { phone = '', sender = '', name = '', type = '', until = '' } = query;
  return { secret, phone, sender, name, type, until };
}

/** Per learner, for files that are being sent. Five devices can take ten years of learning at once. */
const MOST_BYTES_IN_MEMORY = 80_000_000;

/** Parallel downloads of the same file share one copy in memory. */
function openSentFiles(store: Store) {
  const sent = new Map<string, { phone: string; file: Pick<StoredFile, 'type' | 'body'>; replies: number }>();

  function take(secret: string, { phone, bytes }: { phone: string; bytes: number }) {
    const others = [...sent.values()].filter((other) => other.phone === phone);
    if (others.reduce((sum, { file }) => sum + file.body.length, bytes) > MOST_BYTES_IN_MEMORY)
      throw new Refusal('请求太多，请稍后重试', 503);
    const { type, body } = readFile(store, secret)!;
    return { phone, file: { type, body }, replies: 0 };
  }

  return (secret: string, reply: FastifyReply) => {
    const known = store.sql.get`SELECT phone, octet_length(body) AS bytes FROM files WHERE secret = ${secret}` as
      { phone: string; bytes: number } | undefined;
    if (!known) throw new Refusal('文件不存在或已失效', 404);
    const found = sent.get(secret) ?? take(secret, known);
    sent.set(secret, found);
    found.replies += 1;
    whenOver(reply, () => void (--found.replies || sent.delete(secret)));
    return found;
  };
}

export function addFiles(app: FastifyInstance, store: Store): void {
  const remaker = openRemaker();
  app.addHook('onClose', async () => remaker.close());
  const fileFor = openSentFiles(store);
  type FileRequest = { Params: { secret: string }; Querystring: Record<string, string | undefined> };
  app.get<FileRequest>('/files/:secret', { config: { for: 'holder' } }, async (request, reply) => {
    const { file, phone } = fileFor(request.params.secret, reply);
    reply.headers({
      'x-content-type-options': 'nosniff',
      // Against scripts in uploaded files (XSS).
      'content-security-policy': "sandbox; default-src 'none'",
      ...(file.type === REMADE_TYPE && { 'cache-control': 'private, max-age=86400' }),
    });
    if (!isPacked(file.body)) return sendCompressed(request, reply, file, phone);
    // As object stores do, whatever the client accepts: unpacking it here would take long.
    return reply.headers({ 'content-type': file.type, 'content-encoding': 'gzip' }).send(file.body);
  });

  app.register(async (uploads) => {
    uploads.removeAllContentTypeParsers();
    uploads.addContentTypeParser('*', { parseAs: 'buffer' }, async (_: FastifyRequest, body: Buffer) => body);
    uploads.put<FileRequest>('/files/:secret', {
      config: { for: 'holder' },
      bodyLimit: LARGEST_UPLOAD_BYTES,
      async onRequest({ params, query, headers }, reply) {
        const { 'content-type': type = '', 'content-length': size } = headers;
        const upload = uploadAt(params.secret, query);
        checkUpload(store, upload, query.signature ?? '', type, Number(size));
        countLargeRequest(upload.phone, reply, Number(size) || LARGEST_UPLOAD_BYTES);
      },
      async handler({ params, query, headers, body }) {
        const sent = Buffer.isBuffer(body) ? body : Buffer.alloc(0);
        const isGzip = headers['content-encoding'] === 'gzip';
        await receiveUpload(store, uploadAt(params.secret, query), sent, isGzip, remaker);
        return { success: true };
      },
    });
  });
}
