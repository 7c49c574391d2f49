/** What the bank can do for a card, and what the customer asks of it. */
import type { EntryOf, StepFields, StepReply } from '#bank/calls';
import { addDays, type Day, today } from '#base/days';
import { type BankAmount, readDecimal } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { canBeChosen, type Days, offerDays, pickDay } from '#legacy/runtime/pickers/calendar';
import { offerOptions, type Option } from '#legacy/runtime/pickers/options';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { elementWithId } from '#legacy/toolkit/elements';
import { texts } from './texts';

export type CreditCard = EntryOf<StepReply<'TCLI/ktro_tcli_cards', ''>['cards']>;

export interface Offer {
  readonly minCredit?: string;
  readonly maxCredit?: string;
  /** On which the higher limit can begin to hold. */
  readonly startDates: Days & { readonly earliest: Day };
  /** How long it can hold. Without it nobody minds. */
  readonly maxDays?: number;
  readonly reasons: readonly Option[];
  /** Where the terms stand, if not in these pages. */
  readonly tncUrl?: string;
  /** What this card requires. */
  readonly validationVal: NonNullable<Told['validationVal']>;
}

type Told = StepReply<'TCLI/ktro_tcli_maxCredit', 'selectedCard'>;

export const offerIn = ({
  minCredit,
  maxCredit,
  startDates,
  maxDays,
  reasons = [],
  ...told
}: Told): Offer => ({
  minCredit: readDecimal(minCredit),
  maxCredit: readDecimal(maxCredit),
  startDates: { earliest: startDates?.earliest ?? today(), latest: startDates?.latest },
  maxDays: Number(maxDays) || undefined,
  reasons: reasons.flatMap(({ value, label = '' }) => (value ? [{ value, label }] : [])),
  tncUrl: told.tncUrl,
  validationVal: told.validationVal ?? {},
});

/** What the customer asks for. */
export type Raise = Omit<StepFields<'TCLI/ktro_tcli_confirmation', 'confirm'>, 'card-index'>;

/** For the list of cards. */
export const limitNote = ({ CreditLineAmount, currency, raise }: CreditCard): string =>
  raise
    ? fillIn(texts.raisedLimit, {
        amount: showMoney(raise.creditLimit, currency),
        first: dayLabel(raise.startDate),
        last: dayLabel(raise.endDate),
      })
    : fillIn(texts.presentLimit, { amount: showMoney(CreditLineAmount, currency) });

const fieldIds = {
  creditLimit: 'tcliPreferredCreditLimitValue',
  startDate: 'tcliStartDate',
  endDate: 'tcliEndDate',
  reason: 'tcliReason',
} as const;
const consentId = 'tcliTnc';

/** For the template "input". */
export function inputView(
  { accountName, currency, CreditLineAmount }: CreditCard,
  { minCredit, maxCredit, tncUrl, validationVal }: Offer,
) {
  const { startDateFlag, endDateFlag, reasonNeedFlag, tncNeedFlag } = validationVal;
  const picker = (id: string, label: string, isNeeded = false) => ({
    ...{ id, label, isPicker: true, isOptional: !isNeeded },
    help: isNeeded ? undefined : texts.mayStayEmpty,
  });
  const amount = {
    id: fieldIds.creditLimit,
    label: texts.newLimit,
    isAmount: true,
    sign: currency,
    help: fillIn(texts.between, {
      least: showMoney(minCredit, currency),
      most: showMoney(maxCredit, currency),
    }),
    input: { 'data-min': minCredit, 'data-max': maxCredit },
  };
  return {
    card: accountName,
    limit: showMoney(CreditLineAmount, currency),
    fields: [
      amount,
      picker(fieldIds.startDate, texts.firstDay, startDateFlag),
      picker(fieldIds.endDate, texts.lastDay, endDateFlag),
      picker(fieldIds.reason, texts.reason, reasonNeedFlag),
    ],
    consent: tncNeedFlag ? consentId : undefined,
    tncUrl,
  };
}

/** Once the fields are drawn. */
export function offerChoices({ startDates, maxDays, reasons }: Offer): void {
  const endDates = (): Days => {
    const earliest = valueIn('startDate') || startDates.earliest;
    return { earliest, latest: maxDays ? addDays(earliest, maxDays - 1) : undefined };
  };
  offerDays(fieldIds.startDate, {
    title: texts.firstDay,
    days: () => startDates,
    take: () => canBeChosen(valueIn('endDate'), endDates()) || pickDay(fieldIds.endDate),
  });
  offerDays(fieldIds.endDate, { title: texts.lastDay, days: endDates });
  offerOptions(fieldIds.reason, { title: texts.reason, options: reasons });
}

function valueIn(name: keyof typeof fieldIds): string {
  const field = fieldWithId(fieldIds[name]);
  return field ? clearText(field) : '';
}

export const enteredRaise = (): Raise => ({
  creditLimit: amountIn(fieldIds.creditLimit),
  startDate: valueIn('startDate'),
  endDate: valueIn('endDate'),
  reason: valueIn('reason'),
  isTncAccepted: elementWithId(consentId, HTMLInputElement)?.checked,
});

export function factsOf(
  card: CreditCard,
  {
    creditLimit,
    startDate,
    endDate,
    reason,
  }: Omit<Raise, 'creditLimit'> & { readonly creditLimit?: BankAmount },
  reasons: readonly Option[] = [],
) {
  return [
    { label: texts.card, value: accountLabel(card) },
    { label: texts.newLimit, value: showMoney(creditLimit, card.currency) },
    { label: texts.firstDay, value: startDate && dayLabel(startDate) },
    { label: texts.lastDay, value: endDate && dayLabel(endDate) },
    { label: texts.reason, value: reasons.find(({ value }) => value === reason)?.label },
  ];
}
