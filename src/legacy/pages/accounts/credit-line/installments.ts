/** The plans by which the customer can pay back. The bank reckons them from the amount and the date. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { clearText, fieldWithId, type TextField } from '#legacy/runtime/fields/field';
import { showOptions } from '#legacy/runtime/pickers/options';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { problemOf } from '#legacy/runtime/steps/checks';
import { emptyFields, enteredIn, follow } from '#legacy/runtime/steps/send';
import { form, road } from './road';
import { texts } from './texts';

export interface Installments {
  readonly key: string;
  readonly payments: number;
  /** Of each payment. */
  readonly amount: string;
}

export const installmentsLabel = ({ payments, amount }: Installments): string =>
  fillIn(texts.payments, { count: payments, amount: showMoney(amount) });

/** When they are due. */
export const rhythmOf = ({ payments }: Installments): string =>
  payments > 1 ? texts.everyMonth : texts.allAtOnce;

interface Offer extends FlowReply {
  readonly installments?: readonly Installments[];
}

export function selectInstallment(field: TextField): void {
  const step = { event: 'installments', screenName: 'ktro_orlavine_installments' };
  void follow(road.state.flow.ask({ ...step, ...enteredIn(form) }), ({ installments = [] }: Offer) =>
    showOptions({
      title: texts.installments,
      options: installments.map((plan) => ({
        value: plan.key,
        label: installmentsLabel(plan),
        note: rhythmOf(plan),
      })),
      chosen: clearText(field),
      take: ({ value, label }) => setPicked(field, value, label),
    }),
  );
}

/** What was chosen belongs to another amount or date. A new choice can be made once both are right. */
export function renewInstallments(): void {
  const amount = fieldWithId('orlavineAmount');
  const installments = fieldWithId('orlavine-installment');
  if (!amount || !installments) return;
  installments.disabled = !fieldWithId('orlavine-maturityDate')?.value || problemOf(amount) !== undefined;
  emptyFields(document.getElementById(form), `#${installments.id}`);
}
