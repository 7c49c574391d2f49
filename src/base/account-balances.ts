/** What stands on an account or a card, in whatever way the bank tells it. */
import { isDebt, type Product } from './account-states';
import { type BankAmount, type Decimal, type Money, readDecimal } from './money';

interface ToldBalance {
  /** "AVAILABLE_BALANCE": what can be spent, of a card what its limit leaves. */
  readonly balanceId?: string;
  readonly balanceCurrency?: string;
  readonly balanceValue?: BankAmount;
  /** What some replies call `balanceValue`. */
  readonly balance?: BankAmount;
}

export interface Holding extends Product {
  readonly currency?: string;
  /** `mainBalance` and `availableBalance` read them. */
  readonly balInfo?: readonly ToldBalance[];
}

interface Balance extends Money {
  readonly amount: Decimal | undefined;
}

const isAvailable = ({ balanceId }: ToldBalance): boolean => balanceId === 'AVAILABLE_BALANCE';

/** What an account holds, or what is owed on a card: not what can be spent, unless an account tells nothing else. */
export function mainBalance(account: Holding = {}): Balance {
  const main = account.balInfo?.find((one) => !isAvailable(one));
  return main || isDebt(account) ? balanceIn(account, main) : availableBalance(account);
}

export const availableBalance = (account: Holding = {}): Balance =>
  balanceIn(account, account.balInfo?.find(isAvailable));

const balanceIn = (account: Holding, told: ToldBalance = {}): Balance => ({
  amount: readDecimal(told.balanceValue ?? told.balance),
  currency: told.balanceCurrency ?? currencyOf(account),
});

/** What the account is kept in, as its balances say. The phone hands on the bank's null where there are none. */
export const currencyOf = ({ balInfo, currency }: Holding = {}): string | undefined =>
  balInfo?.find(({ balanceCurrency }) => balanceCurrency)?.balanceCurrency ?? currency;
