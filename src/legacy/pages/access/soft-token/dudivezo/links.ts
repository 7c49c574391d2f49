/*
 * Puts a popup between the customer and a web address outside the app. The link is resolved and
 * checked first, and only the left button opens it.
 */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { nativeCallForChildNewBrowser } from '#legacy/runtime/device/links';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';

/** Tells the customer that he leaves the app, then opens the address of the other site. */
export function zvpLinkPopUp(link: string): void {
  const { protocol, href } = new URL(link, location.href);
  // A `tel:` link, say, ends here without a popup. A relative one has taken the scheme of the
  // current page by now.
  if (!['http:', 'https:'].includes(protocol)) return;
  const { ContinueBtnTxt = commonTexts.continue, CancelBtnTxt = commonTexts.cancel } =
    KT.getZVPContents() ?? {};
  showPopup({
    popupid: 'zvpExtLinkPopup',
    content: safeMarkup(KT.getSignonRules().showExternalForgotCredRule.showSpeedBumpMessage, 'content'),
    leftLabel: ContinueBtnTxt,
    // Passes on the resolved `href`, since a relative `link` would mean nothing outside this page.
    leftBtnFunc: () => cancelPopup(() => nativeCallForChildNewBrowser('', href)),
    rightLabel: CancelBtnTxt,
  });
}
