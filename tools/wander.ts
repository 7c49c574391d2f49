/**
 * `npm run wander -- 7 "Pay a bill"`: takes each way into the app, or those whose group or label has these words, and then taps,
 * types and goes back at random. The same seed takes the same steps. Whatever a customer should never meet is listed,
 * with the steps that have led there.
 */
import { availableParallelism } from 'node:os';
import { setTimeout as pause } from 'node:timers/promises';
import { type Browser, chromium, type Page } from 'playwright-core';
import { startBank } from '#stand-ins/bank/bank';
import { allMarkets, type MarketName } from '#stand-ins/bank/markets';
import { waysOf } from '#stand-ins/bank/ways';
import type { Way } from '#stand-ins/way';
import { findBrowser } from './browser';
import { buildSite } from './build-site';
import { siteFolder } from './site';
import { fault, findTargets, type Target } from './wander/in-page';
import { type Dice, diceOf } from './wander/dice';

const [seed = '1', words = ''] = process.argv.slice(2);
const stepsPerWay = 30;
/** Milliseconds after which a page counts as one that no longer answers. */
const patience = 20_000;

interface Walk {
  readonly market: MarketName;
  readonly way: Way;
}

/** Each way once, in the first market that has it. */
const walks: readonly Walk[] = allMarkets
  .flatMap((market) => waysOf(market).map((way) => ({ market: market.name as MarketName, way })))
  .filter(({ way }, index, all) => all.findIndex((one) => one.way === way) === index)
  .filter(({ way }) => `${way.group}, ${way.label}`.includes(words));

const typed = ['1.234,50', '0', '12', 'Kim Harper', '5550177', '99999999999', '<b>x</b>', 'a@example.com'];

async function wander(browser: Browser, { market, way }: Walk): Promise<string | undefined> {
  const dice = diceOf(`${seed} ${market} ${way.label}`);
  const customer = way.visitor === 'only' ? undefined : (way.customer ?? 'demo');
  const bank = await startBank({ port: 0, siteFolder, market, customer });
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    reducedMotion: 'reduce',
  });
  // Other sites are none of the app's.
  await context.route(
    (url) => !url.href.startsWith(bank.address),
    (route) => route.abort(),
  );
  const steps: string[] = [];
  try {
    const page = await context.newPage();
    context.on('page', (other) => void other.close().catch(() => undefined));
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(String(error)));
    await page.goto(bank.address);
    await page.getByRole('button', { name: "Phone's home" }).click();
    await page.getByRole('button', { name: way.label, exact: true }).click();
    for (let count = 0; count < stepsPerWay; count++) {
      const found = errors[0] ?? (await settle(page));
      // Some links lead to pages of the bank's site, and back from the first page leaves the app.
      if (!(await isInApp(page))) return undefined;
      if (found) return `${found}\n    after ${steps.join(', ') || 'nothing'}`;
      steps.push(await step(page, dice));
      taken++;
    }
    return undefined;
  } catch (error) {
    return `${String(error).split('\n')[0]}\n    after ${steps.join(', ')}`;
  } finally {
    await context.close();
    await bank.close();
  }
}

const isInApp = (page: Page) =>
  page.evaluate(() => 'KT' in window || 'openDeeplink' in window).catch(() => false);

/** Waits until the page takes taps again, and answers what is wrong with it. */
async function settle(page: Page): Promise<string | undefined> {
  const end = Date.now() + patience;
  let found: string | undefined;
  do {
    await pause(200);
    // A page that is on its way to another has nothing to say.
    found = await page.evaluate(fault).catch(() => 'It is still loading');
  } while (found && Date.now() < end);
  return found;
}

async function step(page: Page, dice: Dice): Promise<string> {
  if (dice.below(8) === 0) {
    await page.keyboard.press('F2');
    return 'back';
  }
  const targets: readonly Target[] = await page.evaluate(findTargets).catch(() => []);
  const target = dice.oneOf(targets);
  if (!target) return 'nothing';
  const { x, y, name, takesText } = target;
  await page.mouse.click(x, y);
  if (!takesText) return `"${name}"`;
  const text = dice.oneOf(typed) ?? '';
  await page.keyboard.type(text);
  return `"${name}" ${text}`;
}

await buildSite();
const browser = await chromium.launch({ executablePath: await findBrowser() });
const waiting = [...walks];
let [faults, taken] = [0, 0];

async function work(): Promise<void> {
  for (let walk = waiting.shift(); walk; walk = waiting.shift()) {
    const found = await wander(browser, walk);
    if (!found) continue;
    faults++;
    console.log(`${walk.market}, ${walk.way.label}: ${found}`);
  }
}

await Promise.all(Array.from({ length: availableParallelism() }, work));
await browser.close();
console.log(`${walks.length} ways with seed ${seed}, ${taken} steps, ${faults} faults`);
process.exitCode = faults > 0 ? 1 : 0;
