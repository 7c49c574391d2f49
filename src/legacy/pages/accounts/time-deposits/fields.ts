/** What the customer is asked for, and what he can choose from. */
import type { StepReply } from '#bank/calls';
import { type BankAmount, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { clearText, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { accountOptions, offerAccounts, offerOptions } from '#legacy/runtime/pickers/options';
import { amountIn } from '#legacy/runtime/steps/amounts';
import type { Fact } from '#legacy/runtime/steps/result';
import { asInstruction, asRate, intervals, renewal } from './facts';
import { texts } from './texts';
import { commonTexts } from '#legacy/runtime/texts';

/** What the bank has on offer for the function that the customer has chosen. */
export type Offer = StepReply<'otd/ktro_otd_setupOTD', 'btdVerifyDetails'>;

const ids = {
  from: 'OTD-fromClick',
  into: 'selectedDestionationAccount',
  amount: 'OTD-amount-input',
  months: 'OTD-tenure-value',
  interestPaid: 'OTD-interestFreq-value',
  atMaturity: 'OTD-renew-value',
} as const;
export type FieldName = keyof typeof ids;

const labels: Readonly<Record<FieldName, string>> = {
  from: texts.from,
  into: texts.into,
  amount: texts.amount,
  months: texts.howLong,
  interestPaid: texts.interestPaid,
  atMaturity: texts.whenItMatures,
};

/** As the template "step-field" takes it. */
export function fieldView(name: FieldName, { currency = '', least, most }: Offer) {
  const view = { id: ids[name], label: labels[name] };
  if (name !== 'amount') return { ...view, isPicker: true };
  const help = (text: string, limit?: BankAmount) =>
    limit && fillIn(text, { amount: showMoney(limit, currency) });
  return {
    ...view,
    isAmount: true,
    sign: currency,
    help: help(texts.atLeast, least) ?? help(texts.atMost, most),
    input: { 'data-min': readDecimal(least), 'data-max': readDecimal(most) },
  };
}

/** What he has entered, in those fields that the step has. */
export const enteredChoices = () =>
  Object.fromEntries(
    Object.values(ids)
      .filter((id) => fieldWithId(id))
      .map((id) => [id, textIn(id)]),
  );

/** The same as he reads it, for a bank that doesn't say what would come of it. */
export const enteredFacts = (names: readonly FieldName[], currency: string): readonly Fact[] =>
  names.map((name) => ({
    label: labels[name],
    value: name === 'amount' ? showMoney(amountIn(ids.amount), currency) : fieldWithId(ids[name])?.value,
  }));

export const passwordField = {
  id: 'otd-password',
  label: commonTexts.passwordToConfirm,
  canShow: true,
  input: { type: 'password', autocomplete: 'current-password', maxlength: 50, 'data-secret': 'pwd' },
};

/** Fills the lists of those fields that the step has. */
export function offerChoices({ accounts = [], offers = [] }: Offer): void {
  const chosen = accounts[0]?.accountId;
  offerAccounts(ids.from, accounts, { chosen });
  offerAccounts(ids.into, accounts, { chosen });

  const partners = accountOptions(accounts);
  offerOptions(ids.atMaturity, {
    title: texts.whenItMatures,
    options: [
      { value: renewal, label: asInstruction(renewal) },
      ...partners.map(({ value, label: account }) => ({
        value: `${renewal}:${value}`,
        label: fillIn(texts.renewAndPay, { account }),
      })),
      ...partners.map(({ value, label }) => ({ value, label: asInstruction(label) })),
    ],
  });

  offerIntervals(offers.at(-1)?.interestPaid);
  offerOptions(ids.months, {
    title: texts.howLong,
    options: offers.map(({ months, rate }) => ({
      value: String(months),
      label: Number(months) === 1 ? texts.oneMonth : fillIn(texts.months, { months: String(months) }),
      amount: asRate(rate),
    })),
    take: (length) => offerIntervals(offers.find(({ months }) => String(months) === length)?.interestPaid),
  });
}

/** Keeps what the customer has chosen, where it is still on offer. */
function offerIntervals(ways: readonly string[] = []): void {
  const field = fieldWithId(ids.interestPaid);
  const before = field && clearText(field);
  offerOptions(ids.interestPaid, {
    title: texts.interestPaid,
    options: ways.map((value) => ({ value, label: intervals[value] ?? value })),
    chosen: ways.find((way) => way === before) ?? ways[0],
  });
}
