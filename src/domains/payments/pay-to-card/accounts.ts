/** Who can be paid, and from where. Amounts are plain decimals. */
import Big from 'big.js';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { FunctionsEligible } from '#core/stores/global-config';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** A credit line may pay, up to what is left of it. */
    payToCardOV?: boolean;
    /** What is shown in the empty field for an amount. */
    payCardDefaultAmount?: string;
    enablePayToCardEPP?: boolean;
  }
}

export interface SourceAccount {
  readonly accountId: string;
  readonly accountNickName: string;
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  /** It is with another bank, which says nothing of its balance. */
  readonly isDrawee?: boolean;
  readonly bankDetails?: { readonly bankName: string };
  readonly availableBalance?: Decimal;
  readonly availableCredit?: Decimal;
  /** "LOANS" with "OV": a credit line. */
  readonly accountGroup?: string;
  readonly subAccountGroup?: string;
}

interface SourceId {
  readonly accountId: string;
}

export interface PayableCard {
  /** Its cloaked number. */
  readonly cardId: string;
  readonly cardName: string;
  readonly displayCardNumber: string;
  readonly currencyCode: string;
  /** Which figure the card shows. */
  readonly cardBalanceStatus: 'showStmtBalance' | 'showStmtRemainingBalance' | 'showCurrentBalance';
  /** "S": a supplementary card, whose statement is another's. */
  readonly primarySupplementaryIndicator?: string;
  readonly lastStatementBalance?: Decimal;
  readonly remainingStatementBalance?: Decimal;
  readonly outstandingBalance?: Decimal;
  readonly minimumDueAmount?: Decimal;
  readonly paymentDueDate?: Day;
  readonly personalSourceAccountIds: readonly SourceId[];
  readonly draweeSourceAccountIds: readonly SourceId[];
}

export interface Eligibility {
  readonly cardDetails?: readonly (Omit<PayableCard, 'cardId'> & SourceId)[];
  readonly personalSourceAccounts?: readonly SourceAccount[];
  readonly draweeSourceAccounts?: readonly SourceAccount[];
}

const isPositive = (amount?: Decimal) => amount !== undefined && new Big(amount).gt(0);

/** The figure by which the customer knows what he owes. */
export const balanceShown = (card: PayableCard): Decimal | undefined =>
  ({
    showStmtBalance: card.lastStatementBalance,
    showStmtRemainingBalance: card.remainingStatementBalance,
    showCurrentBalance: card.outstandingBalance,
  })[card.cardBalanceStatus];

/** The text that says which figure that is. */
export const balanceLabels = {
  showStmtBalance: 'Lbl_StatementBalance_New',
  showStmtRemainingBalance: 'Lbl_OutstandingBalance_New',
  showCurrentBalance: 'Lbl_CurrentBalance_New',
} as const satisfies Record<PayableCard['cardBalanceStatus'], string>;

/** Until its due date. Of a card whose statement is paid, nothing is due. */
export const owesStatement = ({ cardBalanceStatus }: PayableCard): boolean =>
  cardBalanceStatus !== 'showCurrentBalance';

export type AmountKind = 'stmt' | 'remaining' | 'current' | 'minimum';

/** What is offered to be paid, the most usual first. Nothing that isn't owed. */
export function amountsFor(card: PayableCard): readonly { kind: AmountKind; amount: Decimal }[] {
  const hasStatement = card.primarySupplementaryIndicator !== 'S';
  const offered: readonly (readonly [AmountKind, boolean, Decimal | undefined])[] = [
    ['stmt', hasStatement && card.cardBalanceStatus === 'showStmtBalance', card.lastStatementBalance],
    [
      'remaining',
      hasStatement && card.cardBalanceStatus === 'showStmtRemainingBalance',
      card.remainingStatementBalance,
    ],
    ['current', true, card.outstandingBalance],
    ['minimum', true, card.minimumDueAmount],
  ];
  return offered.flatMap(([kind, isOffered, amount]) =>
    isOffered && amount && isPositive(amount) ? [{ kind, amount }] : [],
  );
}

/** Another bank's account is not checked: that bank does it. */
export function exceeds(
  amount: Decimal,
  { isDrawee, availableBalance, availableCredit, accountGroup, subAccountGroup }: SourceAccount,
  { payToCardOV }: FunctionsEligible,
): boolean {
  if (isDrawee) return false;
  const isCreditLine = accountGroup === 'LOANS' && subAccountGroup === 'OV';
  const most = payToCardOV && isCreditLine ? (availableCredit ?? availableBalance) : availableBalance;
  return most !== undefined && new Big(amount).gt(most);
}

/** Of a credit line, what is left of it. */
export const availableIn = ({ availableBalance, availableCredit }: SourceAccount): Decimal | undefined =>
  availableBalance ?? availableCredit;

/** Characters in a field for an amount of so many: the signs between its thousands come on top. */
export const lengthWithThousands = (most: number): number => 1 + Math.ceil((most - 2) / 3 - 1) + most;

export const isPayable = (amount: Decimal | undefined): amount is Decimal => isPositive(amount);
