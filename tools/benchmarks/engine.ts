/** A page of 200 widgets through the engine and by hand, and what one changed value costs as the page grows. */
import { chromium } from 'playwright-core';
import type { Figures } from '#lumora/testing/benchmark/main';
import { findBrowser } from '../browser';
import { serveSamples } from '../sample-page';

const server = await serveSamples('benchmark', 0, 'src/lumora/testing/benchmark');
const browser = await chromium.launch({ executablePath: await findBrowser() });
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(server.address);
  const { byHand, byEngine, rebinding } = await page.evaluate<Figures>('measure()');
  const rounded = (figure: number, digits: number) => Number(figure.toFixed(digits));
  console.table({
    'by hand, ms': rounded(byHand, 1),
    'by the engine, ms': rounded(byEngine, 1),
    ratio: rounded(byEngine / byHand, 2),
    ...Object.fromEntries(
      Object.entries(rebinding).map(([size, time]) => [`one value among ${size}, ms`, rounded(time, 3)]),
    ),
  });
} finally {
  await Promise.all([browser.close(), server.close()]);
}
