/**
 * What the customer wants to borrow. The amount comes first; the duration is priced for it, and all else follows. So
 * another amount is priced anew, or everything behind it has to be chosen again.
 */
import Big from 'big.js';
import type { EntryOf, StepReply } from '#bank/calls';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { numberIn } from '#base/told';
import { writtenAmount } from '#legacy/runtime/fields/amounts';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { problemOf } from '#legacy/runtime/steps/checks';
import { emptyFields, showRefusal } from '#legacy/runtime/steps/send';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { elementWithId } from '#legacy/toolkit/elements';
import { type Duration, fieldOf, money, optionsOf, type Payout, road, type SetUp } from './flow';
import { texts } from './texts';

const amountField = 'amountUVRO';

/** What can be chosen once the duration is known. Another bank will always do for the payout. */
const choices = [
  { id: 'PAYOUTOPTION', label: texts.payout },
  { id: 'LOANPURPOSE', label: texts.purpose },
  { id: 'INSURANCE', label: texts.insurance, isOptional: true, help: texts.insuranceHelp },
] as const;

/** As the template "step-field" takes them. */
export const setUpFields = ({ currency, minimum, maximum }: SetUp) => ({
  amount: {
    id: amountField,
    label: texts.amount,
    isAmount: true,
    sign: currency,
    help: fillIn(texts.between, { least: money(minimum), most: money(maximum) }),
    input: { 'data-min': minimum, 'data-max': maximum },
  },
  duration: { id: 'LOANDURATION', label: texts.duration, isPicker: true, input: { disabled: '' } },
  choices: choices
    .filter(({ id }) => (id === 'PAYOUTOPTION' ? fieldOf(id) : optionsOf(id).length > 0))
    .map((field) => ({ ...field, isPicker: true, input: { disabled: '' } })),
});

/** Nothing while it is no amount that can be borrowed. */
export function amountToBorrow(): Decimal | undefined {
  const field = fieldWithId(amountField);
  return field && !problemOf(field) ? amountIn(amountField) : undefined;
}

function isPriced(): boolean {
  const { duration } = road.state;
  const amount = amountToBorrow();
  return duration !== undefined && amount !== undefined && new Big(amount).eq(duration.amount);
}

/** Lets the customer go on with whatever is next. */
export function continueBtnEnableUvroSetup(): void {
  const { duration, insurance } = road.state;
  const lock = (id: string, isLocked: boolean) => {
    const field = fieldWithId(id);
    if (field) field.disabled = isLocked;
  };
  lock('LOANDURATION', amountToBorrow() === undefined);
  for (const { id } of choices) lock(id, !duration);

  const price = document.getElementById('uvroSetUpDurationDiv');
  if (price) price.hidden = !duration;
  // It keeps its place until the new one is there.
  price?.classList.toggle('is-outdated', !isPriced());
  const text = duration && fillIn(texts.aMonth, { amount: money(duration.instalment) });
  document.getElementById('uvroSetUpDurationInnerDiv1')?.replaceChildren(text ?? '');
  const noInsurance = document.getElementById('uvroNoInsurance');
  if (noInsurance) noInsurance.hidden = insurance.length === 0;

  enableDisableContinueBtn('uvro-setup', 'uvroSetupNext');
  const next = elementWithId('uvroSetupNext', HTMLButtonElement);
  if (next && !isPriced()) next.disabled = true;
}

export function loanSelectionDoneUi(duration: Duration): void {
  road.state.duration = duration;
  setPicked('LOANDURATION', String(duration.months), fillIn(texts.months, { months: duration.months }));
}

export function takePayout(payout: Payout, shown: string): void {
  road.state.payout = payout;
  setPicked('PAYOUTOPTION', payout.payoutAccount ?? payout.payoutNumber ?? '', shown);
}

export function takeInsurance(insurance: readonly string[]): void {
  road.state.insurance = insurance;
  const covers = optionsOf('INSURANCE').filter(({ value }) => insurance.includes(value));
  setPicked('INSURANCE', insurance.join(','), covers.map(({ label }) => label).join(', '));
}

/** All but the amount has to be chosen anew. */
export function resetLoanField(): void {
  Object.assign(road.state, { duration: undefined, payout: undefined, insurance: [] });
  emptyFields(document.getElementById('uvro-setup'), '[data-picker]');
}

/** What a loan of this amount costs, by its duration. */
export function askDurations(amount: Decimal) {
  const step = bankStep('uvro/ktro_uvro_durations', 'durations', {
    cardId: road.state.setUp?.cardId ?? '',
    amount: writtenAmount(amount),
  });
  return road.state.flow.ask({ ...step, viewmode: 'popup' });
}

type Told = StepReply<'uvro/ktro_uvro_durations', 'durations'>;

/** For the amount that was asked for. Where none are priced, the card's own: the review says what they cost. */
export const durationsIn = (
  { durations = optionsOf('LOANDURATION').map(({ value }) => ({ months: value })) }: Told,
  asked: Decimal,
): readonly Duration[] =>
  durations.flatMap(({ months: told, rate, instalment, total }: EntryOf<Told['durations']>) => {
    const months = numberIn(told);
    return months ? [{ amount: asked, months, rate, instalment, total }] : [];
  });

/** The customer has left the amount. */
export async function recalculate(): Promise<void> {
  const { duration } = road.state;
  const amount = amountToBorrow();
  if (!duration || amount === undefined || isPriced()) return;
  const outcome = await askDurations(amount);
  // Without a word from the bank all stays. It is priced once the customer leaves the amount again, or chooses a duration.
  if (outcome.kind === 'left' || (outcome.kind === 'refused' && !outcome.why.errorMsg)) return;
  const same =
    outcome.kind === 'done' &&
    durationsIn(outcome.reply, amount).find(({ months }) => months === duration.months);
  if (same) return loanSelectionDoneUi(same);
  resetLoanField();
  if (outcome.kind === 'refused') showRefusal(outcome.why);
}

/** As the bank is to review it. */
export const loanData = ({ amount, months }: Duration) => ({
  cardId: road.state.setUp?.cardId ?? '',
  amount: writtenAmount(amount),
  duration: months,
  loanPurpose: textIn('LOANPURPOSE'),
  ...road.state.payout,
  INSURANCE: road.state.insurance.join(','),
});

const shownIn = (id: string) => fieldWithId(id)?.value;

/** As the customer reads it, for what the bank doesn't repeat. */
export const enteredLoan = (duration: Duration) => ({
  ...duration,
  cardName: road.state.setUp?.cardName,
  payout: shownIn('PAYOUTOPTION'),
  purpose: shownIn('LOANPURPOSE'),
  insurance: shownIn('INSURANCE'),
});
