import { sendPageEvent } from '#base/page-events';
import { perSession } from '#base/session';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { deviceHelper } from '../device/helper';
import { openPage } from '../flow/views';
import { browserFunc } from '../page/address';

/** The first page of a signed-on customer. */
export const home = 'kettro-account-summary';

/** The phone's app has a dashboard of its own, which takes that page's place. */
export const isHomeInApp = (): boolean => window.nativeValues?.isCoreDashboardEnabled === true;

/** How the customer came to the legacy pages last. */
export const visit = perSession(() => ({ isFromLumora: false }));

/** Back to where he came from: a design-system page, or the app's own screens. */
function returnToApp(): void {
  if (visit().isFromLumora)
    sendPageEvent(document, 'container:KTCommunication', { type: 'lumoraBackFromKT' });
  else KT.presignon.closeWebViewInT58();
}

/** Takes a signed-on customer home, from wherever he is. */
export function HomeIconClick(): void {
  if (isHomeInApp()) return returnToApp();
  const opening = { transition: deviceHelper.getSlideTransition(), direction: 'reverse' } as const;
  if (document.getElementById(home)) pages.change(home, opening);
  else void openPage('QXZ/as/menuRefresh.action', opening);
  browserFunc.setHashValue('accsummary');
}
