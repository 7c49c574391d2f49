/** What the payment has to say, by who pays and who is paid. */
import type { StepReply } from '#bank/calls';
import { type Day, today } from '#base/days';
import type { DescribedField } from '#base/described-field';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { clearText, fieldWithId, type TextField, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import type { FailureCallback } from '#legacy/runtime/flow/report-failure';
import {
  describedIn,
  largestAmount,
  setBank,
  showDescribedFields,
} from '#legacy/runtime/forms/described-fields';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { tellNotLoaded } from '#legacy/runtime/page/on-demand';
import { pickDay } from '#legacy/runtime/pickers/calendar';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { follow } from '#legacy/runtime/steps/send';
import { check, enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { offerBanks } from '../shared/bank-search';
import { customerNumber, newPayeeFields } from '../shared/payee';
import {
  accountNumber,
  amount,
  bankField,
  charges,
  currency,
  date,
  destination,
  email,
  end,
  message,
  place,
  rhythm,
  source,
  speed,
  tax,
} from './fields';
import renderKnown from './known.hbs';
import { companions, company, payerCurrency } from './parties';
import { asPlanned, followRecurrence, offeredHere } from './recurrence';
import { road, setUpStep, type Target } from './road';
import { texts } from './texts';

const usualSpeed = '001';
/** What a form asks of the payment itself. All else is about who gets it. */
const ofPayment: readonly string[] = [
  ...[amount, tax, currency, date, rhythm, end],
  ...[charges, speed, message, email],
];

export type Described = StepReply<'PNT_Flow/ktro_pnt_selectPayee', 'selectPayee'>;
/** What stands in fields, by their keys. */
type Entries = Readonly<Record<string, string | undefined>>;

/** It says what is being paid, where the bank has a word for that. */
export const showTitle = (title = road.state.setUp.headerTitle ?? texts.payOrTransfer): void =>
  document.querySelector(`#${setUpStep} h1`)?.replaceChildren(title);

/** What such a payment has to say may be known already. */
export function take(target: Target, shown: string, fields?: readonly DescribedField[]): void {
  road.state.target = target;
  SiteCatalystAPI.transactionType = kindOf(target);
  showTitle();
  show(fields ?? []);
  setPicked(destination, 'chosen', shown);
  if (!fields) void describe();
}

/** As the tags call it. */
function kindOf({ destuuid, payeeInstanceID, adhocPayeeType }: Target): string {
  if (destuuid) return 'Own Account';
  if (payeeInstanceID) return 'Payee';
  return adhocPayeeType ? 'Ad Hoc' : 'Bill';
}

/** Whom he pays has to be chosen anew. */
export function forgetTarget(): void {
  road.state.target = undefined;
  show([]);
  setPicked(destination, '');
}

/** Asks what such a payment has to say. What the customer has entered stays, also where the new payer can't pay it. */
export async function describe(): Promise<void> {
  const { flow, target } = road.state;
  if (!target || !textIn(source)) return;
  const step = bankStep('PNT_Flow/ktro_pnt_selectPayee', 'selectPayee', companions());
  const errCallback = orAgain(
    () => void describe(),
    // The fields for the payer before may leave out what this one has to say.
    () => show([]),
  );
  await follow(flow.ask({ ...step, viewmode: 'popup', errCallback }), (reply) => {
    const fields = asPlanned(askedOf(target, reply));
    if (!amountProposedIn(fields)) tellPlanned();
    const kept = entriesFor(fields);
    const usual = usualFor(target, fields, reply);
    const bank = fieldWithId(bankField);
    show(
      fields.map((field) => {
        const { fieldKey: key, fieldValue } = field;
        return { ...field, fieldValue: kept[key] || usual[key] || fieldValue };
      }),
    );
    if (bank) keepBank(bank);
  });
}

/** Where only the network was missing, the same choice can be made again from the notice. */
export const orAgain =
  (again: () => void, giveUp?: () => void): FailureCallback =>
  (message, failure) => {
    if (message) {
      giveUp?.();
      showAjaxErrorPopup('', message);
    } else if (failure.message) tellNotLoaded(again, giveUp);
  };

/** What the payment has to say. Where the bank asks for the money alone, somebody new still has to be named. */
function askedOf({ adhocPayeeType, Label1 }: Target, { fieldType }: Described): readonly DescribedField[] {
  const described = describedIn(fieldType ?? [{ fieldKey: amount }]);
  if (described.some(({ fieldKey }) => !ofPayment.includes(fieldKey))) return described;
  if (adhocPayeeType) return [...describedIn(newPayeeFields(adhocPayeeType === company)), ...described];
  // The customer has chosen the company. Without his number there, it wouldn't know whose money that is.
  return Label1 && !fieldType ? [...describedIn([customerNumber]), ...described] : described;
}

const amountProposedIn = (fields: readonly DescribedField[]) =>
  fields.find(({ fieldKey }) => fieldKey === amount)?.fieldValue;

const currenciesIn = (fields: readonly DescribedField[]): readonly string[] =>
  fields.find(({ fieldKey }) => fieldKey === currency)?.values?.map(({ key }) => key) ?? [usualCurrency()];

/** What the customer has entered so far. Amounts stay only where the new fields still offer their currency. */
function entriesFor(fields: readonly DescribedField[]): Entries {
  const { fieldType, currency: paid } = road.state;
  const entered = Object.fromEntries(fieldType.map(({ fieldKey }) => [fieldKey, textIn(fieldKey)]));
  const sum = amountIn(amount);
  return currenciesIn(fields).includes(paid)
    ? { ...entered, [amount]: sum, [tax]: amountIn(tax), ...(sum && { [currency]: paid }) }
    : { ...entered, [amount]: undefined, [tax]: undefined, [currency]: undefined };
}

/** What a new payment has until the customer says otherwise. One that is planned has been filled in by the bank. */
function usualFor(target: Target, fields: readonly DescribedField[], reply: Described): Entries {
  if (isPlannedFor(target)) return {};
  const local = getPT5LocalCurrency(reply);
  // An amount that the bank proposes is in the currency that it proposes.
  const isLocal = local && !amountProposedIn(fields) && currenciesIn(fields).includes(local);
  return { [speed]: usualSpeed, ...(isLocal && { [currency]: local }) };
}

/** The customer has searched for it, and the bank doesn't propose it again. */
function keepBank(before: TextField): void {
  const field = fieldWithId(bankField);
  if (!field || !before.value) return;
  field.dataset['routingMethod'] = before.dataset['routingMethod'] ?? '';
  setBank(bankField, clearText(before), before.value);
}

function isPlannedFor({ destuuid, payeeInstanceID }: Target): boolean {
  const { planned } = road.state.setUp;
  if (!planned) return false;
  const to = planned.destuuid ?? planned.payeeInstanceID;
  return to === undefined || to === (destuuid ?? payeeInstanceID);
}

/** What a payee abroad is paid in. The last word counts. */
const getPT5LocalCurrency = ({ selectedPayee }: Described): string | null =>
  selectedPayee?.additionalPayeeInfo?.findLast(({ key }) => key === 'LOCALCUR')?.value ?? null;

/** Where the bank doesn't fill in what is planned, the customer does, and has it in sight. */
export function tellPlanned(): void {
  const { known } = road.state.setUp;
  if (known) draw('pnt-known', renderKnown(known));
}

function show(fields: readonly DescribedField[]): void {
  // It was for the payment before.
  road.state.laterDay = undefined;
  road.state.fieldType = offeredHere(fields).map(worded);
  showDescribedFields(place, road.state.fieldType, usualCurrency());
  const { amoutplaceHolder } = KT.getNPSContent() ?? {};
  const field = fieldWithId(amount);
  if (field && amoutplaceHolder && isSentAbroad(fields)) field.placeholder = amoutplaceHolder;
  followRecurrence();
  offerBanks(bankField, (entered) => {
    const step = bankStep('PNT_Flow/ktro_pnt_bankSearch', 'bankSearch', { ...companions(), ...entered });
    return road.state.flow.ask({ ...step, viewmode: 'popup' });
  });
  limitAmount();
}

export const isSentAbroad = (fields: readonly DescribedField[]) =>
  fields.some(({ fieldKey }) => fieldKey === speed);

/** The market says how much can go abroad, in the currency of the account. Companies know customers by digits. */
function worded(field: DescribedField, _: number, all: readonly DescribedField[]): DescribedField {
  const { fieldKey, fieldHelp, validation = [] } = field;
  const { depositDestAmoutDis: limit } = KT.getNPSContent() ?? {};
  if (fieldKey === amount && limit && isSentAbroad(all))
    return { ...field, fieldHelp: fieldHelp ?? limit.replace('xxx', payerCurrency()) };
  if (fieldKey === accountNumber && road.state.target?.adhocPayeeType === company) {
    const others = validation.filter(({ key }) => key !== 'ValidChars');
    return { ...field, validation: [...others, { key: 'ValidChars', value: '0-9' }] };
  }
  return field;
}

/** Of amounts for which the bank asks no currency. What stands on a bill is in the market's. */
const usualCurrency = (): string =>
  road.state.target?.barcodeValue ? KT.getMoneyFormat().currency : payerCurrency();

/**
 * All amounts are in the currency that was chosen last. What the account holds limits it in its own, and today only: the
 * money for a later day may still have to come.
 */
function limitAmount(): void {
  const field = fieldWithId(amount);
  const described = road.state.fieldType.find(({ fieldKey }) => fieldKey === amount);
  if (!field || !described) return;
  const [own, chosen] = [payerCurrency(), textIn(currency) || usualCurrency()];
  road.state.currency = chosen;
  for (const sign of document.querySelectorAll(`#${place} .field-sign`))
    sign.replaceChildren(road.state.currency);
  const isUnlimited = chosen !== own || paymentDay() !== today();
  field.dataset['max'] = isUnlimited ? '' : (largestAmount(described) ?? '');
  // What was too much before may not be any more, and the other way round.
  if (field.value) check(field);
  enableDisableContinueBtn(setUpStep, 'pt-setup-next');
}

/** As the customer has chosen it, or taken it after a cut-off. Empty while only the bank knows it, as of what is planned. */
export const paymentDay = (): Day =>
  road.state.laterDay ??
  (textIn(date) || (road.state.setUp.plannedFor ?? (road.state.setUp.planned ? '' : today())));

/** The customer takes a later day. The bank may have said which, and the form may have a field for it. */
export function takeLaterDay(day: Day | undefined): void {
  if (day) pickDay(date, day);
  road.state.laterDay = day ?? '';
  limitAmount();
}

bind(document, {
  [`input #${currency}`]: limitAmount,
  [`input #${date}`]: () => {
    road.state.laterDay = undefined;
    limitAmount();
  },
});
