import { settings } from '#base/settings';

const { links } = settings;

/** The menu, the links that lead out of the app, and what the pages share around them. */
export const navigation = {
  getglobalNavigationContent: {
    MakeTransactionLabel: { message: 'Make a Transaction' },
    dudiVezoGenOTPMenuLabel: { message: 'Generate OTP' },
    dudiVezoSSMenuLabel: { message: 'Dudivezo Self Service' },
    orbesta: links.benefitsAppAndroid,
    orbestaIos: links.benefitsAppIos,
    continueLbl: '',
    thinscanLbl: "We couldn't recognize the barcode number entered, please try again.",
  },
  getFXLinkHeaders: { fxRateHeader: { header: 'Foreign Exchange Rates' } },
  getEmbossTnCLinks: { tnc: { header: '', externalLink: '' } },

  getPrivacyLink: { value: links.privacy },
  getPrivacyLinkHeader: { value: 'Privacy Statement' },
  /** "1": the privacy entry opens the link; "2": only in browser mode; "0": it opens the app's own page. */
  getIsThirdPartyPrivacyLink: { value: '0' },
  getIsContentDifferPrivacy: { value: '0' },
  getIsPrivacyEmailButtonDisplay: { value: 'true' },

  getListfromLanguagePrefList: (): Record<string, string> => ({ ru: 'Русский', en: 'English' }),

  getTalvaneRules: () => ({
    isTalvaneRequired: '',
    isTalvaneTNCRequired: '',
    talvaneNativeUrl: links.liveBanking,
    backbtnRequired: 'false',
    signFlag: 'false',
  }),
  getTalvaneContents: () => ({
    '1': '',
    '2': '',
    '3': '',
    '4': '',
    '5': '',
    Text: '',
    VREExpiredText: '',
    proceedBtn: '',
    headerTxt: '',
  }),
};
