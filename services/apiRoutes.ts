import type { FastifyInstance, FastifyRequest } from 'fastify';
import { readToken, userIdOf, type SignIn } from './accounts.ts';
import type { CloudFunctions, FunctionName, SendCode } from './cloudFunctions.ts';
import { originOf, pathOf, settings } from './config.ts';
import { envelopeEndpoints, openEnvelope } from './envelopes.ts';
import { largestUpload, readFile, receiveUpload } from './files.ts';
import { AccountDeleted, explain, notAllowed, Refusal, signedOut, type Log } from './refusal.ts';
import type { Store } from './store.ts';
import { isFields, type Fields } from './values.ts';

export function callerOf(store: Store, request: FastifyRequest): SignIn {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  if (!token) throw signedOut();
  return readToken(store, token);
}

export function addCloudFunctions(app: FastifyInstance, functions: CloudFunctions, store: Store, log: Log): void {
  for (const name of Object.keys(functions) as FunctionName[]) {
    const actions = functions[name];
    const header = name === 'auth' ? 'x-api-secret' : 'x-cloud-secret';
    app.post(pathOf(`${name}CloudFunctionUrl`), async (request, reply) => {
      if (request.headers[header] !== settings[`${name}CloudFunctionSecret`]) throw notAllowed();
      const payload: Fields = isFields(request.body) ? request.body : {};
      const action = Object.hasOwn(actions, String(payload.action)) && actions[String(payload.action)];
      if (!action) throw new Refusal('不支持的操作', 400);
      const result = action({
        payload,
        origin: originOf(request),
        caller: request.ip,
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
      return { success: true, ...result };
    });
  }
}

export function addEnvelopeEndpoints(app: FastifyInstance, store: Store, onCode: SendCode, log: Log): void {
  for (const [path, endpoint] of Object.entries(envelopeEndpoints(store, onCode))) {
    app.post(path, async (request) => {
      try {
        return { success: true, code: 0, ...(await endpoint(openEnvelope(request.body), originOf(request))) };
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

export function addFiles(app: FastifyInstance, store: Store): void {
  type FileRequest = { Params: { secret: string }; Querystring: Record<string, string | undefined> };
  app.get<FileRequest>('/files/:secret', async (request, reply) => {
    const file = readFile(store, request.params.secret);
    if (!file) throw new Refusal('文件不存在或已失效', 404);
    return reply
      .headers({
        'content-type': file.type,
        'x-content-type-options': 'nosniff',
        'cache-control': 'private, max-age=86400',
      })
      .send(typeof file.body === 'string' ? file.body : Buffer.from(file.body));
  });

  app.register(async (uploads) => {
    uploads.removeAllContentTypeParsers();
    uploads.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body));
    uploads.put<FileRequest>('/files/:secret', { bodyLimit: largestUpload }, async (request) => {
      const { phone = '', sender = '', name = '', type = '', until = '', signature = '' } = request.query;
      const body = Buffer.isBuffer(request.body) ? request.body : Buffer.alloc(0);
      const upload = { secret: request.params.secret, phone, sender, name, type, until };
      receiveUpload(store, upload, signature, request.headers['content-type'] ?? '', body);
      return { success: true };
    });
  });
}
