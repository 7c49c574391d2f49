import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { rsData } from '#core/calls/reply';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { usualMarket } from '#stand-ins/bank/markets';
import { proxiesOf } from '#stand-ins/bank/books/proxies';
import { PayNowApi } from './paynow-api';

it('believes a no to a link only while the number has none to the account', async () => {
  const bank = startAppAt(await startBankBeside());
  const api = TestBed.inject(PayNowApi);
  const { accountProxyDetails, sourceAccounts = [] } = await firstValueFrom(
    api.managePayNowProxyList().pipe(map(rsData)),
  );
  // Needs a number that is linked neither here nor at another bank, so that the first no can be
  // believed.
  const [proxy, account] = [
    accountProxyDetails.find((one) => !one.account && !one.otherBank)!,
    sourceAccounts[0]!,
  ];
  const link = () => endAfterNo(bank, 'payNowRegistration', api.link(proxy, account, 'Robin'));
  expect(await link()).toBe('refused');
  // Writes the link into the books behind the app's back. The next no contradicts them, so the
  // outcome is 'unknown' and not 'refused'.
  const customer = bank.customer();
  const own = customer.books.accounts().find(({ id }) => id === account.accId)!;
  proxiesOf({ customer, market: usualMarket }).find(({ id }) => id === proxy.proxyId)!.link = {
    account: own,
  };
  expect(await link()).toBe('unknown');
});
