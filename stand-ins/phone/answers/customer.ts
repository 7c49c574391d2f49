/** The phone holds what the bank said of its customer, until a page hands it something newer. */
import { antiForgeryHeader, antiForgeryToken } from '#base/wire';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/customer';
import { customer as known } from '../../bank/customer';
import { accept } from '../accept';
import { inbox } from '../inbox';

let profile: object = known.profile;
let cards: object = known.cards;
let transaction: object = {};

/** The phone already has all that it could fetch. */
const refreshed = () => '{}';

export const customer: Answers<typeof globals & typeof members> = {
  ...accept(
    'NativeFrameworkPlugin.KrqOfferRefresh',
    'NativeFrameworkPlugin.checkDepositLinkEvent',
    'NativeFrameworkPlugin.insertContact',
    'NativeFrameworkPlugin.loanBannersUpdate',
    'NativeFrameworkPlugin.locationDisplayed',
    'NativeFrameworkPlugin.migrateCustomerType',
    'NativeFrameworkPlugin.referesh_dashboard',
    'NativeFrameworkPlugin.refreshGoToAccountDetail',
    'NativeFrameworkPlugin.reloadCardList',
    'NativeFrameworkPlugin.retrieveLocationContent',
    'NativeFrameworkPlugin.scanCheckForDeposit',
    'NativeFrameworkPlugin.setEbondsAdvisoryFlag',
    'NativeFrameworkPlugin.setEsignCertStatusInProfile',
    'NativeFrameworkPlugin.setRecommendedOffers',
    'NativeFrameworkPlugin.updateDcPlasticActivationIndicator',
    'NativeFrameworkPlugin.updateDebitEppIntroMsgFlag',
    'NativeFrameworkPlugin.updateHelpChatBadge',
    'NativeFrameworkPlugin.updateOfferStatus',
  ),
  'NativeFrameworkPlugin.getCustomerProfile': () => JSON.stringify(profile),
  'NativeFrameworkPlugin.setCustomerProfile': (changed) => {
    profile = changed;
  },
  'NativeFrameworkPlugin.getCardList': () => JSON.stringify(cards),
  'NativeFrameworkPlugin.r47SetPushRegParams': (changed) => {
    cards = changed;
  },
  'NativeFrameworkPlugin.getTransactionDetails': () => JSON.stringify(transaction),
  'NativeFrameworkPlugin.setTransactionDetails': (shown) => {
    transaction = shown;
  },

  'NativeFrameworkPlugin.referesh_dashboard_with_callback': refreshed,
  'NativeFrameworkPlugin.refresh_account_summary_and_navigate_dashboard': refreshed,
  'NativeFrameworkPlugin.refreshDashboardData': refreshed,
  'NativeFrameworkPlugin.refreshRewardsData': refreshed,

  'NativeFrameworkPlugin.getStatementBalance': () =>
    JSON.stringify({
      creditCardStatementSummary: known.cards.map((card) => ({ cardId: card.cloakedAccountNo })),
    }),
  'NativeFrameworkPlugin.getPastBankingStatementDetails': () => '[]',
  'NativeFrameworkPlugin.getRewardsData': () => '{"rewardAccounts":[]}',
  'NativeFrameworkPlugin.getDebitEppEligibility': () => 'false',
  'NativeFrameworkPlugin.getLoanEligibility': () => 'false',

  'NativeFrameworkPlugin.getNativeBadgeCount': inbox.countNew,
  'NativeFrameworkPlugin.getUnreadPSNMessages': inbox.readNew,
  'NativeFrameworkPlugin.makeUnreadtoRead': inbox.markAllRead,

  'NativeFrameworkPlugin.docUploadSubmitSessionAPI': (_module, _page, url, body) =>
    fetch(url, {
      method: 'POST',
      headers: { 'content-type': 'application/json', [antiForgeryHeader]: antiForgeryToken() },
      body: JSON.stringify(body),
    }),
};
