/** Accounts from which the customer pays, or gets cash, by a QR code. */
import type { payingAccount } from '#bank/records/paying-account';
import type { Received } from '#bank/fields';
import { type Decimal, readDecimal } from '#base/money';
import { masked, spokenAccountNumber } from '#base/text';
import type { Having } from '#base/told';

export interface PayingAccount {
  readonly sourceAccountId: string;
  readonly productName: string;
  /** Masked. */
  readonly displaySourceAccountNumber: string;
  readonly sourceAccountCurrencyCode: string;
  /** Nothing where the bank doesn't say: it checks whether there is enough. */
  readonly availableBalance?: Decimal;
}

/** Nothing for an account of which the bank doesn't say in what money it is kept. */
export function payingAccountIn({
  sourceAccountId,
  productName = '',
  displaySourceAccountNumber,
  sourceAccountCurrencyCode,
  availableBalance,
}: Having<'sourceAccountId', Received<typeof payingAccount>>): readonly PayingAccount[] {
  if (!sourceAccountCurrencyCode) return [];
  return [
    {
      sourceAccountId,
      productName,
      displaySourceAccountNumber: masked(displaySourceAccountNumber),
      sourceAccountCurrencyCode,
      availableBalance: readDecimal(availableBalance),
    },
  ];
}

export const nameOf = ({ productName, displaySourceAccountNumber }: PayingAccount): string =>
  `${productName} ${displaySourceAccountNumber}`;

export const spokenNameOf = ({ productName, displaySourceAccountNumber }: PayingAccount): string =>
  `${productName} ${spokenAccountNumber(displaySourceAccountNumber)}`;
