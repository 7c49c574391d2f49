/** A last look at the bill, and its payment. */
import type { StepReply } from '#bank/calls';
import type { BankAmount } from '#base/money';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { enteredFacts } from '#legacy/runtime/forms/described-fields';
import { type Account, labelOf } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { type Fact, showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { currency as billCurrency, showLanding, source as sourceField } from './landing';
import { form, landing, page, road, screen } from './road';
import { texts } from './texts';

/**
 * The amount and the source take the types that the form gives them, so that one shape holds what
 * was entered and the replies that are laid over it.
 */
type Review = Omit<StepReply<typeof screen, 'authorize'>, 'amount' | 'source'> & {
  readonly amount?: BankAmount;
  readonly source?: Account;
  /** What the company wants to know of the bill. */
  readonly others?: readonly Fact[];
};

/**
 * Serves both the last look and the result. A bill number takes the place of the company's other
 * fields: with billNumber '123' the facts are amount, from, to, bill number and reference, and
 * whatever is in others is dropped.
 */
const factsOf = ({
  source,
  beneficiary,
  amount,
  currency = '',
  billNumber,
  others = [],
  referenceNo,
}: Review) => [
  { label: paymentTexts.amount, value: showMoney(amount, currency) },
  { label: paymentTexts.from, value: labelOf(source) },
  { label: paymentTexts.to, value: beneficiary },
  ...(billNumber ? [{ label: texts.billNumber, value: billNumber }] : others),
  { label: paymentTexts.reference, value: referenceNo },
];

/** For what the bank doesn't repeat. */
function entered(): Review {
  // Reads the page and the road as they are now. The account is undefined if there are no accounts
  // or none has the picked id.
  const { setUp, payee } = road.state;
  const account = setUp.accounts?.find(({ accountId }) => accountId === textIn(sourceField));
  return {
    source: account,
    beneficiary: payee?.payeeDesc,
    amount: amountIn('AMOUNT'),
    currency: billCurrency(),
    others: enteredFacts('obp-fields', ['AMOUNT']),
  };
}

/** What the customer has entered, as the bank understands it. */
export function verify(): Promise<void> {
  // The form's fields are spread first, so the picked account and payee win over fields of the
  // same names. If nobody is chosen, the payee goes out as an empty string and the call is still
  // made.
  const step = bankStep(screen, 'verify', {
    ...Object.fromEntries(fieldsOfForms(form)),
    srcuuid: textIn(sourceField),
    payeeInstanceID: road.state.payee?.payeeInstanceID ?? '',
  });
  return follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), (reply) => {
    // The reply wins key by key over what was entered. If it brings a billNumber but no
    // beneficiary, the payee's own description stays and the number is added. This happens when
    // the reply is in, so the entries are read then, not when the call goes out.
    const review = { ...entered(), ...reply };
    askToAuthorise({
      page,
      flow: road.state.flow,
      back: 'obp-toLanding',
      action: paymentTexts.pay,
      facts: factsOf(review),
      asks: ['password'],
      submission: { ...bankStep(screen, 'authorize', {}), whereToLook: paymentTexts.whereToLook },
      // The same again: the reply to the payment is laid over the review, so facts already shown
      // stay unless it replaces them.
      done: (paid) => showDone({ ...review, ...paid }),
      refuse(refusal) {
        SiteCatalystAPI.obpErrorMessage = refusal.errorMsg;
        // Clearing draws the landing step from the same set-up. showLanding forgets the payee, but
        // reads the picked account before it draws and offers it again.
        stopPayment(refusal, { step: landing, clear: () => showLanding(road.state.setUp) });
      },
    });
  });
}

/** The bill gives way to the result, so no tap sends it again. */
function showDone(review: Review): void {
  showResult(page, {
    id: 'obp-done',
    text: texts.paid,
    facts: factsOf(review),
    button: 'obp-doneBtn',
    links: [{ id: 'obp-another', label: texts.another }],
  });
}
