/** A phone-sized browser in front of a bank of its own: what every journey starts with. */
import type { BrowserContextOptions, Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { pause } from '#core/step-up/pause';
import { type Bank, type BankOptions, startBank } from '#stand-ins/bank/bank';
import { siteFolder } from '#tools/site';
import type { Walk } from '#tools/walked';
import { keepErrorsAudible } from '#tools/wander/in-page';
import { openBrowser } from './browser';
import { watchConfirmations } from './last-look';
import { keepPicture } from './pictures';

declare module 'vitest' {
  interface TaskMeta {
    walks?: readonly Walk[];
  }
}

export interface Setting extends BankOptions {
  /** Scripts of the app get lost on their way, though the phone is online. */
  readonly losesScripts?: boolean;
  /** Where his phone is not the usual one. */
  readonly phone?: BrowserContextOptions;
}

// The journeys of a file are walked one after another, so these are those of the one under way.
export let page: Page;
/** For a look into its books, a posting there, or trouble. */
export let bank: Bank;
/** Where the bank is, with a slash at the end. */
export let address: string;
/** Everything that the page's console or its scripts complained about. */
export let complaints: string[];
/** The path of everything that the page has asked for. */
export let requests: string[];
/** How many of these have come, or never will. */
export let answered: number;

/** What it complained about besides this: as a rule, that the bank has said no. */
export const unexpected = (known = /REFUSED/) => complaints.filter((line) => !known.test(line));

/** How often it has called a service, which may be named by its last words. */
export const sent = (service: string): number =>
  requests.filter((path) => new RegExp(`${service}(/|\\.|$)`).test(path)).length;

/** A journey ends with its test. Each thing is given its end once it is there, so a failed start fails once. */
export async function start({ phone, losesScripts = false, ...options }: Setting = {}): Promise<void> {
  const started = await startBank({ port: 0, siteFolder, ...options });
  onTestFinished(() => started.close());
  bank = started;
  address = bank.address;

  const browser = await openBrowser();
  const context = await browser.newContext({ ...usualPhone, ...phone });
  onTestFinished(() => context.close());
  await context.addInitScript(keepErrorsAudible);
  if (!losesScripts) await context.addInitScript(takeScriptsAtOnce);
  await context.addInitScript(sendCodesAtOnce, pause);
  await context.addInitScript(leaveOutDelays);

  page = await context.newPage();
  page.setDefaultTimeout(10_000);
  listen();
  await watchConfirmations(page);
  const walk: Walk = { market: bank.market.name, requests };
  // Only what is set at the end is told: `npm run walk` asks for it.
  onTestFinished(({ task }) => void (task.meta.walks = [...(task.meta.walks ?? []), walk]));
  // A journey may end while its page still loads through one of its routes.
  onTestFinished(() => page.unrouteAll({ behavior: 'ignoreErrors' }));
  onTestFinished(async ({ task }) => {
    if (task.result?.state !== 'fail') return;
    console.error(page.url(), complaints);
    await keepPicture(page, `failed, ${task.name}`).catch(() => undefined);
  });
}

/**
 * The page fetches each script ahead, in case it gets lost, and then takes it from the cache. That takes a sixth
 * of a journey's time, and here they get lost only without a network, or where the journey says so.
 */
function takeScriptsAtOnce(): void {
  let own: typeof window.fetchFirst;
  Object.defineProperty(window, 'fetchFirst', {
    get: () => (navigator.onLine ? () => Promise.resolve() : own),
    set: (fetchFirst: typeof own) => void (own = fetchFirst),
  });
}

/**
 * The app waits before it sends a complete code, in case the customer changes his mind. A journey in which he does
 * stops the page's clock.
 */
function sendCodesAtOnce(codePause: number): void {
  const usual = window.setInterval;
  const quick = (run: TimerHandler, time?: number, ...given: unknown[]) =>
    usual(run, time === codePause ? 0 : time, ...given);
  window.setInterval = quick as typeof usual;
}

/**
 * The app takes a request that has waited as long as any answer for one that the browser has sent twice. The bank here
 * answers sooner than a busy machine sends anything, so only half a second counts, as after a line that was cut.
 */
function leaveOutDelays(): void {
  const timing = PerformanceResourceTiming.prototype;
  const { get = () => 0 } = Object.getOwnPropertyDescriptor(timing, 'fetchStart') ?? {};
  const fetchStart = function (this: PerformanceResourceTiming): number {
    const called = get.call(this) as number;
    const sent = this.connectEnd > this.connectStart ? this.domainLookupStart : this.requestStart;
    return sent - called < 450 ? sent : called;
  };
  Object.defineProperty(timing, 'fetchStart', { get: fetchStart });
}

const usualPhone: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  hasTouch: true,
  // Pictures then show the page that has arrived, not one on its way.
  reducedMotion: 'reduce',
  // The bank is on the same machine: packing its replies would only take time.
  extraHTTPHeaders: { 'accept-encoding': 'identity' },
};

/** Of what it has fetched ahead and not used for some seconds, the browser complains wherever the machine is busy. */
const usedLate = /preloaded using link preload but not used/;

function listen(): void {
  complaints = [];
  requests = [];
  answered = 0;
  page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  page.on('requestfinished', () => answered++);
  page.on('requestfailed', () => answered++);
  page.on('pageerror', (error) => complaints.push(String(error)));
  page.on('console', (line) => {
    const isComplaint = line.type() === 'error' || line.type() === 'warning';
    if (isComplaint && !usedLate.test(line.text())) complaints.push(`${line.text()} ${line.location().url}`);
  });
}
