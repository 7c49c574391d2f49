/** The limits of mobile payments: how the bank tells them, and what may be chosen. */
import Big from 'big.js';
import type { Decimal } from '#base/money';

/** Where the reply has the customer's own limit of each type. */
const customerFields = {
  MBLDL: 'customerBlikPointToPointTrfLmtAmt',
  MBLTX: 'customerBlikOneTimeTelTrfLmtAmt',
  ATMDL: 'customerBlikPaymentLimitAmount',
} as const;

export type BlikLimitType = keyof typeof customerFields;

/** What the bank allows everybody. */
interface BankLimit {
  readonly limitType: string;
  readonly minimumAmount: Decimal;
  readonly maximumAmount: Decimal;
}

export interface BlikInquiry {
  readonly assignedAccountNumber: string;
  readonly assignedAccountName: string;
  readonly bankLimitCheck: readonly BankLimit[];
  readonly customerLimitCheck: Readonly<Partial<Record<(typeof customerFields)[BlikLimitType], Decimal>>>;
}

export interface BlikLimit extends BankLimit {
  readonly limitType: BlikLimitType;
  readonly customerLimit?: Decimal;
}

/** In the order of the bank, which also has limits of other kinds. */
export const limitsIn = ({ bankLimitCheck, customerLimitCheck }: BlikInquiry): readonly BlikLimit[] =>
  bankLimitCheck.flatMap((limit) => {
    const { limitType } = limit;
    if (!isBlikLimitType(limitType)) return [];
    return [{ ...limit, limitType, customerLimit: customerLimitCheck[customerFields[limitType]] }];
  });

const isBlikLimitType = (type: string): type is BlikLimitType => Object.hasOwn(customerFields, type);

export const isAllowed = (amount: Decimal, { minimumAmount, maximumAmount }: BlikLimit): boolean =>
  new Big(amount).gte(minimumAmount) && new Big(amount).lte(maximumAmount);
