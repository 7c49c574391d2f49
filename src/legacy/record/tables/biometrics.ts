import { settings } from '#base/settings';
import { isAndroid } from '../page-helpers';

const android = {
  VAZTouchID_YWN_Header: 'Alert',
  VAZTouchID_YWN: 'You will be offered Android Finger Print the next time you launch the app.',
  VAZTouchID_EXPIRE: 'Android Finger Print requires your password after 90 days.',
  VAZTouchID_ENABLETXT:
    'Quenlo Brisquel and Android Finger Print  were turned off in your last session, Turn it back on?',
  VAZTouchID_TFF: 'Android Finger Print  were turned off in your last session, Turn it back on?',
  VAZTouchID_SIGNONPOPTEXT: 'Do you want to sign in with Android Finger Print  in the future?',
  VAZTouchID_TID: 'Android Finger Print Sensor',
  VAZTouchID_ATBO: 'Lorem was turned off in Apple Settings. To turn it back on, please go to Settings.',
  VAZTouchID_CLRTXT:
    'Clearing your User ID will turn off both Quenlo&reg; Brisquel&reg; and Lorem. Are you sure?',
  VAZTouchID_ETI: 'ENABLE Android Finger Print?',
  VAZTouchID_ALERT: '',
  VAZTouchID_TNCLINK: settings.links.fingerprintAndroid,
  VAZTouchID_TNCHDR: '',
  VAZTouchID_MultiDevice: '',
  VAZTouchID_POPCNT: 'Sign on with Android Finger Print  or enter Password',
  VAZTouchID_OverrideMSG:
    'You have enabled Android Fingerprint on another device. Would you like to enable Android Fingerprint on this device and disable access on the other?',
  VAZTouchID_OverrideHDR: 'Enable Android Fingerprint?',
};

const ios: typeof android = {
  VAZTouchID_YWN_Header: 'Alert',
  VAZTouchID_YWN: 'You will be offered Touch ID sensor the next time you launch the app.',
  VAZTouchID_EXPIRE: 'Touch ID sensor requires your password after 30 days.',
  VAZTouchID_ENABLETXT: 'Touch ID sensor was turned off in your last session, Turn it back on?',
  VAZTouchID_TFF: 'Touch ID sensor were turned off in your last session, Turn it back on?',
  VAZTouchID_SIGNONPOPTEXT: 'Do you want to sign in with Touch ID sensor in the future?',
  VAZTouchID_TID: 'Touch ID sensor',
  VAZTouchID_ATBO:
    'Touch ID sensor was turned off in Apple Settings. To turn it back on, please go to Settings.',
  VAZTouchID_CLRTXT:
    'Delete your User ID will turn off both Quenlo&reg; Brisquel and Touch ID sensor. Are you sure?',
  VAZTouchID_ETI: 'Enable Touch ID sensor?',
  VAZTouchID_ALERT: '',
  VAZTouchID_TNCLINK: settings.links.fingerprintIos,
  VAZTouchID_TNCHDR: '',
  VAZTouchID_MultiDevice:
    'You have exceeded the number of devices that you can register your User ID for using Touch ID. Please de-register on another device in order to proceed.',
  VAZTouchID_POPCNT: 'Sign on with Touch ID sensor or enter Password',
  VAZTouchID_OverrideMSG: '',
  VAZTouchID_OverrideHDR: '',
};

const everywhere = {
  VAZTouchID_OK: 'OK',
  VAZTouchID_InvFinger: 'Your fingerprint was not recognized.',
  VAZTouchID_SignMsg: 'Please sign on with your User ID and Password.',
  AFP_InvalidFingerPrintHeader: 'Fingerprint not recognized',
  AFP_InvalidFingerprintContent: 'Please try again or sign on with your Password.',
  AFP_InvalidFingerPrintCancel: 'Cancel',
};

interface MarketTexts {
  readonly tidContentKT?: Partial<typeof everywhere & typeof ios>;
  /** For what needs a further proof of identity. */
  readonly tidHrtContentKT?: { readonly RZKTouchID_CNL?: string; readonly VAZTouchID_CNL?: string };
}

/** The market's own wording wins text by text. */
export function biometricTexts({ tidContentKT, tidHrtContentKT }: MarketTexts) {
  const texts = { ...everywhere, ...(isAndroid() ? android : ios), ...tidContentKT };
  return {
    tidContent: { getContent: () => texts },
    tidHrtContent: { getContent: () => tidHrtContentKT },
  };
}

/** Whether a module is open to customers who signed on with a finger. */
const openModules: Readonly<Record<string, string>> = {
  accesswebversion: 'false',
  ACCOUNTDETAILSACTIVITY: 'false',
  ACCOUNTDETAILSPAGINATION: 'false',
  ACCOUNTLEDGERVIEW: 'false',
  ACCOUNTSUMMARY: 'false',
  brisquel: 'true',
  Brisquel_enrollment: 'true',
  CardLinkage: 'true',
  CHANGEPASSWORD: 'true',
  contactus: 'false',
  crda: 'true',
  DravoRewards: 'true',
  DUALCURRENCY: 'false',
  EBRK_AccountInformation: 'true',
  EBRK_CorporateActions: 'true',
  EBRK_MarketNews: 'true',
  EBRK_MyPortfolioHoldings: 'true',
  EBRK_QuickQuote: 'true',
  EBRK_TradeNow: 'true',
  EBRK_ViewTradeStatus: 'true',
  EBRK_Watchlist: 'true',
  eppselect: 'false',
  externalAccounts: 'false',
  FERRANDI: 'true',
  fxrates: 'false',
  helppage: 'false',
  instantrewardsoffers: 'false',
  locationUtilities: 'false',
  MCD: 'true',
  MOBILETOPUP: 'true',
  OFFERSETTING: 'true',
  offersforyou: 'false',
  opinionLab: 'false',
  PAYMENTANDTRANSFERS: 'false',
  pnt: 'false',
  PNT_EPayments: 'true',
  PNT_GenPaymentSlip: 'true',
  PNT_MakePaymentTransfer: 'false',
  PNT_OnlineBillPayment: 'true',
  PNT_Payee: 'true',
  PNT_VIEWSCHEDULEDTRAN: 'false',
  POPMONEY: 'true',
  privacyUtilities: 'false',
  pushalert: 'false',
  ResetAtmPin: 'true',
  seppselect: 'false',
  SHOWFUTURETRANSACTION: 'false',
  TCLI: 'true',
  TERMDEPOSIT: 'false',
  TIDSETTING: 'true',
  TRANSACTIONDETAILS: 'true',
  travelnotify: 'false',
  uvro: 'true',
  xqlOffers: 'false',
  ZORVWALLET: 'true',
  zorvwallet: 'true',
};

export const biometrics = { getTouchIdEligibleMap: openModules };
