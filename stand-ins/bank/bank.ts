/** The stand-in bank: one server for the built site, the market's documents and the bank's calls. */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { Setting } from './answer';
import { type Customer, openCustomers } from './books/customers';
import { lookAfter } from './books/look-after';
import type { UserId } from './books/people';
import { domains } from './domains';
import { openForms, openPages, stateMap } from './forms';
import { documents } from './gather';
import { type Handler, listener, redirect } from './http';
import { type Market, type MarketName, marketNamed, usualMarket } from './markets';
import { rulesOf } from './rules';
import { publicKey } from './secrets';
import { openServices } from './services';
import { makeSessions, type Sessions } from './sessions';
import { openFolder, openSite, standInsBeside } from './site';
import { makeTroubles, type Trouble } from './trouble';
import { waysOf } from './ways';

export interface Bank {
  /** Opens the app. */
  readonly address: string;
  readonly market: Market;
  /** All who bank here. */
  readonly customers: readonly Customer[];
  /** With his books as they are now: what a test posts there, every answer knows. */
  customer(userId?: UserId): Customer;
  /** Lets the next call of a service, a form or a legacy page go wrong. It is named as its answer is. */
  trouble(name: string, trouble: Trouble): void;
  /** How often it has come, also where the browser has repeated it by itself. */
  timesHeard(name: string): number;
  /** Whoever is signed on learns of it by the 401 of his next call. */
  endSessions(): void;
  close(): Promise<void>;
}

export interface BankOptions {
  readonly market?: MarketName;
  /** One of the market's. */
  readonly locale?: string;
  /** Browsers come with this customer signed on. */
  readonly customer?: UserId;
  /** Browsers come with `demo` signed on. */
  readonly signedOn?: boolean;
  readonly signingRule?: Setting['signingRule'];
}

/** Starts a bank with a state of its own. Only this machine reaches it; port 0 takes any free port. */
export async function startBank(
  options: BankOptions & { readonly port: number; readonly siteFolder: string },
): Promise<Bank> {
  const market = marketNamed(options.market ?? usualMarket.name);
  const { siteFolder, locale = market.locales[0], signingRule = 'N' } = options;
  if (!market.locales.includes(locale))
    throw new RangeError(`${market.name} has no locale "${locale}". Choose ${market.locales.join(', ')}.`);
  const customers = openCustomers(market);
  for (const customer of customers) lookAfter(customer, market);
  const customer = (userId: UserId = 'demo') => customers.find((one) => one.userId === userId) as Customer;
  const sessions = makeSessions(
    options.customer || options.signedOn ? customer(options.customer) : undefined,
  );
  const troubles = makeTroubles();

  const handler = makeHandler({ market, customers, signingRule }, { siteFolder, locale, sessions, troubles });
  const server = createServer(listener(handler));
  server.listen(options.port, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  return {
    address: `http://127.0.0.1:${port}/`,
    market,
    customers,
    customer,
    trouble: troubles.add,
    timesHeard: troubles.timesHeard,
    endSessions: sessions.endAll,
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

interface Parts {
  readonly siteFolder: string;
  readonly locale: string;
  readonly sessions: Sessions;
  readonly troubles: ReturnType<typeof makeTroubles>;
}

function makeHandler(setting: Setting, { siteFolder, locale, sessions, troubles }: Parts): Handler {
  const rules = rulesOf(setting.market, domains);
  const services = troubles.around(openServices(setting, sessions));
  const site = openSite(siteFolder, sessions);
  const standIns = openSite(standInsBeside(siteFolder), sessions);
  const marketDocument = openFolder(join(import.meta.dirname, 'documents'));
  const published = (request: Request, path: string) =>
    documents.get(`/${path}`)?.(request) ?? site(request, path);

  /** The app reads market and locale in its address, so an entry page opens only under one that tells the truth. */
  async function enter(request: Request, path: string) {
    const query = new URL(request.url).searchParams;
    const { bizCode, hosting } = setting.market;
    const asked = String(query);
    if ((query.get('bizCode') ?? usualMarket.bizCode) !== bizCode) query.set('bizCode', bizCode);
    if (!query.has('locale') && locale !== 'en') query.set('locale', locale);
    if (String(query) !== asked) return redirect(`/${path}?${query}`);
    const page = await site(request, path);
    // The phone has to know which app it is before any script of the page runs.
    page.headers.append('set-cookie', `hosting=${hosting}; Path=/; SameSite=Strict`);
    return page;
  }

  /** What the phone opens, with the link that it may have been given. */
  function launch(request: Request) {
    const given = Object.fromEntries(new URL(request.url).searchParams);
    const { bizCode } = setting.market;
    const own = { locale, ruleVer: 'V2', ...(bizCode !== usualMarket.bizCode && { bizCode }) };
    return redirect(`/QVRWEB/ktcoreindex?${new URLSearchParams({ ...own, ...given })}`);
  }

  const fileOf = (files: ReadonlyMap<string, unknown>) => (_: Request, name: string) =>
    files.has(name) ? Response.json(files.get(name)) : nothing();

  /** The first that fits answers. */
  const routes: readonly Route[] = [
    ['GET', /^\/()$/, launch],
    ['GET', /^\/(QVRWEB\/ktcoreindex(?:\.html)?|r47\/index\.r47\.html)$/, enter],
    ['GET', /^\/r47\/rules\/retail\/kt\/(globalData_Env\.json)$/, () => Response.json(rules.legacy)],
    ['GET', /^\/r47\/(?:rules|contents)\/retail\/kt\/(.+)$/, (_, name) => marketDocument(name)],
    ['GET', /^\/r47\/rules\/v[12]\/(common\.json)$/, () => Response.json(rules.common)],
    ['GET', /^\/r47\/rules\/v[12]\/(.+)\.json$/, fileOf(rules.files)],
    ['GET', /^\/r47\/metadata\/(\w+)\.json$/, fileOf(rules.metadata)],
    [
      'GET',
      /^\/r47\/contents\/v[12]\/en\/([\w-]+)\.json$/,
      (_, module) => Response.json(rules.texts.get(module) ?? {}),
    ],
    ['GET', /^\/r47\/contents\/v[12]\/(.+)$/, (request, name) => published(request, `r47/contents/${name}`)],
    ['GET', /^\/r47\/api\/(.+)$/, services],
    ['POST', /^\/r47\/api\/(.+)$/, services],
    ['GET', /^\/RUJQW\/(WJQ\/csapp\/statemap\.action)$/, () => Response.json(stateMap)],
    ['GET', /^\/RUJQW\/(.+\.action)$/, openPages(setting, sessions)],
    // The log sink's address is relative to the page that logs. Nobody reads what is sent there.
    ['POST', /^\/(.*KTLlog\.logger)$/, () => new Response(null, { status: 204 })],
    ['POST', /^\/RUJQW\/(.+)$/, troubles.around(openForms(setting, sessions))],
    ['GET', /^\/stand-in\/(public-key)$/, () => Response.json(publicKey)],
    ['GET', /^\/stand-in\/(ways)$/, () => Response.json(waysOf(setting.market))],
    ['GET', /^\/((?:QVRWEB\/widgets|maps)\/.+)$/, standIns],
    ['GET', /^\/(.+)$/, published],
  ];

  return (request) => {
    const path = new URL(request.url).pathname;
    for (const [method, address, answer] of routes) {
      const part = method === request.method ? address.exec(path)?.[1] : undefined;
      if (part !== undefined) return answer(request, part);
    }
    return nothing();
  };
}

const nothing = () => new Response('Nothing answers here.', { status: 404 });
