import { TestBed } from '@angular/core/testing';
import { catchError, firstValueFrom, type Observable, of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import { session } from '#base/session';
import type { CallFailure } from '#core/calls/failure';
import { type Plan, Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { Refusal } from '#stand-ins/bank/refusal';
import { StockAccountsApi } from './stock-accounts-api';
import { StockAgreementsApi } from './stock-agreements-api';
import { StockOrdersApi } from './stock-orders-api';
import { type StockOrderWish, tradesOn } from './stock-records';
import { StockWatchlistsApi } from './stock-watchlists-api';

/**
 * Kept outside the tests so that one of them can make the bank refuse a call.
 */
let bank: BankBeside;

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
});

/**
 * A failed call ends as its customCode instead of throwing, so one expect can check a refusal and
 * a reply alike.
 */
const answerTo = <Data>(request: Observable<Data>) =>
  firstValueFrom(request.pipe(catchError((failure: CallFailure) => of(failure.customCode))));

it('reviews an order once the investor has agreed to all, and knows what he buys', async () => {
  const orders = TestBed.inject(StockOrdersApi);
  const agreements = TestBed.inject(StockAgreementsApi);
  const found = await firstValueFrom(
    TestBed.inject(StockAccountsApi).getBrokerageEquitySettlementAccounts('US_STOCK_MARKET'),
  );
  const [account] = found.brokerageAccounts;
  const { accountId, settlementAccounts } = account!;
  // The wish is spread last and so replaces single fields of an order that is otherwise complete.
  const review = (wish: Partial<StockOrderWish>) =>
    answerTo(
      orders.brokerageEquityOrderPreprocess(
        accountId,
        {
          stockCode: 'TEC2',
          stockMarket: 'US_STOCK_MARKET',
          securityBrokerageTradeType: 'BUY',
          securityBrokerageOrderType: 'NORMAL_LIMIT_ORDER',
          unitCount: '3',
          price: '38.15',
          orderValidityDate: addDays(today(), 3),
          settlementAccountId: settlementAccounts![0]!.settlementAccountId,
          ...wish,
        },
        { securityCurrencyCode: 'USD' },
      ),
    );
  const send = (plan: Plan<never>) => firstValueFrom(new Submission(session.scope).send(plan));

  // The steps build on each other: the agreement has to be lifted out of the way before the bank
  // asks for knowledge, and knowledge of ETF takes only that half from the next refusal.
  expect(await review({})).toBe('AGREEMENT_MISSING');
  await send(agreements.updateCustomerAgreement({ stockMarkets: ['US_STOCK_MARKET'] }) as Plan<never>);
  expect(await review({})).toBe('KNE_ETF_AND_STRUCTURE');
  const known = { sourceOfDerivative: 'WORK', products: ['ETF'] } as const;
  await send(agreements.updateKnowledgeAndExperience(accountId, known) as Plan<never>);
  expect(await review({})).toBe('KNE_STRUCTURE');
  // TEC2 is still refused, while WRLD passes: 3 units, left from the defaults, at 112 come to
  // 336.00.
  expect(await review({ stockCode: 'WRLD', price: '112' })).toMatchObject({
    tradeOrder: { securityCurrencyCode: 'USD', securityCurrencyTransactionAmount: '336.00' },
  });
});

it('reads which shares are on each watchlist', async () => {
  const api = TestBed.inject(StockWatchlistsApi);
  expect(await answerTo(api.getWatchLists())).toMatchObject([
    { watchlistName: 'Harbour', stockCodes: ['00721', 'MQH'] },
    { watchlistName: 'Power', stockCodes: ['NWND', 'SUNF', 'CLNP'] },
  ]);
  // One refused call must not spoil the whole answer: the lists still come, and exactly one is
  // without stockCodes.
  bank.trouble('ebrokerage/getStockWatchList', new Refusal('BUSY', ''));
  const watchlists = await firstValueFrom(api.getWatchLists());
  expect(watchlists.filter(({ stockCodes }) => !stockCodes)).toHaveLength(1);
});

it('lets an account trade of which the bank leaves out the markets', async () => {
  const accounts = { brokerageAccounts: [{ accountId: 'A-1' }] };
  // The account has no stockDetails, and tradesOn has to let it pass.
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ rs: { success: true, rsData: accounts } })));
  const asked = TestBed.inject(StockAccountsApi).getBrokerageEquitySettlementAccounts('US_STOCK_MARKET');
  const { brokerageAccounts } = await firstValueFrom(asked);
  expect(brokerageAccounts.filter(tradesOn('US_STOCK_MARKET'))).toHaveLength(1);
});

it('lists an order that has ended with only a part of it traded', async () => {
  const order = { orderReferenceNumber: 'O-1', securitiesBrokerageOrderStatus: 'PARITALLY_FILLED' };
  const rs = { success: true, rsData: { orderDetails: [order] } };
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ rs })));
  const orders = TestBed.inject(StockOrdersApi);
  // Both ways of asking get the same reply, and the status must come through letter for letter.
  for (const past of [orders.getStockTransactionHistory('A-1', {}), orders.consumerInvestments('A-1', {})])
    expect(await answerTo(past)).toMatchObject({ orderDetails: [order] });
});
