import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { takeChallenge } from '../shared/first-investment';
import { takeProviderPage } from '../shared/provider-page';
import { assessmentAddress } from '../shared/special-assessments';
import {
  kindOf,
  type PlacedStockOrder,
  type ReviewedStockOrder,
  stockKeyIn,
  type StockMarket,
} from '../shared/stock-records';
import type { Agreement, AgreementId } from './agreements';
import type { StockDraft, StockOrderForm } from './order';

/** What the customer does at each address. */
export const steps = {
  find: 'ebrokerage/trade-now-200',
  /**
   * With the share's `stockCode`, `stockName` and `stockMarket`, the `side`, the `accountId` if he has come from shares that
   * he holds, and the `offerId` if the bank's offer has brought him.
   */
  order: 'ebrokerage/trade-now-300',
  /** With the `errorCode` of the bank's refusal. */
  knowledge: 'ebrokerage/trade-now-400',
  stopped: 'ebrokerage/trade-now-450',
  unavailable: 'ebrokerage/error',
  review: 'ebrokerage/trade-now-600',
  result: 'ebrokerage/trade-now-700',
  /** With a share, his order for it comes next. */
  agreements: 'ebrokerage/exchange-consent',
  agreement: 'ebrokerage/exchange-consent-detail',
} as const;

/** All that there is to know of a share. */
const details = 'ebrokerage/stock-detail';
const placedOrders = 'ebrokerage/trade-status-200';

/** One look around for a share. It waits behind the order. */
interface StockSearch {
  /** Missing until the bank has said where he trades. */
  market?: StockMarket;
  typed: string;
  /** Of his watchlists. Missing: the first. Empty: none. */
  openList?: string;
  /** Of the bank's offer that has brought him here. His next order takes it up. */
  offerId?: string;
}

export const searchRoad = new Road((): StockSearch => ({ typed: '' }), steps.find, ['/ebrokerage/']);

/** One order for shares. */
export interface StockPurchase extends StockDraft {
  /** As the address has named them. He may have changed his mind on the side since. */
  stockCode: string;
  /** The bank may have no quote that names the share. */
  stockName?: string;
  stockMarket?: StockMarket;
  entrySide?: StockDraft['side'];
  /** Of the bank's offer that has brought him here. */
  offerId?: string;
  /** The account whose shares he has tapped. */
  tappedId?: string;
  form?: StockOrderForm;
  /** What the bank has made of the order last. */
  reviewed?: ReviewedStockOrder;
  /** He has put right what kept the bank from taking it, and goes on where he was. */
  isResumed: boolean;
  /** Why the bank doesn't take the order with which he has gone on. */
  refusal?: unknown;
  readonly placing: Submission<PlacedStockOrder>;
}

export const purchaseRoad = new Road(
  (scope): StockPurchase => ({
    stockCode: '',
    side: 'BUY',
    orderType: 'NORMAL_LIMIT_ORDER',
    isOddLot: false,
    orderValidityDate: '',
    isResumed: false,
    placing: new Submission(scope),
  }),
  steps.find,
  [
    assessmentAddress,
    '/lumora?layoutId=lvq-pg-transfer-destinations',
    '/lumora?layoutId=lvq-pg-investorconsent',
    `/${steps.agreements}`,
    `/${details}`,
  ],
);

/** What he agrees to before he can trade on a market. */
interface Agreeing {
  /** In the order in which he reads them. */
  due: readonly Agreement[];
  given: readonly AgreementId[];
  opened?: Agreement;
  /** He uses the prices for himself, and not at work. */
  isPrivate: boolean;
  hasSigned: boolean;
}

export const agreementRoad = new Road(
  (): Agreeing => ({ due: [], given: [], isPrivate: true, hasSigned: false }),
  steps.agreements,
);

/** Each step names the share and the chosen account, so that a reload leads to a new order with them. */
export function addressOf(
  step: string,
  {
    stockCode,
    stockName,
    stockMarket,
    side,
    account,
  }: Pick<StockPurchase, 'stockCode' | 'stockName' | 'stockMarket' | 'side' | 'account'> = purchaseRoad.state,
): string {
  const query = new URLSearchParams({
    stockCode,
    ...(stockName && { stockName }),
    ...(stockMarket && { stockMarket }),
    side,
    ...(account && { accountId: account.accountId }),
  });
  return `${step}?${query}`;
}

/** Where the order stands: among the current or the past ones of its account. */
export const ordersBeside = ({ account, placing }: Pick<StockPurchase, 'account' | 'placing'>): string => {
  const query = new URLSearchParams({ accountId: account?.accountId ?? '', kind: kindOf(placing.reply) });
  return `${placedOrders}?${query}`;
};

/** Who is in the middle of an order isn't offered another there. */
export const detailsAddress = ({ stockCode, stockName = '', stockMarket, side }: StockPurchase): string => {
  const share = { stockCode, stockName, stockMarket: stockMarket ?? '' };
  return `${details}?${new URLSearchParams({ ...share, syncTradeAction: side })}`;
};

/** An order begins with each share, and after each that was placed. */
export const begin: CanActivateFn = ({ queryParamMap }) => {
  const { stockCode, stockName, stockMarket } = stockKeyIn(queryParamMap);
  if (!stockCode) return inject(Router).parseUrl(steps.find);
  const side = queryParamMap.get('side')?.toUpperCase() === 'SELL' ? 'SELL' : 'BUY';
  const known = purchaseRoad.state;
  if (
    known.placing.isSpent ||
    known.stockCode !== stockCode ||
    known.stockMarket !== stockMarket ||
    known.entrySide !== side
  ) {
    purchaseRoad.end();
    Object.assign(purchaseRoad.state, {
      stockCode,
      stockName,
      stockMarket,
      side,
      entrySide: side,
      tappedId: queryParamMap.get('accountId') ?? undefined,
      offerId: queryParamMap.get('offerId') ?? searchRoad.state.offerId,
    });
  }
  return true;
};

/** The guard of a step that leads to the order's form when it is opened without what it needs. */
export const needs =
  (isReady: (order: StockPurchase) => boolean): CanActivateFn =>
  ({ queryParams }) =>
    isReady(purchaseRoad.state) || inject(Router).createUrlTree([steps.order], { queryParams });

/** Others send him here, and wait for what he does. */
export const comesFromOthers: CanActivateFn = ({ queryParamMap }) => {
  takeChallenge(queryParamMap);
  takeProviderPage(queryParamMap);
  const offerId = queryParamMap.get('offerId');
  if (offerId) searchRoad.state.offerId = offerId;
  return true;
};
