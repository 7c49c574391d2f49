import { local } from '#base/storage';
import { KT } from '../../record/record';
import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import { isThick } from '../device/helper';
import { nativeCallForChildBrowser, nativeCallForChildNewBrowser } from '../device/links';
import { withFamily } from '../navigation/page-families';

/** Whether the customer has still to accept the terms, or new ones. */
export function isShowTnCPage(): boolean {
  const { isTermsVisible, tandCChange, tAndCversionStored } = KT.getTAndCRuleKeys() ?? {};
  const accepted = local.getItem('TnCVersion');
  return isTermsVisible === 1 && (!accepted || (accepted !== tAndCversionStored && tandCChange === 1));
}

const termsLink = () => document.getElementById('cmlink_TermsAndConditionLink');

const termsPage = {
  backButton: '.KT_back_button',
  page: '#kettro-termsAndConditions',
  logo: '.KTZorvLogo',
  navigationIcon: '#globalNavIcon',
  footer: '#TnCfooter',
  buttons: '.nonAnchoredBtnWrap',
  accept: '#acceptBtn',
  signonError: '#Signonerrordiv',
  signonValidationError: '#signonValidationErrordiv',
  content: '#termsAndConditionContent',
  privacyPage: '#kettro-privacyUtilities',
} as const;

export const tncPrivacy = {
  /** Shows the partner's terms, where the market has them. */
  tandcThirdPartyLink(kind: string): void {
    const { thirdPartyOptionVisible, thirdPartyURL = '' } = KT.getTAndCRuleKeys() ?? {};
    if (thirdPartyOptionVisible !== 1 || kind !== 'thirdPartyCall') return;
    if (!isThick()) termsLink()?.removeAttribute('href');
    nativeCallForChildNewBrowser('', thirdPartyURL);
  },

  /** Finds the parts of the terms page for a page object that works with them. */
  tandcPrivacydomFragments(this: { readonly elements: Record<string, Element | null> }): void {
    for (const [name, selector] of Object.entries(termsPage))
      this.elements[name] = document.querySelector(selector);
  },
};

export const openPrivacyPage = (): void =>
  showPrivacy(['1', ...(isThick() ? [] : ['2'])], () =>
    withFamily('privacy', (privacy) => privacy.callPrivacyPage()),
  );

/** Opens the privacy page from the panel that asks for a password. */
export const openPrivacyPageHalvaroPwd = (): void =>
  showPrivacy(['1'], () => withFamily('privacy', (privacy) => privacy.callPrivacyHalvaroPwdPage()));

/** Opens the bank's site where the market's mode is one of those, else a page of the app. */
function showPrivacy(linkModes: readonly string[], openPage: () => void): void {
  const { value: address } = KT.getPrivacyLink();
  if (linkModes.includes(KT.getIsThirdPartyPrivacyLink().value) && address) {
    nativeCallForChildBrowser(KT.getPrivacyLinkHeader().value, address);
    return;
  }
  // The press that led here is over by then.
  setTimeout(() => {
    openPage();
    SiteCatalystAPI.addToSiteCatalyst(firstTags.helpPrivacy);
  });
}
