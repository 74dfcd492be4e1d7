import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { extname, join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyReply, FastifyRequest } from 'fastify';

export interface StaticFile {
  type: string;
  body: string | Uint8Array;
}

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.mp3': 'audio/mpeg',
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
const worthCompressing = 1024;

/** Compressed once for each file object, as long as somebody holds it. */
const compressed = new WeakMap<StaticFile, Partial<Record<keyof typeof encodings, Promise<Buffer>>>>();
const etags = new WeakMap<StaticFile, string>();

/** Without a network a browser shows the pictures that it has seen within a week. */
const KEEP_PICTURES = 'public, max-age=0, stale-while-revalidate=604800';

/** `forever` is for addresses that change with their content. Otherwise the browser asks again and mostly hears "unchanged". */
export async function sendFile(
  request: FastifyRequest,
  reply: FastifyReply,
  file: StaticFile,
  forever = false,
): Promise<unknown> {
  const otherwise = file.type.startsWith('image/') ? KEEP_PICTURES : 'no-cache';
  const etag = etags.get(file) ?? `"${createHash('sha1').update(file.body).digest('base64url')}"`;
  etags.set(file, etag);
  reply
    .headers({
      'cache-control': forever ? 'public, max-age=31536000, immutable' : otherwise,
      'content-type': file.type,
      'x-content-type-options': 'nosniff',
      etag,
    })
    .header('vary', 'Accept-Encoding, Origin');
  if (request.headers['if-none-match'] === etag) return reply.code(304).send();

  const accepted = String(request.headers['accept-encoding'] ?? '');
  const encoding = (['br', 'gzip'] as const).find((name) => accepted.includes(name));
  if (!encoding || file.body.length < worthCompressing || !compressible.test(file.type)) return reply.send(file.body);
  const forms = compressed.get(file) ?? {};
  compressed.set(file, forms);
  return reply.header('content-encoding', encoding).send(await (forms[encoding] ??= encodings[encoding](file.body)));
}

/** All files of a folder by their path below it, "/assets/logo.png". */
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

/** The build puts a hash of the content into the names of scripts and assets. */
export const hasHashedName = (path: string) => /[.-][0-9a-f]{32}\./.test(path);
