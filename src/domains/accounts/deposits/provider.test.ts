/*
 * Checks what the provider of the deposit page derives from the customer's profile: the currency
 * of the available balance, and what can be done with an account that sleeps. Each test fills the
 * store before it makes the provider, and chooses the account before it reads a view, because the
 * views need the chosen id.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startEngine } from '#lumora/testing/show-page';
import { DepositeFdm } from './provider';

it('shows what is available in the currency of the account where only its main balance names that', async () => {
  await startEngine();
  const account = {
    cloakedAccountNo: 'A',
    productType: 'SAVINGS',
    balInfo: [
      { balanceId: 'CURRENT_BALANCE', balanceCurrency: 'EUR', balanceValue: '9' },
      { balanceId: 'AVAILABLE_BALANCE', balanceValue: '5' },
    ],
  };
  const accountClusters = [{ catagoryCode: categories.deposits, objAccountInfoTab: [account] }];
  TestBed.inject(AppStore)._setCustomerProfile({ accountClusters });
  const page = TestBed.runInInjectionContext(() => new DepositeFdm());
  expect(page.setSelectedCardId({ params: { accountId: 'A' } })).toBe('shown');
  const facts = await firstValueFrom(page.facts());
  // The 5 comes from the available balance and EUR from the current one, the only one that names a
  // currency. \s also matches a no-break space between them.
  expect(facts.map(({ value }) => value)).toContainEqual(expect.stringMatching(/^EUR\s5/));
});

it.each(['DORM', 'DORMANT'])('lets a customer wake an account that the bank calls "%s"', async (status) => {
  await startEngine();
  const account = { cloakedAccountNo: 'A', productType: 'SAVINGS', productAccountStatusCode: status };
  const accountClusters = [{ catagoryCode: categories.deposits, objAccountInfoTab: [account] }];
  TestBed.inject(AppStore)._setCustomerProfile({ accountClusters });
  const page = TestBed.runInInjectionContext(() => new DepositeFdm());
  page.setSelectedCardId({ params: { accountId: 'A' } });
  // Closing needs an account that is in use, which a dormant one is not, so the two answers are
  // opposites here.
  expect([await firstValueFrom(page.canReactivate()), await firstValueFrom(page.canClose())]).toEqual([
    true,
    false,
  ]);
});
