/** What the bank can do for a card, and what the customer asks of it. */
import type { StepFields, StepReply } from '#bank/calls';
import { addDays, type Day, readDay, today } from '#base/days';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { isSet, numberIn, listedIfTold } from '#base/told';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { textIn } from '#legacy/runtime/fields/field';
import { canBeChosen, type Days, offerDays, pickDay } from '#legacy/runtime/pickers/calendar';
import { offerOptions, type Option } from '#legacy/runtime/pickers/options';
import { type Account, accountIn, currencyIn } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { elementWithId } from '#legacy/toolkit/elements';
import { texts } from './texts';

/**
 * The raise is set only where the reply has one for the card, and limitNote then shows its limit
 * and days in place of the present limit.
 */
export interface CreditCard extends Account {
  readonly currency?: string;
  readonly limit?: Decimal;
  /** The limit that it has from the first of these days to the last. */
  readonly raise?: { readonly limit?: Decimal; readonly first?: Day; readonly last?: Day };
}

/** The bank knows each by its place. */
export const cardsIn = ({ cards = [] }: StepReply<'TCLI/ktro_tcli_cards', ''>): readonly CreditCard[] =>
  cards.map(({ CreditLineAmount, raise, ...card }) => ({
    ...accountIn(card),
    currency: card.currency ?? currencyIn(accountIn(card)),
    limit: readDecimal(CreditLineAmount),
    raise: raise && { limit: readDecimal(raise.creditLimit), first: raise.startDate, last: raise.endDate },
  }));

export interface Offer {
  readonly least?: Decimal;
  readonly most?: Decimal;
  /** On which the higher limit can begin to hold. */
  readonly startDates: Days & { readonly earliest: Day };
  /** How long it can hold. Without it nobody minds. */
  readonly maxDays?: number;
  /** Nothing where the bank doesn't tell them. */
  readonly reasons?: readonly Option[];
  /** Where the terms stand, if not in these pages. */
  readonly termsUrl?: string;
  /** What the customer can't leave out for this card. */
  readonly needs: Readonly<Partial<Record<'startDate' | 'endDate' | 'reason' | 'terms', boolean>>>;
}

/**
 * Settles the gaps of the reply once, so that the form needn't: without a readable earliest day
 * the first day can be today, and a maxDays of 0 becomes undefined, which means no bound.
 */
export function offerIn(told: StepReply<'TCLI/ktro_tcli_maxCredit', 'selectedCard'>): Offer {
  const { startDates = {}, validationVal: needs = {} } = told;
  // A reason without a label goes by its value. If the list is undefined or empty, needs.reason
  // below is false even where the flag is set, as the form would otherwise wait for a choice that
  // can't be made.
  const reasons = listedIfTold('value', told.reasons)?.map(({ value, label = value }) => ({ value, label }));
  return {
    least: readDecimal(told.minCredit),
    most: readDecimal(told.maxCredit),
    startDates: { earliest: readDay(startDates.earliest) ?? today(), latest: startDates.latest },
    maxDays: numberIn(told.maxDays) || undefined,
    reasons,
    termsUrl: told.tncUrl,
    needs: {
      startDate: isSet(needs.startDateFlag),
      endDate: isSet(needs.endDateFlag),
      // Nobody could choose one.
      reason: isSet(needs.reasonNeedFlag) && Boolean(reasons?.length),
      terms: isSet(needs.tncNeedFlag),
    },
  };
}

/** What the customer asks for. */
export type Raise = Omit<StepFields<'TCLI/ktro_tcli_confirmation', 'confirm'>, 'card-index'>;

/** For the list of cards. */
export const limitNote = ({ limit, currency, raise }: CreditCard): string =>
  raise
    ? fillIn(texts.raisedLimit, {
        amount: showMoney(raise.limit, currency),
        first: dayLabel(raise.first),
        last: dayLabel(raise.last),
      })
    : fillIn(texts.presentLimit, { amount: showMoney(limit, currency) });

/**
 * The one place that ties the names in a Raise to the ids in the page. inputView draws the fields
 * with these ids, and the pickers, valueIn and enteredRaise find them again by the same ones.
 */
