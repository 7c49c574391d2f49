import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { startApp } from '#core/testing/screen';
import { startBankBeside } from '#stand-ins/bank/beside';
import { PremiumTrades } from './premium-trades';

it('tells the accounts of one group apart', async () => {
  const bank = startAppAt(await startBankBeside({ market: 'HKP', customer: 'demo-wealth' }));
  const { books } = bank.customer('demo-wealth');
  const [{ relationship }] = books.accounts('investment') as [ReturnType<typeof books.accounts>[number]];
  // Opened in the relationship of the first account, so that two accounts share one group. Those
  // two must show their own label behind the group's name, while the account that is alone in its
  // group shows the name only.
  books.openAccount({ kind: 'investment', name: 'Second Account', currency: 'HKD', relationship });
  // The labels come from the customer's profile, so it has to be read again after the new account
  // is opened and before the groups are asked for.
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  const groups = await firstValueFrom(TestBed.inject(PremiumTrades).getAccountGroups());
  expect(groups.map(({ name }) => name)).toEqual([
    expect.stringMatching(/^Jordan Ashby \d+ \| Hong Kong \| Investment Account/),
    expect.stringMatching(/^Jordan Ashby and partner \d+ \| Hong Kong$/),
    expect.stringMatching(/^Jordan Ashby \d+ \| Hong Kong \| Second Account/),
  ]);
});

// Covers the long wording, a single word, another letter case and no indicator at all, which
// allows nothing.
it.each([
  ['BOTH_AMEND_CANCEL_ORDER_ALLOWED', true, true],
  ['CANCEL', false, true],
  ['Amend', true, false],
  [undefined, false, false],
])('lets a client do with an order what the bank allows by %s', async (word, canChange, canCancel) => {
  startApp({
    services: { 'tqnOrderDetails/A-1': { orderDetails: { modifyCancelIndicator: word } } },
  });
  const details = await firstValueFrom(TestBed.inject(PremiumTrades).getOrderDetails('A-1', 'O-1'));
  expect(details).toMatchObject({ canChange, canCancel });
});
