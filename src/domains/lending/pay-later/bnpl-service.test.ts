import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { BnplService } from './bnpl-service';
import { BnplManageFdm } from './card-provider';

const limit = 'maximumAttemptsLimitExceeded';

/** The customer's pay-later cards. */
function have(...ids: readonly string[]): void {
  const objAccountInfoTab = ids.map((cloakedAccountNo) => ({ cloakedAccountNo, productType: 'BNPL' }));
  const accountClusters = [{ catagoryCode: categories.loans, objAccountInfoTab }];
  TestBed.inject(AppStore)._setCustomerProfile({ accountClusters });
}

it.each([
  ['another account', { controlFlowId: 'K', newDirectDebitAccount: { accountNumber: '•••• 0001' } }, limit],
  // The browser may have sent it twice by itself, and the last penny of the day is on its way.
  ['this account', { controlFlowId: 'K', newDirectDebitAccount: { accountNumber: '•••• 7745' } }, ''],
  ['an account that it does not name', { controlFlowId: 'K' }, ''],
  ['the account for whose code it waited before', { controlFlowId: 'FORMER' }, limit],
])(
  'believes that no penny was sent where the bank waits for the code of %s',
  async (_, details, customCode) => {
    startApp({
      services: { 'bnplServicing/pennyTransfer': new Error(limit), 'bnplServicing/accountDetails': details },
    });
    const account = { accountNumber: '40817745', bankBranchNumber: '318005', bankName: 'Harbour' };
    const former = { controlFlowId: 'FORMER', accountNumber: '', bankName: '' };
    const penny = lastValueFrom(TestBed.inject(BnplService).pennyTransfer('A', account, former));
    await expect(penny).rejects.toMatchObject({ customCode });
  },
);

it.each([
  ['no account pays', { accountStatus: 'NOT_VERIFIED' }, 'WRONG'],
  ['the bank does not say which one pays', {}, ''],
  // The browser may have sent the code twice by itself.
  ['an account pays', { directDebitAccount: { accountNumber: '•••• 7745' } }, ''],
])(
  'calls a code wrong only where it can be, though the bank has not named the account: %s',
  async (_, details, customCode) => {
    startApp({
      services: {
        'bnplServicing/verifyTransactionToken': new Error('WRONG'),
        'bnplServicing/accountDetails': details,
      },
    });
    const connection = { controlFlowId: 'K', accountNumber: '', bankName: '' };
    const check = TestBed.inject(BnplService).verifyTransatctionToken('123456', {
      accountId: 'A',
      connection,
    });
    await expect(lastValueFrom(check)).rejects.toMatchObject({ customCode });
  },
);

it('never tells a customer that he has no card whom the phone has led to one, nor loses it when it is replaced', async () => {
  startApp({ services: { 'manageCard/reportLostReplace': {}, 'bnplServicing/accountDetails': {} } });
  const card = TestBed.runInInjectionContext(() => new BnplManageFdm());
  const enter = (params = {}) => firstValueFrom(card.checkBnplManage({ params }));
  have();
  expect(await enter()).toBe('NoBnpl');
  have('OTHER');
  expect(await enter({ cloakedAccountNo: 'LOST' })).toBe('error');
  have('LOST');
  expect(await enter({ cloakedAccountNo: 'LOST' })).toBe('BnplActive');
  await lastValueFrom(TestBed.inject(BnplService).blockCardAPICall('LOST'));
  have('NEW');
  expect(await enter()).toBe('BnplActive');
});

it.each([
  [['PAY_IN_PARTS'], ['A'], 'BnplActive'],
  [[undefined], ['A'], 'BnplActive'],
  [['MORTGAGE', 'PAY_IN_PARTS'], ['B'], 'BnplActive'],
  [['MORTGAGE', 'CAR_LOAN'], [], 'NoBnpl'],
  [['LOAN'], ['A'], 'NoBnpl'],
])('asks the bank which of the loans %j is such a card', async (types, payLater, page) => {
  startApp();
  const ids = ['A', 'B'];
  const objAccountInfoTab = types.map((productType, n) => ({ cloakedAccountNo: ids[n]!, productType }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.loans, objAccountInfoTab }],
  });
  vi.stubGlobal('fetch', (_: string, { body }: { readonly body: string }) => {
    const { accountId } = JSON.parse(body) as { readonly accountId: string };
    return Promise.resolve(Response.json({ rs: { success: payLater.includes(accountId) } }));
  });
  const card = TestBed.runInInjectionContext(() => new BnplManageFdm());
  expect(await firstValueFrom(card.checkBnplManage({ params: {} }))).toBe(page);
  if (payLater[0] && page === 'BnplActive') expect(TestBed.inject(BnplService).managedCard).toBe(payLater[0]);
});

it('comes to the new card where one of several is replaced', async () => {
  startApp({ services: { 'manageCard/reportLostReplace': {} } });
  const bnpl = TestBed.inject(BnplService);
  have('LOST', 'OTHER');
  expect(bnpl.managedCard).toBe('LOST');
  await lastValueFrom(bnpl.blockCardAPICall('LOST'));
  have('OTHER', 'NEW');
  expect(bnpl.managedCard).toBe('NEW');
});
