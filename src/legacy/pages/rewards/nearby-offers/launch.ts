/** What the app settles with the phone when it starts, so that the customer hears of offers near him. */
import { safeMarkup } from '#base/markup';
import { setGlobals } from '#base/page-globals';
import { session } from '#base/session';
import { local } from '#base/storage';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { tell } from '#legacy/runtime/launch/phone-app';
import { commonLogger } from '#legacy/runtime/log/log';
import { showPopup } from '#legacy/runtime/page/popup';
import { lboEnabled, setLboEnabled } from './choices';

declare global {
  interface Window {
    /** The phone answers by this name. */
    validationCheckCallBack?: typeof validationCheckCallBack;
  }
}

/** Only a phone knows where the customer goes. */
export const isOffered = (): boolean => isThick() && KT.getLBORules().isLBORequired === 'true';

/** Whoever has switched them off stays out. */
export function autoEnrollOnAppLaunchLBOFn(): void {
  const { native_enableLBO: enable } = bridge;
  if (!enable || KT.getLBORules().enableLBOAfterPermission !== 'true' || lboEnabled() === 'false') return;
  tell(() => {
    enable();
    local.setItem('lboEnroll', 'true');
    setLboEnabled(true);
  });
}

/** The answer comes to `validationCheckCallBack`. A phone that can't be asked counts as one that has it all on. */
export function checkLboValidationOnAppLaunch(): void {
  if (lboEnabled() === 'true') tell(() => bridge.native_checkLBOPrerequisite?.());
}

/** Each is "true" or "false". */
interface Prerequisites {
  readonly isWifiEnabled?: string;
  readonly isLocationTurnedOn?: string;
  readonly isNotificationEnabled?: string;
  readonly isError?: string;
}

/** Tells a customer who is waiting for offers why none will come. */
export function validationCheckCallBack(answer: Prerequisites = {}): void {
  const { LBO_EnrolledLocDisabled_PopupTxt, LBO_TurnedOffPopupTxt, ...labels } = KT.getLBOContents();
  if (answer.isLocationTurnedOn === 'false') explain(LBO_EnrolledLocDisabled_PopupTxt);
  else if (answer.isNotificationEnabled === 'false') explain(LBO_TurnedOffPopupTxt);
  else if (answer.isError === 'true') commonLogger('The phone can not say whether it may look for offers');

  function explain(text: string): void {
    showPopup({
      popupid: 'lboPopup',
      scope: session.scope,
      heading: labels.LBO_Settings_PageHdr,
      content: safeMarkup(text, 'content'),
      leftLabel: labels.LBO_PopupOKBtn,
    });
  }
}

if (isOffered()) {
  setGlobals({ validationCheckCallBack });
  // First: a customer who is enrolled only now has yet to see his phone's own questions.
  checkLboValidationOnAppLaunch();
  autoEnrollOnAppLaunchLBOFn();
}
