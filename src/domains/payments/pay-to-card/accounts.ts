/** Who can be paid, and from where. Amounts are plain decimals. */
import type { Day } from '#base/days';
import { type Decimal, isMoreThan, isPositive, type Money } from '#base/money';
import { joined } from '#base/text';
import { type Heard, lookUp } from '#base/words';
import type { FunctionsEligible } from '#core/stores/global-config';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** A credit line may pay, up to what is left of it. */
    payToCardOV?: boolean;
    /** What is shown in the empty field for an amount. */
    payCardDefaultAmount?: string;
    /** Instead of paying a statement, customers can turn it into instalments: each of these says so. */
    enablePayToCardEPP?: boolean;
    enablePayToCardEPP_M10?: boolean;
    enablePayToCardEPP_M11_2019?: boolean;
  }
}

export interface SourceAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  /** It is with another bank, which says nothing of its balance. */
  readonly isDrawee: boolean;
  /** That bank's. */
  readonly bankName?: string;
  readonly availableBalance?: Decimal;
  readonly availableCredit?: Decimal;
  readonly isCreditLine: boolean;
}

export interface PayableCard {
  /** Its cloaked number, by which the rest of the app knows it. */
  readonly cardId: string;
  /** By which it is paid. */
  readonly accountId: string;
  readonly cardName: string;
  /** Masked. */
  readonly displayCardNumber: string;
  readonly currencyCode: string;
  /** Which figure the card shows. */
  readonly cardBalanceStatus?: Heard<'showStmtBalance' | 'showStmtRemainingBalance' | 'showCurrentBalance'>;
  /** The statement is another's. */
  readonly isSupplementary: boolean;
  readonly lastStatementBalance?: Decimal;
  readonly remainingStatementBalance?: Decimal;
  readonly outstandingBalance?: Decimal;
  readonly minimumDueAmount?: Decimal;
  readonly paymentDueDate?: Day;
  /** Who can pay it. */
  readonly personalSourceAccountIds: readonly string[];
  readonly draweeSourceAccountIds: readonly string[];
}

export const cardLabel = ({ cardName, displayCardNumber }: PayableCard): string =>
  joined(' ', cardName, displayCardNumber);

export const offersInstalments = (features: FunctionsEligible): boolean =>
  [
    features.enablePayToCardEPP,
    features.enablePayToCardEPP_M10,
    features.enablePayToCardEPP_M11_2019,
  ].includes(true);

/** The figure by which the customer knows what he owes, with the text that says which one it is. */
export const balanceOf = (card: PayableCard) =>
  lookUp(
    {
      showStmtBalance: { label: 'Lbl_StatementBalance_New', amount: card.lastStatementBalance },
      showStmtRemainingBalance: {
        label: 'Lbl_OutstandingBalance_New',
        amount: card.remainingStatementBalance,
      },
      showCurrentBalance: { label: 'Lbl_CurrentBalance_New', amount: card.outstandingBalance },
    } as const,
    card.cardBalanceStatus,
    undefined,
  );

/** Until its due date. Of a card whose statement is paid, nothing is due. */
export const owesStatement = ({ cardBalanceStatus }: PayableCard): boolean =>
  cardBalanceStatus !== 'showCurrentBalance';

export type AmountKind = 'stmt' | 'remaining' | 'current' | 'minimum';

/** What is offered to be paid, the most usual first. Nothing that isn't owed. */
export function amountsFor(card: PayableCard): readonly { kind: AmountKind; amount: Decimal }[] {
  const hasStatement = !card.isSupplementary;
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
    isOffered && isPositive(amount) ? [{ kind, amount }] : [],
  );
}

/** What an account can pay at most. Of another bank's nothing is known: that bank checks it. */
export function mostFrom(
  { isDrawee, isCreditLine, availableBalance, availableCredit }: SourceAccount,
  { payToCardOV }: FunctionsEligible,
): Decimal | undefined {
  if (isDrawee) return undefined;
  return payToCardOV && isCreditLine ? (availableCredit ?? availableBalance) : availableBalance;
}

/** Money for a card in another currency has to be exchanged first: the bank checks whether there is enough. */
export const exceeds = (payment: Money, source: SourceAccount, features: FunctionsEligible): boolean =>
  isMoreThan(payment, { amount: mostFrom(source, features), currency: source.currencyCode }) === true;

/** Of a credit line, what is left of it. */
export const availableIn = ({ availableBalance, availableCredit }: SourceAccount): Decimal | undefined =>
  availableBalance ?? availableCredit;

/** Characters in a field for an amount of so many: the signs between its thousands come on top. */
export const lengthWithThousands = (most: number): number => 1 + Math.ceil((most - 2) / 3 - 1) + most;
