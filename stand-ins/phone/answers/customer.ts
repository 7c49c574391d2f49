/** What the phone knows of its customer: it asks the bank each time, so a refresh leaves nothing to do. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/customer';
import { accept } from '../accept';
import { fetchCustomer, postJson } from '../bank';
import { photographCheque } from '../cheque';
import { addContact } from '../contacts';
import { goHome } from '../home';
import { inbox } from '../inbox';

/**
 * The transaction a page last handed over, for the next page to read. It lives in memory, so a
 * reload empties it and getTransactionDetails then answers '{}'.
 */
let transaction: object = {};

/**
 * Pages expect JSON text here, not an object. A failing request to the bank rejects, and no older
 * profile is used in its place.
 */
const profile = async () => JSON.stringify((await fetchCustomer()).profile);
/**
 * The accounts are wrapped in an object under their own name, as both rewards answers need the
 * same shape.
 */
const rewards = async () => JSON.stringify({ rewardAccounts: (await fetchCustomer()).rewardAccounts });

/**
 * Updates that a page announces are merely accepted, because the next reading answer fetches the
 * customer anew. The answer that also navigates goes home first and fetches the profile
 * afterwards. Statement balances list the cards by their encoded numbers, without amounts. For a
 * new contact the mobile number goes before the other phone number, which serves when the mobile
 * is empty; trimming drops the space left by a missing first or last name, so 'Ana' with no last
 * name stays 'Ana'.
 */
export const customer: Answers<typeof globals & typeof members> = {
  ...accept(
    'NativeFrameworkPlugin.KrqOfferRefresh',
    'NativeFrameworkPlugin.checkDepositLinkEvent',
    'NativeFrameworkPlugin.loanBannersUpdate',
    'NativeFrameworkPlugin.locationDisplayed',
    'NativeFrameworkPlugin.migrateCustomerType',
    'NativeFrameworkPlugin.r47SetPushRegParams',
    'NativeFrameworkPlugin.referesh_dashboard',
    'NativeFrameworkPlugin.refreshGoToAccountDetail',
    'NativeFrameworkPlugin.reloadCardList',
    'NativeFrameworkPlugin.retrieveLocationContent',
    'NativeFrameworkPlugin.setCustomerProfile',
    'NativeFrameworkPlugin.setEbondsAdvisoryFlag',
    'NativeFrameworkPlugin.setEsignCertStatusInProfile',
    'NativeFrameworkPlugin.setRecommendedOffers',
    'NativeFrameworkPlugin.updateDcPlasticActivationIndicator',
    'NativeFrameworkPlugin.updateDebitEppIntroMsgFlag',
    'NativeFrameworkPlugin.updateHelpChatBadge',
    'NativeFrameworkPlugin.updateOfferStatus',
  ),
  'NativeFrameworkPlugin.getCustomerProfile': profile,
  'NativeFrameworkPlugin.getCardList': async () => JSON.stringify((await fetchCustomer()).cards),
  'NativeFrameworkPlugin.getTransactionDetails': () => JSON.stringify(transaction),
  'NativeFrameworkPlugin.setTransactionDetails': (shown) => {
    // The whole object is replaced; nothing of the earlier transaction is merged in.
    transaction = shown;
  },

  'NativeFrameworkPlugin.referesh_dashboard_with_callback': profile,
  'NativeFrameworkPlugin.refresh_account_summary_and_navigate_dashboard': () => goHome().then(profile),
  'NativeFrameworkPlugin.refreshDashboardData': profile,
  'NativeFrameworkPlugin.refreshRewardsData': rewards,

  'NativeFrameworkPlugin.scanCheckForDeposit': photographCheque,

  'NativeFrameworkPlugin.getStatementBalance': async () =>
    JSON.stringify({
      creditCardStatementSummary: (await fetchCustomer()).cards.map((card) => ({
        cardId: card.encodedCardNumber,
      })),
    }),
  'NativeFrameworkPlugin.getPastBankingStatementDetails': () => '[]',
  'NativeFrameworkPlugin.getRewardsData': rewards,
  'NativeFrameworkPlugin.getDebitEppEligibility': () => 'false',
  'NativeFrameworkPlugin.getLoanEligibility': () => 'false',

  'NativeFrameworkPlugin.insertContact': ({
    contactFirstName,
    contactLastName,
    contactMobile,
    contactPhone,
    contactEmail,
  }) =>
    addContact({
      name: `${contactFirstName} ${contactLastName}`.trim(),
      number: contactMobile || contactPhone,
      email: contactEmail,
    }),

  'NativeFrameworkPlugin.getNativeBadgeCount': inbox.countNew,
  'NativeFrameworkPlugin.getUnreadPSNMessages': inbox.readNew,
  'NativeFrameworkPlugin.makeUnreadtoRead': inbox.markAllRead,

  'NativeFrameworkPlugin.docUploadSubmitSessionAPI': (_module, _page, url, body) => postJson(url, body),
};
