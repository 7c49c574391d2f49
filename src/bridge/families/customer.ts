/** Customer, account, card, offer and inbox data, which the phone holds for its own screens and the pages. */
import { plugin, record } from '../core/plugin';
import { json } from '../core/read';

const native = plugin('NativeFrameworkPlugin');

/** "true" for what the phone must fetch again. */
interface RefreshRequest {
  readonly refreshCustInfo?: 'true' | 'false';
  readonly refreshBalanceInfo?: 'true' | 'false';
  readonly accountRefreshAPI?: 'true' | 'false';
  /** The multi-currency wallet was taken up. */
  readonly GWEnrolled?: 'true' | 'false';
}

interface StatementBalance {
  readonly creditCardStatementSummary?: readonly {
    /** The card's cloaked number. */
    readonly cardId: string;
    readonly [field: string]: unknown;
  }[];
}

interface NewContact {
  readonly contactFirstName: string;
  readonly contactLastName: string;
  readonly contactPhone: string;
  readonly contactMobile: string;
  readonly contactEmail: string;
}

export const globals = {
  /** Ends on the phone's own dashboard. */
  refreshAccountSummaryandDashboardReload: native('refresh_account_summary_and_navigate_dashboard').member(
    json,
  ),
};

export const members = {
  getCustomerProfile: native('getCustomerProfile').member(json),
  setCustomerProfile: native('setCustomerProfile', record).tell(),
  migrateCustomerType: native('migrateCustomerType').tell(),
  setEsignCertStatusInProfile: native('setEsignCertStatusInProfile', (status: string) => [status]).tell(),
  setEbondsAdvisoryFlag: native('setEbondsAdvisoryFlag', (product: string) => [product]).tell(),

  setAccountRefresh: native('referesh_dashboard', record<RefreshRequest>).tell(),
  /** Answers when the phone has everything anew, as the other refreshes with a callback do. */
  setAccountRefreshWithCallback: native('referesh_dashboard_with_callback', record<RefreshRequest>).member(
    json,
  ),
  refreshDashboardData: native('refreshDashboardData', (_unused: unknown) => []).member(json),
  refreshGoToAccountDetail: native('refreshGoToAccountDetail').tell(),
  getStatementBalance: native('getStatementBalance').member(json<StatementBalance>),
  getPastBankingStatementDetails: native('getPastBankingStatementDetails').member(json),
  getTransactionDetails: native('getTransactionDetails').member(json),
  setTransactionDetails: native('setTransactionDetails', record).tell(),

  getCardList: native('getCardList').member(json),
  /** The phone takes the card list under the name of the push parameters. */
  setCardList: native('r47SetPushRegParams', record).tell(),
  reloadCardList: native('reloadCardList').tell(),
  updateDcPlasticActivationIndicator: native('updateDcPlasticActivationIndicator', (card: string) => [
    card,
  ]).tell(),
  /** Instalments on what was paid with a debit card. */
  getDebitEppEligibility: native('getDebitEppEligibility').member(json),
  updateDebitEppIntroMsgFlag: native('updateDebitEppIntroMsgFlag').tell(),
  getLoanEligibility: native('getLoanEligibility', (isSync: boolean) => [isSync]).member(),
  loanBannersUpdate: native('loanBannersUpdate', record).tell(),

  updateOfferStatus: native('updateOfferStatus', record).tell(),
  setRecommendedOffers: native('setRecommendedOffers', record).tell(),
  setOfferRefresh: native('KrqOfferRefresh').tell(),
  getRewardsData: native('getRewardsData').member(json),
  refreshRewardsData: native('refreshRewardsData').member(json),

  getBadgeCount: native('getNativeBadgeCount').member(),
  getUnreadPSNMessages: native('getUnreadPSNMessages').member(),
  makeUnreadtoRead: native('makeUnreadtoRead').member(),
  updateHelpChatBadge: native('updateHelpChatBadge', record).member(),
  /** What the bank has to say about the place where the customer is. */
  retrieveLocationContent: native('retrieveLocationContent', record).member(),
  locationDisplayed: native('locationDisplayed', record).member(),

  scanCheckForDeposit: native('scanCheckForDeposit', (token: string) => [token]).member(),
  checkDepositLinkEvent: native('checkDepositLinkEvent').tell(),
  /** The phone itself posts the body to the address. */
  docUploadSubmitSessionAPI: native(
    'docUploadSubmitSessionAPI',
    (module: string, page: string, url: string, body: unknown, inSession: boolean) => [
      module,
      page,
      url,
      body,
      inSession,
    ],
  ).tell(),
  insertContact: native('insertContact', record<NewContact>).member(),
};
