/** The rules for orders that are made on pages, beyond those of all purchases of funds. */
import type { Day } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { type Barrier, missingAccounts, obstacleFor, stopFor, withHolders } from '../shared/fund-accounts';
import { emptyHalves, type HalfDraft, type Halves } from '../shared/fund-draft';
import { amountError, soldMethods } from '../shared/fund-purchase';
import type { FundAccountKind, FundInvestor, PricedFund } from '../shared/fund-records';
import type { FundRules } from '../shared/fund-rules';
import { type Half, halvesOf, type Method } from '../shared/investment-methods';

/** One half of an order, as it is typed: it has an amount while the fund takes so much. */
export interface TypedHalf extends HalfDraft {
  readonly typed?: string;
  /** What is still being typed isn't wrong yet. */
  readonly hasLeft?: boolean;
}

export const fitting = (fund: PricedFund, half: Half, amount?: Decimal): Decimal | undefined =>
  isPositive(amount) && !amountError(fund, half, amount) ? amount : undefined;

/** Which accounts the market lets customers open in the middle of an order. */
export interface OpeningRules {
  readonly single: boolean;
  readonly both: boolean;
  /** Who invests across the border opens none here. */
  readonly noneAcrossBorder?: boolean;
}

/** Accounts of several people are opened in a branch. */
const canOpen = (
  { isJoint, isAcrossBorder }: FundInvestor,
  kind: FundAccountKind,
  { single, both, noneAcrossBorder }: OpeningRules,
) => !isJoint && !(noneAcrossBorder && isAcrossBorder) && (kind === 'MF_AND_RSP' ? both : single);

/** How these people can invest, with the accounts that they have or can open. */
export function methodsFor(
  relationship: FundInvestor,
  order: Halves,
  rules: FundRules,
  opening: OpeningRules,
): readonly Method[] {
  // Who has accounts, and wants none of them, doesn't order what they are for.
  const isWanted = (half: Half) =>
    order[half].account !== undefined || relationship.accounts[half].length === 0;
  return soldMethods(rules, relationship).filter((method) => {
    const halves = halvesOf(method);
    const missing = missingAccounts({ ...order, relationship }, halves);
    return halves.every(isWanted) && (!missing || canOpen(relationship, missing, opening));
  });
}

export function barrierFor(
  relationship: FundInvestor,
  fund: PricedFund | undefined,
  rules: FundRules,
  opening: OpeningRules,
): Barrier | undefined {
  const stop = stopFor(relationship, fund, rules);
  if (stop) return stop;
  if (methodsFor(relationship, withHolders(relationship, emptyHalves), rules, opening).length === 0)
    return relationship.isAcrossBorder && !relationship.isJoint ? 'border' : 'account';
  return obstacleFor(relationship, fund);
}

/** How long a savings plan is to last, while the customer makes up his mind. */
export interface EndDate {
  readonly isOpen: boolean;
  readonly day?: Day;
}

/** Something else than what holds so far. */
export const isNewEnd = ({ isOpen, day }: EndDate, lastDay?: Day): boolean =>
  isOpen ? lastDay !== undefined : day !== undefined && day !== lastDay;
