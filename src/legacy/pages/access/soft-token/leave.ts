import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { openFlow, waitFor } from './flow';

export const showSignOn = (): void => waitFor(openFlow('signon', 'kettro-SignOn', { pagetransition: '' }));

/** Back to where the customer came from: his accounts, or the sign-on page. */
export function leave(): void {
  if (isSignedOn() || document.querySelector('#kettro-account-summary, #kettro-accountDetails'))
    HomeIconClick();
  else {
    window.pageReverse = true;
    showSignOn();
  }
}
