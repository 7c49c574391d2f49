/** Money from the revolving credit line, and how the customer pays it back. */
import '#legacy/runtime/steps/steps';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { bind } from '#legacy/toolkit/elements';
import { renewInstallments } from './installments';
import { confirm, orlavineSetupContinue } from './order';
import { open } from './set-up';

/**
 * entry.ts calls open on this module once it is loaded, so the handlers below are bound before the
 * set-up is drawn.
 */
export { open };

// The installment field has no tap handler here, because set-up.ts gives it one through onPick.
bind(document, {
  'input #orlavineAmount, #orlavine-maturityDate': renewInstallments,
  'tap #orlavineSetupContinue': orlavineSetupContinue,
  'tap .orlavine-back-review': () => goToStep('orlavineSetup', 'reverse'),
  'tap #orlavineConfirm': confirm,
  'tap .orlavine-back-setup, .orlavineSetupCancel, #orlavineLeave': returnToAccounts,
});
