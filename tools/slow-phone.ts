/** What benchmarks measure on: a phone with a slow processor on a slow line, in front of a bank of its own. */
import { chromium, type Page } from 'playwright-core';
import { type Bank, startBank } from '#stand-ins/bank/bank';
import { findBrowser } from './browser';
import { siteFolder } from './site';

export const line = { bytesPerSecond: 1_600_000 / 8, latency: 150, slowdown: 4 };

export interface SlowPhone {
  readonly page: Page;
  readonly bank: Bank;
  /** Every request so far, with the bytes that came over the line for it. */
  readonly requests: { readonly url: string; bytes: number }[];
}

/** The phone has never seen the app. */
export async function onSlowPhone<Result>(
  use: (phone: SlowPhone) => Promise<Result>,
  setting: Omit<Parameters<typeof startBank>[0], 'port' | 'siteFolder'> = {},
): Promise<Result> {
  const bank = await startBank({ port: 0, siteFolder, ...setting });
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  try {
    const screen = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, hasTouch: true };
    const page = await browser.newPage(screen);
    return await use({ page, bank, requests: await slowDown(page) });
  } finally {
    await browser.close();
    await bank.close();
  }
}

async function slowDown(page: Page): Promise<SlowPhone['requests']> {
  const tools = await page.context().newCDPSession(page);
  const requests: SlowPhone['requests'] = [];
  const byId = new Map<string, (typeof requests)[number]>();
  tools.on('Network.requestWillBeSent', ({ requestId, request: { url } }) => {
    const request = { url, bytes: 0 };
    requests.push(request);
    byId.set(requestId, request);
  });
  tools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    const request = byId.get(requestId);
    if (request) request.bytes = encodedDataLength;
  });
  await tools.send('Network.enable');
  await tools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: line.latency,
    downloadThroughput: line.bytesPerSecond,
    uploadThroughput: line.bytesPerSecond,
  });
  await tools.send('Emulation.setCPUThrottlingRate', { rate: line.slowdown });
  return requests;
}
