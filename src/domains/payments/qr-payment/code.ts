/** What the bank says of a scanned code, and how its payment is reckoned. Amounts are plain decimals. */
import Big from 'big.js';
import { type Decimal, showAmount, type Signs, type Written } from '#base/money';
import { proposed } from '#base/told';
import type { Heard } from '#base/words';
import type { Timed } from '#business/live-quote';
import type { PayingAccount } from '../shared/paying-accounts';

export interface SourceAccount extends PayingAccount {
  readonly accountGroup: string;
}

export interface Purpose {
  readonly pot_key: string;
  readonly pot_value: string;
}

export interface ScannedCode {
  readonly PayeeCurrencyCode: string;
  readonly proxyNickName: string;
  /** Missing where the customer says how much he pays. */
  readonly transactionAmount?: Decimal;
  readonly purposeOfTransfer: readonly Purpose[];
  readonly accountDetails: readonly SourceAccount[];
}

/** The one that the customer has typed. The bank reckons the other. */
export type AmountSide = 'SOURCE' | 'DESTINATION';

export interface Wish {
  readonly sourceAccountId: string;
  readonly amount: Decimal;
  readonly amountChangeField: AmountSide;
}

export interface Quote extends Timed {
  readonly quoteId?: string;
  readonly exchangeRate: Decimal;
  /** What one unit of the first buys of the other. */
  readonly forexConversionIndicator?: 'SOURCE_TO_DESTINATION' | 'DESTINATION_TO_SOURCE';
  readonly debitDetails: { readonly transactionDebitAmount: Decimal };
  readonly creditDetails: { readonly transactionCreditAmount: Decimal };
}

export interface Receipt {
  readonly transactionReferenceId?: string;
  readonly paymentStatusCode?: Heard<'SUCCESS' | 'RECEIVED' | 'TIMEOUT'>;
}

export interface Amounts {
  readonly sourceAmount: Decimal;
  readonly destinationAmount: Decimal;
  /** Where money is exchanged. */
  readonly quote?: Quote;
}

/** Cards can't pay. */
export const accountsFor = ({ accountDetails }: ScannedCode): readonly SourceAccount[] =>
  accountDetails.filter(({ accountGroup }) => accountGroup !== 'CREDIT_CARD');

/** Until he chooses: an account in the payee's money, else one in the market's own. */
export function usualAccount(code: ScannedCode, localCurrency: string): SourceAccount | undefined {
  const accounts = accountsFor(code);
  const isIn = (currency: string) => (account: SourceAccount) =>
    account.sourceAccountCurrencyCode === currency;
  return accounts.find(isIn(code.PayeeCurrencyCode)) ?? proposed(accounts, isIn(localCurrency));
}

export const exceeds = ({ sourceAmount }: Amounts, { availableBalance }: SourceAccount): boolean =>
  availableBalance !== undefined && new Big(sourceAmount).gt(availableBalance);

/** A rate in the market's notation. Its fraction is cut, never rounded: nobody gets more than the bank has said. */
const qrFxFormatter = (rate: Big, signs: Signs): Written => showAmount(rate.round(6, Big.roundDown), signs);

/**
 * What one unit of the account's money buys, whichever way the bank has quoted it: "1 HKD = 4.358974 THB". Screen
 * readers have a word between the two.
 */
export function totalFxValue(
  { exchangeRate, forexConversionIndicator, debitDetails, creditDetails }: Quote,
  { sourceAccountCurrencyCode }: SourceAccount,
  { PayeeCurrencyCode }: ScannedCode,
  signs: Signs,
  equals = '=',
): string {
  const rate = {
    SOURCE_TO_DESTINATION: () => new Big(exchangeRate),
    DESTINATION_TO_SOURCE: () => new Big(1).div(exchangeRate),
    // Where the bank doesn't say which way it is, the amounts do.
    '': () => new Big(creditDetails.transactionCreditAmount).div(debitDetails.transactionDebitAmount),
  }[forexConversionIndicator ?? '']();
  return `1 ${sourceAccountCurrencyCode} ${equals} ${qrFxFormatter(rate, signs)} ${PayeeCurrencyCode}`;
}

/** The bank takes none of these in a message. */
export const cleanMessage = (text: string): string =>
  text.replace(/[`"@!#$%^&*()_+\-=[\]{};':\\|<>/?~]/g, '');
