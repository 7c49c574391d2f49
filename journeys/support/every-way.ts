/** The ways of every market, from the phone's home sheet and out again. */
import { expect, it } from 'vitest';
import type { UserId } from '#stand-ins/bank/books/people';
import { allMarkets, type Market, type MarketName } from '#stand-ins/bank/markets';
import { waysOf } from '#stand-ins/bank/ways';
import type { Group, Way } from '#stand-ins/way';
import {
  button,
  complaints,
  homeSheet,
  look,
  open,
  page,
  passStepUp,
  press,
  start,
  takeWay,
  tap,
  title,
} from './journey';

interface Walk {
  readonly market: Market;
  readonly customer?: UserId;
  readonly ways: Way[];
}

/** Milliseconds, on a busy machine. */
const timePerWay = 20_000;

/** The ways of a group are walked in one page, one after another, as a customer would. */
export function walkWaysOf(groups: readonly Group[]): void {
  for (const [name, { market, customer, ways }] of walksOf(groups)) {
    it(name, { timeout: timePerWay * (ways.length + 1) }, async () => {
      await start({ market: market.name as MarketName, customer });
      await open();
      await button('Sign on').waitFor();
      for (const way of ways) {
        await walk(way, market).catch((cause: unknown) => {
          throw new Error(`The way "${way.label}" fails`, { cause });
        });
      }
    });
  }
}

function walksOf(groups: readonly Group[]): Map<string, Walk> {
  const walks = new Map<string, Walk>();
  for (const market of allMarkets) {
    // A variant's other ways are those of the market that it is like.
    const isVariant = market.lineage.length > 1;
    for (const way of waysOf(market)) {
      if (!groups.includes(way.group)) continue;
      if (isVariant && !way.markets?.includes(market.name as MarketName)) continue;
      const customer = way.visitor ? undefined : (way.customer ?? 'demo');
      const name = `${market.name} ${way.group}, as ${customer ?? 'a visitor'}`;
      walks.set(name, { market, customer, ways: [...(walks.get(name)?.ways ?? []), way] });
    }
  }
  return walks;
}

/** The legacy pages ask the bank who has come to them. */
const nobodyIsSignedOn = /status of 401 .*accountSummary/;

async function walk(way: Way, market: Market): Promise<void> {
  const { label, taps = [], shows, leave = ['Back'] } = way;
  await takeWay(label);
  for (const name of taps) await press(name);
  await passStepUp(title(shows));
  expect(await page.locator('#kettro-quenlo').isHidden(), 'isLegacy').toBe(way.isLegacy === true);
  // Barriers take long to find, and are the same in every market.
  if (allMarkets.find((one) => waysOf(one).includes(way)) === market) await look(`${way.group}, ${label}`);

  const address = page.url();
  // A sheet has its cross before the button that does the same.
  for (const name of leave) await tap(button(name).last());
  // The screen behind may have the same name, or a section of it. Legacy pages have one address.
  const shown = page.getByRole('heading', { name: shows, exact: true, level: 1 });
  const isThere = async () => page.url() === address && (await shown.isVisible());
  if (leave.length > 0) await expect.poll(isThere, { timeout: 10_000 }).toBe(false);
  const leadsToPhone = market.hosting.endsWith('_NATIVE') && taps.length === 0;
  const firstScreen = way.visitor ? title('Sign on') : homeSheet();
  await (leadsToPhone ? firstScreen : page.getByRole('heading', { level: 1 }).first()).waitFor();
  expect(complaints.filter((line) => !(way.visitor && nobodyIsSignedOn.test(line)))).toEqual([]);
}
