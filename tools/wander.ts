/**
 * `npm run wander -- 7 "Pay a bill"`: takes each way into the app, or those whose group or label has these words, and then taps,
 * types and goes back at random. The same seed takes the same steps. Whatever a customer should never meet is listed,
 * with the steps that have led there, and has a picture in `dist/wander`.
 */
import { rm } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { allMarkets, type MarketName } from '#stand-ins/bank/markets';
import { waysOf } from '#stand-ins/bank/ways';
import { findBrowser } from './browser';
import { buildSite } from './build-site';
import { dist } from './site';
import { diceOf } from './wander/dice';
import { Walk } from './wander/walk';

const [seed = '1', words = ''] = process.argv.slice(2);
const pictures = join(dist, 'wander');

/** Each way once, in one of its markets. */
const ways = new Set(allMarkets.flatMap(waysOf));
const walks = [...ways]
  .filter(({ group, label }) => `${group}, ${label}`.includes(words))
  .map((way) => {
    const dice = diceOf(`${seed} ${way.group} ${way.label}`);
    const market = dice.oneOf(allMarkets.filter((one) => waysOf(one).includes(way)));
    return new Walk(way, market?.name as MarketName, dice, pictures);
  });

await buildSite();
await rm(pictures, { recursive: true, force: true });
const browser = await chromium.launch({ executablePath: await findBrowser() });
const waiting = [...walks];

async function work(): Promise<void> {
  for (let walk = waiting.shift(); walk; walk = waiting.shift()) {
    await walk.take(browser);
    for (const found of walk.faults) console.log(found);
  }
}

await Promise.all(Array.from({ length: availableParallelism() / 2 }, work));
await browser.close();
const steps = walks.reduce((sum, walk) => sum + walk.steps.length, 0);
const faults = walks.reduce((sum, walk) => sum + walk.faults.length, 0);
console.log(`${walks.length} ways with seed ${seed}, ${steps} steps, ${faults} faults`);
process.exitCode = faults > 0 ? 1 : 0;
