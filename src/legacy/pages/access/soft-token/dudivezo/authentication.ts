/** The step-up that takes nothing but a PIN of the DudiVezo on this phone. */
import { type FormReply, isRefused } from '#base/flow';
import { KT } from '#legacy/record/record';
import { unblockUI } from '#legacy/runtime/page/loader';
import { bind } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { showMarkup } from '#legacy/toolkit/templates';
import { authenticationPage, show } from '../show';
import render from '../templates/authentication.hbs';
import { continueOtpAuthentication } from './codes';
import { disagreeZvpCancelHome } from './leave';
import { canMakePin, makePin } from './step-up';

bind(document, {
  'tap #zvpMakePin': makePin,
  'tap #zvpAuthorise': continueOtpAuthentication,
  'tap #zvpAuthoriseCancel': disagreeZvpCancelHome,
});

/** Shows what the bank has against the last PIN, too. The PIN goes with the question. */
export function showAuthentication(reply: FormReply): void {
  unblockUI();
  const scope = KT.mfa.challengeScope();
  if (!scope) return;
  show(authenticationPage);
  const page = pages.activePage;
  if (!page) return;
  const hasToken = canMakePin();
  const problem = isRefused(reply) ? reply.errorMsg || KT.getErrorMsg().TempDelay.message : '';
  showMarkup(page, render({ title: KT.OTAuthLabel(), pin: '', hasToken, problem }));
  const empty = () => page.replaceChildren();
  page.addEventListener('pagehide', empty, { signal: scope.signal });
  scope.onEnd(empty);
  if (hasToken) makePin();
}
