import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { extname, join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { loadOnce } from './loadOnce.ts';
import { openQueues } from './queues.ts';

export interface StaticFile {
  type: string;
  body: string | Uint8Array;
  /** For one learner alone: nothing on the way keeps it, nor does the browser. */
  isPrivate?: boolean;
}

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpeg': 'image/jpeg',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.wav': 'audio/wav',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

const encodings = {
  br: (body: string | Uint8Array) =>
    promisify(brotliCompress)(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }),
  gzip: (body: string | Uint8Array) => promisify(gzip)(body),
};
const compressible = /^text\/|json|javascript|svg|ttf|wasm|icon/;
const MIN_COMPRESSED_BYTES = 1024;

const compressedBodies = new WeakMap<StaticFile, Partial<Record<keyof typeof encodings, () => Promise<Buffer>>>>();
const etags = new WeakMap<StaticFile, string>();

/**
 * Browsers ask for a picture once a day, while they show the one that they have: for a week, even without a network.
 */
const KEEP_PICTURES = 'public, max-age=86400, stale-while-revalidate=604800';

/** A month, because lessons repeat the same words for weeks. */
const KEEP_RECORDINGS = 'public, max-age=2592000';

const keptByType: Record<string, string> = { audio: KEEP_RECORDINGS, video: KEEP_RECORDINGS, image: KEEP_PICTURES };

/** `isImmutable`: the file's name contains a hash of its content. */
export async function sendFile(
  request: FastifyRequest,
  reply: FastifyReply,
  file: StaticFile,
  isImmutable = false,
): Promise<unknown> {
  const otherwise = file.isPrivate ? 'private, no-store' : (keptByType[file.type.split('/')[0]!] ?? 'no-cache');
  const etag = etags.get(file) ?? `"${createHash('sha1').update(file.body).digest('base64url')}"`;
  etags.set(file, etag);
  reply.headers({
    'cache-control': isImmutable ? 'public, max-age=31536000, immutable' : otherwise,
    'content-type': file.type,
    'x-content-type-options': 'nosniff',
    vary: 'Accept-Encoding, Origin',
    etag,
  });
  if (request.headers['if-none-match'] === etag) return reply.code(304).send();

  if (/^(?:audio|video)\//.test(file.type)) return sendRange(request, reply, Buffer.from(file.body), etag);
  return sendCompressed(request, reply, file);
}

const inTurn = openQueues();

/** Only one reply of each `owner` is compressed at a time, to keep Node's thread pool free. */
export async function sendCompressed(
  request: FastifyRequest,
  reply: FastifyReply,
  file: StaticFile,
  owner?: string,
): Promise<unknown> {
  const accepted = String(request.headers['accept-encoding'] ?? '');
  const encoding = (['br', 'gzip'] as const).find((name) => accepted.includes(name));
  reply.header('content-type', file.type).header('vary', 'Accept-Encoding, Origin');
  if (!encoding || file.body.length < MIN_COMPRESSED_BYTES || !compressible.test(file.type))
    return reply.send(file.body);
  const forms = compressedBodies.get(file) ?? {};
  compressedBodies.set(file, forms);
  const compress = () => encodings[encoding](file.body);
  forms[encoding] ??= loadOnce(owner ? () => inTurn(owner, compress) : compress);
  return reply.header('content-encoding', encoding).send(await forms[encoding]());
}

/** HTTP range requests, which some players need. */
function sendRange(request: FastifyRequest, reply: FastifyReply, body: Buffer, etag: string) {
  reply.header('accept-ranges', 'bytes');
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '') ?? [];
  const isOld = (request.headers['if-range'] ?? etag) !== etag;
  if (isOld || (!first && !last) || (first && last && Number(first) > Number(last))) return reply.send(body);
  const start = first ? Number(first) : Math.max(0, body.length - Number(last));
  const end = first && last ? Math.min(Number(last), body.length - 1) : body.length - 1;
  if (start > end) return reply.code(416).header('content-range', `bytes */${body.length}`).send();
  return reply
    .code(206)
    .header('content-range', `bytes ${start}-${end}/${body.length}`)
    .send(body.subarray(start, end + 1));
}

/** The files by their path, for example "/assets/logo.png". */
export function readFolder(folder: string): Map<string, StaticFile> {
  const paths = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((path) =>
    statSync(join(folder, path)).isFile(),
  );
  return new Map(
    paths.map((path) => [
      `/${path.replaceAll('\\', '/')}`,
      { type: types[extname(path)] ?? 'application/octet-stream', body: readFileSync(join(folder, path)) },
    ]),
  );
}

/** The build puts a hash of the content into file names. */
export const hasHashedName = (path: string) => /[.-][0-9a-f]{32}\./.test(path);
