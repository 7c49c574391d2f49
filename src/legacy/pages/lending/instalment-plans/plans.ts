/** The plans that the customer has. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { commonTexts } from '#legacy/runtime/texts';
import { showNext } from './flow';
import renderPlans from './plans.hbs';
import { texts } from './texts';

interface Plan {
  readonly cardName: string;
  readonly currency: string;
  readonly transDesc: string;
  readonly transAmount: string;
  readonly months: number;
  readonly instalment: string;
  /** How many instalments are through, and when the next is due. */
  readonly paid: number;
  readonly nextDueOn?: string;
}

export interface Plans extends FlowReply {
  readonly plans?: readonly Plan[];
  /** There are purchases that could be paid in instalments, too. */
  readonly canConfigure?: boolean;
}

const progressOf = ({ paid, months, nextDueOn }: Plan) =>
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
