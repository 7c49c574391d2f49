/** How replies name the accounts that pay for securities, and get the proceeds. */
import type { Decimal } from '#base/money';
import type { FundAccount, LinkableAccount, SettlementAccount } from '#domains/wealth/shared/fund-records';
import type { Call } from './answer';
import { decimalText } from './books/amounts';
import { payingAccounts } from './books/cash-accounts';
import type { Account } from './books/records';
import { masked } from './profile';

export const heldIn = (account: Account): FundAccount => ({
  accountId: account.id,
  accountName: account.name,
  displayAccountNumber: masked(account),
});

export const settlementView = ({ customer: { books } }: Call, account: Account): SettlementAccount => ({
  ...heldIn(account),
  currencyCode: account.currency,
  availableBalance: decimalText(books.available(account), account.currency) as Decimal,
});

/** From where a new investment account can be paid. */
export const linkable = (call: Call): readonly LinkableAccount[] =>
  payingAccounts(call).map((account) => ({
    ...settlementView(call, account),
    productCode: account.kind === 'savings' ? 'HYSA' : 'CURRENT',
  }));
