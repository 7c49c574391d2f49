/** The plans that the customer has. */
import type { EntryOf, StepReply } from '#bank/calls';
import { fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { commonTexts } from '#legacy/runtime/texts';
import { showNext } from './flow';
import renderPlans from './plans.hbs';
import { texts } from './texts';

type Plans = StepReply<'eppService/ktro_epp_viewPayment', 'viewepp'>;
type Plan = EntryOf<Plans['plans']>;

const progressOf = ({ paid = 0, months = 0, nextDueOn }: Plan) =>
  nextDueOn ? fillIn(texts.paid, { paid, months, day: dayLabel(nextDueOn) }) : texts.allPaid;

export function showPlans({ plans = [], canConfigure }: Plans, isNew = false): void {
  const rows = plans.map((plan) => ({
    ...plan,
    amount: showMoney(plan.transAmount, plan.currency),
    instalment: showMoney(plan.instalment, plan.currency),
    progress: progressOf(plan),
  }));
  const way = canConfigure ? { button: 'eppNewPlan', action: texts.payInInstalments } : {};
  const done = { button: 'eppDone', action: commonTexts.done };
  const canBookAnother = isNew && canConfigure;
  showNext(renderPlans({ plans: rows, isNew, canBookAnother, ...(isNew ? done : way) }));
}
