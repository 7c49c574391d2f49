import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { beginFlow, waitFor } from './flow';

export const showSignOn = (): void => waitFor(beginFlow('signon', { pagetransition: '', expects: 'signon' }));

/** Back to where the customer came from: his accounts, or the sign-on page. */
export function leave(): void {
  if (isSignedOn() || document.querySelector('#kettro-account-summary, #kettro-accountDetails'))
    HomeIconClick();
  else {
    window.pageReverse = true;
    showSignOn();
  }
}
