/** The plans by which the customer can pay back. The bank reckons them from the amount and the date. */
import { fillIn } from '#base/text';
import { listedIfTold } from '#base/told';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { clearText, fieldWithId, textIn, type TextField } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showOptions } from '#legacy/runtime/pickers/options';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { problemOf } from '#legacy/runtime/steps/checks';
import { emptyFields, follow } from '#legacy/runtime/steps/send';
import { needing } from '#legacy/runtime/steps/show-steps';
import { form, type Installments, installmentsIn, road } from './road';
import { texts } from './texts';

export const installmentsLabel = ({ payments, amount }: Installments): string =>
  fillIn(texts.payments, { count: payments, amount: showMoney(amount) });

/** When they are due. */
export function rhythmOf({ payments }: Installments): string {
  if (payments === undefined) return texts.installments;
  return payments > 1 ? texts.everyMonth : texts.allAtOnce;
}

/** How much it shall be, and until when. Nothing while the amount is none. */
export function enteredWish() {
  const orlavineAmount = amountIn('orlavineAmount');
  return orlavineAmount && { orlavineAmount, 'orlavine-maturityDate': textIn('orlavine-maturityDate') };
}

export function selectInstallment(field: TextField): void {
  const wish = enteredWish();
  if (!wish) return;
  const step = bankStep('orlavineSetup/ktro_orlavine_installments', 'installments', wish);
  void follow(needing(road.state.flow.ask(step), 'installments'), (reply) => {
    const installments = listedIfTold('key', reply.installments)?.map(installmentsIn);
    road.state.installments = installments ?? [];
    showOptions({
      title: texts.installments,
      options: installments?.map((plan) => ({
        value: plan.key,
        label: installmentsLabel(plan),
        note: rhythmOf(plan),
      })),
      chosen: clearText(field),
      take: ({ value, label }) => setPicked(field.id, value, label),
    });
  });
}

/** What was chosen belongs to another amount or date. A new choice can be made once both are right. */
export function renewInstallments(): void {
  const amount = fieldWithId('orlavineAmount');
  const installments = fieldWithId('orlavine-installment');
  if (!amount || !installments) return;
  installments.disabled = !fieldWithId('orlavine-maturityDate')?.value || problemOf(amount) !== undefined;
  emptyFields(document.getElementById(form), `#${installments.id}`);
}
