import type { FeatureRules } from '#core/market/rule-service';
import { segments } from '#core/market/segments';
import { canHaveMore, type CustomerProfile, isChild, isParent } from '#core/stores/customer-profile';
import type { FunctionsEligible } from '#core/stores/global-config';
import { accountsToRaise } from '#domains/cards/credit-limit/public';
import { checkKRQ, checkMutualFundKRQ, type Landing } from './investment-landing';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isMyFamilyEnabled: boolean;
    /** Parents can settle what their children's cards can do. On these, only the value true counts. */
    isMinorParentalControlEnabled: unknown;
    isStandAloneSOWMenuEnabled: boolean;
    /** What customers pay back in instalments. */
    installmentsInquiry: { readonly enabled: boolean; readonly showSettingsEntry: boolean };
    isEventBookingEntryEnabled: boolean;
  }
}

/** A feature that the settings lead to. Its words stand in the texts, under the same id. */
interface Entry {
  readonly icon: string;
  /** Of the feature's pages. They are offered from the day on which a domain brings this link. */
  readonly link?: string | ((customer: Landing) => string | undefined);
  /** What serves the customer until then: the link of a container screen, or the key of a legacy page. */
  readonly screen?: string;
  readonly legacy?: string;
  /** The container screen that customers of digital wealth have in place of that. */
  readonly digitalWealth?: string;
  /** Whoever else is led to that screen. For them it goes before all others. */
  readonly isDigital?: (customer: Landing) => boolean;
  /** A phone with a dashboard of its own also has this screen, which goes before all others. */
  readonly native?: string;
  readonly rule?: keyof FeatureRules;
  /** What the market has to have for it. */
  readonly needs?: keyof FunctionsEligible;
  /** For customers of these segments only. */
  readonly segments?: readonly string[];
  readonly isFor?: (profile: CustomerProfile) => boolean;
}

/** A feature that has such pages only where the market wants them. */
const under =
  (rule: keyof FeatureRules, link: string) =>
  (market: Landing): string | undefined =>
    market.rule(rule) ? link : undefined;

const hasDebitCard = ({ activeZorvCardDetails = [] }: CustomerProfile) => activeZorvCardDetails.length > 0;

