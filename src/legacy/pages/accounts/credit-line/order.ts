/** What the customer has entered, as the bank has understood it, and his yes to it. */
import type { StepReply } from '#bank/calls';
import { readDecimal, showAmount } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showResult } from '#legacy/runtime/steps/result';
import { follow, refuseReviewed } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enteredWish, installmentsLabel, rhythmOf } from './installments';
import renderReview from './review.hbs';
import { type Order, orderIn, page, road } from './road';
import { texts } from './texts';

/**
 * Serves the review and the result alike, so both list the same facts in the same order. Without a
 * chosen plan its row is left out, while the other rows stay.
 */
function factsOf({ amount, account, maturityDate, installments, interestRate, emailId }: Order) {
  const rate = showAmount(interestRate, KT.getMoneyFormat());
  return [
    { label: texts.amount, value: showMoney(amount) },
    { label: texts.account, value: accountLabel(account) },
    { label: texts.maturityDate, value: dayLabel(maturityDate) },
    ...(installments ? [{ label: rhythmOf(installments), value: installmentsLabel(installments) }] : []),
    { label: texts.interest, value: readDecimal(interestRate) && fillIn(texts.aYear, { rate }) },
    { label: texts.agreement, value: emailId ?? texts.noEmail },
  ];
}

export function orlavineSetupContinue(): void {
  // The fields hold only ids. The account is found again among those kept by set-up, the plan
  // among those that selectInstallment kept last. An id that isn't there leaves its fact
  // undefined.
  const { state } = road;
  // Without an amount there is no wish, and nothing is sent.
  const wish = enteredWish();
  if (!wish) return;
  const chosen = {
    'orlavine-From': textIn('orlavine-From'),
    'orlavine-installment': textIn('orlavine-installment'),
    'orlavine-Email': textIn('orlavine-Email'),
  };
  // What the bank doesn't repeat is as he has entered it.
  const entered: Order = {
    amount: wish.orlavineAmount,
    maturityDate: wish['orlavine-maturityDate'],
    account: state.setUp.accounts?.find(({ accountId }) => accountId === chosen['orlavine-From']),
    installments: state.installments.find(({ key }) => key === chosen['orlavine-installment']),
    emailId: chosen['orlavine-Email'] === 'email' ? (state.setUp.emailId ?? texts.myEmail) : undefined,
  };
  // The keys of wish and chosen are the ids of the fields, and the bank gets the entries under
  // these names.
  const step = bankStep('orlavineSetup/ktro_orlavine_review', 'continue', { ...wish, ...chosen });
  void follow(state.flow.ask(step), (reply) => {
    // Kept for confirm, which fills the gaps of its own reply from it. If 500 was entered and the
    // review says 450, 450 is shown here and again in the result, unless the last reply names
    // another amount.
    state.order = orderIn(reply, entered);
    showSteps(page, renderReview({ facts: factsOf(state.order) }));
  });
}

export function confirm(): void {
  const { flow, order } = road.state;
  // Goes out without fields, since the order was already sent with the review step.
  const step = bankStep('orlavineSetup/ktro_orlavine_confirm', 'confirm', {});
  const sending = flow.submit({ ...step, whereToLook: texts.whereToLook });
  const done = (reply: StepReply<'orlavineSetup/ktro_orlavine_confirm', 'confirm'>) => {
    showResult(page, {
      id: 'orlavineDone',
      text: texts.taken,
      facts: [...factsOf(orderIn(reply, order)), { label: texts.reference, value: reply.referenceNo }],
      button: 'orlavineLeave',
    });
  };
  void follow(sending, done, refuseReviewed(flow, 'orlavineSetup'));
}
