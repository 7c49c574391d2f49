/** What the bank can do for a card, and what the customer asks of it. */
import { addDays, type Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { accountLabel, fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { canBeChosen, type Days, offerDays, pickDay } from '#legacy/runtime/pickers/calendar';
import { offerOptions, type Option } from '#legacy/runtime/pickers/options';
import type { Account } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { elementWithId } from '#legacy/toolkit/elements';
import { texts } from './texts';

/** The limit that a card has from the first of these days to the last. */
interface GrantedRaise {
  readonly creditLimit: string;
  readonly startDate: Day;
  readonly endDate: Day;
}

export interface CreditCard extends Account {
  readonly currency: string;
  /** Its limit at present. */
  readonly CreditLineAmount?: string;
  /** Holds already, or will. */
  readonly raise?: GrantedRaise;
}

export interface Offer extends FlowReply {
  readonly minCredit: string;
  readonly maxCredit: string;
  /** On which the higher limit can begin to hold. */
  readonly startDates: Days & { readonly earliest: Day };
  /** How long it can hold. */
  readonly maxDays: number;
  readonly reasons: readonly Option[];
  /** Where the terms stand, if not in these pages. */
  readonly tncUrl?: string;
  /** What this card requires. */
  readonly validationVal: {
    readonly startDateFlag: boolean;
    readonly endDateFlag: boolean;
    readonly reasonNeedFlag: boolean;
    readonly tncNeedFlag: boolean;
  };
}

/** What the customer asks for. */
export interface Raise extends Partial<GrantedRaise> {
  readonly reason?: string;
  readonly isTncAccepted?: boolean;
}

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
  const picker = (id: string, label: string, isNeeded: boolean) => ({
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
    return { earliest, latest: addDays(earliest, maxDays - 1) };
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
  { creditLimit, startDate, endDate, reason }: Raise,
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
