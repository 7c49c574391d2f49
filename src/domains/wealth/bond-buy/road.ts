import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import type { Day } from '#base/days';
import { onlyOne } from '#base/told';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { needsInvestor } from '../bonds/public';
import type { Payer } from '../shared/account-row';
import { investorAsides } from '../shared/asides';
import type { BondAmounts } from '../shared/bond-limits';
import type { BondOrderPlaced, BondRecord, ReviewedBondOrder } from '../shared/bond-records';
import { ChosenInvestor } from '../shared/chosen-investor';
import type { FundAccount, LinkableAccount } from '../shared/fund-records';
import type { OpenedAccount } from './bond-accounts';

/** What the customer does at each address, with the bond's `securityCode`. */
export const steps = {
  order: 'ebonds/ebonds-input-buy',
  /** Also without a bond. */
  openAccount: 'ebonds/ebonds-account-opening',
  accountResult: 'ebonds/ebonds-ao-success',
  review: 'ebonds/ebonds-recap',
  result: 'ebonds/ebonds-success',
} as const;

/** The bond's details: there he also reads what an order asks him to. */
export const bondPage = 'ebonds/ebonds-100';
/** What the customer has ordered so far, for the account with this `accountId`. */
export const placedOrders = 'ebonds/ebonds-order-status';
const introduction = 'ebonds/ebonds-intro';

/** The purchase of one bond. Amounts are in its currency. */
export interface BondPurchase {
  /** Empty where he opens an account, and buys nothing yet. */
  securityCode: string;
  /** For whom he buys. */
  relationshipId?: string;
  bond?: BondRecord;
  amounts: BondAmounts;
  goodTillDate: Day;
  nightOrderFlag: boolean;
  specialTransactionTypes: readonly string[];
  /** Will hold the bond. Missing until there is one. */
  account?: FundAccount;
  /** He has opened it on the way. */
  isAccountNew: boolean;
  /** Without the tax form, the account for which he has applied isn't opened. */
  lacksForm: boolean;
  /** Pay for what it will hold. */
  payers?: readonly LinkableAccount[];
  settlementAccount?: Payer;
  /** What the bank has made of the order last. */
  reviewed?: ReviewedBondOrder;
  /** To the terms, for this order. */
  hasAgreed: boolean;
  /** He has read the notice on special orders. */
  knowsSpecial: boolean;
  readonly opening: Submission<OpenedAccount>;
  readonly purchase: Submission<BondOrderPlaced>;
}

/** From where he comes back to his order: what he has put right, or read. */
export const asides: readonly string[] = [...investorAsides, `/${bondPage}`];

export const bondPurchaseRoad = new Road(
  (scope): BondPurchase => ({
    securityCode: '',
    amounts: {},
    goodTillDate: '',
    nightOrderFlag: false,
    specialTransactionTypes: [],
    isAccountNew: false,
    lacksForm: false,
    hasAgreed: false,
    knowsSpecial: false,
    opening: new Submission(scope),
    purchase: new Submission(scope),
  }),
  introduction,
  asides,
);

/** He has opened it on the way. The bank may not say yet which it is. */
export function noteAccount(account?: FundAccount): void {
  Object.assign(bondPurchaseRoad.state, { account, isAccountNew: true });
}

/** They have waited for his tax form. The bank doesn't say whose each of several is. */
export const noteAccounts = (accounts: readonly FundAccount[]): void => noteAccount(onlyOne(accounts));

/** Each step names the bond, so that a reload leads to a new order for it. */
export const addressOf = (step: string): string => {
  const { securityCode } = bondPurchaseRoad.state;
  return securityCode ? `${step}?securityCode=${encodeURIComponent(securityCode)}` : step;
};

/**
 * An order begins with each bond, after each purchase, and after an application that has opened no account. Whoever has
 * not said for whom he buys is asked first.
 */
export const begin: CanActivateFn = (route, target) => {
  const securityCode = route.queryParamMap.get('securityCode') ?? '';
  const known = bondPurchaseRoad.state;
  const isInVain = known.opening.isSpent && !known.isAccountNew;
  if (known.purchase.isSpent || isInVain || known.securityCode !== securityCode) bondPurchaseRoad.end();
  const order = Object.assign(bondPurchaseRoad.state, { securityCode });
  const isKnown = needsInvestor(route, target);
  order.relationshipId = inject(ChosenInvestor).relationshipId;
  return isKnown;
};

/** The guard of a step that leads to the order's form, or another step, when it is opened without what it needs. */
export const needs =
  (isReady: (order: BondPurchase) => boolean, otherwise: string = steps.order): CanActivateFn =>
  ({ queryParams }) =>
    isReady(bondPurchaseRoad.state) || inject(Router).createUrlTree([otherwise], { queryParams });

/** Without a bond there is nothing to order. */
export const namesBond: CanActivateFn = ({ queryParamMap }) =>
  queryParamMap.has('securityCode') || inject(Router).parseUrl(introduction);
