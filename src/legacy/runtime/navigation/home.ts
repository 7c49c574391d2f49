import { sendPageEvent } from '#base/page-events';
import { perSession } from '#base/session';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { deviceHelper } from '../device/helper';
import { openPage } from '../flow/views';
import { browserFunc } from '../page/address';

/** The first page of a signed-on customer. */
export const home = 'kettro-account-summary';

/** The details of one account. They stay open behind whatever the customer does with the account. */
export const ledger = 'kettro-accountDetails';

/** The phone's app has a dashboard of its own, which takes that page's place. */
export const isHomeInApp = (): boolean => window.nativeValues?.isCoreDashboardEnabled === true;

/** How the customer came to the legacy pages last. */
export const visit = perSession(() => ({ isFromLumora: false }));

/** Back to where he came from: a design-system page, or the app's own screens. */
export function returnToApp(): void {
  if (visit().isFromLumora)
    sendPageEvent(document, 'container:KTCommunication', { type: 'lumoraBackFromKT' });
  else KT.presignon.closeWebViewInT58();
}

/** Takes a signed-on customer home, from wherever he is. Who has come from a design-system page gets back there. */
export function HomeIconClick(): void {
  if (isHomeInApp() || visit().isFromLumora) return returnToApp();
  const opening = { transition: deviceHelper.getSlideTransition(), direction: 'reverse' } as const;
  if (document.getElementById(home)) pages.change(home, opening);
  else void openPage('QXZ/as/menuRefresh.action', opening);
  browserFunc.setHashValue('accsummary');
}

/** From something that concerned an account: to its details while they are open, or else home. */
export function returnToAccounts(): void {
  if (isHomeInApp() || !document.getElementById(ledger)) return HomeIconClick();
  pages.change(ledger, { transition: deviceHelper.getSlideTransition(), direction: 'reverse' });
  browserFunc.setHashValue('accdetails');
}
