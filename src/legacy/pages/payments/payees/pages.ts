/** Whom the customer pays. */
import '#legacy/runtime/steps/steps';
import { KT } from '#legacy/record/record';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { bind } from '#legacy/toolkit/elements';
import { returnToDecision } from '../shared/return-to-decision';
import { addPayIPmanClick, scanBill, showBills } from './bill';
import { addPayee, addPayeeNext, confirmPayee, paySaved } from './form';
import { actOnPayee, payeeDetailsAcrdnHandler, returnToPayees } from './list';
import { open } from './open';
import './payees.css';
import { road } from './road';

export { pdmMenuCall } from './decision';
export { nativeScanCallbackObpAddPayee } from './bill';
export { open };

/**
 * Takes no arguments, so whatever a caller passes is dropped and `open` starts with an empty
 * opening.
 */
export const payeeDashboard = (): void => void open();

/**
 * The payment object is made even without an `accountId`: that it is there at all tells `open` and
 * `_backFromAddPayee` that a payment waits.
 */
export const addPayeeFromPnt = (accountId?: string): void =>
  void open({ isAdding: true, payment: { accountId } });

/** To the list, or to the payment that waits for the new payee. */
function _backFromAddPayee(): void {
  const { payment } = road.state.opening;
  // Tests the payment and not its account, so a payment without an account is returned to as well.
  if (payment) KT.pnt.setupPnt(undefined, payment.accountId);
  else returnToPayees();
}

// Bound on the document, so the handlers also serve steps that are drawn later. Where `.pym-leave`
// leads is looked up in the opening at each tap, as one load of the page can see several openings.
bind(document, {
  'tap .pym-leave': () => (road.state.opening.isFromDecision ? returnToDecision : returnToAccounts)(),
  'tap .pymDetailsAcrdn': (row) => void payeeDetailsAcrdnHandler(row),
  'tap .pymDetailsAcrdnTarget [data-deed]': actOnPayee,
  'tap #pymAddBtn, #pymAddAnother': addPayee,

  'tap #pymPayBill': showBills,
  'tap #addObpPayee [data-merchnum]': addPayIPmanClick,
  'tap #pymScanBill': () => void scanBill(),
  'tap .pym-fromForm': _backFromAddPayee,
  'tap #addPayeeNextBtn': () => void addPayeeNext(),
  'tap .pym-toForm': () => goToStep('addOrEditPayee', 'reverse'),
  'tap #pymConfirmBtn': () => void confirmPayee(),

  'tap #pymDoneBtn': returnToPayees,
  'tap #pymPaySaved': paySaved,
});
