import { type BankAmount, type Decimal, isPositive, readDecimal } from '#base/money';

/** What a code or a company asks for. By zero, it leaves to the customer how much he pays. */
export function askedAmount(told: BankAmount): Decimal | undefined {
  const amount = readDecimal(told);
  return isPositive(amount) ? amount : undefined;
}
