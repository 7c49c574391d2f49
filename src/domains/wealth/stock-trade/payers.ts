/** What stands in place of an account that pays for an order, on screens and pages alike. */
import type { BrokerageAccount, BrokerageSettlementAccount } from '../shared/stock-records';
import type { Texts } from './texts';

interface Chosen {
  readonly account?: BrokerageAccount | undefined;
  readonly settlementAccount?: BrokerageSettlementAccount | undefined;
}

/** Nothing where one is chosen. */
export function whyNoPayer({ account, settlementAccount }: Chosen, words: Texts['accounts']): string {
  if (!account || settlementAccount) return '';
  return account.settlementAccounts ? words.Txt_NoSettlementAccount : words.Err_SettlementAccounts;
}
