/** The plans that the customer has. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { isNo, numberIn } from '#base/told';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { commonTexts } from '#legacy/runtime/texts';
import { cardOf, showNext } from './flow';
import renderPlans from './plans.hbs';
import { texts } from './texts';

type Told = StepReply<'eppService/ktro_epp_viewPayment', 'viewepp'>;

interface Plan {
  readonly purchase?: string;
  readonly cardName?: string;
  readonly currency?: string;
  readonly amount?: Decimal;
  /** Still to be paid. */
  readonly left?: Decimal;
  readonly months?: number;
  readonly instalment?: Decimal;
  /** How many instalments are through, and when the next is due. */
  readonly paid?: number;
  readonly nextDueOn?: Day;
}

const planIn = ({ cardName, currency, nextDueOn, ...told }: EntryOf<Told['plans']>): Plan => ({
  cardName,
  nextDueOn,
  currency: cardOf({ currency }).currency,
  purchase: told.transDesc,
  amount: readDecimal(told.transAmount),
  left: readDecimal(told.outstandingAmount),
  months: numberIn(told.months),
  instalment: readDecimal(told.instalment),
  paid: numberIn(told.paid),
});

export const plansIn = ({ plans: listed, canConfigure }: Told) => ({
  plans: (listed ?? []).map(planIn),
  listed,
  /** There may be purchases that could be paid in instalments, too. */
  canConfigure: !isNo(canConfigure),
});

/** That all is paid has to be known. */
function progressOf({ paid, months, nextDueOn }: Plan): string | undefined {
  if (nextDueOn) return fillIn(texts.paid, { paid, months, day: dayLabel(nextDueOn) });
  return paid !== undefined && paid === months ? texts.allPaid : undefined;
}

/** A sum alone could be either of the two. */
function leftOf({ left, amount, currency }: Plan): string | undefined {
  if (!left || !amount) return undefined;
  return fillIn(texts.left, { left: showMoney(left, currency), amount: showMoney(amount, currency) });
}

export function showPlans({ plans, listed, canConfigure }: ReturnType<typeof plansIn>, isNew = false): void {
  const rows = plans.map((plan) => ({
    ...plan,
    amount: showMoney(plan.amount, plan.currency),
    instalment: showMoney(plan.instalment, plan.currency),
    left: leftOf(plan),
    progress: progressOf(plan),
  }));
  const way = canConfigure ? { button: 'eppNewPlan', action: texts.payInInstalments } : {};
  const done = { button: 'eppDone', action: commonTexts.done };
  const canBookAnother = isNew && canConfigure;
  showNext(renderPlans({ plans: rows, listed, isNew, canBookAnother, ...(isNew ? done : way) }));
}
