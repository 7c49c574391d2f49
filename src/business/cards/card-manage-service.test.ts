import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { CardManageService } from './card-manage-service';
import { TransService } from './trans-service';

it('chooses the card that a link names by any of its ids, and none in place of another', async () => {
  const ids = ['first', 'second'];
  startApp({
    services: {
      'cards/cardListing': { cardDetails: ids.map((encodedCardNumber) => ({ encodedCardNumber })) },
    },
  });
  const objAccountInfoTab = ids.map((id) => ({ cloakedAccountNo: id, accountId: `${id}, in links` }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
  });
  const cards = TestBed.inject(CardManageService);
  const chosen = async (id?: string) => (await firstValueFrom(cards.chooseCard(id)))?.encodedCardNumber;
  expect(await chosen()).toBe('first');
  expect(await chosen('second, in links')).toBe('second');
  expect(await chosen("somebody else's")).toBeUndefined();
  expect(TestBed.inject(TransService).getCurrentCard()?.encodedCardNumber).toBe('second');
});
