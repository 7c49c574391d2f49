import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { openTab } from '#legacy/runtime/device/links';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { userId } from '#legacy/runtime/profile/profile';
import { _setUserDetails } from './record';

/** The survey has one form for each kind of device. */
const formId = () => {
  if (!isThick()) return KT.getOpinionLabThinId();
  return KT.getIsAndroid() ? KT.getOpinionLabAndId() : KT.getOpinionLabIOSid();
};

/** Opens it beside the app, which stays as it is. */
export function openSurvey(): void {
  const site = KT.getOpinionLabURL();
  if (!site || !navigator.onLine) return showAjaxErrorPopup('', KT.oplLabUnavailable());
  const address = new URL(site, location.href);
  address.searchParams.set('form', formId() ?? '');
  if (isThick()) bridge.openOpinionLabLink?.(KT.getOpinionLabLbl() ?? '', address.href, '');
  else openTab(address.href);
  void _setUserDetails(userId(), 'true', 'false', true);
}
