import { inject } from '@angular/core';
import { type CanActivateFn, type ParamMap, Router } from '@angular/router';
import * as v from 'valibot';
import type { Decimal } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { CommonService } from '#core/market/common-service';
import { ChosenInvestor } from '../shared/chosen-investor';
import { takeChallenge } from '../shared/first-investment';
import type { PricedFund, SettlementAccount } from '../shared/fund-records';
import { changeOrder, emptyHalves, type PricedOrder } from '../shared/fund-draft';
import { investorAsides } from '../shared/asides';
import { eachHalf } from '../shared/investment-methods';

/** What the customer does at each address. */
export const steps = {
  relationship: 'mutual-fund/mac-200',
  /** Who comes without a fund chooses one of those that suit him. */
  selectedFunds: 'mutual-fund/mac-300',
  amounts: 'mutual-fund/mf-trade-300',
  amountsKrq: 'mutual-fund/mf-trade-300-krq',
  amountsMoneyMarket: 'mutual-fund/coffrel-trade-300-krq',
  /** In between, for whoever lacks an account that the order needs. */
  openAccount: 'mutual-fund/emf-account-opening-200',
  concentration: 'mutual-fund/mac-trade-500',
  concentrationSummary: 'mutual-fund/mf-trade-500',
  review: 'mutual-fund/mac-trade-600',
  lowFunds: 'mutual-fund/mac-trade-605',
  result: 'mutual-fund/mac-search-to-buy-700',
  resultKrq: 'mutual-fund/mac-search-to-buy-700-krq',
} as const;

/** Where the customer has found the fund: what the address calls it, and the way back there. */
const origins = {
  FundSearch: { standard: 'mutual-fund/mf-trade-350', krq: 'mutual-fund/mf-trade-350-krq' },
  FundCompare: {
    standard: 'mutual-fund-search/fund-search-compare',
    krq: 'mutual-fund-search-krq/krq-fund-search-compare',
  },
  coffrel: { standard: 'mutual-fund/mf-trade-350-krq', krq: 'mutual-fund/mf-trade-350-krq' },
} as const;

type EntryPoint = keyof typeof origins;
const isOrigin = (name: string): name is EntryPoint => Object.hasOwn(origins, name);
const originPages = new Set<string>(Object.values(origins).flatMap(({ standard, krq }) => [standard, krq]));
const isOriginPage = (url: string): boolean => originPages.has(url.replace(/^\/|\?.*$/g, ''));

/** The fund as the address names it. */
interface SelectedFund {
  readonly fundCode: string;
  readonly isinCode: string;
  readonly riskRating: string;
}

/** One purchase of a fund, at once, month by month or both. All amounts are in the fund's currency. */
export interface FundOrder extends PricedOrder<PricedFund> {
  /** Missing where he has come without a fund. */
  entryPoint?: EntryPoint;
  /** Address of the page on which he has found the fund, as long as nothing was loaded anew. */
  foundAt?: string;
  /** Address by which he has begun: it may name a fund that he has found nowhere, such as one that he holds. */
  begunAt?: string;
  selectedFund?: SelectedFund;
  /** He holds some of the fund already, in this account. */
  heldIn?: string;
  /** Of the funds that the bank has selected for him, he looks at all. */
  showsAlternatives?: boolean;
  /** The fund that the amounts are meant for: another has its own currency. */
  enteredFor?: string;
  /** What he saves for, where he has said so. */
  goal?: Decimal;
  /** For want of money the bank has refused it, and he has gone to move some there: what the accounts had before. */
  toppedUp?: { readonly after?: CallFailure; readonly payers: readonly SettlementAccount[] };
  /** Where the order is reviewed: other kinds of funds have pages of their own. */
  reviewStep: string;
}

export const fundPurchaseRoad = new Road(
  (scope): FundOrder => ({
    ...emptyHalves,
    promoStatusFlag: true,
    reviewStep: steps.review,
    purchase: new Submission(scope),
  }),
  steps.relationship,
  investorAsides,
);

