/** Leads to the form in which people write to the bank: one of the app's own, or where the market says so, a partner's page. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { nativeCallForChildBrowser } from '#legacy/runtime/device/links';
import { commonLogger } from '#legacy/runtime/log/log';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { onDemand } from '#legacy/runtime/page/on-demand';

const withForm = onDemand(() => import('./write'));

/** For customers whom the newer generations lead there. */
export const openOwnForm = (): void => withForm(({ openForm }) => openForm(''));

export function displayKanaForm({ prevPage }: { readonly prevPage: string }, event: Event): void {
  if (KT.getkanaInAppStatus() === 'true') withForm(({ openForm }) => openForm(prevPage));
  else {
    event.preventDefault();
    openThirdPartyPage();
  }
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.kanaform);
}

/** The customer may write for a while, and finds his session as he has left it. */
function openThirdPartyPage(): void {
  KT.sessionTimeout.extendServerSession();
  try {
    const { headingTxt = '' } = KT.getKanaContent()?.kanaNativeHeader ?? {};
    nativeCallForChildBrowser(headingTxt, KT.getKanaUrl() ?? '');
  } catch (error) {
    SiteCatalystAPI.addToSiteCatalystErrorTracking(
      siteCatalyst.internalError,
      siteCatalyst.kanaThirdPartyFails,
    );
    commonLogger(`Native call Fails for kana Third Party: ${String(error)}`);
    showAjaxErrorPopup('', KT.getHttp404ErrorMsg());
  }
}
