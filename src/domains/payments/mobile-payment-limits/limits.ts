/** The limits of mobile payments: how the bank tells them, and what may be chosen. */
import Big from 'big.js';
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { lookUp } from '#base/words';
import { listed } from '#core/calls/reply';

/** Where the reply has the customer's own limit of each type. */
const customerFields = {
  MBLDL: 'customerBlikPointToPointTrfLmtAmt',
  MBLTX: 'customerBlikOneTimeTelTrfLmtAmt',
  ATMDL: 'customerBlikPaymentLimitAmount',
} as const;

type BlikLimitType = keyof typeof customerFields;

export interface BlikLimit {
  readonly limitType: BlikLimitType;
  /** What the bank allows everybody, as far as it says. */
  readonly minimumAmount?: Decimal;
  readonly maximumAmount?: Decimal;
  readonly customerLimit?: Decimal;
}

/** In the order of the bank, which also has limits of other kinds. Of two for the same, the later one holds. */
export function limitsIn({
  bankLimitCheck,
  customerLimitCheck = {},
}: Reply<'BlikLimit/inquiry'>): readonly BlikLimit[] {
  const limits = new Map<string, BlikLimit>();
  for (const { limitType, minimumAmount, maximumAmount } of listed('limitType', bankLimitCheck)) {
    const field = lookUp(customerFields, limitType, undefined);
    if (!field) continue;
    limits.set(limitType, {
      limitType: limitType as BlikLimitType,
      minimumAmount: readDecimal(minimumAmount),
      maximumAmount: readDecimal(maximumAmount),
      customerLimit: readDecimal(customerLimitCheck[field]),
    });
  }
  return [...limits.values()];
}

export const isAllowed = (
  amount: Decimal,
  { minimumAmount = amount, maximumAmount = amount }: Pick<BlikLimit, 'minimumAmount' | 'maximumAmount'>,
): boolean => new Big(amount).gte(minimumAmount) && new Big(amount).lte(maximumAmount);
