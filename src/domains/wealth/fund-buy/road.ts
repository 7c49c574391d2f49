import { inject } from '@angular/core';
import type { CanActivateFn, ParamMap } from '@angular/router';
import * as v from 'valibot';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { AppStore } from '#core/stores/app-store';
import { Submission } from '#core/step-up/submission';
import type { CommonService } from '#core/market/common-service';
import type {
  BoughtFunds,
  FundAccount,
  FundRecord,
  FundRelationship,
  ReviewedPurchase,
  SettlementAccount,
} from '../shared/fund-records';

/** What the customer does at each address. */
export const steps = {
  relationship: 'mutual-fund/mac-200',
  /** Who comes without a fund chooses one of those that suit him. */
  selectedFunds: 'mutual-fund/mac-300',
  amounts: 'mutual-fund/mf-trade-300',
  amountsKrq: 'mutual-fund/mf-trade-300-krq',
  /** In between, for whoever lacks an account that the order needs. */
  openAccount: 'mutual-fund/emf-account-opening-200',
  noAccount: 'mutual-fund/mac-err-page',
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

export type EntryPoint = keyof typeof origins;

/** The fund as the address names it. */
export interface SelectedFund {
  readonly fundCode: string;
  readonly isinCode: string;
  readonly riskRating: string;
}

/** One purchase of a fund, at once, month by month or both. All amounts are in the fund's currency. */
export interface FundOrder {
  /** Missing where he has come without a fund. */
  entryPoint?: EntryPoint;
  selectedFund?: SelectedFund;
  fund?: FundRecord;
  relationship?: FundRelationship;
  /** Holds what is bought. Missing until he has one. */
  account?: FundAccount;
  transactionAmount?: Decimal;
  regularSavingsPlanAmount?: Decimal;
  /** Without a first day, a month from now; without a last one, until he stops it. */
  monthlyStartDate?: Day;
  monthlyEndDate?: Day;
  settlementAccounts: readonly SettlementAccount[];
  settlementAccount?: SettlementAccount;
  rspSettlementAccount?: SettlementAccount;
  /** He wants the offer now, and not later. */
  promoStatusFlag: boolean;
  /** Where the order is reviewed: other kinds of funds have pages of their own. */
  reviewStep: string;
  /** What the bank makes of it: asked for anew with each change. */
  reviewed?: ReviewedPurchase;
  readonly purchase: Submission<BoughtFunds>;
}

export const fundPurchaseRoad = new Road(
  (scope): FundOrder => ({
    settlementAccounts: [],
    promoStatusFlag: true,
    reviewStep: steps.review,
    purchase: new Submission(scope),
  }),
  steps.relationship,
);

export const isOpen = ({ purchase }: FundOrder): boolean => !purchase.isSpent;
/** He may enter his amounts. */
export const hasFund = (order: FundOrder): boolean =>
  isOpen(order) && order.fund !== undefined && order.relationship !== undefined;
/** The bank has said what it costs. */
export const isReviewed = (order: FundOrder): boolean => hasFund(order) && order.reviewed !== undefined;

const selected = v.fallback(
  v.optional(
    v.pipe(
      v.string(),
      v.parseJson(),
      v.object({ fundCode: v.string(), isinCode: v.string(), riskRating: v.string() }),
    ),
  ),
  undefined,
);

/** The outside wealth platform names its challenge in the link. */
function takeChallenge(parameters: ParamMap): void {
  if (parameters.get('flow') !== 'TQ') return;
  const store = inject(AppStore);
  store.addCustStore('investmentSelectorTQFlow', 'TQ');
  store.addCustStore('investmentSelectorTQContextId', parameters.get('contextId') ?? undefined);
  store.addCustStore('actionChallengeRelayStateForDashboard', parameters.get('relayState') ?? undefined);
}

/** Each visit begins an order, for the fund in the address if it names one. */
export const takeSelectedFund: CanActivateFn = ({ queryParamMap }) => {
  takeChallenge(queryParamMap);
  const selectedFund = v.parse(selected, queryParamMap.get('selectedFund') ?? undefined);
  const known = fundPurchaseRoad.state;
  if (!isOpen(known) || known.selectedFund?.fundCode !== selectedFund?.fundCode) fundPurchaseRoad.end();
  const entryPoint = queryParamMap.get('entryPoint') ?? '';
  Object.assign(fundPurchaseRoad.state, {
    selectedFund,
    entryPoint: selectedFund && entryPoint in origins ? entryPoint : undefined,
  });
  return true;
};

/** Where he enters how much. */
export const amountsStep = ({ isKrqFlow }: Pick<CommonService, 'isKrqFlow'>): string =>
  isKrqFlow ? steps.amountsKrq : steps.amounts;

/** Where he chooses for whom he buys, with the fund that he is about to. */
export function relationshipStep(): [string, { readonly queryParams: object }] {
  const { fund, selectedFund, entryPoint } = fundPurchaseRoad.state;
  const { fundCode, isinCode, riskRating } = fund ?? selectedFund ?? {};
  const named = fundCode && JSON.stringify({ fundCode, isinCode, riskRating });
  return [steps.relationship, { queryParams: { selectedFund: named, entryPoint } }];
}

/** Back to where he has found the fund. Who has come without one chooses again for whom he buys. */
export function originStep({
  isKrqFlow,
}: Pick<CommonService, 'isKrqFlow'>): ReturnType<typeof relationshipStep> {
  const { entryPoint, selectedFund } = fundPurchaseRoad.state;
  if (!entryPoint) return relationshipStep();
  const { fundCode, isinCode } = selectedFund ?? {};
  return [
    origins[entryPoint][isKrqFlow ? 'krq' : 'standard'],
    { queryParams: { entryType: 'FundSearch', fundCode, isinCode } },
  ];
}
