/**
 * Opens every design-system page by its address, in front of the bank. It has to draw whole, or its entry has to
 * lead to something that does, and nothing of the customer may outlive his session. `-t money-lock` takes one feature
 * with its neighbours; `tools/page-faults.test.ts` reads the documents.
 */
import type { Locator } from 'playwright-core';
import { expect, it } from 'vitest';
import type { UserId } from '#stand-ins/bank/books/people';
import { type MarketName, markets, usualMarket } from '#stand-ins/bank/markets';
import { waysOf } from '#stand-ins/bank/ways';
import { readCatalogue } from '#tools/catalogue';
import { bank, complaints, heading, homeSheet, openScreen, page, passStepUp, start } from './journey';
import { expectNothingLeft } from './traces';

const ways = markets.flatMap((market) => waysOf(market).map((way) => ({ ...way, market })));

/** A placeholder, a value that was not filled in, a content key, or the name of a method. */
const noText = /\{\w*\}|\b(undefined|null|NaN)\b|\[object |\b(Lbl|Txt|Hdr|Btn|Err)_\w+|\b[A-Z]\w+:[a-z]\w+/;

/** Milliseconds, on a busy machine. */
const timePerPage = 15_000;

interface Visit {
  readonly market: MarketName;
  readonly customer: UserId;
  readonly features: string[];
  readonly pages: string[];
}

/** Those of the features of some areas, or of what stands outside of all. Each customer sees all of his in one go. */
export async function drawPagesOf(isHere: (area: string) => boolean): Promise<void> {
  for (const { market, customer, features, pages } of await visitsTo(isHere)) {
    it(
      `${market}, ${customer}: ${features.join(', ')}`,
      { timeout: timePerPage * (pages.length + 1) },
      async () => {
        await start({ market, customer });
        for (const id of pages) {
          await draw(id).catch((cause: unknown) => {
            throw new Error(`The page "${id}" does not draw`, { cause });
          });
        }
        await forget(customer);
      },
    );
  }
}

async function visitsTo(isHere: (area: string) => boolean): Promise<Iterable<Visit>> {
  const visits = new Map<string, Visit>();
  for (const [file, { pages = [], links = [] }] of Object.entries(await readCatalogue(true))) {
    const [area = '', feature = ''] = file.split('/').slice(-3, -1);
    // The engine's own trial pages fail on purpose.
    if (pages.length === 0 || file === '/src/lumora/trial/domain.ts' || !isHere(area)) continue;
    const way = ways.find(({ key }) => links.includes(key));
    const market = (way?.market ?? usualMarket).name as MarketName;
    const customer = way?.customer ?? 'demo';
    const visit = visits.get(market + customer) ?? { market, customer, features: [], pages: [] };
    visits.set(market + customer, visit);
    visit.features.push(feature);
    visit.pages.push(...pages);
  }
  return visits.values();
}

async function draw(id: string): Promise<void> {
  const frame = page.locator('lumora-widget-layout-engine');
  await goTo(`lumora?layoutId=${id}`, frame);
  const elsewhere = page.locator('zorv-page').or(homeSheet());
  await passStepUp(frame.or(elsewhere).filter({ visible: true }).first());
  await expect.poll(() => frame.locator('lv-core-shimmer').count(), { timeout: 10_000 }).toBe(0);
  expect(await frame.locator('lumora-block-failure').count()).toBe(0);
  for (const spoken of await Promise.all((await frame.all()).map((one) => one.ariaSnapshot())))
    expect(spoken).not.toMatch(noText);
  expect(complaints).toEqual([]);
}

async function forget(userId: UserId): Promise<void> {
  bank.endSessions();
  await page.evaluate("location.hash = '/auth/PNSettings_050'");
  await heading('Please sign on again').waitFor();
  const customer = bank.customer(userId);
  // "demo" is a word of the app's, too.
  await expectNothingLeft({ ...customer, userId: customer.name }, 'every page');
}

/** Loading the app takes longer than most pages do, so all but the first open where the last has shown. */
async function goTo(route: string, frame: Locator): Promise<void> {
  if (page.url() === 'about:blank') return void (await openScreen(route));
  // It lies over an app that goes on running.
  if (await homeSheet().isVisible()) await page.keyboard.press('Escape');
  // A road ends once none of its pages shows.
  await page.evaluate("location.hash = '/none'");
  await expect.poll(() => frame.count()).toBe(0);
  await page.evaluate((hash) => (location.hash = hash), `/${route}`);
}
