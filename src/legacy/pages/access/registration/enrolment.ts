/** The last step: the terms, and whether the card is activated along with the registration. */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { nativeCallForChildBrowser } from '#legacy/runtime/device/links';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { go, tell } from './flow';

export const sendEnrolment = (): void => tell('enroll', () => go('regDone'));

export function termsEnrollChkboxClicked(): void {
  const box = elementWithId('regEnrollTerms', HTMLInputElement);
  const sent = elementWithId('activateCard', HTMLInputElement);
  if (box && sent) sent.value = String(box.checked);
}

export const openTerms = (): void =>
  displayTermsCond('Terms and Conditions', KT.getTAndCRuleKeys()?.thirdPartyURL ?? '');

/** Opens the terms, after a warning where the market wants one: the customer leaves the app's own pages. */
export function displayTermsCond(title: string, address: string): void {
  const open = () => nativeCallForChildBrowser(title, address);
  const texts = KT.getSpeedBumpDetails();
  if (texts?.showSpeedBumpEnable !== 'true') return open();
  showPopup({
    popupid: 'ofrspeedbump',
    content: safeMarkup(texts.showSpeedBumpMessage, 'content'),
    leftLabel: texts.speedBumpCancelMessage,
    rightLabel: texts.speedBumpOkMessage,
    rightBtnFunc: () => cancelPopup(open),
  });
}
