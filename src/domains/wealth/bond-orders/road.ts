import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { type Day, today } from '#base/days';
import type { Scope } from '#base/scope';
import { CallFailure } from '#core/calls/failure';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { asides } from '../bond-buy/public';
import type { BondAmounts, BondSide } from '../shared/bond-limits';
import type {
  BondHolding,
  BondOrderPlaced,
  BondOrderRecord,
  BondOrderStatus,
  BondRecord,
  ReviewedBondChange,
  ReviewedBondOrder,
} from '../shared/bond-records';
import type { Payer } from '../shared/account-row';
import type { FundAccount } from '../shared/fund-records';
import { saysOrderEnded } from '../shared/placed-order';

/** What the customer does at each address. */
export const steps = {
  /** With the `securityCode` of what he sells, if he comes from there, and the `accountId` where it lies. */
  sell: 'ebonds/ebonds-input-sell',
  /** With both: after a reload, he sells the same. */
  reviewSale: 'ebonds/ebonds-recap-sell',
  saleResult: 'ebonds/ebonds-success-sell',
  /** With the `accountId`, unless it is his first. */
  orders: 'ebonds/ebonds-order-status',
  order: 'ebonds/ebonds-order-detail',
  change: 'ebonds/ebonds-modify-input',
  reviewBuy: 'ebonds/ebonds-modifyBuy-recap',
  reviewSell: 'ebonds/ebonds-modifySell-recap',
  changeResult: 'ebonds/ebonds-modify-success',
} as const;

/** What others ask about bonds. */
export const questions = 'ebonds/ebonds-faq';

/** What the customer enters, for a new order or for one that he changes. */
export interface OrderTerms {
  amounts: BondAmounts;
  /** Empty where a change leaves it as it is, and the bank hasn't said until when that is. */
  goodTillDate: Day;
  /** Missing where the bank hasn't said so of an order: its change goes without, unless the customer says so. */
  nightOrderFlag?: boolean;
  specialTransactionTypes: readonly string[];
}

const newTerms = (): OrderTerms => ({
  amounts: {},
  goodTillDate: '',
  nightOrderFlag: false,
  specialTransactionTypes: [],
});

/** One sale of what he holds of a bond. */
interface BondSale {
  holding?: BondHolding;
  terms: OrderTerms;
  /** Gets the proceeds. */
  settlementAccount?: Payer;
  /** He has chosen it himself: it stays, whatever he sells. */
  hasChosenAccount: boolean;
  /** What the bank makes of just this sale. */
  reviewed?: ReviewedBondOrder;
  readonly submission: Submission<BondOrderPlaced>;
}

export const bondSaleRoad = new Road(
  (scope): BondSale => ({ terms: newTerms(), hasChosenAccount: false, submission: new Submission(scope) }),
  steps.sell,
  asides,
);

/**
 * Whoever comes back from a sale that is done, or comes with another bond or from another account, begins another. On the
 * way back from the review, the address may still name a bond in whose place he has chosen another: that is no new sale.
 */
export const beginSale: CanActivateFn = ({ queryParamMap }) => {
  const [code, accountId] = [queryParamMap.get('securityCode'), queryParamMap.get('accountId')];
  const { submission, holding } = bondSaleRoad.state;
  const isOther =
    holding !== undefined &&
    ((code ?? holding.bondsDetails.securityCode) !== holding.bondsDetails.securityCode ||
      (accountId ?? holding.account.accountId) !== holding.account.accountId);
  const isNew = inject(Router).currentNavigation()?.trigger === 'imperative';
  if (submission.isSpent || (isOther && isNew)) bondSaleRoad.end();
  return true;
};

/** Whoever has not reviewed his sale finds it as he has left it, or what the address names of it. */
export const isSaleReviewed: CanActivateFn = ({ queryParams }) => {
  const { reviewed, submission, holding } = bondSaleRoad.state;
  if (reviewed && !submission.isSpent) return true;
  return inject(Router).createUrlTree([steps.sell], holding ? {} : { queryParams });
};

/** One change of an order that waits. */
export interface OrderChange {
  readonly side: BondSide;
  bond?: BondRecord;
  /** With what the form has begun. */
  readonly before: OrderTerms;
  readonly terms: OrderTerms;
  reviewed?: ReviewedBondChange;
  readonly submission: Submission<BondOrderPlaced>;
}

/** An account with bonds, and whose it is. */
export interface OwnedAccount extends FundAccount {
  readonly relationshipId: string;
}

/** A look at what he has ordered. */
interface OrdersVisit {
  account?: OwnedAccount;
  /** Missing: all orders. */
  status?: BondOrderStatus;
  keyword: string;
  /** The one that he has opened. */
  order?: BondOrderRecord & {
    /** The bank has said since that it waits no longer. */
    readonly hasEnded?: true;
  };
  change?: OrderChange;
}

/** It waits while he tries out a change, or looks for help. */
export const bondOrdersRoad = new Road((): OrdersVisit => ({ keyword: '' }), steps.orders, [
  '/ebonds/',
  ...asides,
]);

/** Whoever is led to the orders finds them all, whatever he has looked for before. */
export const beginOrders: CanActivateFn = () => {
  if (inject(Router).currentNavigation()?.trigger === 'imperative') bondOrdersRoad.end();
  return true;
};

/** An order of which the bank has said that it waits no longer: what has become of it shows in the list. */
export function hear(why: unknown): void {
  const { state } = bondOrdersRoad;
  if (state.order && why instanceof CallFailure && saysOrderEnded(why))
    state.order = {
      ...state.order,
      hasEnded: true,
      orderStatus: undefined,
      valueDate: undefined,
      maxValueDate: undefined,
    };
}

/** The order as it stands is where its change begins. */
export function newChange(order: BondOrderRecord, side: BondSide, scope: Scope): OrderChange {
  const before: OrderTerms = {
    ...newTerms(),
    amounts: { quantity: order.orderQuantity, customerPrice: order.orderPriceAmount },
    goodTillDate: order.goodTillDate ?? (order.orderDuration === 'DAY' ? today() : ''),
    nightOrderFlag: order.nightOrderFlag,
  };
  return { side, before, terms: { ...before }, submission: new Submission(scope) };
}

/** Purchases and sales each have a review of their own. */
export const reviewStepOf = ({ side }: OrderChange): string =>
  side === 'BUY' ? steps.reviewBuy : steps.reviewSell;

/** Whoever has not reviewed his change yet finds it, and not the list of his orders. */
export const isReviewed: CanActivateFn = () =>
  bondOrdersRoad.state.change?.reviewed !== undefined || inject(Router).parseUrl(steps.change);
