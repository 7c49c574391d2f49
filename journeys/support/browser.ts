import { execFileSync } from 'node:child_process';
import { statfsSync } from 'node:fs';
import { availableParallelism, cpus } from 'node:os';
import { type Browser, chromium } from 'playwright-core';
import { inject } from 'vitest';

/**
 * A page ends before it gains from optimised scripts, and making them takes a sixth of its time. On one processor,
 * threads beside its own only wait for each other.
 */
const asWritten = '--js-flags=--no-maglev,--no-turbofan,--single-threaded';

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
  keepToOneProcessor();
  const launch = () =>
    chromium.launch({
      executablePath: inject('browserPath'),
      args: [asWritten, ...together],
      ignoreDefaultArgs: hasSharedMemory() ? ['--disable-dev-shm-usage'] : [],
    });
  // Once in a great while it crashes by itself, before it has a page.
  browser = launch().catch(launch);
  browser.then((opened) => opened.once('disconnected', forget), forget);
  return browser;
}

/**
 * A journey is a row of steps, each in another process or thread. Where these wake each other on another processor,
 * all of it takes a sixth more. The browser gets what this process has.
 */
function keepToOneProcessor(): void {
  const all = cpus().length;
  // This process has one already, or may not use them all.
  if (availableParallelism() < all) return;
  // Runs that share a machine begin with different ones.
  const own = (process.ppid + Number(process.env['VITEST_POOL_ID'])) % all;
  const args = ['--all-tasks', '--cpu-list', '--pid', String(own), String(process.pid)];
  try {
    execFileSync('taskset', args, { stdio: 'ignore' });
  } catch {
    // Only Linux has this, and not everywhere may one choose.
  }
}

/** What its processes share, the browser keeps in files unless there is room in memory: a container may have little. */
function hasSharedMemory(): boolean {
  try {
    const { bavail, bsize } = statfsSync('/dev/shm');
    return bavail * bsize > 2 ** 30;
  } catch {
    return false;
  }
}
