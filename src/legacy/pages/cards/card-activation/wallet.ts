/** The way of an activated card into the phone's wallet, which is the container's. */
import { businessOf } from '#base/business';
import { sendPageEvent } from '#base/page-events';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { tell } from '#legacy/runtime/launch/phone-app';

const ignore = () => {};

export function addToApplePay(lastDigits: string): void {
  tell(() => bridge.isAppleWalletNavigationCheckFromStaticRuleForKT?.(ignore, ignore));
  SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.addToApplePay);
  sendPageEvent(document, 'container:KTCommunication', { type: 'applePayDc', cardNumber: lastDigits });
  KT.containerSwitch.switchToContainerView();
}

/** The terms are there in the languages of two markets, and in English for each. */
export function termsAddress(locale: string, country: string): string {
  const language = `${locale === 'en' ? 'en_' : ''}${country === 'RU' ? 'ru' : 'pl'}`;
  return `${window.domain}/QVRWEB/crd/crda/assets/Terms_for_Information_Disclosure_Speedbump_DC_${language}.pdf`;
}

export function applePayTnCClick(): void {
  const address = termsAddress(KT.getCurrentLocale(), businessOf(KT.getBusinessID()).bizCountryCode);
  const given = [KT.getPdfHeader() ?? '', address, 'NO', 'YES', '', '', '', ''] as const;
  tell(() => bridge.openKTTermAndConditionWithDownload?.(...given, ignore, ignore));
}
