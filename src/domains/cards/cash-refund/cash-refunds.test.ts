/*
 * Feeds CashRefunds.overpaid sparse answers from the bank and checks which destinations come out,
 * given a profile with two accounts and three cards.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { CashRefunds } from './cash-refunds';

// Undefined means that nothing is overpaid; an empty list means an overpaid card with nowhere to
// go. An entry without accountId counts as not told, so the fourth row falls back to the profile,
// whereas an explicit empty list stays empty.
it.each([
  [{}, undefined],
  [{ amount: '0' }, undefined],
  [{ amount: '57.60' }, ['Card C-2', 'Account A-1']],
  [{ amount: '57.60', card: {}, destinations: [{ kind: 'Card' }] }, ['Card C-2', 'Account A-1']],
  [{ amount: '57.60', destinations: [{ accountId: 'A-1' }] }, ['Account A-1']],
  [{ amount: '57.60', destinations: [] }, []],
])(
  'pays back what is too much on the card in hand, also where the bank says only this: %j',
  async (told, to) => {
    startApp({ services: { 'cashRefund/overpaid': told } });
    // Of these only A-1 and C-2 are left: A-2 is in another currency, C-3 is lost and C-1 is the
    // overpaid card itself.
    const accountOf = (cloakedAccountNo: string, currency = 'SGD') => ({ cloakedAccountNo, currency });
    TestBed.inject(AppStore)._setCustomerProfile({
      accountClusters: [
        { catagoryCode: '1', objAccountInfoTab: [accountOf('A-1'), accountOf('A-2', 'USD')] },
        {
          catagoryCode: '4',
          objAccountInfoTab: [
            accountOf('C-1'),
            accountOf('C-2'),
            { ...accountOf('C-3'), blockAccountStatus: 'LOST' },
          ],
        },
      ],
    });
    const found = await firstValueFrom(TestBed.inject(CashRefunds).overpaid('C-1'));
    expect(found?.destinations.map(({ kind, accountId }) => `${kind} ${accountId}`)).toEqual(to);
  },
);
