import { type Browser, chromium } from 'playwright-core';
import { inject } from 'vitest';

/** A page ends before it gains from optimised scripts, and making them takes a sixth of its time. */
const asWritten = '--js-flags=--no-maglev,--no-turbofan';

/** Drawing and the network have processes of their own to protect a customer. Here they only cost a tenth more. */
const together = [
  '--in-process-gpu',
  // The last list of features counts, so this has the driver's own for pictures, too.
  '--enable-features=CDPScreenshotNewSurface,NetworkServiceInProcess2',
];

let browser: Promise<Browser> | undefined;
const forget = () => (browser = undefined);

/** One for all the files that a process walks. It ends with the process; each journey has a context of its own. */
export function openBrowser(): Promise<Browser> {
  if (browser) return browser;
  browser = chromium.launch({ executablePath: inject('browserPath'), args: [asWritten, ...together] });
  browser.then((opened) => opened.once('disconnected', forget), forget);
  return browser;
}
