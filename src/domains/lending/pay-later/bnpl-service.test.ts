/*
 * Checks which pay-later card the customer is taken to when his profile lacks it, has an
 * unfamiliar word for it or changes after a replacement. The profile and the card he was led to
 * live in the app store, and later steps build on what earlier ones left there, so the order
 * within a test matters.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { BnplService } from './bnpl-service';
import { BnplManageFdm } from './card-provider';

/** The customer's pay-later cards. */
function have(...ids: readonly string[]): void {
  // Sets the whole profile anew, so a card that isn't named in the call is gone from it.
  const objAccountInfoTab = ids.map((cloakedAccountNo) => ({ cloakedAccountNo, productType: 'BNPL' }));
  const accountClusters = [{ catagoryCode: categories.loans, objAccountInfoTab }];
  TestBed.inject(AppStore)._setCustomerProfile({ accountClusters });
}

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
  // Remembers that LOST was his one card at the time, so NEW, which is not among those, is taken
  // for its successor.
  await lastValueFrom(TestBed.inject(BnplService).blockCardAPICall('LOST'));
  have('NEW');
  expect(await enter()).toBe('BnplActive');
});

// A loan with a familiar type is no candidate: in the last case the bank would say yes to A, but
// LOAN keeps it from counting.
it.each([
  [['PAY_IN_PARTS'], ['A'], 'BnplActive'],
  [[undefined], ['A'], 'BnplActive'],
  [['MORTGAGE', 'PAY_IN_PARTS'], ['B'], 'BnplActive'],
  [['MORTGAGE', 'CAR_LOAN'], [], 'NoBnpl'],
  [['LOAN'], ['A'], 'NoBnpl'],
])('asks the bank which of the loans %j is such a card', async (types, payLater, page) => {
  startApp();
  const ids = ['A', 'B'];
  const objAccountInfoTab = types.map((productType, n) => ({
    cloakedAccountNo: ids[n]!,
    productType,
    categoryCode: '3',
  }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.loans, objAccountInfoTab }],
  });
  // Answers by the accountId in the body, as the yes or no has to differ between the loans of one
  // case.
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
  // Names LOST and keeps LOST and OTHER as the cards he had, which leaves NEW as the single
  // newcomer. Without a named card, managedCard would be the first in the profile, OTHER.
  await lastValueFrom(bnpl.blockCardAPICall('LOST'));
  have('OTHER', 'NEW');
  expect(bnpl.managedCard).toBe('NEW');
});
