/** What the details say of an account besides its transactions. */
import type { Day } from '#base/days';
import { currencyDecimals, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { transactionDay } from '#legacy/runtime/profile/transaction-list';
import type { AccountDetails } from './details';
import { texts } from './texts';

type Show = (details: AccountDetails) => string | undefined;

export function amountIn({ account }: AccountDetails, amount: string | undefined): string {
  const currency = account.balInfo?.[0]?.balanceCurrency ?? '';
  return `${showAmount(amount, KT.getMoneyFormat(), currencyDecimals(currency))} ${currency}`;
}

const available: Show = (details) => amountIn(details, details.account.balInfo?.[1]?.balanceValue);
const limit: Show = (details) => amountIn(details, details.account.CreditLineAmount);
const day = (date: Day | undefined) => date && transactionDay(date);

/** Nobody needs to read the same amount twice. */
const otherThanBalance: Show = (details) => {
  const [balance, other] = details.account.balInfo ?? [];
  return balance?.balanceValue === other?.balanceValue ? undefined : available(details);
};

const ofCredit = [
  [texts.available, available],
  [texts.creditLimit, limit],
] as const;

/** By the kind of the account. What the bank leaves out is not shown. */
const rows: Readonly<Record<string, readonly (readonly [label: string, show: Show])[]>> = {
  CHECKING: [[texts.available, otherThanBalance]],
  SAVINGS: [[texts.available, otherThanBalance]],
  CREDIT_CARD: ofCredit,
  CREDIT_LINE: ofCredit,
  TIME_DEPOSIT: [
    [
      texts.interestRate,
      ({ objAccountDetails: { interestRate } }) =>
        interestRate && fillIn(texts.percentAYear, { rate: showAmount(interestRate, KT.getMoneyFormat()) }),
    ],
    [texts.matures, ({ objAccountDetails: { maturityDate } }) => day(maturityDate)],
  ],
};

export const factsOf = (details: AccountDetails) =>
  (rows[details.account.productType ?? ''] ?? [])
    .map(([label, show]) => ({ label, value: show(details) }))
    .filter(({ value }) => value);

export const holdingsOf = (details: AccountDetails) =>
  (details.objAccountDetails.holdings ?? []).map(({ name, quantity, worth }) => ({
    label: fillIn(texts.holding, { name, quantity: showAmount(quantity, KT.getMoneyFormat()) }),
    value: amountIn(details, worth),
  }));

/** What the balance is of those who owe it. */
export const isOwed = ({ account }: AccountDetails): boolean =>
  ['CREDIT_CARD', 'CREDIT_LINE', 'LOAN'].includes(account.productType ?? '');
