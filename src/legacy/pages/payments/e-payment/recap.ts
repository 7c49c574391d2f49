/** A last look at the e-payment, which customers confirm by their password, and visitors by what a picture shows. */
import type { StepReply } from '#bank/calls';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { type Fact, showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import { stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { enteredAmount, paymentData, recapData, recapNames, showInput } from './input';
import { page, road, screen } from './road';
import { texts } from './texts';

type Receipt = StepReply<typeof screen, 'confirmPayment'>;

/**
 * Without a readable amount nothing is sent and the form stays as it is. Otherwise the bank gets
 * the recap step first, and its reply leads to the authorisation, whose submission is the
 * confirmPayment step.
 */
export async function renderEpay(): Promise<void> {
  const { flow } = road.state;
  const entered = enteredAmount();
  if (!entered) return;
  // Read before the bank is asked, as are the names below. What the customer sees and what
  // confirmPayment sends thus come from one reading of the form, even if a field changes while the
  // reply is under way.
  const fields = recapData(entered);
  const { cardName, sourceName } = recapNames();
  const facts = [
    { label: paymentTexts.amount, value: showMoney(entered, fields.CURRENCY) },
    { label: paymentTexts.to, value: cardName },
    { label: paymentTexts.from, value: sourceName },
  ];
  // The two steps name the same values differently: recap takes amount and currency,
  // confirmPayment takes AMOUNT, CURRENCY and TRANSACTIONAMT from recapData.
  const step = bankStep(screen, 'recap', paymentData(entered));
  await follow(flow.ask({ ...step, viewmode: 'popup' }), (reply) =>
    askToAuthorise({
      page,
      flow,
      back: 'epay-recap-back',
      cancel: 'epay-recap-cancel',
      action: paymentTexts.pay,
      facts,
      ...(isSignedOn()
        ? { asks: ['password'], passwordName: 'PASSWORD' }
        : { captcha: { id: 'epayCaptchaInput', screen, captchaImage: reply.captchaImage } }),
      submission: { ...bankStep(screen, 'confirmPayment', fields), whereToLook: paymentTexts.whereToLook },
      // The facts of the recap are handed on, so the result repeats what was confirmed and adds
      // the bank's reference.
      done: (receipt) => showDone(receipt, facts),
      refuse: (refusal) => stopPayment(refusal, { step: 'epay-input', clear: showInput }),
    }),
  );
}

/** What was entered and confirmed gives way to the result, so no tap sends it again. */
function showDone({ referenceNo }: Receipt, facts: readonly Fact[]): void {
  showResult(page, {
    id: 'epay-done',
    text: texts.paid,
    facts: [...facts, { label: paymentTexts.reference, value: referenceNo }],
    button: 'epay-doneBtn',
    links: [{ id: 'epay-another', label: texts.another }],
  });
}

/**
 * The caller decides where leaving leads, and only the left button gets that function. Wordings
 * from KT give way to the common ones when null or undefined, but an empty string would stay.
 */
export const ePayCancel = (leave: () => void): void =>
  showPopup({
    popupid: 'applicationErrorPopup',
    content: KT.getePaymentCancelWarning() ?? '',
    leftLabel: KT.getEPaymentYes() ?? commonTexts.yes,
    leftBtnFunc: () => cancelPopup(leave),
    rightLabel: KT.getEPaymentNo() ?? commonTexts.no,
  });
