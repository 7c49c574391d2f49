/*
 * Checks what findCard makes of the bank's answer, with a faked service and a customer profile put
 * into the store.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { AtmCardActivations } from './atm-card';

const account = { cloakedAccountNo: 'A', accountName: 'Pocket Account', accountNumber: '•• 1' };

// An empty reply tells no options, so hasOthers falls back to true. A list with LINKED alone gives
// false.
it.each([
  [{}, { linkedAccount: account, hasOthers: true }],
  [
    { accUUID: 'A', options: ['LINKED'] },
    { linkedAccount: account, hasOthers: false },
  ],
])('of a card of which the bank says %j knows %j', async (told, known) => {
  startApp({ services: { 'tw_card_activation/ktro_mcActivation_showOption': told } });
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab: [account] }],
    activeZorvCardDetails: [
      { cloakedZorvCardNo: 'C', lastFourDigitsOfZorvCardNo: '9012', accountNo: account.accountNumber },
    ],
  });
  // The number ends in 9012, like the card in the profile, and that is how the first case finds
  // the account although the bank names none.
  const card = { number: '5000123456789012', hasPin: true };
  expect(await lastValueFrom(TestBed.inject(AtmCardActivations).findCard(card))).toMatchObject(known);
});
