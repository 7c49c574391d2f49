/** The page of samples in a browser, for the tests of one file. */
import { basename } from 'node:path';
import { type Browser, chromium, type Locator } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, onTestFinished } from 'vitest';
import { type SampleServer, serveSamples } from '#tools/sample-page';
import { openGroup, reviewGroup } from './sample-review';

let browser: Browser;
let server: SampleServer;

beforeAll(async () => {
  [browser, server] = await Promise.all([
    chromium.launch({ executablePath: inject('browserPath') }),
    serveSamples(basename(expect.getState().testPath ?? '', '.test.ts')),
  ]);
});
afterAll(() => Promise.all([browser.close(), server.close()]));

export const review = (group: string): Promise<string[]> => reviewGroup(browser, server.address, group);

/** One sample by its caption. The test fails if the page complains. */
export async function openSample(group: string, caption: string): Promise<Locator> {
  const { page, complaints } = await openGroup(browser, server.address, group);
  onTestFinished(async () => {
    await page.close();
    expect(complaints).toEqual([]);
  });
  return page.locator(`[data-sample="${caption}"]`);
}

/** What the sample has reported so far: the output's name and its value in JSON, a line each. */
export const reportsOf = (sample: Locator): Promise<string[]> => sample.locator('samp').allTextContents();
