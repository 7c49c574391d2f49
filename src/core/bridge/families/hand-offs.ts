/** What the phone does for the customer outside this page: other apps, sharing, contacts, dates, videos. */
import { map } from 'rxjs';
import { member, memberFirst, promptly, r47, tell, attempt, via } from '../operation';

export const handOffs = {
  navigateToExternalApp: attempt('nativePlugin.navigateToExternalApp'),
  callTQLMF: tell('nativePlugin.callTQLMF'),
  /** Nothing in the answer: the customer did not get there. */
  callTQLMFV2: member('nativePlugin.callTQLMFV2'),
  /** The live video channel, for visitors. */
  openPreLoginTalvane: attempt('nativePlugin.openPreLoginTalvane'),
  /** The live video channel, for customers: the answer comes once they have left it. */
  openTalvaneWithTokenAndCallBack: member('nativePlugin.openTalvaneWithTokenAndCallBack'),
  /** The chat for everybody else, with the same answer. */
  showChatBotWithTokenAndCallBack: member('nativePlugin.showChatBotWithTokenAndCallBack'),
  /** An appointment on the live channel. */
  talvaneBookAppointment: attempt('nativePlugin.talvaneBookAppointment'),
  /** The onboarding that the customer left unfinished. */
  pendingFCONewUrlForK: attempt('nativePlugin.pendingFCONewUrlForK'),
  /** Whether the partner's camera runs on this phone. */
  isTLLivenessAvailable: promptly(member('nativePlugin.isTLLivenessAvailable')),
  /** Takes a picture of an identity card, or of the face that it belongs to. */
  captureAngleFreeTradelink: member('nativePlugin.captureAngleFreeTradelink'),
  /** The phone's own pages, where a customer joins digital wealth. */
  openFCOKrqUrl: tell('nativePlugin.openFCOKrqUrl'),

  /** The phone decides whether the customer is asked to rate the app. */
  invokeAppRating: tell('nativePlugin.invokeAppRating'),

  /** The wallet with which the phone pays in shops. */
  isCardInWallet: promptly(member('nativePlugin.isCardInWallet')),
  /** Of one card, for the bank to check. */
  getWalletCode: promptly(member<string, [lastFourDigits: string]>('nativePlugin.getWalletCode')),
  /** True once the customer has agreed on the phone's own sheet. */
  addCardToWallet: member('nativePlugin.addCardToWallet'),

  shareTransaction: attempt('shareTransaction'),
  shareTransactionWithTheme: attempt('shareTransactionWithTheme'),
  /** Answers when the customer has shared. */
  shareTransactionWithCallback: member('nativePlugin.shareTransactionWithCallback'),
  /** A card with the customer's red packet, which the phone draws. */
  shareTransactionAngBaoCard: attempt('shareTransactionAngBaoCard'),
  /** Lets the phone get the card's pictures before the customer shares it. */
  initSliderImageDownload: attempt('initSliderImageDownload'),
  handleShareReferalUrl: attempt('nativePlugin.handleShareReferalURL'),

  dialFromNative: tell('nativePlugin.dialFromNative'),
  /** The phone's own maps lead there. */
  showRouteInMap: tell('showRouteInMap'),
  /** Everybody whose number the phone has. It fails where the customer doesn't let the app see them. */
  getContacts: memberFirst('getContacts'),
  importContactNameNumber: r47('r47importContactNameNumber'),
  insertContact: member('nativePlugin.insertContact'),
  /** The answer does not tell a failure from a success. */
  insertCalendarEvent: r47('nativePlugin.insertCalendarEvent'),
  /** Empty when the customer chose none. */
  getR47DatePickerWithDate: via(
    r47('datePicker.show'),
    map((date) => date ?? ''),
  ),
  playR47Video: attempt('playR47Video'),
};
