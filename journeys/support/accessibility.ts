import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type axe from 'axe-core';
import type { Page } from 'playwright-core';
import { root } from '#tools/site';
import { toolsOf } from './page-tools';

declare global {
  interface Window {
    axe: typeof axe;
  }
}

/** In ASCII, of which the browser keeps and reads half as much. */
const source = readFileSync(join(root, 'node_modules/axe-core/axe.min.js'), 'utf8').replace(
  /[^\0-\x7f]/g,
  (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
);

/** What keeps someone from using the page as it stands, a line each. */
export async function barriers(page: Page): Promise<string[]> {
  // Bringing it there takes longer than all it does.
  if (await page.evaluate(() => !('axe' in window))) await bringTo(page);
  const faults = await page.evaluate(async () => {
    // What is as it should be needs no report.
    const { violations } = await window.axe.run({ resultTypes: ['violations'], reporter: 'no-passes' });
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  });
  const overflow = await page.evaluate(
    () => document.documentElement.scrollWidth - document.documentElement.clientWidth,
  );
  return overflow > 0 ? [...faults, `the page is ${overflow} pixels too wide`] : faults;
}

/** Past the driver, which would wrap the script and pass it on twice. */
async function bringTo(page: Page): Promise<void> {
  const tools = await toolsOf(page);
  await tools.send('Runtime.evaluate', { expression: source });
}
