/*
 * Starts a throwaway HTTP server on this machine whose replies come from the test's own `answer`
 * function. Each request is read in full before `answer` sees it, and the result becomes a normal
 * reply, a streamed one or a broken connection.
 */
import { createServer, type IncomingHttpHeaders } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Readable } from 'node:stream';
import { text } from 'node:stream/consumers';
import { onTestFinished } from 'vitest';

type Asked = { method: string; path: string; headers: IncomingHttpHeaders; body: string };
/** A slow reply has a stream as its body; `undefined` cuts the connection. */
type Answer = readonly [status: number, body: unknown] | undefined;

/** For replies that the local services never give; the server closes when the test ends. */
export async function serve(answer: (asked: Asked) => Answer | Promise<Answer>): Promise<string> {
  const server = createServer(async (request, response) => {
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Allow-Methods', '*');
    // Echoes the headers a preflight asks for, since `*` does not cover `Authorization`.
    response.setHeader('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '*');
    // Preflights end here, so `answer` sees only the real requests.
    if (request.method === 'OPTIONS') return response.end();
    const { method = '', url: path = '', headers } = request;
    const given = await answer({ method, path, headers, body: await text(request) });
    // The caller gets a network error, not a status.
    if (!given) return request.socket.destroy();
    const [status, body] = given;
    if (body instanceof Readable) return body.pipe(response.writeHead(status));
    return response.writeHead(status).end(typeof body === 'string' ? body : JSON.stringify(body));
  });
  // Port 0 lets the system pick a free one, so servers in parallel tests don't collide.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  onTestFinished(() => {
    // Ends unfinished streams and kept-alive connections too, which `close` alone would wait for.
    server.closeAllConnections();
    server.close();
  });
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
}
