/** Opens and closes a screen, a design-system page and a legacy page, and says what the app holds on to for each time. */
import { setTimeout } from 'node:timers/promises';
import { type CDPSession, chromium, type Page } from 'playwright-core';
import { startBank } from '#stand-ins/bank/bank';
import { findBrowser } from '../browser';
import { siteFolder } from '../site';

const times = 200;
/** By then everything has loaded that stays. */
const warmUp = 20;

const ways = {
  'a screen': { label: 'Card transactions', shows: 'Transactions' },
  'a page': { label: 'Monthly budget', shows: 'Monthly budget' },
  'a legacy page': { label: 'Account details', shows: 'Everyday Account' },
};

async function openAndClose(page: Page, { label, shows }: (typeof ways)[keyof typeof ways]) {
  await page.getByRole('button', { name: "Phone's home" }).click();
  await page.getByRole('button', { name: label, exact: true }).click();
  const title = page.getByRole('heading', { name: shows, exact: true, level: 1 });
  await title.waitFor();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await title.waitFor({ state: 'hidden' });
}

/**
 * What is left once nothing more can be thrown away: the page that was closed last goes only after a few turns. Of
 * the bytes most are code that the browser compiles as it warms up.
 */
async function held(tools: CDPSession) {
  for (let turn = 0; turn < 3; turn++) {
    await tools.send('HeapProfiler.collectGarbage');
    await setTimeout(100);
  }
  const { metrics } = await tools.send('Performance.getMetrics');
  const valueOf = (wanted: string) => metrics.find(({ name }) => name === wanted)?.value ?? 0;
  return {
    heap: valueOf('JSHeapUsedSize'),
    nodes: valueOf('Nodes'),
    listeners: valueOf('JSEventListeners'),
  };
}

const bank = await startBank({ port: 0, siteFolder, signedOn: true });
const browser = await chromium.launch({ executablePath: await findBrowser() });
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, reducedMotion: 'reduce' });
  const tools = await page.context().newCDPSession(page);
  await tools.send('Performance.enable');
  await page.goto(bank.address);
  const rows: Record<string, object> = {};
  for (const [name, way] of Object.entries(ways)) {
    for (let time = 0; time < warmUp; time++) await openAndClose(page, way);
    const before = await held(tools);
    for (let time = 0; time < times; time++) await openAndClose(page, way);
    const after = await held(tools);
    const growth = (what: keyof typeof after) => Number(((after[what] - before[what]) / times).toFixed(1));
    rows[name] = { bytes: growth('heap'), nodes: growth('nodes'), listeners: growth('listeners') };
  }
  console.table(rows);
} finally {
  await browser.close();
  await bank.close();
}
