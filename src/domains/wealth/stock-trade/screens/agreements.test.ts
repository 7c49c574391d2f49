/*
 * Renders the agreements screen with a prepared address and bank reply, presses its one action and
 * checks where it leads.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { expect, it } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { StockAgreements } from './agreements';

it('leads to the order that the investor had in mind, with the account from which he has come', async () => {
  // Stands for a customer with nothing left to agree to, so the button leads on without sending an
  // update.
  const agreed = { thirdPartyAgreementFlag: 'true', marketAgreementDetails: [] };
  const queryParams = { stockCode: 'NWND', side: 'SELL', accountId: 'joint' };
  const snapshot = { queryParams, queryParamMap: convertToParamMap(queryParams) };
  // Must precede show(), because the screen reads the route's snapshot while it is being
  // constructed.
  TestBed.overrideProvider(ActivatedRoute, { useValue: { snapshot } });
  const { route } = startApp({ services: { 'ebrokerage/retrieveCustomerAgreement': agreed } });
  const screen = await show(StockAgreements);
  (screen.nativeElement as HTMLElement).querySelector<HTMLElement>('.page-actions button')?.click();
  // The third argument of the routing call is the address. Its parameters keep the order of
  // queryParams.
  expect(route.mock.lastCall?.[2]).toBe('ebrokerage/trade-now-300?stockCode=NWND&side=SELL&accountId=joint');
});
