import { fork } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import { type Bank, startBank } from './bank';

/**
 * Starts a bank in a process of its own: for tests of pages, where a browser's requests and responses stand in
 * place of those that the bank needs.
 */
export async function startBankApart(siteFolder: string): Promise<Pick<Bank, 'address' | 'close'>> {
  const own = fork(fileURLToPath(import.meta.url), [siteFolder], { execArgv: ['--import', 'tsx'] });
  const [address] = (await once(own, 'message')) as [string];
  return {
    address,
    async close() {
      const ended = once(own, 'exit');
      own.kill();
      await ended;
    },
  };
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const { address } = await startBank({ port: 0, siteFolder: process.argv[2] ?? '' });
  process.send?.(address);
}
