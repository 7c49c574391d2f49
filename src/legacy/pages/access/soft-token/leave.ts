import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { callFlowOrThrow, waitFor } from './flow';

export const showSignOn = (): void =>
  waitFor(callFlowOrThrow({ pagename: 'signon', screenName: 'ktro_common_noForm' }));

/** Back to where the customer came from: his accounts, or the sign-on page. */
export function leave(): void {
  if (isSignedOn() || document.querySelector('#kettro-account-summary, #kettro-accountDetails'))
    HomeIconClick();
  else {
    window.pageReverse = true;
    showSignOn();
  }
}
