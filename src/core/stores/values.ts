/**
 * What the keys of the stores hold. A domain declares its own keys beside its code, and a wrong value is a
 * build error from then on:
 *
 *     declare module '#core/stores/values' {
 *       interface CustomerValues {
 *         AuthCornerResponse: AuthCornerReply;
 *       }
 *     }
 */

/** The signed-on customer and the flow under way. */
export interface CustomerValues {
  /** Milliseconds between two signs of life to the server. */
  keepalive: number;
  deviceID: string;
  /** Environment of the bank's servers, as the phone reports it, such as "UAT2". */
  envName: string;
  'PN.DeviceToken': string;
  /** "false" when the phone lets no notifications through. */
  'PN.settingStatus': string;
  /** A one-time code given in this session may stand for a new one. */
  isSessionOTPAvailable: boolean;
  /** The soft token as four letters, each "Y" or "N": fresh phone, active, phone matches, token matches. */
  'digipass.DpMultiDive': string;

  /** Opened from a push notification or from profile and search: the way back leads there. */
  isNavFromPNS: boolean;
  /** Offers must be fetched again: a step has changed what the customer can be offered. */
  nboRefreshRequired: boolean;

  /** The payment that the legacy pages want started; the payment screens drop it once they have. */
  redirectionModule: string;
  /** Route to which a payment returns. */
  paymentOriginUrl: string;
  /** Route to which a failed payment returns, once. */
  paymentOriginUrlReview: string;
  /** Route to which a card replacement returns. */
  CBROriginUrl: string;
  selectedCardId: string;
  CardPaymentDestAccounts: readonly DestinationCard[];
  /** Pay to card is offered: there are accounts to pay from. */
  showPaytoCard: boolean;

  selectedCardDetails: { readonly cardId: string; readonly title: string; readonly cardName: string };
  pcliCardId: string;

  /** "TQ": the outside wealth platform waits for the customer's first investment. */
  investmentSelectorTQFlow: string;
  investmentSelectorTQContextId: string;
  investmentSelectorICFlow: string;
  investmentSelectorICContextId: string;
  actionChallengeRelayState: string;
  actionChallengeRelayStateForDashboard: string;
  eligibleSettlementAccForTradeAcc: { readonly currencyCodeList: readonly SettlementCurrency[] };
  /** Market codes joined by "_", or one code and "_only". */
  flow: string;
}

/** What is known of a visitor before and without sign-on. */
export interface VisitorValues {
  sessionExpired: boolean;
  accountLocked_MFA: boolean;
  accountLocked_MfaMsg: string;
}

/** Loose values of the app. */
export interface ApplicationValues {
  /** The container has a web view of its own. */
  isWKbinary: boolean;
  /** No legacy pages have started beside the container, as in a browser that opens it by its own address. */
  isAlone: boolean;
  INITIAL_SEARCH_PARAMS: URLSearchParams;
  /** Last known heights of the phone's keyboards, in pixels. */
  keyboardHeight: number;
  numericKeyboardHeight: number;
  /** A screen reader is on. */
  isAccessibilityEnabled: boolean;
}

export type MfaOption = 'DEFAULT_MFA_OTP' | 'DEFAULT_MFA_OTP_10';

/** A card that can be paid. */
interface DestinationCard {
  /** The cloaked number. */
  readonly cardId: string;
}

/** Which of the customer's accounts can pay for shares in this currency. */
export interface SettlementCurrency {
  readonly currencyCode: string;
  readonly eligibleProductDetails: readonly SettlementProduct[];
}

export interface SettlementProduct {
  /** The lower, the sooner it is used. */
  readonly productPriorityCode: number;
  /** Missing for products that can't settle. */
  readonly eligibleSettlementAccounts?: readonly {
    readonly accountId: string;
    readonly accountName: string;
    readonly displayAccountNumber: string;
    readonly accountProductCode: string;
    readonly accountCurrencyCode: string;
  }[];
}
