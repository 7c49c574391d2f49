/** Pages of the bank's site to which the sign-on page leads. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { unblockUI } from '#legacy/runtime/page/loader';
import { leaveFor, openSite } from '../shared/sites';
import { texts } from './texts';

/** Registration, from within the app. */
export function forgotRegisterExternalCall(): void {
  openSite(KT.getSignonLinks().register);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.regauthRegThinClient);
  unblockUI();
}

export const accessWebVersionExternalCall = (): void => leaveFor(KT.getSignonLinks().accessWebVersionLink);

export const openTerms = (): void =>
  leaveFor({
    header: texts.termsAndConditions,
    externalLink: KT.getTAndCRuleKeys()?.thirdPartyURL ?? '',
  });

export const hasExchangeRates = (): boolean =>
  KT.getPreloginFxRateFlow() === 'true' && Boolean(KT.getfXRatesLink());

export const openExchangeRates = (): void =>
  leaveFor({ header: KT.getFXLinkHeaders().fxRateHeader.header, externalLink: KT.getfXRatesLink() ?? '' });
