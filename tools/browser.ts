/** The browser that journeys and the benchmark drive. */
import { execFileSync } from 'node:child_process';
import packagedChromium from '@sparticuz/chromium';

/** Unpacks the packaged browser if need be. Ask once, before anything starts side by side: a half-written one can't run. */
export const findBrowser = async (): Promise<string> =>
  process.env['QUENLO_BROWSER'] ?? installedBrowser() ?? (await packagedChromium.executablePath());

/** The packaged browser is for Linux on a 64-bit PC; elsewhere one from the path serves. */
function installedBrowser(): string | undefined {
  if (process.platform === 'linux' && process.arch === 'x64') return undefined;
  for (const name of ['chromium', 'google-chrome', 'chrome']) {
    try {
      return execFileSync('which', [name], { encoding: 'utf8' }).trim();
    } catch {
      // Not this one.
    }
  }
  throw new Error('No browser found: name one in QUENLO_BROWSER');
}