const fieldIds = {
  creditLimit: 'tcliPreferredCreditLimitValue',
  startDate: 'tcliStartDate',
  endDate: 'tcliEndDate',
  reason: 'tcliReason',
} as const;
/**
 * Kept apart from fieldIds because it is a checkbox: it is read by its checked state and not as
 * text.
 */
const consentId = 'tcliTnc';

/** For the template "input". */
export function inputView(
  { accountName, currency, limit }: CreditCard,
  { least, most, termsUrl, needs }: Offer,
) {
  // The need is undefined where the offer doesn't mention it, and the default makes the field
  // optional then. Only an optional field gets the help that it may stay empty.
  const picker = (id: string, label: string, isNeeded = false) => ({
    id,
    label,
    isPicker: true,
    isOptional: !isNeeded,
    help: isNeeded ? undefined : texts.mayStayEmpty,
  });
  // The help has both bounds only if there is a least amount: 1100 and 1500 give the text for a
  // range, 1500 alone the text for an upper bound. The input carries the same two values as data
  // attributes.
  const amount = {
    id: fieldIds.creditLimit,
    label: texts.newLimit,
    isAmount: true,
    sign: currency,
    help: fillIn(least ? texts.between : texts.upTo, {
      least: showMoney(least, currency),
      most: showMoney(most, currency),
    }),
    input: { 'data-min': least, 'data-max': most },
  };
  // consent is undefined unless the card needs the terms accepted, and this is what decides
  // whether the template gets an id for the checkbox.
  return {
    card: accountName,
    limit: showMoney(limit, currency),
    fields: [
      amount,
      picker(fieldIds.startDate, texts.firstDay, needs.startDate),
      picker(fieldIds.endDate, texts.lastDay, needs.endDate),
      picker(fieldIds.reason, texts.reason, needs.reason),
    ],
    consent: needs.terms ? consentId : undefined,
    termsUrl,
  };
}

/** Once the fields are drawn. */
export function offerChoices({ startDates, maxDays, reasons }: Offer): void {
  // A function, because the range depends on the first day that stands in the field at the moment
  // of the call. The first day counts as one of maxDays, hence the minus one: five days from
  // 2027-03-10 end on 2027-03-14. Without a first day it counts from the earliest possible one,
  // and without maxDays there is no latest day.
  const endDates = (): Days => {
    const earliest = valueIn('startDate') || startDates.earliest;
    return { earliest, latest: maxDays ? addDays(earliest, maxDays - 1) : undefined };
  };
  offerDays(fieldIds.startDate, {
    title: texts.firstDay,
    days: () => startDates,
    // Empties a last day that the new first day has put out of range, by picking no day. With the
    // 14th chosen and five days at most, the 15th as first day empties it and the 12th leaves it.
    // This relies on the new first day being in its field already, since endDates reads it from
    // there.
    take: () => canBeChosen(valueIn('endDate'), endDates()) || pickDay(fieldIds.endDate),
  });
  offerDays(fieldIds.endDate, { title: texts.lastDay, days: endDates });
  offerOptions(fieldIds.reason, { title: texts.reason, options: reasons });
}

/**
 * A day that was emptied reads as '', which is why endDates falls back with || and not with ??.
 */
const valueIn = (name: keyof typeof fieldIds): string => textIn(fieldIds[name]);

/**
 * Reads the form as it stands and checks nothing. Without a checkbox in the page isTncAccepted is
 * undefined rather than false.
 */
export const enteredRaise = (): Raise => ({
  creditLimit: amountIn(fieldIds.creditLimit),
  startDate: valueIn('startDate'),
  endDate: valueIn('endDate'),
  reason: valueIn('reason'),
  isTncAccepted: elementWithId(consentId, HTMLInputElement)?.checked,
});

/**
 * Serves both the last look and the result. creditLimit has a wider type here because the result
 * may show the amount as the bank's reply tells it, and not as the form gave it.
 */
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
  // An empty day is passed on as it is and never reaches dayLabel. The reason is looked up by its
  // value, so that the customer reads its label.
  return [
    { label: texts.card, value: accountLabel(card) },
    { label: texts.newLimit, value: showMoney(creditLimit, card.currency) },
    { label: texts.firstDay, value: startDate && dayLabel(startDate) },
    { label: texts.lastDay, value: endDate && dayLabel(endDate) },
    { label: texts.reason, value: reasons.find(({ value }) => value === reason)?.label },
  ];
}
