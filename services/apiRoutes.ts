import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { readToken, userIdOf, type SignIn } from './accounts.ts';
import type { CloudFunctions, FunctionName } from './cloudFunctions.ts';
import { isFromHere, originOf, pathOf, senderOf, settings } from './config.ts';
import { envelopeEndpoints, openEnvelope } from './envelopes.ts';
import {
  checkUpload,
  LARGEST_COLLECTION_BYTES,
  readFile,
  receiveUpload,
  remakeStoredPictures,
  type Upload,
} from './files.ts';
import { openRemaker } from './photos/remaker.ts';
import { AccountDeleted, explain, notAllowed, Refusal, signedOut, type Log } from './refusal.ts';
import type { SendCode } from './smsCodes.ts';
import type { Store } from './store.ts';
import { isFields, JsonText, textOf, type Fields } from './values.ts';

export function callerOf(store: Store, request: FastifyRequest): SignIn {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  if (!token) throw signedOut();
  return readToken(store, token);
}

/** What anybody may send: a few fields, never a list. */
export const STRANGER_BODY_BYTES = 64 * 1024;
const LEARNER_BODY_BYTES = 1024 * 1024;

/** All collections of several devices at once. */
const MOST_LARGE_REQUESTS = 30;
const largeRequests = new Map<string, number>();

/** What comes is in memory until it is whole: with a thousand slow uploads a single learner would end the services for all. */
function countLargeRequest(phone: string, reply: FastifyReply): void {
  const underway = largeRequests.get(phone) ?? 0;
  if (underway >= MOST_LARGE_REQUESTS) throw new Refusal('请求太多，请稍后重试', 503);
  largeRequests.set(phone, underway + 1);
  reply.raw.once('close', () => {
    const left = largeRequests.get(phone)! - 1;
    if (left) largeRequests.set(phone, left);
    else largeRequests.delete(phone);
  });
}

/** For routes that take more: who sends it is known before any of it is read. */
export function checkSender(store: Store, request: FastifyRequest, reply: FastifyReply): void {
  const { 'content-length': length, 'transfer-encoding': chunks } = request.headers;
  if (chunks || Number(length) > STRANGER_BODY_BYTES) countLargeRequest(callerOf(store, request).phone, reply);
}

export function addCloudFunctions(app: FastifyInstance, functions: CloudFunctions, store: Store, log: Log): void {
  for (const name of Object.keys(functions) as FunctionName[]) {
    const actions = functions[name];
    const header = name === 'auth' ? 'x-api-secret' : 'x-cloud-secret';
    // The list of mastered words comes with its request.
    const bodyLimit = LEARNER_BODY_BYTES + (name === 'userData' ? LARGEST_COLLECTION_BYTES : 0);
    const onRequest = async (request: FastifyRequest, reply: FastifyReply): Promise<void> => {
      if (request.headers[header] !== settings[`${name}CloudFunctionSecret`]) throw notAllowed();
      checkSender(store, request, reply);
    };
    app.post(pathOf(`${name}CloudFunctionUrl`), { bodyLimit, onRequest }, async (request, reply) => {
      const payload: Fields = isFields(request.body) ? request.body : {};
      const asked = textOf(payload.action);
      const action = Object.hasOwn(actions, asked) && actions[asked];
      if (!action) throw new Refusal('不支持的操作', 400);
      const result = await action({
        payload,
        origin: originOf(request),
        sender: senderOf(request),
        isFromHere: isFromHere(request),
        signedIn() {
          const caller = callerOf(store, request);
          const { userId = userIdOf(caller.phone), phone = caller.phone } = payload;
          if (userId !== userIdOf(caller.phone) || phone !== caller.phone) throw notAllowed();
          return caller;
        },
        afterReply(work) {
          reply.raw.once('finish', () => {
            try {
              work();
            } catch (error) {
              explain(error, log); // The reply is out; what remains is to say so in the log.
            }
          });
        },
      });
      const { data, ...fields } = { success: true, ...result } as Fields;
      if (!(data instanceof JsonText)) return { ...fields, data };
      reply.type('application/json; charset=utf-8');
      return `${JSON.stringify(fields).slice(0, -1)},"data":${data.text}}`;
    });
  }
}

export function addEnvelopeEndpoints(app: FastifyInstance, store: Store, sendCode: SendCode, log: Log): void {
  for (const [path, endpoint] of Object.entries(envelopeEndpoints(store, sendCode))) {
    app.post(path, async (request) => {
      try {
        const payload = openEnvelope(request.body);
        return { success: true, code: 0, ...(await endpoint(payload, originOf(request), senderOf(request))) };
      } catch (error) {
        // The app shows the body of any other HTTP status as it stands, so the refusal travels inside.
        const { status = 400, message } = explain(error, log);
        return {
          success: false,
          code: status,
          message,
          ...(error instanceof AccountDeleted && { isAccountDeleted: true }),
        };
      }
    });
  }
}

function uploadAt(secret: string, query: Record<string, string | undefined>): Upload {
  const { phone = '', sender = '', name = '', type = '', until = '' } = query;
  return { secret, phone, sender, name, type, until };
}

export function addFiles(app: FastifyInstance, store: Store): void {
  const remaker = openRemaker();
  app.addHook('onClose', async () => remaker.close());
  app.addHook('onListen', async () => void remakeStoredPictures(store, remaker).catch(() => {})); // or after the next start
  type FileRequest = { Params: { secret: string }; Querystring: Record<string, string | undefined> };
  app.get<FileRequest>('/files/:secret', async (request, reply) => {
    const file = readFile(store, request.params.secret);
    if (!file) throw new Refusal('文件不存在或已失效', 404);
    return reply
      .headers({
        'content-type': file.type,
        'x-content-type-options': 'nosniff',
        // Learners see each other's pictures: whatever one of these holds, opened as a page it does nothing.
        'content-security-policy': "sandbox; default-src 'none'",
        'cache-control': 'private, max-age=86400',
      })
      .send(typeof file.body === 'string' ? file.body : Buffer.from(file.body));
  });

  app.register(async (uploads) => {
    uploads.removeAllContentTypeParsers();
    uploads.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body));
    uploads.put<FileRequest>('/files/:secret', {
      bodyLimit: LARGEST_COLLECTION_BYTES,
      async onRequest({ params, query, headers }, reply) {
        const { 'content-type': type = '', 'content-length': size } = headers;
        const upload = uploadAt(params.secret, query);
        checkUpload(store, upload, query.signature ?? '', type, Number(size));
        countLargeRequest(upload.phone, reply);
      },
      async handler({ params, query, body }) {
        const sent = Buffer.isBuffer(body) ? body : Buffer.alloc(0);
        await receiveUpload(store, uploadAt(params.secret, query), sent, remaker);
        return { success: true };
      },
    });
  });
}
