import { session } from '#base/session';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { SiteCatalystAPI } from '../analytics/analytics';
import { siteCatalyst } from '../analytics/tags';
import { isThick } from '../device/helper';
import { Sandbox } from '../page/hub';
import { blockPage } from '../page/loader';
import { appMode, appModes } from '../session/mode';

/** Opens the e-payment: its selection for visitors of the app, its manual input for everyone else. */
export function goToEpaymentFlow(): void {
  const isVisitor = appMode() === appModes.beforeSignOn;
  if (isVisitor && isThick()) {
    new Sandbox().publish('ePaymentSelected');
  } else {
    KT.globalNav.mfaFromGNM = true;
    new Sandbox().publish('epay-Manual-Input');
    if (pages.activePage?.id === 'kettro-epntManualInput') {
      blockPage();
      session.scope.after(500, () => document.querySelector<HTMLElement>('.panel-wrapper')?.click());
    }
  }
  SiteCatalystAPI.addToSiteCatalyst(
    isVisitor ? siteCatalyst.eFISCPreLoginScreen : siteCatalyst.eFISCPostLoginScreen,
  );
}
