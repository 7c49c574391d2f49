/** By the key of its name in the content: what is taken for an order. */
import { lookUp } from '#base/words';

const supportedMarketTransactionFee = {
  COMMISSION: 'Txt_FeeType_Commission',
  EXCHANGE_FEE: 'Txt_FeeType_Exchange',
  STAMP_DUTY: 'Txt_FeeType_StampDuty',
  SHANGHAI_HANDLING_FEE: 'Txt_FeeType_SGXTradingAccess',
  SECURITIES_MANAGEMENT_FEE: 'Txt_FeeType_SecuritiesMgt',
  INVESTOR_COMP_LEVY: 'Txt_FeeType_InvestorCompLevy',
} as const;

const other = 'Txt_FeeType_Other';

export type FeeNames = Readonly<
  Record<
    (typeof supportedMarketTransactionFee)[keyof typeof supportedMarketTransactionFee] | typeof other,
    string
  >
>;

export const feeName = (type: string, names: FeeNames): string =>
  names[lookUp(supportedMarketTransactionFee, type, other)];
