/** Where customers keep accounts at other banks, too, they choose between these and their payees first. */
import { session } from '#base/session';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { showPage } from '#legacy/runtime/flow/views';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { browserFunc } from '#legacy/runtime/page/address';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { decisionPage } from '../shared/decision-page';
import render from './decision.hbs';
import { open } from './open';

addTemplates({ [decisionPage]: render });

/**
 * The visit is counted before the flags are looked at, so it counts even where payees are switched
 * off. Both flags are compared with the text 'true': a missing record, or a boolean true, counts
 * as off. With drawees on, the choice comes first; otherwise the payees open directly.
 */
export function pdmMenuCall(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeDraweeAccessPoint);
  if (KT.getEnablePayeeFlag()?.enablePayeeFlag !== 'true') return;
  if (KT.getPayeeMgmtRule()?.enableDrawee === 'true') void displayPayeeDraweeMenu();
  else void open();
}

/**
 * Each call starts a flow of its own in the session's scope. The page and its hash are set in the
 * callback that begin gets, not before the bank is asked.
 */
const displayPayeeDraweeMenu = (): Promise<void> =>
  begin(
    new FormFlow('pdmUserDecision', session.scope).ask({
      ...bankStep('pdmUserDecision/ktro_pmt_draweeMenu', '', {}),
      viewmode: 'page',
    }),
    () => {
      showPage(decisionPage);
      browserFunc.setHashValue('pdmUserDecision');
    },
  );

// Payees opened from here carry isFromDecision, which pdmMenuCall leaves out when it skips the
// choice.
bind(document, {
  'tap .pdm-leave': returnToAccounts,
  'tap #pdmPayees': () => void open({ isFromDecision: true }),
  'tap #pdmDrawees': () => withFamily('draweeMgmt', (drawees) => drawees.open()),
});
