/** `npm run picture`: draws `docs/quenlo.jpg`, the README's sheet of first screens from all over the app. */
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { startBank } from '#stand-ins/bank/bank';
import { allMarkets, type MarketName } from '#stand-ins/bank/markets';
import { waysOf } from '#stand-ins/bank/ways';
import { findBrowser } from './browser';
import { buildSite } from './build-site';
import { root, siteFolder } from './site';

/** By the words on the phone's home sheet. All three generations are among them. */
const shown = [
  'Dashboard',
  'Account summary',
  'Card transactions',
  'Cards and accounts',
  'Card settings',
  'Transfer money',
  'Pay by FPS or send a red packet',
  'Payment templates',
  'A statement in instalments',
  'Account details',
  'Investments',
  'Watch list',
  'Special offers',
  'Events and seminars',
  'Meet your relationship manager',
  'Quick help',
];

const screen = { width: 390, height: 844 };

async function picture(browser: Browser, label: string): Promise<string> {
  // The first market that has the way is taken. A label that no market knows stops the run,
  // instead of leaving a gap in the sheet.
  const market = allMarkets.find((one) => waysOf(one).some((way) => way.label === label));
  const way = market && waysOf(market).find((one) => one.label === label);
  if (!way) throw new Error(`No market has the way "${label}"`);
  const customer = way.customer ?? 'demo';
  // Port 0 lets the system choose a free one, since a bank for each picture runs at the same time.
  const bank = await startBank({ port: 0, siteFolder, market: market.name as MarketName, customer });
  const context = await browser.newContext({ viewport: screen, hasTouch: true, reducedMotion: 'reduce' });
  try {
    const page = await context.newPage();
    await page.goto(bank.address);
    const home = page.getByRole('button', { name: "Phone's home" });
    // A phone with a dashboard of its own shows it at once.
    const entry = page.getByRole('dialog').getByRole('button', { name: label, exact: true });
    // Waits for whichever comes first. Both may be there at once, and without `first()` Playwright
    // refuses a locator that matches two elements.
    await home.or(entry).first().waitFor();
    if (!(await entry.isVisible())) await home.click();
    await entry.click();
    await entry.waitFor({ state: 'hidden' });
    await page.getByRole('heading', { name: way.shows, exact: true }).first().waitFor();
    await page.waitForLoadState('networkidle');
    // What comes last is still drawn then.
    await page.waitForTimeout(1000);
    // Gone only now, because the way may have been opened through it; the picture is to show the
    // app alone.
    await home.evaluate((button) => button.remove());
    return (await page.screenshot({ type: 'jpeg', quality: 95 })).toString('base64');
  } finally {
    await context.close();
    await bank.close();
  }
}

// Comes first, as each bank is handed the folder of the built site.
await buildSite();
const browser = await chromium.launch({ executablePath: await findBrowser() });
/**
 * The results keep the order of `shown`, whichever screen is ready first.
 */
const pictures = await Promise.all(shown.map((label) => picture(browser, label)));

const sheet = await browser.newPage({ viewport: { width: 1680, height: 100 } });
// Of 1680 pixels, 48 go to the padding and 140 to seven gaps, which leaves 186.5 for each of the
// eight columns. Sixteen pictures make two rows.
await sheet.setContent(`
  <style>
    body { display: grid; grid-template-columns: repeat(8, 1fr); gap: 20px; margin: 0; padding: 24px; background: #e6eef7; }
    img { width: 100%; border-radius: 14px; box-shadow: 0 2px 14px rgb(16 36 58 / 22%); }
  </style>
  ${pictures.map((data) => `<img alt="" src="data:image/jpeg;base64,${data}">`).join('')}`);
// The page began only 100 pixels high: `fullPage` takes in all the rows.
await sheet.screenshot({ path: join(root, 'docs/quenlo.jpg'), type: 'jpeg', quality: 80, fullPage: true });
await browser.close();
