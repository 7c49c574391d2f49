/** What the customer leaves the pages for: other apps, partners, the video channel, sharing, scan and pay. */
import { callPage } from '../core/page';
import { plugin, record } from '../core/plugin';
import { isTrue, json } from '../core/read';
import { feedback } from './feedback';

const native = plugin('NativeFrameworkPlugin');
const video = plugin('TalvanePlugin');
const partner = plugin('TradeLinkPlugin');
const wallet = plugin('QuickLinkupPlugin');
const cardWallet = plugin('CardWalletPlugin');

/** Takes the customer to the outside wealth platform. Which fields it needs depends on the flow. */
interface WealthRequest {
  readonly flow: string;
  readonly relayState?: string;
  readonly [field: string]: unknown;
}

/** An app on the same phone, and the number that it is to write to. */
interface ExternalApp {
  readonly app: string;
  readonly phoneNumber?: string;
}

/** Who comes to the live video channel without signing on. */
interface TalvaneVisitor {
  readonly countryCode: string;
  readonly locale: string;
}

/** Who wants to talk to the bank. The phone shows the bank the token, once, and knows who he is. */
export interface ChatRequest extends TalvaneVisitor {
  readonly token: string;
}

/** What the picture of a shared payment shows. */
interface ShareCard {
  readonly senderName: string;
  readonly receiverName: string;
  /** Currency, a blank, and the amount. */
  readonly amountToDisplay: string;
  readonly isEnhancedShareEnabled: boolean;
  readonly shareTransContent: unknown;
}

/** What the phone's wallet is to show of a card. */
interface WalletCard {
  readonly cardName: string;
  readonly lastFourDigits: string;
}

/** An onboarding that the customer left unfinished. */
interface PendingApplication {
  readonly segCode: string;
  readonly applicationId: string;
}

/** What has come of the partner's camera: it reads identity cards, and sees whether a face is alive. */
export interface Capture {
  readonly status: 'captured' | 'cancelled' | 'timeout' | 'invalidCard';
  /** In Base64, as JPEG or PNG. */
  readonly image?: string;
}

/** True asks the phone for an answer. */
const answered = <Data = object>(data: Data): [Data, true] => [data, true];

const openWealthPlatform = native('callTQLMF', record<WealthRequest>);
const openScanAndPay = native('r47openSnPTab').tell();
const sendPartnerInputs = partner('getTradelinkInputsParamaters', record).tell();
const openOnboarding = partner('handleFCOKrq', (offer: string | object) => [offer]).tell();

/** The container shares payments, too, and has no such receiver. */
function toConfirmScreen(answer: unknown): void {
  if ('saveConfirmScreenCallback' in globalThis) callPage('saveConfirmScreenCallback', answer);
}

/** The partner's screens expect every field. */
const identityCard = { hkIDCardVersion: 'HKID2018', flowType: 'HKID', timeout: 240, maximumRetry: 3 };
const digitalIdentity = {
  maxSize: 5000,
  permissionTitle: 'Null',
  permissionDescOne: 'Null',
  permissionDescTwo: 'Null',
  Btn_permissionSettings: 'Null',
  Btn_cancelBtn: 'Null',
  Btn_drawerTxtPhoto: 'Null',
  Btn_drawerTxtGallery: 'Null',
  Btn_drawerTxtPDF: 'Null',
};

export const globals = {
  ...feedback,

  saveToClipboard: native('saveToClipboard', (text: string, toast: string) => [text, toast]).tell(),

  shareTransaction: native('shareTransactionScreen').legacy(toConfirmScreen),
  shareTransactionWithTheme: native('enhancedShareTransactionScreen', record<ShareCard>).legacy(
    toConfirmScreen,
  ),
  shareTransactionAngBaoCard: native('shareTransactionAngBaoCard').legacy(toConfirmScreen),
  /** Lets the phone get the card's pictures before the customer shares it. */
  initSliderImageDownload: native('initSliderImageDownload', record<ShareCard>).tell(),

  /** Shows the customer's own QR code. */
  openSnPTab: native('snpMyQR', record).r47(),
  closeSnPTab: native('closeSnP').tell(),
  showErrorMsg: native('showErrorMsg', record).tell(),

  getTalvaneSupport: (): void => callPage('setTalvaneSupport', 'true'),
  callNativeTV: video('openTalvaneModule').tell(),
  openTalvaneWithToken: video('openTalvaneModule', record<ChatRequest>).tell(),

  getTradelinkInputsParamaters: sendPartnerInputs,
  handleFCOTradeLinkCompletion: partner('handleFCOTradeLinkCompletion', record).tell(),
  openFCOKrqUrl: openOnboarding,
  checkTradelinkHSMCert: (): boolean => true,
};