const isOpen = ({ purchase }: FundOrder): boolean => !purchase.isSpent;
/** He may enter his amounts. */
export const hasFund = (order: FundOrder): boolean =>
  isOpen(order) && order.fund !== undefined && order.relationship !== undefined;
/** The bank has said what it costs. */
export const isReviewed = (order: FundOrder): boolean => hasFund(order) && order.reviewed !== undefined;

/** Its code is enough to find a fund. Who leads here may name its rating as a number. */
const selected = v.fallback(
  v.optional(
    v.pipe(
      v.string(),
      v.parseJson(),
      v.object({
        fundCode: v.string(),
        isinCode: v.fallback(v.string(), ''),
        riskRating: v.fallback(v.pipe(v.union([v.string(), v.number()]), v.transform(String)), ''),
      }),
    ),
  ),
  undefined,
);

type Choice = Pick<FundOrder, 'selectedFund' | 'entryPoint'>;

function choiceIn(parameters: ParamMap): Choice {
  const selectedFund = v.parse(selected, parameters.get('selectedFund') ?? undefined);
  const entryPoint = parameters.get('entryPoint') ?? '';
  return { selectedFund, entryPoint: selectedFund && isOrigin(entryPoint) ? entryPoint : undefined };
}

/** Each visit begins an order, for the fund in the address if it names one. */
export const takeSelectedFund: CanActivateFn = ({ queryParamMap }, { url: begunAt }) => {
  takeChallenge(queryParamMap);
  const router = inject(Router);
  const choice = choiceIn(queryParamMap);
  const heldIn = queryParamMap.get('accountId') ?? undefined;
  const known = fundPurchaseRoad.state;
  const isOther =
    known.selectedFund?.fundCode !== choice.selectedFund?.fundCode ||
    // He can hold the same fund alone and with others, and in several accounts.
    (known.relationship && !inject(ChosenInvestor).isChosen(known.relationship)) ||
    (heldIn && heldIn !== known.heldIn);
  if (!isOpen(known) || isOther) fundPurchaseRoad.end();
  const order = Object.assign(fundPurchaseRoad.state, { ...choice, heldIn, begunAt });
  if (isOriginPage(router.url)) order.foundAt = router.url;
  return true;
};

/** He has found it among the funds of the money market. */
export const isMoneyMarket = ({ entryPoint }: Pick<FundOrder, 'entryPoint'>): boolean =>
  entryPoint === 'coffrel';

/** Where he enters how much. */
export function amountsStep({ isKrqFlow }: Pick<CommonService, 'isKrqFlow'>): string {
  if (isMoneyMarket(fundPurchaseRoad.state)) return steps.amountsMoneyMarket;
  return isKrqFlow ? steps.amountsKrq : steps.amounts;
}

/** Another fund has its own currency. True where he has yet to enter his amounts. */
export function beginAmounts(order: FundOrder): boolean {
  const enteredFor = order.fund?.fundCode;
  if (order.enteredFor === enteredFor) return false;
  changeOrder(order, {
    enteredFor,
    goal: undefined,
    monthlyEndDate: undefined,
    ...eachHalf(() => ({ amount: undefined, payer: undefined })),
  });
  return true;
}

/** Back to where he has found the fund, or else to where he has begun. */
export function originStep({
  isKrqFlow,
}: Pick<CommonService, 'isKrqFlow'>): [string, { readonly queryParams: object }] {
  const { entryPoint, foundAt, begunAt, selectedFund } = fundPurchaseRoad.state;
  if (!entryPoint) return [begunAt ?? steps.relationship, { queryParams: {} }];
  if (foundAt) return [foundAt, { queryParams: {} }];
  const { fundCode, isinCode } = selectedFund ?? {};
  return [
    origins[entryPoint][isKrqFlow ? 'krq' : 'standard'],
    { queryParams: { entryType: entryPoint === 'coffrel' ? entryPoint : 'FundSearch', fundCode, isinCode } },
  ];
}
