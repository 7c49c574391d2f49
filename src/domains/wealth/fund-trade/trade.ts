/** The rules for orders that are made on pages, beyond those of all purchases of funds. */
import type { Day } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import type {
  FundAccount,
  FundAccountKind,
  FundInvestor,
  PricedFund,
  SettlementAccount,
} from '../shared/fund-records';
import {
  accountsOf,
  missingAccounts,
  type Obstacle,
  obstacleFor,
  type Stop,
  stopFor,
} from '../shared/fund-accounts';
import type { FundDraft } from '../shared/fund-draft';
import { amountError, payerOf } from '../shared/fund-purchase';
import type { FundRules } from '../shared/fund-rules';
import { type Half, halvesOf, type Method } from '../shared/investment-methods';

/** One half of an order, as far as the customer has come with it. */
interface HalfOrder {
  readonly typed?: string;
  /** What is typed, while the fund takes so much. */
  readonly amount?: Decimal;
  /** What is still being typed isn't wrong yet. */
  readonly hasLeft?: boolean;
  /** Without his choice, the account that suits best. */
  readonly payer?: SettlementAccount;
}

export interface Trade {
  readonly fund?: PricedFund;
  readonly relationship?: FundInvestor;
  readonly account?: FundAccount;
  /** For savings plans. */
  readonly planAccount?: FundAccount;
  /** Those that can pay for each half. */
  readonly payers: Readonly<Record<Half, readonly SettlementAccount[]>>;
  readonly once: HalfOrder;
  readonly monthly: HalfOrder;
  readonly firstDay: Day;
  /** Without it, until he stops it. */
  readonly lastDay?: Day;
  readonly usesOffer: boolean;
}

/** Until the bank has said who can pay for just these people and accounts. */
export const noPayers: Trade['payers'] = { once: [], monthly: [] };

/** What he has chosen counts as long as it can pay: for somebody else's order, others can. */
export function payerFor({ fund, payers, ...trade }: Trade, half: Half): SettlementAccount | undefined {
  const { payer, amount = '0' as Decimal } = trade[half];
  const chosen = payers[half].find(({ accountId }) => accountId === payer?.accountId);
  return chosen ?? (fund && payerOf(payers[half], fund, amount));
}

export const draftOf = (trade: Trade): FundDraft => ({
  fund: trade.fund,
  relationship: trade.relationship,
  account: trade.account,
  planAccount: trade.planAccount,
  transactionAmount: trade.once.amount,
  settlementAccount: payerFor(trade, 'once'),
  regularSavingsPlanAmount: trade.monthly.amount,
  rspSettlementAccount: payerFor(trade, 'monthly'),
  monthlyStartDate: trade.firstDay,
  monthlyEndDate: trade.lastDay,
  promoStatusFlag: trade.usesOffer,
});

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
  accounts: Pick<Trade, 'account' | 'planAccount'>,
  { isRspAcctSupported = false, individualRspTxnSupported = false }: FundRules,
  opening: OpeningRules,
): readonly Method[] {
  const { canOrder, accounts: held } = relationship;
  // Who has accounts, and wants none of them, doesn't order what they are for.
  const once = canOrder.once && (accounts.account !== undefined || held.once.length === 0);
  const monthly =
    canOrder.monthly &&
    isRspAcctSupported &&
    (accounts.planAccount !== undefined || held.monthly.length === 0);
  const sold = { once, monthly: monthly && individualRspTxnSupported, both: once && monthly };
  const some = '1' as Decimal;
  return (['once', 'monthly', 'both'] as const).filter((method) => {
    const halves = halvesOf(method);
    const missing = missingAccounts({
      relationship,
      ...accounts,
      transactionAmount: halves.includes('once') ? some : undefined,
      regularSavingsPlanAmount: halves.includes('monthly') ? some : undefined,
      promoStatusFlag: false,
    });
    return sold[method] && (!missing || canOpen(relationship, missing, opening));
  });
}

/** Why these people can't buy the fund yet. "account" and "border": they lack one, and can't open it here. */
export type Barrier = Obstacle | Stop | 'account' | 'border';

/** What the customer can't put right here. */
export const isHardStop = (barrier: Barrier): boolean =>
  ['visibility', 'locked', 'kind', 'account', 'border'].includes(barrier);

export function barrierFor(
  relationship: FundInvestor,
  fund: PricedFund | undefined,
  rules: FundRules,
  opening: OpeningRules,
): Barrier | undefined {
  const stop = stopFor(relationship, fund, rules);
  if (stop) return stop;
  if (methodsFor(relationship, accountsOf(relationship), rules, opening).length === 0)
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
