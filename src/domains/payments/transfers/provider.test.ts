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
        payeeList: [{ payeeId: '7', paymentType: 'INTERNAL_OWN_ACC' }],
      },
    },
  });
  const objAccountInfoTab = [{ cloakedAccountNo: 'daily', UUID: '7' }, { cloakedAccountNo: 'savings' }];
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab }],
  });
  const transfer = TestBed.runInInjectionContext(() => new PaymentFdm());
  await firstValueFrom(transfer.getPayeeList());
  transfer.choose({ payload: '7' });
  expect(transfer.sources().map(({ payload }) => payload.accountId)).toEqual(['savings']);
});
