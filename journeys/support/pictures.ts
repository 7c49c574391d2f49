import { join, relative } from 'node:path';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { dist, root } from '#tools/site';

/** For people to look at: the pictures of `journeys/access/sign-on.test.ts` go to `dist/pictures/access/sign-on`. */
export async function keepPicture(page: Page, name: string): Promise<void> {
  const journey = relative(join(root, 'journeys'), expect.getState().testPath ?? '').replace('.test.ts', '');
  const path = join(dist, 'pictures', journey, `${name.replace(/[^\w ,'-]/g, '')}.png`);
  // As many points as the page has pixels: a phone's own would take twice as long.
  await page.screenshot({ path, scale: 'css' });
}
