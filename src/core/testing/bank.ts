import { onTestFinished, vi } from 'vitest';
import { startApp } from './screen';

/** As much of the stand-in bank as the app needs. */
interface Bank {
  readonly token: string;
  readonly fetch: typeof fetch;
  readonly close: () => Promise<void>;
}

/** Starts the app's services in front of this bank, until the test is over. */
export function startAppAt<Beside extends Bank>(bank: Beside): Beside {
  onTestFinished(() => bank.close());
  startApp();
  vi.stubGlobal('WJQ_CSRF_TOKEN', bank.token);
  vi.stubGlobal('fetch', bank.fetch);
  return bank;
}
