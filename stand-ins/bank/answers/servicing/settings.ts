/*
 * Builds the settings menu for each market and serves it as a file of that market. Two tables say
 * which entries are tied to markets or countries; an entry that a market lacks stays in the menu
 * but is marked as disabled. Separate lists, the same in all markets, name the entries to disable
 * by type of customer. The menus are built once, when the module loads, so later changes to the
 * tables would not reach them.
 */
import type { Answers, Tree } from '#stand-ins/bank/answer';
import { allMarkets, type Country, countryOf, type Market, type MarketName } from '#stand-ins/bank/markets';

/** What not all markets have. All else is there as soon as the app can open it. */
const onlyIn: Readonly<Record<string, readonly MarketName[]>> = {
  transfer_consents: ['RU'],
  payments_by_card: ['HK', 'SG'],
  money_lock: ['SG'],
};
/** What belongs to one country: markets that are like it have it not. */
const countries: Readonly<Record<string, Country>> = {
  pay_with_points: 'SG',
  mobile_payment_limits: 'RU',
  npss: 'AE',
  fps: 'HK',
  e_signature: 'HK',
  iads_consent: 'HK',
  third_party_access: 'SG',
};

/**
 * The ids are plain strings that must be spelled as in menuOf; the type checker won't notice one
 * that matches no entry. The list is used for CARDONLY, so it names what those customers go
 * without.
 */
const forAccounts: readonly string[] = [
  'transfer_limits',
  'mobile_payment_limits',
  'transfer_consents',
  'paynow',
  'npss',
  'fps',
  'payees',
  'planned_payments',
  'account_statements',
  'paperless',
  'money_lock',
  'debit_card',
  'debit_rewards',
  'further_account',
  'account_closure',
];
/**
 * The counterpart for RETAILONLY. It follows the customer's needs and not the sections of the
 * menu: 'letters' stands among the documents there, 'coupons' among the rewards.
 */
const forCards: readonly string[] = [
  'card_statements',
  'letters',
  'disputes',
  'travel_notices',
  'coupons',
  'pay_with_points',
  'payments_by_card',
];

/**
 * One list serves all four types of customer in quickAccess, so a change here reaches each of
 * them.
 */
const often: readonly string[] = ['manage_cards', 'contact_details', 'account_statements', 'help'];

/**
 * Returns the whole menu of one market. The sections are the same everywhere; only the
 * disableMenuItem flags differ.
 */
function menuOf(market: Market): Tree {
  // Both tests must pass, and an id in neither table passes both. 'money_lock' is there in any
  // market with SG in its lineage, while 'pay_with_points' needs countryOf to give 'SG' itself.
  // For an unlisted id the market's own country is compared with itself, which always holds.
  const isThere = (id: string): boolean =>
    (onlyIn[id]?.some((name) => market.lineage.includes(name)) ?? true) &&
    (countries[id] ?? countryOf(market)) === countryOf(market);
  // Spreading false adds nothing, so the extra fields appear only on the two entries named. The
  // text keys of 'manage_cards' are found again under rules below with _CARDONLY at their end;
  // rename them together.
  const item = (id: string) => ({
    id,
    disableMenuItem: !isThere(id),
    // Who has nothing but cards reads nothing of accounts.
    ...(id === 'manage_cards' && {
      titleTextKey: 'Txt_ManageCards_Title',
      descTextKey: 'Txt_ManageCards_Desc',
      txtWithCustomerType: true,
    }),
    // Whoever holds the phone must not let another bank at the accounts.
    ...(id === 'transfer_consents' && { isMFA: true, mfaPagename: 'ProfileSettings' }),
  });
  const group = (id: string, ...ids: readonly string[]) => ({ id, sectionList: ids.map(item) });
  // The profile section alone is one level deeper: it has a menuList of groups, where the others
  // have a sectionList of entries.
  return {
    sectionList: [
      group(
        'cards',
        'manage_cards',
        'activate_card',
        'tempCardLockUnlock',
        'card_statements',
        'credit_limit',
        'instalments',
        'online_pin',
        'phone_wallet',
        'report_lost',
        'replace_card',
        'disputes',
        'travel_notices',
        'apply_credit_card',
      ),
      group(
        'payments',
        'transfer_limits',
        'mobile_payment_limits',
        'paynow',
        'npss',
        'fps',
        'payees',
        'planned_payments',
        'payments_by_card',
        'transfer_consents',
      ),
      {
        id: 'profile',
        menuList: [
          group('details', 'contact_details', 'my_family', 'tax_certification', 'source_of_wealth'),
          group('documents', 'account_statements', 'e_advices', 'letters', 'paperless', 'document_upload'),
          group(
            'accounts',
            'money_lock',
            'budgets',
            'debit_card',
            'further_account',
            'my_applications',
            'account_closure',
          ),
          group('sharing', 'iads_consent', 'third_party_access'),
        ],
      },
      group(
        'investments',
        'investments',
        'fund_search',
        'investment_risk_profile',
        'knowledge_assessment',
        'known_products',
        'special_care',
        'investor_consent',
      ),
      group('rewards', 'coupons', 'pay_with_points', 'debit_rewards', 'refer_a_friend'),
      group(
        'security',
        'biometrics_Login',
        'parental_control',
        'change_password',
        'soft_token',
        'e_signature',
        'alerts',
        'app_updates',
      ),
      group('help', 'help', 'connect_Withus', 'cash_machines'),
      group('others', 'insurance', 'protection_needs', 'messages', 'approvals', 'lounge'),
    ],
    disableCustomerMenu: {
      CARDONLY: forAccounts,
      RETAILONLY: forCards,
      OVONLY: [...forAccounts, ...forCards, 'manage_cards', 'online_pin'],
    },
    quickAccess: { QJV: often, CARDONLY: often, RETAILONLY: often, OVONLY: often },
  };
}

/** The menu of the settings, which the app asks for. */
export const settings: Answers = {
  rules: {
    featureRules: { isProfileandSearchEnabled: true, isPS_CustomerFavs_Enabled: true },
    texts: {
      profilesettings: {
        ProfileSettings_100: {
          Txt_ManageCards_Title_CARDONLY: 'Your cards',
          Txt_ManageCards_Desc_CARDONLY: 'Limits, PINs and locks',
        },
      },
    },
  },
  markets: Object.fromEntries(
    allMarkets.map((market) => [
      market.name,
      { files: { 'settingsMenu/settingsMenu/settingsMenu': { ...menuOf(market) } } },
    ]),
  ),
  ways: [
    {
      group: 'Services',
      label: 'Profile and settings',
      key: 'LUMORA_PROFILESETTINGS',
      shows: 'Profile & settings',
    },
  ],
};
