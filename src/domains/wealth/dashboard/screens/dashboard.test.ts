/** In a market where nobody can choose whose investments he looks at. */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { HeldSharesList } from '../parts/held-shares';
import { WealthDashboard } from './dashboard';

it('says whose investments it shows', async () => {
  // The relationship shared with Ben stands first, so a screen that simply took the first entry
  // would name the wrong people here.
  const mutualFundAccountRelationship = [
    { relationshipId: 'both', relationshipTitle: 'Ann and Ben', accountId: 'b', accountType: 'MF' },
    { relationshipId: 'own', relationshipTitle: 'Ann Lee', accountId: 'a', accountType: 'MF' },
  ];
  startApp({
    services: {
      'mutualFund/getRelationshipsAndAccounts': { mutualFundAccountRelationship },
      'wealthDashboard/investmentOverview': { investmentAmount: 9 },
    },
  });
  const { nativeElement } = await show(WealthDashboard);
  const page = nativeElement as HTMLElement;
  // The name appears only after the replies have come, hence the waiting. The pattern allows for
  // any white space between the words and the name.
  await vi.waitFor(() => expect(page.textContent).toMatch(/Investments of\s*Ann Lee/));
});

it('lists also the shares that he holds with others', async () => {
  const stockDetails = [{ stockMarket: 'US_STOCK_MARKET' }];
  // The account belongs to 'both', while 'own' is chosen below. The share shows only if the list
  // pays no heed to that choice.
  const brokerageAccounts = [{ accountId: 'b', relationshipId: 'both', stockDetails }];
  const share = { stockCode: 'NWND', stockName: 'Northwind', stockMarket: 'US_STOCK_MARKET' };
  startApp({
    services: {
      'ebrokerage/getBrokerageEquitySettlementAccounts': { brokerageAccounts },
      'getStockHoldings/b': { brokerageHoldings: [share] },
    },
  });
  // Has to happen before the list is made, so that it starts out with the other relationship
  // already chosen.
  TestBed.inject(ChosenInvestor).choose({ relationshipId: 'own' });
  const { nativeElement } = await show(HeldSharesList);
  const page = nativeElement as HTMLElement;
  await vi.waitFor(() => expect(page.textContent).toContain('Northwind'));
});
