/** What an order for shares says of itself, line by line, and what is taken for it. */
import type { BankAmount } from '#base/money';
import { lookUp } from '#base/words';
import type { StockFee } from './stock-records';

export interface Fact {
  readonly title: string;
  readonly value: string;
}

export type Money = (currency: string, amount: BankAmount) => string;

/** Nothing where there is nothing to say. */
export const fact = (title: string, value: string | undefined): readonly Fact[] =>
  value ? [{ title, value }] : [];

export const amountFact = (
  title: string,
  currency: string,
  amount: BankAmount,
  money: Money,
): readonly Fact[] => fact(title, amount ? money(currency, amount) : undefined);

/** By the key of its name in the content. */
const supportedMarketTransactionFee = {
  COMMISSION: 'Txt_FeeType_Commission',
  EXCHANGE_FEE: 'Txt_FeeType_Exchange',
  STAMP_DUTY: 'Txt_FeeType_StampDuty',
  SHANGHAI_HANDLING_FEE: 'Txt_FeeType_SGXTradingAccess',
  SECURITIES_MANAGEMENT_FEE: 'Txt_FeeType_SecuritiesMgt',
  INVESTOR_COMP_LEVY: 'Txt_FeeType_InvestorCompLevy',
} as const;

const other = 'Txt_FeeType_Other';

type FeeNames = Readonly<
  Record<
    (typeof supportedMarketTransactionFee)[keyof typeof supportedMarketTransactionFee] | typeof other,
    string
  >
>;

/** What the bank, the exchange and the state take for it. */
export const feeFacts = (fees: readonly StockFee[], names: FeeNames, money: Money): readonly Fact[] =>
  fees.flatMap(({ securityBrokerageFeeType: type, feeAmount, feeCurrencyCode }) =>
    amountFact(names[lookUp(supportedMarketTransactionFee, type, other)], feeCurrencyCode, feeAmount, money),
  );
