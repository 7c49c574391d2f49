/** Lets a handler that speaks the web platform's requests and responses answer those of Node. */
import type { IncomingMessage, RequestListener } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { contentPolicy } from './policy';
import { Refusal } from './refusal';

export type Handler = (request: Request) => Response | Promise<Response>;

/** Every response has these unless it brings its own. */
const standing = {
  'cache-control': 'no-store',
  'content-security-policy': contentPolicy(),
  'x-content-type-options': 'nosniff',
};

export const htmlPage = (markup: string): Response =>
  new Response(markup, { headers: { 'content-type': 'text/html; charset=utf-8' } });

export function listener(handle: Handler): RequestListener {
  return (incoming, outgoing) => {
    void readRequest(incoming)
      .then(handle)
      .catch(explain)
      .then(async (response) => {
        // A line that is only cut makes browsers send the request again by themselves; one that is garbled doesn't.
        if (response.type === 'error') return void outgoing.socket?.end('The line has broken.');
        const content = Buffer.from(await response.arrayBuffer());
        outgoing.writeHead(response.status, { ...standing, ...Object.fromEntries(response.headers) });
        outgoing.end(content);
      });
  };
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
