import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type axe from 'axe-core';
import type { Page } from 'playwright-core';
import { root } from '#tools/site';

declare global {
  interface Window {
    axe: typeof axe;
  }
}

const source = readFileSync(join(root, 'node_modules/axe-core/axe.min.js'), 'utf8');

/** What keeps someone from using the page as it stands, a line each. */
export async function barriers(page: Page): Promise<string[]> {
  // Bringing it there takes longer than all it does.
  if (await page.evaluate(() => !('axe' in window))) await page.evaluate(source);
  const faults = await page.evaluate(async () => {
    const { violations } = await window.axe.run();
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  });
  const overflow = await page.evaluate(
    () => document.documentElement.scrollWidth - document.documentElement.clientWidth,
  );
  return overflow > 0 ? [...faults, `the page is ${overflow} pixels too wide`] : faults;
}
