/** A browser has no other apps to go to: the phone says what it would open, and the customer stays on the page. */
import { base64ToText } from '#base/crypto/base64';
import { behindMask } from '#base/text';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/hand-offs';
import { accept } from '../accept';
import { capture } from '../capture';
import { chat } from '../chat';
import { dial } from '../dial';
import { kept } from '../kept';
import { announce, element, showSheet } from '../sheet';
import { checkCamera } from './cameras';

const survey = kept<string>('survey');
/** The last digits of the cards in it. */
const wallet = kept<readonly string[]>('wallet');

const leave = () => {
  throw new Error('The customer went back');
};

const opens = (what: string) => () => {
  announce(`A phone now opens ${what}.`);
  return 'OK';
};

export const handOffs: Answers<typeof globals & typeof members> = {
  ...accept(
    'NativeFrameworkPlugin.closeSnP',
    'NativeFrameworkPlugin.initSliderImageDownload',
    'NativeFrameworkPlugin.r47PreloginOpenSnPTab',
    'NativeFrameworkPlugin.r47openSnPTab',
    'NativeFrameworkPlugin.showErrorMsg',
    'NativeFrameworkPlugin.showTalvaneAmbush',
    'NativeFrameworkPlugin.snpMyQR',
    'TradeLinkPlugin.getTradelinkInputsParamaters',
    'TradeLinkPlugin.handleFCOKrqCrossSell',
    'TradeLinkPlugin.handleFCOKrqForK',
    'TradeLinkPlugin.handleFCOTradeLinkCompletion',
    'TradeLinkPlugin.openSignonFromFCOWebview',
    'TradeLinkPlugin.openZoloz',
  ),
  'NativeFrameworkPlugin.BookAppointment': opens('your appointments with the bank'),
  'NativeFrameworkPlugin.InvokeAppRating': opens('its question how you like the app'),
  'NativeFrameworkPlugin.callAppLinkAIA': opens('the insurer’s app'),
  'NativeFrameworkPlugin.callTQLMF': opens('the app for investments'),
  'NativeFrameworkPlugin.navigateToExternalApp': (...[{ app, phoneNumber }]) =>
    opens(phoneNumber ? `${app}, to write to ${phoneNumber}` : app)(),
  'NativeFrameworkPlugin.showChatBot': chat,
  /** Its pages for this are the app's. */
  'TradeLinkPlugin.pendingFCONewUrlForK': () => void window.openDeeplink?.('LUMORA_FURTHERACCOUNT'),
  'TradeLinkPlugin.handleFCOKrq': opens('the application for digital wealth'),
  'QuickLinkupPlugin.openEwalletApp': opens('your wallet'),
  'TalvanePlugin.openPreLoginTalvane': opens('a call with the bank'),
  'TalvanePlugin.openTalvaneModule': (...[request]) =>
    request ? chat(request) : opens('a call with the bank')(),
  /** The customer picks an app on the phone's own sheet: here there is none. */
  'NativeFrameworkPlugin.shareTransactionScreen': () => void showSheet('Share this payment', [], ['Close']),
  'NativeFrameworkPlugin.enhancedShareTransactionScreen': ({ senderName, receiverName, amountToDisplay }) =>
    void showSheet(
      'Share this payment',
      [element('p', { textContent: `${senderName} has sent ${amountToDisplay} to ${receiverName}` })],
      ['Close'],
    ),
  'NativeFrameworkPlugin.shareTransactionAngBaoCard': () =>
    void showSheet('Share this red packet', [], ['Close']),
  'NativeFrameworkPlugin.shareTransactionWithCallback': () => showSheet('Share this payment', [], ['Close']),
  'NativeFrameworkPlugin.dialFromNative': dial,
  'NativeFrameworkPlugin.saveToClipboard': (text) => navigator.clipboard.writeText(text),
  'NativeFrameworkPlugin.handleShareReferalURL': (text) => {
    const lines = text.split('\n\n').map((textContent) => element('p', { textContent }));
    void showSheet('Share with a friend', lines, ['Close']);
  },
  'NativeFrameworkPlugin.fetchVcehDeeplinkUrl': () => location.origin,
  'NativeFrameworkPlugin.closeSnPTabQR': () => '{}',
  'NativeFrameworkPlugin.closeSnPTabQRHK': () => '{}',

  'TradeLinkPlugin.isTLLivenessAvailable': async () => String((await checkCamera()).camera),
  'TradeLinkPlugin.captureAngleFreeTradelink': async (request) => JSON.stringify(await capture(request)),
  'TradeLinkPlugin.uploadDocumentForIAmSmart': leave,

  'CardWalletPlugin.isCardAdded': async (lastFourDigits) =>
    String((await wallet.get())?.includes(lastFourDigits) ?? false),
  'CardWalletPlugin.getCode': (lastFourDigits) => `${lastFourDigits}-${Date.now()}`,
  'CardWalletPlugin.addCard': async ({ cardName, lastFourDigits }) => {
    const card = element('p', { textContent: `${cardName} ${behindMask(lastFourDigits)}` });
    const isWanted = (await showSheet('Add to wallet', [card], ['Add', 'Not now'])) === 'Add';
    if (isWanted) await wallet.set([...((await wallet.get()) ?? []), lastFourDigits]);
    return String(isWanted);
  },

  'QuickLinkupPlugin.getEwalletStaticRuleValue': () => 'false',

  'OpinionLabPlugin.insertOpinion': (values) => survey.set(base64ToText(values ?? '')),
  'OpinionLabPlugin.getOpinion': survey.get,
};
