import { errors, type Locator, type Page } from 'playwright-core';

/** Milliseconds that any wait may take. */
export const patience = 10_000;

/** Who has less time than this to wait has the driver look ten times a second. */
const short = 2400;

type Wait = Locator['waitFor'];

let known: Wait | undefined;

/**
 * After its first looks, the driver looks only twice a second for what it waits for, and a journey would spend a tenth of
 * its time asleep. So each of its waits is cut into short ones.
 */
export function lookOften(page: Page): void {
  if (known) return;
  const locators = Object.getPrototypeOf(page.locator('body')) as { waitFor: Wait };
  const wait = (known = locators.waitFor);
  locators.waitFor = async function (this: Locator, { timeout = patience, ...options } = {}) {
    const end = Date.now() + timeout;
    for (let left = timeout; ; left = end - Date.now()) {
      try {
        return await wait.call(this, { ...options, timeout: Math.min(left, short) });
      } catch (error) {
        if (!(error instanceof errors.TimeoutError) || left <= short) throw error;
      }
    }
  };
}
