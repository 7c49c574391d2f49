/** The page of samples in a browser. */
import type { Locator } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import { serveSamples } from '#tools/sample-page';
import { openBrowser } from './browser';
import { openGroup, reviewer } from './sample-review';

/** As the browser, for all the files that this process walks. */
const server = serveSamples(`journeys-${process.env['VITEST_POOL_ID']}`);

export const openReview = async () => reviewer(await openBrowser(), (await server).address);

/** One sample by its caption. The test fails if the page complains. */
export async function openSample(group: string, caption: string): Promise<Locator> {
  const { page, complaints } = await openGroup(await openBrowser(), (await server).address, group);
  onTestFinished(async () => {
    await page.close();
    expect(complaints).toEqual([]);
  });
  return page.locator(`[data-sample="${caption}"]`);
}

/** What the sample has reported so far: the output's name and its value in JSON, a line each. */
export const reportsOf = (sample: Locator): Promise<string[]> => sample.locator('samp').allTextContents();
