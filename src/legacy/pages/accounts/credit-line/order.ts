/** What the customer has entered, as the bank has understood it, and his yes to it. */
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { showAmount } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import type { Account } from '#legacy/runtime/profile/profile';
import { showResult } from '#legacy/runtime/steps/result';
import { enteredIn, follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { type Installments, installmentsLabel, rhythmOf } from './installments';
import renderReview from './review.hbs';
import { form, page, road } from './road';
import { texts } from './texts';

interface Order extends FlowReply {
  readonly amount?: string;
  readonly account?: Account;
  readonly maturityDate?: Day;
  readonly installments?: Installments;
  /** Percent a year. */
  readonly interestRate?: string;
  /** Gets the agreement. */
  readonly emailId?: string;
  readonly referenceNo?: string;
}

function factsOf({ amount, account, maturityDate = '', installments, interestRate, emailId }: Order) {
  const rate = showAmount(interestRate, KT.getMoneyFormat());
  return [
    { label: texts.amount, value: showMoney(amount) },
    { label: texts.account, value: accountLabel(account) },
    { label: texts.maturityDate, value: dayLabel(maturityDate) },
    ...(installments ? [{ label: rhythmOf(installments), value: installmentsLabel(installments) }] : []),
    { label: texts.interest, value: fillIn(texts.aYear, { rate }) },
    { label: texts.agreement, value: emailId ?? texts.noEmail },
  ];
}

export function orlavineSetupContinue(): void {
  const step = { event: 'continue', screenName: 'ktro_orlavine_review' };
  void follow(road.state.flow.ask({ ...step, ...enteredIn(form) }), (order: Order) => {
    showSteps(page, renderReview({ facts: factsOf(order) }));
  });
}

export function confirm(): void {
  const step = { event: 'confirm', screenName: 'ktro_orlavine_confirm' };
  void follow(road.state.flow.submit({ ...step, whereToLook: texts.whereToLook }), (order: Order) => {
    void KT.util.asAdaCommonRefreshCall();
    showResult(page, {
      id: 'orlavineDone',
      text: texts.taken,
      facts: [...factsOf(order), { label: texts.reference, value: order.referenceNo }],
      button: 'orlavineLeave',
    });
  });
}
