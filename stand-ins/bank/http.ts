/** Lets a handler that speaks the web platform's requests and responses answer those of Node. */
import type { IncomingMessage, RequestListener } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { brotliCompressSync, constants, gzipSync } from 'node:zlib';
import { contentPolicy } from './policy';
import { Refusal } from './refusal';

export type Handler = (request: Request) => Response | Promise<Response>;

/** Every response has these unless it brings its own. */
const standing = {
  'cache-control': 'no-store',
  vary: 'accept-encoding',
  'x-content-type-options': 'nosniff',
};

/** Nobody opens these as a page, so no policy holds for them. */
const isPart = (contentType: string) => /javascript|css|json/.test(contentType);
const policy = { 'content-security-policy': contentPolicy() };

export const htmlPage = (markup: string): Response =>
  new Response(markup, { headers: { 'content-type': 'text/html; charset=utf-8' } });

/** The line closes without a byte: a browser that has used it before sends the request again by itself. */
export const cutLine = Response.error();

export const redirect = (location: string): Response =>
  new Response(null, { status: 302, headers: { location } });

/** A page of the bank's site, as plain as a stand-in's can be. `text` may be markup. */
export const publicPage =
  (title: string, text: string): (() => Response) =>
  () =>
    htmlPage(`<!doctype html><html lang="en"><title>${title}</title><h1>${title}</h1><p>${text}</p></html>`);

export function listener(handle: Handler): RequestListener {
  return (incoming, outgoing) => {
    void readRequest(incoming)
      .then(async (request) => forTheLine(request, await handle(request)))
      .catch(explain)
      .then(async (response) => {
        if (response === cutLine) return void outgoing.socket?.end();
        // One that is garbled isn't sent again.
        if (response.type === 'error') return void outgoing.socket?.end('The line has broken.');
        const content = Buffer.from(await response.arrayBuffer());
        const headers = {
          ...(!isPart(response.headers.get('content-type') ?? '') && policy),
          ...Object.fromEntries(response.headers),
          'set-cookie': response.headers.getSetCookie(),
        };
        outgoing.writeHead(response.status, { ...standing, ...headers });
        outgoing.end(content);
      });
  };
}

export const takes = (request: Request, encoding: string): boolean =>
  request.headers.get('accept-encoding')?.includes(encoding) ?? false;

const encodings = {
  br: (content: Uint8Array) =>
    brotliCompressSync(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (content: Uint8Array) => gzipSync(content),
};

/** Sends nothing of what the browser has already, and text packed. */
async function forTheLine(request: Request, response: Response): Promise<Response> {
  const { status } = response;
  const headers = new Headers(response.headers);
  if (headers.has('etag') && headers.get('etag') === request.headers.get('if-none-match'))
    return new Response(null, { status: 304, headers });

  const [encoding, pack] = Object.entries(encodings).find(([name]) => takes(request, name)) ?? [];
  const isText = /text|json|svg/.test(headers.get('content-type') ?? '');
  if (!encoding || !pack || !isText || !response.body || headers.has('content-encoding')) return response;
  headers.set('content-encoding', encoding);
  return new Response(pack(new Uint8Array(await response.arrayBuffer())), { status, headers });
}

async function readRequest(incoming: IncomingMessage): Promise<Request> {
  const { method = 'GET', url = '/' } = incoming;
  const headers = new Headers();
  for (const [name, value] of Object.entries(incoming.headers)) headers.set(name, String(value));
  const body = method === 'GET' || method === 'HEAD' ? undefined : await buffer(incoming);
  return new Request(`http://bank${url}`, { method, headers, body });
}

function explain(error: unknown): Response {
  if (error instanceof Refusal) return new Response(error.message, { status: error.status });
  if (error instanceof URIError) return new Response('The address is not well formed.', { status: 400 });
  console.error(error);
  return new Response('The bank has a fault; its log says more.', { status: 500 });
}
