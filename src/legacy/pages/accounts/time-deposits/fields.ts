/** What the customer is asked for, and what he can choose from. */
import type { StepReply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import { numberIn, foremost } from '#base/told';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { digitsOnly } from '#legacy/runtime/fields/allowed-characters';
import { clearText, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { accountOptions, offerAccounts, offerOptions, offerPayers } from '#legacy/runtime/pickers/options';
import { type Account, accountsOr } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import type { Fact } from '#legacy/runtime/steps/result';
import { fieldValue } from '#legacy/toolkit/elements';
import { cashAccounts } from '../shared/accounts';
import { asInstruction, asRate, type Facts, intervals, renewal } from './facts';
import { texts } from './texts';
import { commonTexts } from '#legacy/runtime/texts';

/** What the bank has on offer for the function that the customer has chosen. */
export interface Offer {
  readonly currency: string;
  readonly accounts: readonly Account[];
  /** Limits of the amount. */
  readonly least?: Decimal;
  readonly most?: Decimal;
  /** How long a deposit can last. The longest comes last. */
  readonly lengths: readonly Length[];
  /** What is certain already. */
  readonly facts?: Facts;
  /** Paragraphs, or where they stand. */
  readonly terms?: readonly string[];
  readonly termsUrl?: string;
}

interface Length {
  readonly months: number;
  readonly rate?: Decimal;
  /** The ways in which it can pay interest. */
  readonly interestPaid: readonly string[];
}

/** @param known the currency, for a bank that doesn't repeat it. */
export const offerIn = (
  known: string,
  {
    currency = known,
    srcAccList,
    least,
    most,
    offers = [],
    ...told
  }: StepReply<'otd/ktro_otd_setupOTD', 'btdVerifyDetails'>,
): Offer => ({
  ...told,
  currency,
  accounts: accountsOr(srcAccList, () => cashAccounts(currency)),
  least: readDecimal(least),
  most: readDecimal(most),
  lengths: offers.flatMap(({ months: length, rate, interestPaid = [] }) => {
    const months = numberIn(length);
    return months ? [{ months, rate: readDecimal(rate), interestPaid }] : [];
  }),
});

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

/** Where the bank names no ways to pay interest, it has one of its own. */
export const canBeAsked = (name: FieldName, { lengths }: Offer): boolean =>
  name !== 'interestPaid' || lengths.some(({ interestPaid }) => interestPaid.length > 0);

/** As the template "step-field" takes it. Of a withdrawal, the largest amount leaves something in the deposit. */
export function fieldView(name: FieldName, { currency, least, most, lengths }: Offer, isWithdrawal = false) {
  const view = { id: ids[name], label: labels[name] };
  // Where the bank lists no lengths, the customer says his, and hears whether it can be.
  if (name === 'months' && lengths.length === 0)
    return { ...view, help: texts.inMonths, input: { ...digitsOnly, maxlength: 3 } };
  if (name !== 'amount') return { ...view, isPicker: true };
  const help = (text: string, limit?: Decimal) =>
    limit && fillIn(text, { amount: showMoney(limit, currency) });
  return {
    ...view,
    isAmount: true,
    sign: currency,
    help: help(texts.atLeast, least) ?? help(isWithdrawal ? texts.restStays : texts.atMost, most),
    input: { 'data-min': least, 'data-max': most },
  };
}

/** What he has entered, in those fields that the step has. */
export const enteredChoices = () =>
  Object.fromEntries(
    Object.values(ids)
      .filter((id) => fieldWithId(id))
      .map((id) => [id, textIn(id)]),
  );

/** What he has entered, as he reads it, for a bank that doesn't say what would come of it. */
export const enteredFacts = (names: readonly FieldName[], currency: string): readonly Fact[] =>
  names.map((name) => ({ label: labels[name], value: enteredValue(name, currency) }));

function enteredValue(name: FieldName, currency: string): string | undefined {
  if (name === 'amount') return showMoney(amountIn(ids.amount), currency);
  if (name === 'months') return lengthLabel(textIn(ids.months));
  return fieldValue(ids[name]);
}

const lengthLabel = (months: string) =>
  Number(months) === 1 ? texts.oneMonth : fillIn(texts.months, { months });

export const passwordField = {
  id: 'otd-password',
  label: commonTexts.passwordToConfirm,
  canShow: true,
  input: { type: 'password', autocomplete: 'current-password', maxlength: 50, 'data-secret': 'pwd' },
};

/** Fills the lists of those fields that the step has. */
export function offerChoices({ accounts, lengths }: Offer): void {
  const chosen = foremost(accounts)?.accountId;
  offerPayers(ids.from, accounts, { chosen });
  offerAccounts(ids.into, accounts, { chosen });

  const partners = accountOptions(accounts);
  offerOptions(ids.atMaturity, {
    title: texts.whenItMatures,
    options: [
      { value: renewal, label: asInstruction(renewal) },
      ...partners.map(({ value, label: account }) => ({
        value: `${renewal}:${value}`,
        label: fillInName(texts.renewAndPay, { account }),
      })),
      ...partners.map(({ value, label }) => ({ value, label: asInstruction(label) })),
    ],
  });

  offerIntervals(lengths.at(-1)?.interestPaid);
  if (lengths.length === 0) return;
  offerOptions(ids.months, {
    title: texts.howLong,
    options: lengths.map(({ months, rate }) => ({
      value: String(months),
      label: lengthLabel(String(months)),
      amount: asRate(rate),
    })),
    take: (length) => offerIntervals(lengths.find(({ months }) => String(months) === length)?.interestPaid),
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
