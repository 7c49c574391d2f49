/*
 * Runs CardLetters against services that startApp fakes, and checks two fallbacks: how a letter is
 * identified when its details bring no key, and where a card's name comes from when the bank sends
 * only an id.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { CardLetters } from './card-letters';

it('issues a letter also where the bank gives it no key', async () => {
  // The details carry no controlFlowId, so issue has to send the card number and the letter type
  // instead. The first key ends in C-1 because the card number travels in the URI.
  const services = { 'getCardClearanceDetail/C-1': { owed: [] }, 'letters/issue': {} };
  const { calls } = startApp({ services });
  const letters = TestBed.inject(CardLetters);
  const card = { cardNo: 'C-1', name: 'Platinum Card', displayNumber: '•••• 0093' };
  const detail = await firstValueFrom(letters.getCardLetterDetails(card, 'CardLiability'));
  const plan = letters.issue(detail, 'Harbour Homes', 'settings');
  expect(await firstValueFrom(new Submission(session.scope).send(plan))).toMatchObject({ kind: 'done' });
  expect(calls.at(-1)).toEqual({
    name: 'letters/issue',
    body: { cardNo: 'C-1', letterType: 'CardLiability', addressee: 'Harbour Homes' },
  });
});

it('names a card as the customer knows it where the bank has only its id', async () => {
  startApp({ services: { 'letters/getCards': [{ cardNo: 'C-1' }] } });
  const card = { cloakedAccountNo: 'C-1', accountName: 'Platinum Card', accountNumber: '•••• 0093' };
  // This must come before getCards, which reads the profile when it is called and not when the
  // reply arrives. The cloaked number matches cardNo.
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [card] }],
  });
  const cards = await firstValueFrom(TestBed.inject(CardLetters).getCards('CardClearance'));
  expect(cards).toMatchObject([{ name: 'Platinum Card', displayNumber: '•••• 0093' }]);
});
