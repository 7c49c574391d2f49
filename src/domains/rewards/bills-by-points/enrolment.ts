/** The bills that the customer is about to add. */
import { type Merchant, type MerchantType, merchantTypes, type PointsCard } from './merchants';

interface Selected {
  readonly merchant: Merchant;
  readonly accountNumber: string;
  readonly selected: boolean;
}

export interface Enrolling {
  readonly cards?: readonly PointsCard[];
  readonly card?: PointsCard;
  readonly merchants?: readonly Merchant[];
  readonly selected: readonly Selected[];
  /** The bill that is being added. */
  readonly currMerchantType?: MerchantType;
  readonly merchant?: Merchant;
  readonly accountNumber: string;
}

/**
 * Of the type that is being added, and those of which nobody knows the type. One that he has added already stays: he may
 * have mistyped its account.
 */
export const merchantsToAdd = ({ merchants = [], currMerchantType }: Enrolling) =>
  merchants.filter(({ merchantType = currMerchantType }) => merchantType === currMerchantType);

/** In the order of the page, where those without a type come last. */
export const groups: readonly (MerchantType | undefined)[] = [...merchantTypes, undefined];

/** What was typed for another merchant is no account number of this one. */
export const withMerchant = (
  { merchant: before, accountNumber }: Enrolling,
  merchant: Merchant,
): Pick<Enrolling, 'merchant' | 'accountNumber'> => ({
  merchant,
  accountNumber: !before || before === merchant ? accountNumber : '',
});

/** Each merchant takes one account number, and has one. */
export const isTaken = ({ merchant, selected }: Pick<Enrolling, 'merchant' | 'selected'>): boolean =>
  selected.some((one) => one.merchant === merchant && one.selected);

/** Where the bank doesn't say how many digits it has, an account number may have letters, too. */
export function isWhole({ merchant, accountNumber, selected }: Enrolling): boolean {
  if (!merchant || isTaken({ merchant, selected })) return false;
  const { accountDigits } = merchant;
  return accountDigits === undefined
    ? accountNumber.trim() !== ''
    : /^\d+$/.test(accountNumber) && accountNumber.length === accountDigits;
}

/** In the order in which the page shows them. Only the number of a bill that is not ticked gives way to another. */
export function withAccount({ merchant, accountNumber, selected }: Enrolling): readonly Selected[] {
  if (!merchant || isTaken({ merchant, selected })) return selected;
  const others = selected.filter((one) => one.merchant !== merchant);
  const all = [...others, { merchant, accountNumber: accountNumber.trim(), selected: true }];
  return groups.flatMap((type) => all.filter((one) => one.merchant.merchantType === type));
}

export const toEnrol = ({ selected }: Enrolling) => selected.filter((one) => one.selected);
