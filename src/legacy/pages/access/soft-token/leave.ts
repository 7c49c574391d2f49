import { bankStep } from '#legacy/runtime/flow/form-flow';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { openFlow, waitFor } from './flow';

export const showSignOn = (): void => {
  const step = bankStep('signon/ktro_common_noForm', '', {});
  waitFor(openFlow({ ...step, pagetransition: '' }, 'kettro-SignOn'));
};

/** Back to where the customer came from: his accounts, or the sign-on page. */
export function leave(): void {
  if (isSignedOn() || document.querySelector('#kettro-account-summary, #kettro-accountDetails'))
    HomeIconClick();
  else {
    window.pageReverse = true;
    showSignOn();
  }
}
