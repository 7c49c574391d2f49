/*
 * Runs the card service on canned bank replies and checks which card ends up as the current one.
 * The first test picks cards by id, the second changes the bank's answer between two listings.
 * Both read the outcome from TransService, where the card service puts its choice.
 */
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
  // The listing has only the encoded number; the profile ties it to the id that links use.
  const objAccountInfoTab = ids.map((id) => ({ cloakedAccountNo: id, accountId: `${id}, in links` }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
  });
  const cards = TestBed.inject(CardManageService);
  const chosen = async (id?: string) => (await firstValueFrom(cards.chooseCard(id)))?.encodedCardNumber;
  expect(await chosen()).toBe('first');
  expect(await chosen('second, in links')).toBe('second');
  expect(await chosen("somebody else's")).toBeUndefined();
  // An id that fits no card sets nothing, so the earlier choice stays.
  expect(TestBed.inject(TransService).getCurrentCard()?.encodedCardNumber).toBe('second');
});

it('shows the current card as the bank has it now, in the currency that the customer has chosen', async () => {
  const services: Record<string, unknown> = {};
  // Changes the object that startApp was given, so the next listing brings the new status.
  const tell = (cardStatus: string) =>
    (services['cards/cardListing'] = { cardDetails: [{ encodedCardNumber: 'only', cardStatus }] });
  startApp({ services });
  const [cards, trans] = [TestBed.inject(CardManageService), TestBed.inject(TransService)];
  tell('ACT');
  const card = await firstValueFrom(cards.chooseCard());
  if (card) trans.setCurrentCard({ ...card, alternateCurrencyDisplayed: true }, 0);
  tell('LOCK');
  // The status comes from the new listing, the currency choice from the card that was current.
  await firstValueFrom(cards.apiCardListing());
  expect(trans.getCurrentCard()).toMatchObject({
    cardStatus: 'LOCK',
    alternateCurrencyDisplayed: true,
  });
});
