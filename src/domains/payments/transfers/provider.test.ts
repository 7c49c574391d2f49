/*
 * Checks which accounts may pay for a chosen payee when an own account is known by two ids. It
 * fakes the bank's list, sets the profile, loads the payees and then chooses them one after the
 * other.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { PaymentFdm } from './provider';

it('has no account pay itself, by whichever of its ids the bank names it', async () => {
  startApp({
    services: {
      'payments/getPayeeList': {
        sourceAccounts: [{ sourceAccountId: 'daily' }, { sourceAccountId: 'savings' }],
        payeeList: [
          { payeeId: '7', paymentType: 'INTERNAL_OWN_ACC' },
          // His number is an account's by chance.
          { payeeId: 'daily', paymentType: 'INTERNAL_DOMESTIC' },
        ],
      },
    },
  });
  // The account 'daily' is also '7', so paying '7' leaves 'savings' alone. The payee with the
  // number 'daily' has another flow, where both accounts stay.
  const objAccountInfoTab = [{ cloakedAccountNo: 'daily', UUID: '7' }, { cloakedAccountNo: 'savings' }];
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab }],
  });
  const transfer = TestBed.runInInjectionContext(() => new PaymentFdm());
  // The profile has to be set by now, because the payers are worked out while the reply is read.
  await firstValueFrom(transfer.getPayeeList());
  const payersOf = (payload: string) => {
    transfer.choose({ payload });
    return transfer.sources().map((one) => one.payload.accountId);
  };
  expect([payersOf('7'), payersOf('daily')]).toEqual([['savings'], ['daily', 'savings']]);
});
