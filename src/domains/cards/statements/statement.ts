/** What a statement means for its card's holder. */
import Big from 'big.js';
import { isPositive } from '#base/money';
import { type Card, currencyShown, isConvertible, type Statement } from '#business/cards/records';
import type { FunctionsEligible } from '#core/stores/global-config';
import type { CustomerValues } from '#core/stores/values';
import type { EStatement } from '#domains/accounts/statements/public';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    TWCOToggle?: boolean;
    /** Statements can't be paid in instalments, except where the dashboard has a drawer. */
    disableStmtEpp?: boolean;
    /** Cards are paid in the legacy pages, */
    isKTPayToCard?: boolean;
    /** or not in the app at all. */
    enablePayToCard?: boolean;
  }
}

/** One of a card, with all that its page tells of it. */
export interface CardStatement {
  readonly cardId: string;
  readonly paper: EStatement;
  /** Missing where the bank has kept the document only. */
  readonly summary?: Statement;
  /** Only the latest one can be. */
  readonly canConvert: boolean;
  /** The customer can pay the card here. */
  readonly canPay: boolean;
}

/** Whether something has been paid or credited since the statement was issued. */
export const cardBalanceStatus = (
  { statementBalance, outstandingBalance }: Statement,
  { TWCOToggle }: FunctionsEligible,
) =>
  outstandingBalance && !(statementBalance && new Big(outstandingBalance).eq(statementBalance)) && !TWCOToggle
    ? 'showStmtRemainingBalance'
    : 'showStmtBalance';

/** By payments and credits: what is paid in instalments is still owed. */
export const isPaidInFull = ({
  statementBalance: balance,
  paymentAndCreditReceived: received,
  outstandingBalance,
}: Statement): boolean =>
  isPositive(balance) && Number(outstandingBalance) === 0 && Number(received) >= Number(balance);

/** What stands beside the outstanding amount: something is late, or still to pay. */
export const dueMark = ({ isOverdue, outstandingBalance }: Statement) =>
  isOverdue ? 'late' : isPositive(outstandingBalance) ? 'due' : undefined;

export const isConverted = ({ eligibleForEqualPaymentPlans: [terms] }: Statement): boolean =>
  terms?.eligibleForEqualPaymentPlan === 'KT_CONVERTED';

/** Only what is owed in the card's own currency can be converted. */
export const offersConversion = (
  card: Card,
  statement: Statement,
  { disableStmtEpp, dashboard2 }: FunctionsEligible,
): boolean => (!disableStmtEpp || dashboard2 === false) && !currencyShown(card) && isConvertible(statement);

/** What the card earns. */
const rewards = {
  MILES: { icon: 'plane', label: 'Lbl_Miles' },
  POINTS: { icon: 'star', label: 'Lbl_Rewards' },
  SMRT_DOLLARS: { icon: 'train', label: 'Lbl_SmrtDollars' },
  CASH: { icon: 'cash', label: 'Lbl_Cash' },
} as const;

export const rewardsOf = ({ rewardPointsUnit: unit }: Statement) =>
  Object.hasOwn(rewards, unit) ? rewards[unit as keyof typeof rewards] : rewards.POINTS;

/** Only for a card that can be paid to. The app pays what is owed in the card's own currency. */
export const offersPayment = (
  card: Card,
  { isKTPayToCard, enablePayToCard }: FunctionsEligible,
  payable: CustomerValues['CardPaymentDestAccounts'] = [],
): boolean =>
  isKTPayToCard !== true &&
  enablePayToCard !== false &&
  !currencyShown(card) &&
  payable.some(({ cardId }) => cardId === card.encodedCardNumber);

/** The months that can be asked for, "2026-12". */
export const monthsOf = (today: string) => {
  const [year = '', month = ''] = today.split('-');
  return { first: `${Number(year) - 6}-${month}`, last: `${year}-${month}` };
};
