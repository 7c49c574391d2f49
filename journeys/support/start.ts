/** A phone-sized browser in front of a bank of its own: what every journey starts with. */
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { afterAll, inject, onTestFinished } from 'vitest';
import { startBank } from '#stand-ins/bank/bank';
import { siteFolder } from '#tools/site';
import { keepPicture } from './pictures';

export interface Setting {
  /** The bank knows the customer already, and the journey starts behind the sign-on. */
  readonly signedOn?: boolean;
  /** Where his phone is not the usual one. */
  readonly phone?: BrowserContextOptions;
}

// The journeys of a file are walked one after another, so these are those of the one under way.
export let page: Page;
/** Where the bank is, with a slash at the end. */
export let address: string;
/** Everything that the page's console or its scripts complained about. */
export let complaints: string[];
/** The path of everything that the page has asked for. */
export let requests: string[];

let browser: Promise<Browser> | undefined;
// A browser that did not start has been reported by the journeys that needed it.
afterAll(async () => (await browser?.catch(() => undefined))?.close());

/** A journey ends with its test. Each thing is given its end once it is there, so a failed start fails once. */
export async function start({ signedOn, phone }: Setting = {}): Promise<void> {
  const bank = await startBank({ port: 0, siteFolder, signedOn });
  onTestFinished(() => bank.close());
  address = bank.address;

  browser ??= chromium.launch({ executablePath: inject('browserPath') });
  const context = await (await browser).newContext({ ...usualPhone, ...phone });
  onTestFinished(() => context.close());
  await context.addInitScript(keepErrorsAudible);

  page = await context.newPage();
  page.setDefaultTimeout(10_000);
  listen();
  onTestFinished(async ({ task }) => {
    if (task.result?.state !== 'fail') return;
    console.error(page.url(), complaints);
    await keepPicture(page, `failed, ${task.name}`).catch(() => undefined);
  });
}

const usualPhone: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  hasTouch: true,
  // Pictures then show the page that has arrived, not one on its way.
  reducedMotion: 'reduce',
};

/** The legacy entry page silences all but warnings. */
function keepErrorsAudible(): void {
  const { error } = console;
  Object.defineProperty(console, 'error', { get: () => error, set: () => {} });
}

function listen(): void {
  complaints = [];
  requests = [];
  page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  page.on('pageerror', (error) => complaints.push(String(error)));
  page.on('console', (line) => {
    if (line.type() === 'error' || line.type() === 'warning')
      complaints.push(`${line.text()} ${line.location().url}`);
  });
}
