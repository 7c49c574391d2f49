import { type Browser, chromium } from 'playwright-core';
import { inject } from 'vitest';

/** A page ends before it gains from optimised scripts, and making them takes a sixth of its time. */
const asWritten = '--js-flags=--no-maglev,--no-turbofan';

let browser: Promise<Browser> | undefined;
const forget = () => (browser = undefined);

/** One for all the files that a process walks. It ends with the process; each journey has a context of its own. */
export function openBrowser(): Promise<Browser> {
  if (browser) return browser;
  browser = chromium.launch({ executablePath: inject('browserPath'), args: [asWritten] });
  browser.then((opened) => opened.once('disconnected', forget), forget);
  return browser;
}
