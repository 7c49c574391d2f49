/** The way from the pages around the sign-on to the bank's site. */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { nativeCallForChildBrowser, nativeCallForChildNewBrowser } from '#legacy/runtime/device/links';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';

export const siteRules = () => KT.getSignonRules().showExternalForgotCredRule;

interface Site {
  readonly header: string;
  readonly externalLink: string;
}

export function openSite({ header, externalLink }: Site): void {
  const isForBrowser = siteRules().showExternalLinkInBrowser === 'true';
  (isForBrowser ? nativeCallForChildNewBrowser : nativeCallForChildBrowser)(header, externalLink);
}

/** Whether the market shows the terms of its partner. */
export function hasTerms(): boolean {
  const { thirdPartyOptionVisible, thirdPartyURL } = KT.getTAndCRuleKeys() ?? {};
  return thirdPartyOptionVisible === 1 && Boolean(thirdPartyURL);
}

/** Warns the customer, where the market wants it, that he leaves the app. */
export function leaveFor(site: Site): void {
  if (siteRules().showSpeedBumpEnable !== 'true') return openSite(site);
  showPopup({
    popupid: 'signonSpeedBump',
    content: safeMarkup(siteRules().showSpeedBumpMessage, 'content'),
    leftLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    rightLabel: KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(() => openSite(site)),
  });
}
