/*
 * Checks where openBundle leads for a credit card and for a Pay Later card that stands among the
 * loans.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CardManageService } from '#business/cards/card-manage-service';
import { FeatureLinks } from '#business/feature-links';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { PayLaterFdm } from './dashboard-provider';

// The third column is the expected outcome. Undefined means that no page is opened and the feature
// link has to be called instead.
it.each([
  ['his credit card', 'CARD', undefined],
  ['his Pay Later card', 'LATER', { key: 'payLater', args: { cloakedAccountNo: 'LATER' } }],
])('leads to what was bought with %s where that is', async (_, cardId, page) => {
  startApp({ services: { [`payLaterBundleDetails/${cardId}`]: {} } });
  const cluster = (catagoryCode: string, cloakedAccountNo: string, productType: string) => ({
    catagoryCode,
    objAccountInfoTab: [{ cloakedAccountNo, productType, categoryCode: catagoryCode }],
  });
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [cluster(categories.cards, 'CARD', 'CC'), cluster(categories.loans, 'LATER', 'BNPL')],
  });
  vi.spyOn(TestBed.inject(CardManageService), 'chooseCard').mockReturnValue(of(undefined));
  const open = vi.spyOn(TestBed.inject(FeatureLinks), 'open').mockResolvedValue();
  const later = TestBed.runInInjectionContext(() => new PayLaterFdm());
  // The 'ovPaylater' rule is an object and the others are switches, here all on. With productType
  // 'BNPL' the loan account 'LATER' joins the cards and can be found by its id.
  vi.spyOn(later as unknown as { rule: (key: string) => unknown }, 'rule').mockImplementation((key) =>
    key === 'ovPaylater' ? { productType: 'BNPL' } : true,
  );
  // This has to come first, since openBundle takes the account that getUpdates puts on the road.
  await firstValueFrom(later.getUpdates({ params: { cardId } }));
  expect(await later.openBundle()).toEqual(page);
  // Also proves the reverse: where a page is returned, the feature link stays untouched.
  expect(open.mock.calls).toEqual(page ? [] : [['LUMORA_INSTALMENTS', { cardId }]]);
});
