/** Looks at samples as a designer and a screen reader's user would. */
import { join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { dist } from '#tools/site';
import { barriers } from './accessibility';

const widths = [320, 390] as const;
/** A long picture is cut into columns of this height, so that all of it can be seen at once. */
const columnHeight = 1100;
/** The page compiles its templates, perhaps on a busy machine. */
const patience = 25_000;

interface OpenGroup {
  readonly page: Page;
  readonly complaints: readonly string[];
}

export async function openGroup(
  browser: Browser,
  address: string,
  group: string,
  width = 390,
): Promise<OpenGroup> {
  const page = await browser.newPage({
    viewport: { width, height: 640 },
    hasTouch: true,
    reducedMotion: 'reduce',
  });
  page.setDefaultTimeout(10_000);
  const complaints: string[] = [];
  page.on('pageerror', (error) => complaints.push(String(error)));
  page.on('console', (line) => {
    if (line.type() === 'error' || line.type() === 'warning') complaints.push(line.text());
  });
  const loads: Promise<unknown>[] = [];
  page.on('request', (request) => loads.push(request.response().then((response) => response?.finished())));
  await page.goto(`${address}?group=${group}`, { timeout: patience });
  const drawn = page.locator('[data-sample]').first().waitFor({ timeout: patience });
  await drawn.catch(() => complaints.push('no sample shows'));
  // Some controls fetch a library when they first show.
  while (loads.length > 0) {
    await Promise.allSettled(loads.splice(0));
    await page.evaluate(
      () => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))),
    );
  }
  return { page, complaints };
}

/** What is wrong with the group on a small and a large phone. Its picture goes to `pictures/samples`. */
export async function reviewGroup(browser: Browser, address: string, group: string): Promise<string[]> {
  // The small phone is opened, and grows: loading the page twice would take most of the time.
  const { page, complaints } = await openGroup(browser, address, group, widths[0]);
  const faults: string[] = [];
  const columns: string[] = [];
  for (const width of widths) {
    await page.setViewportSize({ width, height: 640 });
    faults.push(...(await barriers(page)).map((fault) => `at ${width}: ${fault}`));
    const height = await page.evaluate(() => document.documentElement.scrollHeight);
    const picture = (await page.screenshot({ fullPage: true })).toString('base64');
    for (let top = 0; top < height; top += columnHeight)
      columns.push(
        `<img src="data:image/png;base64,${picture}" width="${width}" height="${Math.min(height, columnHeight)}"
          style="object-fit: none; object-position: 0 ${-top}px">`,
      );
  }
  await page.close();
  const sheet = await browser.newPage();
  await sheet.setContent(
    `<main style="display: inline-flex; gap: 12px; background: gray">${columns.join('')}</main>`,
  );
  await sheet.locator('main').screenshot({ path: join(dist, 'pictures/samples', `${group}.png`) });
  await sheet.close();
  return [...faults, ...complaints];
}
