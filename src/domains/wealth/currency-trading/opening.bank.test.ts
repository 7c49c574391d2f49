import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ProfileApi } from '#business/api/profile-api';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { walletOf } from '#stand-ins/bank/books/wallets';
import { FxAccountOpeningFdm } from './opening-provider';
import { FxTradingFdm } from './trading-provider';

it('goes on with the trade in a new account that only the profile knows', async () => {
  const bank = startAppAt(await startBankBeside({ market: 'SG', customer: 'demo' }));
  // The trading terms fail throughout, while other requests reach the bank, so the new account
  // can't be learnt from the terms.
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('tradingTerms')
      ? Promise.resolve(Response.json({ rs: { success: false } }))
      : bank.fetch(address, request),
  );
  const { books } = bank.customer();
  // Without an enrolled card the opening ends in 'help', so the card gets an account in its wallet
  // first.
  walletOf(books.debitCards[0]!).add(books.accounts('savings').find(({ currency }) => currency === 'USD')!);
  await firstValueFrom(TestBed.inject(ProfileApi).updateCustomer());
  const [trade, opening] = TestBed.runInInjectionContext(() => [
    new FxTradingFdm(),
    new FxAccountOpeningFdm(),
  ]);
  const params = { baseCurrencyCode: 'SGD', alternateCurrencyCode: 'EUR' };
  // This has to come first, as the opening reads the wanted pair and the missing currency from
  // what the trade left behind.
  expect(await firstValueFrom(trade.beginBuySell({ params }))).toBe('opening');
  expect(await firstValueFrom(opening.begin() as Observable<string>)).toBe('ready');
  expect(await firstValueFrom(opening.toCreateBuyCcyForGWEnrolled())).toEqual({
    key: 'buySell',
    args: params,
  });
  expect(await firstValueFrom(trade.beginBuySell({ params }))).toBe('ready');
});
