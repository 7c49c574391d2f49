/** Payments by templates, between the customer's accounts, and to the state. */
import '#legacy/runtime/steps/steps';
import { KT } from '#legacy/record/record';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { ownTargets, payingAccounts, withAccounts } from '#legacy/runtime/profile/profile';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { askToDelete, showDetails } from './details';
import { clearEntry, editTemplate, sendEntry } from './entry-form';
import { chooseRemembered, findCharges, payCharge, returnToCharges } from './fines/charges';
import { clearNumbers, leaveFines, showFinesSetUp, watchNumbers } from './fines/set-up';
import { showAll, showLanding } from './landing';
import { chooseKind, chooseTab, clearNumber, sendNumber, showKinds } from './number';
import { payByTemplate, showPay } from './pay';
import './payment-templates.css';
import { payCardBalance, showQuickTransfer, transfer } from './quick-transfer';
import { type GovernmentPayment, road, steps } from './road';

/**
 * Starts a visit from nothing: asks the bank for the opening reply and draws the landing step from
 * it.
 */
export function open(): Promise<void> {
  // Comes before the flow is read, so that what road.keep holds for the earlier visit, such as the
  // charges found, does not reach this one.
  road.end();
  const step = bankStep('PNT_Flow_Template/ktro_common_postsignonflow', '', {});
  const starting = road.state.flow.ask({
    ...step,
    viewmode: 'page',
    pagetransition: 'slide',
    isOpening: true,
  });
  return begin(starting, (reply) => {
    browserFunc.setHashValue('pnttLanding');
    const { currency } = KT.getMoneyFormat();
    // The reply is spread last, so a currency that comes with it replaces the one from the money
    // format.
    showLanding({ currency, ...withAccounts(reply, { accounts: payingAccounts, ownTargets }) });
  });
}

/** After a payment the first step is gone: it would show what was there before. */
function toLanding(): void {
  // Going back keeps the step as it stands; opening anew asks the bank again.
  if (document.getElementById(steps.landing)) goToStep(steps.landing, 'reverse');
  else void open();
}

/**
 * Goes back to the step if it is still on the page, with what was typed there. Otherwise it is
 * drawn afresh for the same kind of payment. After leaveFines there is no kind, and nothing
 * happens.
 */
function toFinesSetUp(): void {
  const { govPaymentType } = road.state.flowData;
  if (document.getElementById(steps.finesSetUp)) goToStep(steps.finesSetUp, 'reverse');
  else if (govPaymentType) showFinesSetUp(govPaymentType, 'reverse');
}

/**
 * Returns to wherever the entry form was reached from. The list of charges is searched for again
 * instead of being shown as it was; other steps are simply gone back to.
 */
function leaveEntry(): void {
  const { createFormPage } = road.state.flowData;
  if (createFormPage === steps.charges) void returnToCharges();
  else goToStep(createFormPage, 'reverse');
}

// Bound to the document once, when this module loads, since the steps are drawn later and may be
// drawn again. A handler gets the element that was tapped and reads its choice from the data
// attributes. Where a handler returns a promise, void drops it, so nothing here waits for the
// bank.
bind(document, {
  'tap .pntt-leave, #pntt-done': returnToAccounts,
  'tap #pntt-again': () => void open(),
  'tap .pntt-toLanding': toLanding,
  'tap .pntt-toEntered': () => goToStep(road.state.flowData.frompage, 'reverse'),

  'tap #pntt-showAll': showAll,
  'tap .pntt-template': showDetails,
  'tap #pntt-payTemplate': showPay,
  'tap #pntt-editTemplate': () => void editTemplate(),
  'tap #pntt-deleteTemplate': askToDelete,
  'tap .pntt-toDetails': () => goToStep(steps.details, 'reverse'),
  'tap #pntt-tempReview-next': () => void payByTemplate(),

  'tap #pntt-createNew': showKinds,
  'tap [data-payment-type]': chooseKind,
  'tap #AccNumTab, #CardNumTab': ({ dataset }) => chooseTab(dataset['view'] ?? ''),
  'tap #pntt-tempCreateSetup-clear': clearNumber,
  'tap .pntt-fromNumber': () => goToStep(road.state.flowData.fromCreateSetup, 'reverse'),
  'tap #pntt-tempCreateSetup-next': () => void sendNumber(),

  'tap #ClearCreateFormScreen': clearEntry,
  'tap .pntt-fromEntry': leaveEntry,
  'tap #pntt-tempCreateForm-next': () => void sendEntry(),

  'tap #pntt-transfers': showQuickTransfer,
  'tap #pntt-transLand-Done': () => void transfer(),
  'tap [data-balance]': (choice) => void payCardBalance(choice),

  'tap [data-government]': ({ dataset }) => showFinesSetUp(dataset['government'] as GovernmentPayment),
  'tap .pntt-leaveFines': () => {
    // Comes first, because toLanding may end the visit through open. The kind of payment and the
    // analytics tags are cleared while the visit they belong to still lasts.
    leaveFines();
    toLanding();
  },
  [`input #${steps.finesSetUp}`]: watchNumbers,
  'tap [data-clear-fines]': clearNumbers,
  'tap [data-stored]': chooseRemembered,
  'tap #pntt-tempCreateGosusSetup-next': () => void findCharges(),
  'tap .pntt-toFinesSetUp, #pntt-toFines': toFinesSetUp,
  'tap [data-ordinance]': payCharge,
  'tap #pntt-toCharges': () => void returnToCharges(),
});
