/** The stand-in bank: one server for the built site, the market's documents and the bank's calls. */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { openForms, openPages, stateMap } from './forms';
import { documents, rules } from './gather';
import { type Handler, listener } from './http';
import { publicKey } from './secrets';
import { openServices } from './services';
import { makeSessions } from './sessions';
import { openFolder, openSite } from './site';

export interface Bank {
  /** Opens the app. */
  readonly address: string;
  close(): Promise<void>;
}

/** Starts a bank with a state of its own. Only this machine reaches it; port 0 takes any free port. */
export async function startBank(options: {
  readonly port: number;
  readonly siteFolder: string;
  /** Customers come signed on. */
  readonly signedOn?: boolean;
}): Promise<Bank> {
  const server = createServer(listener(makeHandler(options.siteFolder, options.signedOn)));
  server.listen(options.port, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  return {
    address: `http://127.0.0.1:${port}/`,
    async close() {
      const closed = once(server, 'close');
      server.close();
      server.closeAllConnections();
      await closed;
    },
  };
}

type Route = readonly [
  method: 'GET' | 'POST',
  address: RegExp,
  /** Gets the part of the address that stands in parentheses. */
  answer: (request: Request, part: string) => Response | Promise<Response>,
];

function makeHandler(siteFolder: string, signedOn?: boolean): Handler {
  const sessions = makeSessions(signedOn);
  const services = openServices(sessions);
  const site = openSite(siteFolder, sessions);
  const marketDocument = openFolder(join(import.meta.dirname, 'documents'));

  /** The first that fits answers. */
  const routes: readonly Route[] = [
    ['GET', /^\/()$/, () => redirect('/QVRWEB/ktcoreindex?locale=en&ruleVer=V2')],
    ['GET', /^\/r47\/(?:rules|contents)\/retail\/kt\/(.+)$/, (_, name) => marketDocument(name)],
    ['GET', /^\/r47\/rules\/v[12]\/(common\.json)$/, () => Response.json(rules)],
    ['GET', /^\/r47\/contents\/v[12]\/(.+)$/, (request, name) => site(request, `r47/contents/${name}`)],
    ['GET', /^\/r47\/api\/(.+)$/, services],
    ['POST', /^\/r47\/api\/(.+)$/, services],
    ['GET', /^\/RUJQW\/(WJQ\/csapp\/statemap\.action)$/, () => Response.json(stateMap)],
    ['GET', /^\/RUJQW\/(.+\.action)$/, openPages(sessions)],
    // The log sink's address is relative to the page that logs. Nobody reads what is sent there.
    ['POST', /^\/(.*KTLlog\.logger)$/, () => new Response(null, { status: 204 })],
    ['POST', /^\/RUJQW\/(.+)$/, openForms(sessions)],
    ['GET', /^\/stand-in\/(public-key)$/, () => Response.json(publicKey)],
    ['GET', /^\/(.+)$/, (request, path) => documents.get(`/${path}`)?.() ?? site(request, path)],
  ];

  return (request) => {
    const path = new URL(request.url).pathname;
    for (const [method, address, answer] of routes) {
      const part = method === request.method ? address.exec(path)?.[1] : undefined;
      if (part !== undefined) return answer(request, part);
    }
    return new Response('Nothing answers here.', { status: 404 });
  };
}

const redirect = (location: string) => new Response(null, { status: 302, headers: { location } });
