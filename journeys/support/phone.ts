/** A phone-sized browser in front of a bank of its own: what every journey starts with. */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { afterAll, inject, TestRunner } from 'vitest';
import { startBank } from '#stand-ins/bank/bank';
import { dist, siteFolder } from '#tools/site';

export interface Journey {
  readonly address: string;
  readonly page: Page;
  /** Everything that the page's console or its scripts complained about. */
  readonly complaints: readonly string[];
  end(): Promise<void>;
}

let browser: Promise<Browser> | undefined;
afterAll(async () => (await browser)?.close());

/** With `signedOn`, the bank knows the customer already and the journey starts behind the sign-on. */
export async function startJourney({
  signedOn,
  ...options
}: BrowserContextOptions & { readonly signedOn?: boolean } = {}): Promise<Journey> {
  browser ??= chromium.launch({ executablePath: inject('browserPath') });
  const bank = await startBank({ port: 0, siteFolder, signedOn });
  const context = await (
    await browser
  ).newContext({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    // Pictures then show the page that has arrived, not one on its way.
    reducedMotion: 'reduce',
    ...options,
  });
  // The legacy entry page silences all but warnings.
  await context.addInitScript(() => {
    const { error } = console;
    Object.defineProperty(console, 'error', { get: () => error, set: () => {} });
  });
  const page = await context.newPage();
  page.setDefaultTimeout(10_000);
  const complaints: string[] = [];
  page.on('pageerror', (error) => complaints.push(String(error)));
  page.on('console', (line) => {
    if (line.type() === 'error' || line.type() === 'warning')
      complaints.push(`${line.text()} ${line.location().url}`);
  });
  return {
    address: bank.address,
    page,
    complaints,
    end: async () => {
      const test = TestRunner.getCurrentTest();
      if (test?.result?.state === 'fail') {
        await picture(page, test.name);
        console.error(page.url(), complaints);
      }
      await context.close();
      await bank.close();
    },
  };
}

/** Keeps a picture in the folder `pictures` beside the site, for people to look at. */
export async function picture(page: Page, name: string): Promise<void> {
  const folder = join(dist, 'pictures');
  mkdirSync(folder, { recursive: true });
  await page.screenshot({ path: join(folder, `${name}.png`) });
}
