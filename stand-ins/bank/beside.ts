import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Bank, type BankOptions, startBank } from './bank';

/** The bank for a test of the app's services, with the customer signed on. */
export interface BankBeside extends Bank {
  /** In place of the browser's `fetch`. */
  readonly fetch: typeof fetch;
  /** What the entry page would tell the app. */
  readonly token: string;
}

/** Node's own: the test puts the bank's in its place. */
const line = globalThis.fetch;

/** For tests named `*.bank.test.ts`: they see at once what a service changes in the books. */
export async function startBankBeside(options: BankOptions = {}): Promise<BankBeside> {
  const siteFolder = await mkdtemp(join(tmpdir(), 'beside-'));
  await mkdir(join(siteFolder, 'QVRWEB'));
  await writeFile(join(siteFolder, 'QVRWEB/ktcoreindex.html'), '{{csrfToken}}');
  const bank = await startBank({ port: 0, siteFolder, signedOn: true, ...options });
  const page = await line(bank.address);
  const token = await page.text();
  await rm(siteFolder, { recursive: true });
  const [cookie = ''] = page.headers.getSetCookie();
  return {
    ...bank,
    token,
    fetch(address, request) {
      const headers = new Headers(request?.headers);
      headers.set('cookie', cookie.split(';')[0] ?? '');
      // The page's signals mean nothing to Node's line.
      return line(new URL(address as string, bank.address), { ...request, headers, signal: null });
    },
  };
}
