/** The ways out of what the customer does with his DudiVezo. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { goToSignonPage, openSignonPage } from '#legacy/runtime/navigation/sign-off';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { commonTexts } from '#legacy/runtime/texts';
import { leave } from '../leave';

/** "I Disagree" on the terms. */
export const disagreeZvpTNC = (): void => askToLeave('zvpDisagreePopup', KT.DisagreePopUP());

/** "Cancel" while the customer chooses his unlock code. */
export const cancelUnlockCodeReg = (): void => askToLeave('zvpUnlockPopup', KT.DisagreePopupTextTnC());

/** "Cancel" instead of authorising a code. */
export { cancelUnlockCodeReg as disagreeZvpCancelHome };

const askToLeave = (popupid: string, content = '') =>
  showPopup({
    popupid,
    content,
    leftLabel: KT.DisagreeContinueLabel() ?? commonTexts.yes,
    leftBtnFunc: disagreeDone1,
    rightLabel: KT.DisagreeCancelLabel() ?? commonTexts.no,
  });

export function disagreeDone1(): void {
  cancelPopup();
  window.preLoginDudivezo = false;
  leave();
}

/** The customer has done what he wanted. With 0, that was no registration. */
export function registerDudivezo(tag?: number): void {
  const mode = appMode();
  if (mode === appModes.signedOn) {
    cancelPopup();
    HomeIconClick();
    if (tag !== 0) SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mfaDudiVezoRegistration);
  } else if (mode === appModes.balanceView) void goToSignonPage();
  else void openSignonPage();
}