/** By id. The market's menu says where each stands, and who finds it there. */
export const entries = {
  manage_cards: { icon: 'c-card', link: 'managecards' },
  activate_card: {
    icon: 'c-check',
    link: 'LUMORA_CARDACTIVATION',
    isFor: ({ activeZorvCardDetails = [] }) =>
      activeZorvCardDetails.some((card) => card.plasticActivationIndicator === 'N'),
  },
  tempCardLockUnlock: {
    icon: 'c-lock',
    link: 'managecards',
    rule: 'isTempCardLockUnlockFromPNSEnabled',
    isFor: hasDebitCard,
  },
  card_statements: { icon: 'c-statement', link: 'LUMORA_CARDSTATEMENTS' },
  credit_limit: {
    icon: 'c-trend-up',
    link: under('lvqPCLI', 'LUMORA_CREDITLIMIT'),
    screen: 'CREDITLIMIT',
    isFor: (profile) => accountsToRaise(profile).length > 0,
  },
  instalments: {
    icon: 'c-calendar',
    link: ({ rule }) => {
      const { enabled, showSettingsEntry } = rule('installmentsInquiry') || {};
      return enabled && showSettingsEntry ? 'LUMORA_INSTALMENTS' : undefined;
    },
  },
  online_pin: { icon: 'c-key', link: 'LUMORA_ONLINEPIN', isFor: hasDebitCard },
  phone_wallet: { icon: 'c-applepay', link: 'LUMORA_PHONEWALLET', isFor: hasDebitCard },
  report_lost: {
    icon: 'c-shield',
    link: under('enableReportLostLvq', 'LUMORA_LOSTCARDS_CHOICE'),
    screen: 'REPORTLOST',
  },
  replace_card: {
    icon: 'c-refresh',
    link: under('enableReportLostLvq', 'LUMORA_NEWCARDS_CHOICE'),
    screen: 'REPLACECARD',
  },
  disputes: {
    icon: 'c-question',
    link: 'LUMORA_DISPUTESTATUS',
    rule: 'isCreditCardTxnDisputeEnabled',
  },
  travel_notices: { icon: 'c-travel', legacy: 'TRAVELNOTICE' },
  apply_credit_card: {
    icon: 'c-plus',
    link: 'LUMORA_APPLYCARD',
    isFor: canHaveMore,
  },

  coupons: { icon: 'c-voucher', link: 'LUMORA_MYPOCKET' },
  pay_with_points: { icon: 'c-rewards', link: 'LUMORA_QUADRELLE' },
  refer_a_friend: { icon: 'c-people', screen: 'LUMORA_REFERAFRIEND' },
  debit_rewards: { icon: 'c-rewards', screen: 'DEBITREWARDS', isFor: hasDebitCard },

  transfer_limits: { icon: 'c-transfer', link: 'LUMORA_LIMITMANAGE' },
  mobile_payment_limits: { icon: 'c-mobile', link: 'LUMORA_BLIKLIMITS' },
  paynow: { icon: 'c-mobile', link: 'LUMORA_PAYNOW', rule: 'isPayNowEnabled' },
  npss: { icon: 'c-mobile', link: 'LUMORA_NPSS' },
  fps: { icon: 'c-mobile', link: 'LUMORA_FPSPROXIES' },
  payees: { icon: 'c-people', legacy: 'PNT_ManagePayees' },
  planned_payments: { icon: 'c-calendar', legacy: 'PNT_ViewScheduledTran' },
  payments_by_card: { icon: 'c-bill', screen: 'TOLLWAY_BAU' },
  transfer_consents: { icon: 'c-bank', link: 'LUMORA_ME2ME_CONSENT' },

  knowledge_assessment: { icon: 'c-document-form', screen: 'CKA' },
  known_products: { icon: 'c-portfolio', screen: 'PRODUCTKNOWLEDGE' },
  investments: {
    icon: 'c-chart',
    native: 'InvestmentMenu',
    digitalWealth: 'WEALTHDASHBOARD',
    isDigital: checkKRQ,
  },
  fund_search: {
    icon: 'c-search',
    link: checkMutualFundKRQ,
    screen: 'MUTUALFUNDSEARCH',
    digitalWealth: 'KRQMUTUALFUNDSEARCH',
  },
  special_care: { icon: 'c-people', link: 'LUMORA_SPECIALCARE' },
  investor_consent: { icon: 'c-share', link: 'LUMORA_INVESTORCONSENT' },
  investment_risk_profile: { icon: 'c-portfolio', link: 'LUMORA_IRPFNA', screen: 'RISKPROFILE' },

  contact_details: {
    icon: 'c-email',
    link: under('isLumoraDemoUpdateEnabled', 'LUMORA_CONTACTDETAILS'),
    screen: 'CONTACTDETAILS',
  },
  my_family: {
    icon: 'c-people',
    link: 'LUMORA_MY_FAMILY',
    rule: 'isMyFamilyEnabled',
    isFor: isParent,
  },
  tax_certification: { icon: 'c-document-form', link: 'LUMORA_CRS' },
  source_of_wealth: { icon: 'c-coins', link: 'LUMORA_SOW', rule: 'isStandAloneSOWMenuEnabled' },
  iads_consent: {
    icon: 'c-share',
    link: 'LUMORA_IADS',
    isFor: ({ externalAccountDisplayConsentInd: word }) => !word || word.startsWith('eligible'),
  },
  third_party_access: { icon: 'c-globe', link: 'LUMORA_OPENBANKING' },

  account_statements: { icon: 'c-statement', link: 'LUMORA_STATEMENTS', screen: 'ESTATEMENTS' },
  e_advices: { icon: 'c-document', link: 'LUMORA_EADVICES' },
  letters: { icon: 'c-email', link: 'LUMORA_LETTERS' },
  paperless: { icon: 'c-document', link: 'LUMORA_PAPERLESS' },
  document_upload: { icon: 'c-upload', link: 'LUMORA_DOCUMENTUPLOAD' },

  money_lock: { icon: 'c-lock', link: 'LUMORA_MONEYLOCK' },
  budgets: { icon: 'c-chart', link: 'LUMORA_BUDGETS' },
  debit_card: { icon: 'c-plus', link: 'LUMORA_DEBITCARD' },
  further_account: { icon: 'c-plus', link: 'LUMORA_FURTHERACCOUNT', isFor: canHaveMore },
  my_applications: { icon: 'c-document-form', link: 'LUMORA_MYAPPLICATIONS' },
  account_closure: { icon: 'c-close', link: 'LUMORA_ACCOUNTCLOSURE' },

  insurance: { icon: 'c-insurance', link: 'LUMORA_INSURANCE' },
  protection_needs: { icon: 'c-shield', link: 'LUMORA_PROTECTIONNEEDS' },

  biometrics_Login: { icon: 'c-fingerprint', screen: 'SIGNONSETTINGS', native: 'TouchIdFaceId' },
  soft_token: { icon: 'c-shield', screen: 'SOFTTOKEN', native: 'QuenloToken' },
  parental_control: {
    icon: 'c-people',
    link: 'LUMORA_PARENTALCONTROL',
    rule: 'isMinorParentalControlEnabled',
    isFor: isChild,
  },
  change_password: { icon: 'c-key', legacy: 'CHANGEPASSWORD' },
  e_signature: { icon: 'c-edit', link: 'LUMORA_CFCA_eSignSettingPage' },
  alerts: { icon: 'c-notification', screen: 'PNSETTINGS' },
  app_updates: { icon: 'c-refresh', link: 'LUMORA_APPUPDATE' },

  help: { icon: 'c-help', link: 'LUMORA_HELP', screen: 'HELP' },
  connect_Withus: { icon: 'c-phone', screen: 'GETINTOUCH', needs: 'talvaneChatWithUs' },
  cash_machines: { icon: 'c-location', link: 'LUMORA_ATMLOCATOR' },

  approvals: {
    icon: 'c-tick',
    link: under('isLumoraApprovalsEnabled', 'LUMORA_AUTHCORNER'),
    screen: 'TRANSACTIONCORNER',
  },
  messages: { icon: 'c-notification', screen: 'PNINBOX' },
  lounge: {
    icon: 'c-celebration',
    link: 'LUMORA_LOUNGE',
    rule: 'isEventBookingEntryEnabled',
    segments: [segments.premium, segments.privateClient],
  },
} as const satisfies Readonly<Record<string, Entry>>;

/** Of the menu's sections, by their ids. */
export const sectionIcons: Readonly<Partial<Record<string, string>>> = {
  cards: 'c-card',
  payments: 'c-transfer',
  profile: 'c-profile',
  investments: 'c-chart',
  rewards: 'c-rewards',
  security: 'c-shield',
  help: 'c-help',
  others: 'c-more',
};

export type EntryId = keyof typeof entries;

export const isEntryId = (id: string): id is EntryId => Object.hasOwn(entries, id);

type KeysOf<Kind extends string> = {
  [Id in EntryId]: (typeof entries)[Id] extends Readonly<Record<Kind, infer Key extends string>>
    ? Key
    : never;
}[EntryId];

/** Where the settings lead beside the pages of the design system. */
export type WayOut = KeysOf<'screen'> | KeysOf<'digitalWealth'> | KeysOf<'legacy'> | KeysOf<'native'>;

export const entryOf = (
  id: EntryId,
): Entry & Readonly<Partial<Record<'screen' | 'digitalWealth' | 'legacy' | 'native', WayOut>>> => entries[id];
