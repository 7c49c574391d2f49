import { isSet } from '#base/told';
import { setClass } from '../../toolkit/elements';
import { customerProfile } from '../profile/profile';
import { appMode, appModes } from '../session/mode';
import { startSignonFlow } from './browser';
import { withFamily } from './page-families';
import { showSignoffPopup } from './sign-off';

/** Back from the account details. Where they are the customer's first page, that is a wish to sign off. */
export function adaBackButtonCall(isFirstPage?: boolean): unknown {
  const mode = appMode();
  if (mode === appModes.beforeSignOn || mode === appModes.balanceView) return undefined;
  return isFirstPage === true || isSet(customerProfile()?.singleAccount)
    ? showSignoffPopup()
    : withFamily('accDetails', (accDetails) => accDetails.closeLedgerView('allAccountsClick'));
}

/** Back from the lists of languages and of remembered users. */
export function langAndSavedUserListBackBtn(): void {
  const button = document.querySelector('.userListbackBtn');
  if (!button || button.matches('.inactive, .noActiveUIDinactive')) return;
  setClass('#kettro-rememberUserIDList', 'launchPageRememberList', false);
  window.pageReverse = true;
  startSignonFlow();
}