export const members = {
  navigateToExternalApp: native('navigateToExternalApp', record<ExternalApp>).tell(),
  navigateToExternalAppWithCallback: native('navigateToExternalApp', answered<ExternalApp>).member(),
  fetchVcehDeeplinkUrl: native('fetchVcehDeeplinkUrl', record).member(),
  callAppLinkAIA: native('callAppLinkAIA', record).tell(),
  callTQLMF: openWealthPlatform.tell(),
  callTQLMFV2: openWealthPlatform.member(),
  dialFromNative: native('dialFromNative', (number: string) => [number]).tell(),
  showChatBotWithTokenAndCallBack: native('showChatBot', answered<ChatRequest>).member(),
  /** The phone decides whether the customer is asked to rate the app. */
  invokeAppRating: native('InvokeAppRating', (subApp: string) => [subApp]).tell(),
  handleShareReferalURL: native('handleShareReferalURL', (link: string) => [link]).tell(),
  shareTransactionWithCallback: native('shareTransactionWithCallback').member(),

  closeSnPTabQR: native('closeSnPTabQR').member(json),
  closeSnPTabQRHK: native('closeSnPTabQRHK', record).member(json),
  r47openSnPTab: openScanAndPay,
  r47PreloginOpenSnPTab: native('r47PreloginOpenSnPTab', record).tell(),
  identityServiceShowIDQRISScanPage: openScanAndPay,

  showTalvaneAmbush: native('showTalvaneAmbush', record).tell(),
  talvaneBookAppointment: native('BookAppointment', (data?: object) => [data]).tell(),
  talvaneBookAppointmentAndCallBack: native('BookAppointment', () => [null, true]).member(),
  openTalvaneWithTokenAndCallBack: video('openTalvaneModule', answered<ChatRequest>).member(),
  openPreLoginTalvane: video('openPreLoginTalvane', record<TalvaneVisitor>).tell(),

  sendTradelinkInputsParamaters: sendPartnerInputs,
  openFCOKrqUrl: openOnboarding,
  openFCOKrqUrlForK: partner('handleFCOKrqForK', record).tell(),
  openFCONewUrl: partner('handleFCOKrqCrossSell', record).tell(),
  pendingFCONewUrlForK: partner('pendingFCONewUrlForK', record<PendingApplication>).tell(),
  openZoloz: partner('openZoloz', (url: string) => [{ url }]).tell(),
  openSignonFromFCOWebview: partner('openSignonFromFCOWebview').tell(),
  isTLLivenessAvailable: partner('isTLLivenessAvailable').member(json<boolean>),
  captureAngleFreeTradelink: partner('captureAngleFreeTradelink', (request?: object | null) => [
    request ?? identityCard,
  ]).member(json<Capture>),
  uploadDocumentForIAmSmart: partner('uploadDocumentForIAmSmart', (request?: object | null) => [
    request ?? digitalIdentity,
  ]).member(json),

  /** The wallet with which the phone pays in shops. */
  isCardInWallet: cardWallet('isCardAdded', (lastFourDigits: string) => [lastFourDigits]).member(isTrue),
  /** A one-time code for the card with these last digits: the wallet takes the card once the bank has checked it. */
  getWalletCode: cardWallet('getCode', (lastFourDigits: string) => [lastFourDigits]).member(),
  /** True once the customer has agreed on the phone's own sheet. */
  addCardToWallet: cardWallet('addCard', record<WalletCard>).member(isTrue),

  openEwalletApp: wallet('openEwalletApp', record).member(),
  getEwalletStaticRuleValue: wallet('getEwalletStaticRuleValue').member(),
};
