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
  readonly complaints: string[];
  /** Puts another group in its place, which takes half the time of a new page. */
  readonly show: (group: string) => Promise<void>;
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
  const show = async (other: string) => {
    await page.evaluate((hash) => (location.hash = hash), other);
    await settle(other);
  };
  const settle = async (shown: string) => {
    const title = page.getByRole('heading', { name: shown, exact: true, level: 1 });
    const drawn = page.locator('main', { has: title }).locator('[data-sample]').first();
    await drawn.waitFor({ timeout: patience }).catch(() => complaints.push('no sample shows'));
    // Some controls fetch a library when they first show.
    while (loads.length > 0) {
      await Promise.allSettled(loads.splice(0));
      await page.evaluate(
        () => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))),
      );
    }
  };
  await page.goto(`${address}?group=${group}`, { timeout: patience });
  await settle(group);
  return { page, complaints, show };
}

/**
 * Looks at one group after another: what is wrong with it on a small and a large phone. Its picture goes to
 * `pictures/samples`.
 */
export function reviewer(browser: Browser, address: string) {
  let opened: OpenGroup | undefined;
  let sheet: Page | undefined;
  return async (group: string): Promise<string[]> => {
    // The small phone is opened, and grows: loading the page twice would take most of the time.
    await opened?.page.setViewportSize({ width: widths[0], height: 640 });
    await opened?.show(group);
    opened ??= await openGroup(browser, address, group, widths[0]);
    const { page, complaints } = opened;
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
    sheet ??= await browser.newPage();
    await sheet.setContent(
      `<main style="display: inline-flex; gap: 12px; background: gray">${columns.join('')}</main>`,
    );
    await sheet.locator('main').screenshot({ path: join(dist, 'pictures/samples', `${group}.png`) });
    return [...faults, ...complaints.splice(0)];
  };
}
