/** Pages of the bank's site to which the sign-on page leads. */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { nativeCallForChildBrowser, nativeCallForChildNewBrowser } from '#legacy/runtime/device/links';
import { unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { texts } from './texts';

export const siteRules = () => KT.getSignonRules().showExternalForgotCredRule;

/** Registration, from within the app. */
export function forgotRegisterExternalCall(): void {
  openSite(KT.getSignonLinks().register);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.regauthRegThinClient);
  unblockUI();
}

export const accessWebVersionExternalCall = (): void => leaveFor(KT.getSignonLinks().accessWebVersionLink);

const terms = () => ({
  header: texts.termsAndConditions,
  externalLink: KT.getTAndCRuleKeys()?.thirdPartyURL ?? '',
});

export const hasTerms = (): boolean => terms().externalLink !== '';

export const openTerms = (): void => leaveFor(terms());

interface Site {
  readonly header: string;
  readonly externalLink: string;
}

function openSite({ header, externalLink }: Site): void {
  const isForBrowser = siteRules().showExternalLinkInBrowser === 'true';
  (isForBrowser ? nativeCallForChildNewBrowser : nativeCallForChildBrowser)(header, externalLink);
}

/** Warns the customer, where the market wants it, that he leaves the app. */
function leaveFor(site: Site): void {
  if (siteRules().showSpeedBumpEnable !== 'true') return openSite(site);
  showPopup({
    popupid: 'signonSpeedBump',
    content: safeMarkup(siteRules().showSpeedBumpMessage, 'content'),
    leftLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    rightLabel: KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(() => openSite(site)),
  });
}
