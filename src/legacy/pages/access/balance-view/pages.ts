/** The balance view and its enrolment. They load when the first of them is needed. */
import '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import { setPushTindrelParams, showBalances, signOn } from './balances';
import {
  _showErrPopDiffDevice,
  _signonBrisquelConfirmationScreen,
  _tdkFirstPageRender,
  backPrevious,
  close,
  confirmActivate,
  continueActivate,
  draw,
  gotofinish,
  learnMore,
  learnMoreActivate,
  maxUserIdReached,
  noThanksBtnClicked,
  openSettings,
} from './enrolment';
import {
  autoEnrollWatchTDForExistingCustomer,
  isWatchBrisquelNeeded,
  saveWatchBrisquelDetails,
} from './watch';

/**
 * What other modules call directly comes out under its own name; `showBalances` is on `tindrel` as
 * well.
 */
export { draw, openSettings, setPushTindrelParams, showBalances };

/**
 * `isWatchBrisquelNeeded` answers in strings: its fallback 'false' is truthy, so callers have to
 * compare with 'true'. `saveWatchBrisquelDetails` takes a non-empty flag as yes, even the string
 * 'false'.
 */
export const tindrel = {
  _showErrPopDiffDevice,
  _signonBrisquelConfirmationScreen,
  _tdkFirstPageRender,
  autoEnrollWatchTDForExistingCustomer,
  backPrevious,
  continueActivate,
  gotofinish,
  isWatchBrisquelNeeded,
  learnMoreActivate,
  maxUserIdReached,
  noThanksBtnClicked,
  saveWatchBrisquelDetails,
  showBalances,
};

// `bind` passes a handler the element and the event. The arrow keeps both from
// `learnMoreActivate`, which `tindrel` also hands out for direct calls.
bind(document, {
  'tap .tdkBack': backPrevious,
  'tap #tdkStartBtn': () => learnMoreActivate(),
  'tap #tdkMoreBtn': learnMore,
  'tap #tdkLearnMoreBtn': continueActivate,
  'tap #tdkConfirmBtn': confirmActivate,
  'tap #tdkNoThanksBtn, #tdkOffBtn': noThanksBtnClicked,
  'tap #tdkDoneBtn': close,
  'tap #balancesSignOnBtn': signOn,
});
