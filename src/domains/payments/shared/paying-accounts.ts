/** Accounts from which the customer pays, or gets cash, by a QR code. */
import type { payingAccount } from '#bank/records/paying-account';
import type { Received } from '#bank/fields';
import { type Decimal, readDecimal } from '#base/money';
import { spokenAccountNumber } from '#base/text';
import type { Having } from '#core/calls/reply';

export interface PayingAccount {
  readonly sourceAccountId: string;
  readonly productName: string;
  /** Masked. */
  readonly displaySourceAccountNumber: string;
  readonly sourceAccountCurrencyCode: string;
  readonly availableBalance: Decimal;
}

/** Nothing for an account of which the bank doesn't say what is in it: nobody could tell what it can pay. */
export function payingAccountIn({
  sourceAccountId,
  productName = '',
  displaySourceAccountNumber = '',
  sourceAccountCurrencyCode,
  availableBalance: told,
}: Having<'sourceAccountId', Received<typeof payingAccount>>): readonly PayingAccount[] {
  const availableBalance = readDecimal(told);
  if (!sourceAccountCurrencyCode || !availableBalance) return [];
  return [
    {
      sourceAccountId,
      productName,
      displaySourceAccountNumber,
      sourceAccountCurrencyCode,
      availableBalance,
    },
  ];
}

export const nameOf = ({ productName, displaySourceAccountNumber }: PayingAccount): string =>
  `${productName} ${displaySourceAccountNumber}`;

export const spokenNameOf = ({ productName, displaySourceAccountNumber }: PayingAccount): string =>
  `${productName} ${spokenAccountNumber(displaySourceAccountNumber)}`;
