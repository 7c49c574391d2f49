/**
 * `npm run samples` serves the page of samples. With words, `npm run samples -- button widgets/rows`, it checks and
 * pictures the samples whose path holds one of them.
 */
import { chromium } from 'playwright-core';
import { reviewer } from '../journeys/support/sample-review';
import { findBrowser } from './browser';
import { groupOf, sampleFiles, serveSamples } from './sample-page';

const say = (line: string) => process.stdout.write(`${line}\n`);
const words = process.argv.slice(2);
const { PORT = '4748' } = process.env;

if (words.length === 0) {
  say(`The samples are at ${(await serveSamples('served', Number(PORT))).address}`);
} else {
  const groups = sampleFiles()
    .filter((file) => words.some((word) => `src/${file}`.includes(word)))
    .map(groupOf);
  if (groups.length === 0) throw new Error('no samples have such a path');
  const server = await serveSamples('pictured');
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const review = reviewer(browser, server.address);
  for (const group of groups) {
    const faults = await review(group);
    say(
      [`${faults.length ? 'FAILED' : 'ok    '} dist/pictures/samples/${group}.png`, ...faults].join('\n  '),
    );
    if (faults.length) process.exitCode = 1;
  }
  await Promise.all([browser.close(), server.close()]);
}
