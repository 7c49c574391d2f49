/** Credit for mobile phones. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import type { StepReply } from '#bank/calls';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import '#legacy/runtime/navigation/title-menu';
import { type Account, currencyIn, labelOf } from '#legacy/runtime/profile/profile';
import { askedOr, askToAuthorise } from '#legacy/runtime/steps/authorise';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, fieldValue } from '#legacy/toolkit/elements';
import { type Money, money, renewed } from '../shared/money';
import { stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { page, road, setUpStep } from './road';
import renderSave from './save.hbs';
import { enteredTopUp, fieldsToSave, open, topUpData } from './set-up';
import { texts } from './texts';
import './top-up.css';

export { open };

type Told = StepReply<'mtuSetUp/ktro_mbtpup_confirm', 'confirm'>;

/** What the bank says of a top-up, before and after it. */
interface Review extends Omit<Told, 'credit' | 'debit' | 'source'> {
  /**
   * `credit` starts as the amount that was entered; `debit` is there only once a reply of the bank
   * has named it.
   */
  readonly source?: Account;
  readonly credit?: Money;
  readonly debit?: Money;
}

/**
 * What the bank has just said wins, and what it leaves out stays as known. A credit told as 20
 * without a currency keeps the currency of the entered one. The first debit has none before it, so
 * it falls back on the currency of the account that pays.
 */
const renewedBy = (told: Told, known: Review): Review => ({
  ...known,
  ...told,
  credit: renewed(known.credit, told.credit),
  debit: renewed(known.debit, told.debit, currencyIn(told.source ?? known.source)),
});

/**
 * Serves both the last look before paying and the result after it.
 */
function factsOf({ source, ...review }: Review) {
  return [
    { label: paymentTexts.amount, value: money(review.credit) },
    { label: texts.phone, value: review.phone },
    { label: texts.operator, value: review.operator },
    { label: paymentTexts.from, value: labelOf(source) },
    { label: paymentTexts.exchangeRate, value: review.exchangeRate },
    { label: texts.leavesAccount, value: money(review.debit) },
    { label: texts.email, value: review.email },
    { label: paymentTexts.reference, value: review.referenceNo },
  ];
}

/** The bank says what it costs, in the account's currency. */
function FXRate(): Promise<void> {
  // The fields are read twice: `topUpData` takes them for the bank now, `enteredTopUp` for the
  // customer when the reply comes. So the set-up step has to stay in the page until then.
  const step = bankStep('mtuSetUp/ktro_mbtpup_confirmation', 'getFxRate', topUpData());
  return follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), (reply) =>
    verify(renewedBy(reply, enteredTopUp())),
  );
}

const verify = (review: Review): void =>
  askToAuthorise({
    page,
    flow: road.state.flow,
    back: 'mtu-back',
    action: paymentTexts.pay,
    facts: factsOf(review),
    asks: askedOr(review.asks, ['pin']),
    submission: {
      ...bankStep('mtuSetUp/ktro_mbtpup_confirm', 'confirm', {}),
      whereToLook: paymentTexts.whereToLook,
    },
    // Laid over the review, so that an exchange rate agreed to before is still shown if the
    // confirmation doesn't repeat it.
    done: (reply) => showDone(renewedBy(reply, review)),
    // Without a `goOn`, a "yes" to a similar payment sends this last look again with
    // `continueTransaction`. A "no" runs `open`, which ends this top-up and starts another flow.
    refuse: (refusal) => stopPayment(refusal, { step: setUpStep, clear: open }),
  });

/** It takes the place of all that was entered. */
function showDone(review: Review): void {
  // Has to come before `showResult`: it reads the typed number and name from fields that the
  // result replaces.
  const fieldType = fieldsToSave();
  const save = { id: 'mtu-save', label: texts.saveNumber };
  // From here on the state holds only the field for the phone's name, or nothing, instead of the
  // fields of the top-up. `callAdhocAddPayee` draws its form from it.
  road.state.fieldType = fieldType;
  showResult(page, {
    id: 'mtuConfirm',
    text: texts.toppedUp,
    facts: factsOf(review),
    button: 'mtu-done',
    links: [...(fieldType.length > 0 ? [save] : []), { id: 'mtu-another', label: texts.another }],
  });
}

function callAdhocAddPayee(): void {
  SiteCatalystAPI.adhocPayeePntType = 'Mobile Top-Up';
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.MobileTopUpAdhocPayeeAdd);
  showSteps(page, renderSave({}));
  showDescribedFields('mtu-save-fields', road.state.fieldType);
}

/**
 * Only the name is sent, in the same flow that the top-up was made in, so that flow must not have
 * been ended in between.
 */
function addAdhocPayee(): void {
  const step = bankStep('mtuSetUp/ktro_mbtpup_saveOneTimePayee', 'saveOneTimePayee', {
    isNameEdited: 'true',
    PAYEENAMEmtu: fieldValue('PAYEENAMEmtu'),
  });
  const { whereToLookPayee: whereToLook } = paymentTexts;
  void follow(road.state.flow.submit({ ...step, viewmode: 'popup', whereToLook }), () => {
    goToStep('mtuConfirm', 'reverse');
    // The result is shown again as it was, so the link goes, lest the same phone be saved twice.
    document.getElementById('mtu-save')?.remove();
    document.querySelector('#mtuConfirm [role=status]')?.replaceChildren(texts.saved);
  });
}

// Going back to set-up keeps the flow and what was entered, while `#mtu-another` begins with a new
// flow and empty state.
bind(document, {
  'tap .mtu-leave, #mtu-done': returnToAccounts,
  'tap #mtuNext': () => void FXRate(),
  'tap .mtu-back': () => goToStep(setUpStep, 'reverse'),
  'tap #mtu-another': open,
  'tap #mtu-save': callAdhocAddPayee,
  'tap .mtu-back-done': () => goToStep('mtuConfirm', 'reverse'),
  'tap #mtu-add-adhoc': addAdhocPayee,
});
