/**
 * What the customer wants to borrow. The amount comes first; the duration is priced for it, and all else follows. So
 * another amount is priced anew, or everything behind it has to be chosen again.
 */
import Big from 'big.js';
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { writtenAmount } from '#legacy/runtime/fields/amounts';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { problemOf } from '#legacy/runtime/steps/checks';
import { emptyFields, showRefusal } from '#legacy/runtime/steps/send';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { elementWithId } from '#legacy/toolkit/elements';
import { type Duration, fieldOf, money, type Payout, road, type SetUp, step } from './flow';
import { texts } from './texts';

const amountField = 'amountUVRO';

/** What can be chosen once the duration is known. */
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
    .filter(({ id }) => fieldOf(id))
    .map((field) => ({ ...field, isPicker: true, input: { disabled: '' } })),
});

/** Nothing while it is no amount that can be borrowed. */
export function amountToBorrow(): string | undefined {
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

function pick(id: string, value: string, shown = value): void {
  const field = fieldWithId(id);
  if (field) setPicked(field, value, shown);
}

export function loanSelectionDoneUi(duration: Duration): void {
  road.state.duration = duration;
  pick('LOANDURATION', String(duration.months), fillIn(texts.months, { months: duration.months }));
}

export function takePayout(payout: Payout, shown: string): void {
  road.state.payout = payout;
  pick('PAYOUTOPTION', payout.payoutAccount ?? payout.payoutNumber ?? '', shown);
}

export function takeInsurance(insurance: readonly string[]): void {
  road.state.insurance = insurance;
  const covers = fieldOf('INSURANCE')?.values?.filter(({ value }) => insurance.includes(value)) ?? [];
  pick('INSURANCE', insurance.join(','), covers.map(({ label }) => label).join(', '));
}

/** All but the amount has to be chosen anew. */
export function resetLoanField(): void {
  Object.assign(road.state, { duration: undefined, payout: undefined, insurance: [] });
  emptyFields(document.getElementById('uvro-setup'), '[data-picker]');
}

interface Durations extends FlowReply {
  readonly durations?: readonly Duration[];
}

/** What a loan of this amount costs, by its duration. */
export const askDurations = (amount: string) =>
  road.state.flow.ask(step('durations', { cardId: road.state.setUp?.cardId, amount }));

export const durationsIn = (reply: Durations): readonly Duration[] => reply.durations ?? [];

/** The customer has left the amount. */
export async function recalculate(): Promise<void> {
  const { duration } = road.state;
  const amount = amountToBorrow();
  if (!duration || amount === undefined || isPriced()) return;
  const outcome = await askDurations(amount);
  const same =
    outcome.kind === 'done' && durationsIn(outcome.reply).find(({ months }) => months === duration.months);
  if (same) return loanSelectionDoneUi(same);
  resetLoanField();
  if (outcome.kind === 'refused' && outcome.why.errorMsg) showRefusal(outcome.why);
}

/** As the bank is to review it. */
export const loanData = () => {
  const { setUp, duration, payout, insurance } = road.state;
  const purpose = fieldWithId('LOANPURPOSE');
  return {
    cardId: setUp?.cardId,
    amount: duration && writtenAmount(duration.amount),
    duration: duration?.months,
    loanPurpose: purpose && clearText(purpose),
    ...payout,
    INSURANCE: insurance.join(','),
  };
};
