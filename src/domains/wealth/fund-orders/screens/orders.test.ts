/*
 * Checks which account the order list asks for first when the investor was chosen under another id
 * than the one the relationships carry.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { show, startApp } from '#core/testing/screen';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { MfOrderDetailsListComponent } from './orders';

it('begins with the account that he has used last, whichever of its ids is known', async () => {
  const { calls } = startApp({
    services: {
      'mutualFund/getRelationshipsAndAccounts': {
        mutualFundAccountRelationship: ['a', 'b'].map((accountId) => ({ relationshipId: 'r', accountId })),
      },
      'mutualFund/listOfOrders': { orderDetails: [] },
    },
  });
  const accounts = ['a', 'b'].map((id) => ({ cloakedAccountNo: id, UUID: `u-${id}` }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '2', objAccountInfoTab: accounts }],
  });
  // The choice is known as "u-b", while the rows have "a" and "b". The profile pairs the two ids,
  // so both must be in place before the screen loads its accounts.
  TestBed.inject(ChosenInvestor).choose({ accountId: 'u-b' });
  await show(MfOrderDetailsListComponent);
  await expect.poll(() => calls.at(-1)?.body).toMatchObject({ searchByMutualFundAccountId: 'b' });
});
