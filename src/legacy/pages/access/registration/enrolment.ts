/** The last step: the terms, and whether the card is activated along with the registration. */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { nativeCallForChildBrowser } from '#legacy/runtime/device/links';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { enroll, go } from './flow';
import { texts } from './texts';

export const sendEnrolment = (): void => enroll(() => go('regDone'));

export function termsEnrollChkboxClicked(): void {
  const box = elementWithId('regEnrollTerms', HTMLInputElement);
  const sent = elementWithId('activateCard', HTMLInputElement);
  if (box && sent) sent.value = String(box.checked);
}

export const openTerms = (): void =>
  displayTermsCond(texts.termsAndConditions, KT.getTAndCRuleKeys()?.thirdPartyURL ?? '');

/** Opens the terms, after a warning where the market wants one: the customer leaves the app's own pages. */
export function displayTermsCond(title: string, address: string): void {
  const open = () => nativeCallForChildBrowser(title, address);
  const wording = KT.getSpeedBumpDetails();
  if (wording?.showSpeedBumpEnable !== 'true') return open();
  showPopup({
    popupid: 'ofrspeedbump',
    content: safeMarkup(wording.showSpeedBumpMessage, 'content'),
    leftLabel: wording.speedBumpCancelMessage ?? commonTexts.cancel,
    rightLabel: wording.speedBumpOkMessage ?? KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(open),
  });
}
