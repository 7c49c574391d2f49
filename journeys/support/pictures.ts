/*
 * Takes a picture of the page over the browser's own protocol and files it by the running test's
 * path.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join, relative } from 'node:path';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { dist, root } from '#tools/site';
import { toolsOf } from './page-tools';

/** For people to look at: the pictures of `journeys/access/sign-on.test.ts` go to `dist/pictures/access/sign-on`. */
export async function keepPicture(page: Page, name: string): Promise<void> {
  const journey = relative(join(root, 'journeys'), expect.getState().testPath ?? '').replace('.test.ts', '');
  // Slashes and dots go, so a name can't open folders: "pays 5.00/month" becomes "pays
  // 500month.png". Names that then match overwrite each other.
  const path = join(dist, 'pictures', journey, `${name.replace(/[^\w ,'-]/g, '')}.png`);
  const tools = await toolsOf(page);
  // Without a format given, the protocol answers with a PNG, as text in base64.
  const { data } = await tools.send('Page.captureScreenshot', { optimizeForSpeed: true });
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, data, 'base64');
}
