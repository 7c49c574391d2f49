/*
 * Checks that the list of accounts falls back on the market's own texts when the bank's reply
 * names a relationship but no products.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { QjvaccountopeningFdm } from './provider';

it('offers the accounts that the market has names for, where the bank lists none', async () => {
  const bank = startAppAt(await startBankBeside({ market: 'HK' }));
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('qjvaccountopening/products')
      ? Promise.resolve(Response.json({ rs: { success: true, rsData: { accountType: 'Solvane' } } }))
      : bank.fetch(address, request),
  );
  // Made with a plain `new`, the provider needs this context for `inject()` to work.
  const accounts = TestBed.runInInjectionContext(() => new QjvaccountopeningFdm());
  await firstValueFrom(accounts.prepare());
  expect(await firstValueFrom(accounts.getProducts({ params: {} }))).toBe('shown');
  const rows = await firstValueFrom(accounts.productRows());
  expect(rows?.map(({ title }) => title)).toContain('High Yield Savings');
});
