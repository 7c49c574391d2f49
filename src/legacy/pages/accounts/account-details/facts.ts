/** What the details say of an account besides its transactions. */
import type { Day } from '#base/days';
import { availableBalance, mainBalance } from '#base/account-balances';
import { accountKind, isDebt } from '#base/account-states';
import { type BankAmount, currencyDecimals, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { accountView } from '#legacy/runtime/profile/account-list';
import { currencyIn } from '#legacy/runtime/profile/profile';
import { transactionDay } from '#legacy/runtime/profile/transaction-list';
import type { AccountDetails } from './details';
import { texts } from './texts';

type Show = (details: AccountDetails) => string | undefined;

const currencyOf = ({ account }: AccountDetails): string => currencyIn(account);

export const amountIn = (details: AccountDetails, amount: string | undefined): string =>
  showMoney(amount, currencyOf(details));

/** For amounts below the balance, which names the currency. */
const bareAmountIn = (details: AccountDetails, amount: BankAmount): string =>
  showAmount(amount, KT.getMoneyFormat(), currencyDecimals(currencyOf(details)));

/** By its name, or in its usual place behind the balance. */
const availableIn = ({ account }: AccountDetails) =>
  availableBalance(account).amount ?? mainBalance({ balInfo: account.balInfo?.slice(1) }).amount;

const available: Show = (details) => bareAmountIn(details, availableIn(details));
const limit: Show = (details) => bareAmountIn(details, details.account.CreditLineAmount);
const day = (date: Day | undefined) => date && transactionDay(date);

/** Nobody needs to read the same amount twice. */
const otherThanBalance: Show = (details) =>
  availableIn(details) === mainBalance(details.account).amount ? undefined : available(details);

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
  BNPL: [[texts.available, available]],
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
  (rows[accountKind(details.account)] ?? [])
    .map(([label, show]) => ({ label, value: show(details) }))
    .filter(({ value }) => value);

export const holdingsOf = (details: AccountDetails) =>
  (details.objAccountDetails.holdings ?? []).map(({ name, quantity, worth }) => ({
    name,
    quantity: fillIn(texts.quantity, { quantity: showAmount(quantity, KT.getMoneyFormat()) }),
    worth: bareAmountIn(details, worth),
  }));

/** The balance, and what it is to the customer. Who has paid back more than he owed has it in his favour. */
export function balanceOf(details: AccountDetails) {
  const { account } = details;
  if (!isDebt(account)) return { meaning: texts.balance, ...accountView(account) };
  const { amount } = mainBalance(account);
  return {
    ...accountView(account),
    meaning: amount?.startsWith('-') ? texts.inYourFavour : texts.youOwe,
    balance: bareAmountIn(details, amount?.replace('-', '')),
  };
}
