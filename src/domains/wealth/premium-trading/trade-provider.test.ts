/*
 * Drives the trade and the review provider against canned bank answers, with no page in between.
 * Both work on one shared order, so what the first changes shows in the second. The steps keep the
 * order of the pages: enter, choose a share, fill in, review.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { firstValueFrom } from 'rxjs';
import { startApp } from '#core/testing/screen';
import { TqnReviewFdm } from './review-provider';
import { TqnTradeFdm } from './trade-provider';

it('reviews no other order than the one that the bank has looked at', async () => {
  // Both accounts answer with the same `controlFlowId`, so the answers cannot tell the two reviews
  // apart; the comparison of the orders has to. The last price of 2 fills the price in, which
  // leaves just side and quantity to enter.
  startApp({
    services: {
      'ebrokerage/tqnPortfolioAndAccounts': {
        listOfAccountsForMember: { accountsOverview: [{ accountId: 'a1' }, { accountId: 'a2' }] },
      },
      'ebrokerage/getCustomerEntitlements': {},
      'ebrokerage/oneTimeConsentStatusWESL': {
        onlineTradingAgreementFlag: true,
        marketDataAgreementFlag: true,
      },
      'ebrokerage/getTQNStockQuoteManagement': { stockCodes: [{ stockCode: 'HBR', lastTradedPrice: '2' }] },
      'tqnOrderPreprocess/a1': { controlFlowId: 'f1' },
      'tqnOrderPreprocess/a2': { controlFlowId: 'f1' },
    },
  });
  const trade = TestBed.runInInjectionContext(() => new TqnTradeFdm());
  await firstValueFrom(trade.initTradeNowDeepLink({ params: {} }));
  await firstValueFrom(
    trade.chooseStock({ payload: { stockCode: 'HBR', stockName: 'Harbour', currencyCode: 'HKD' } }),
  );
  const review = TestBed.runInInjectionContext(() => new TqnReviewFdm());
  const isReviewed = () => firstValueFrom(review.isReviewed());
  const [, other] = trade.groups();
  const choose = (side: string) =>
    trade.chooseSide({ payload: { clickedItem: side, selected: true, defaultSelected: false } });
  choose('BUY');
  trade.enterQuantity({ payload: '5' });
  // Not awaited yet, so that the group changes while this request, made for the former group, is
  // under way. Its late answer must yield no outcome and store no review.
  const early = firstValueFrom(trade.review());
  trade.chooseGroup(other!);
  expect(await early).toBeUndefined();
  expect(await firstValueFrom(trade.review())).toBe('review');
  expect(await isReviewed()).toBe(true);
  choose('SELL');
  expect(await isReviewed()).toBe(false);
});
