import { KT } from '../../record/record';
import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import { isThick } from '../device/helper';
import { Sandbox } from '../page/hub';
import { blockPage } from '../page/loader';
import { withAllFamilies } from '../page/on-demand';
import { appMode, appModes } from '../session/mode';
import { tindrelNavigation } from './balance-view';

/** Opens the e-payment. Who sees his balances without a sign-on has to sign on first. */
export const goToEpaymentFlow = (): void =>
  tindrelNavigation(
    () => {
      blockPage();
      withAllFamilies(open);
    },
    undefined,
    undefined,
    'PNT_EPAYMENTS',
  );

/** Visitors of the app choose first how to say what they pay. Everyone else can enter it at once. */
function open(): void {
  const isVisitor = appMode() === appModes.beforeSignOn;
  if (isVisitor && isThick()) {
    new Sandbox().publish('ePaymentSelected');
  } else {
    KT.globalNav.mfaFromGNM = true;
    new Sandbox().publish('epay-Manual-Input');
  }
  SiteCatalystAPI.addToSiteCatalyst(
    isVisitor ? firstTags.eFISCPreLoginScreen : firstTags.eFISCPostLoginScreen,
  );
}
