/*
 * Declares the ways into the help pages, the switches that each market gets for them, and the
 * public pages they lead to. Nearly all of it is constant data, put together once when the module
 * loads. Each entry of the site table becomes a document under its key, so 'lost-cards' answers at
 * '/public/help/lost-cards', and a renamed key moves the page. Markets differ in what they spread
 * into their rules: AU takes the quick actions without the refreshed flags, and UK takes neither.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { publicPage } from '#stand-ins/bank/http';

/** Pages of the bank's site, by their addresses. */
const site: Readonly<Record<string, readonly [title: string, text: string]>> = {
  'lost-cards': ['Lost cards', 'Block the card in the app or call us, day or night.'],
  'pay-by-qr-code': ['Pay by QR code', 'Scan the code of the shop in the app, check the amount and confirm.'],
  rewards: ['Rewards', 'Each purchase with your credit card brings points. Spend them in the app.'],
  products: ['What we offer', 'Accounts, cards, loans and investments: ask for them in the app or a branch.'],
  'bank-details': ['Our bank details', 'Quenlo Bank, 1 Harbour Street. SWIFT QNLOQLQL.'],
  'deposit-protection': [
    'Your money is protected',
    'The Financial Services Compensation Scheme protects what you have at this bank.',
  ],
};

/**
 * The order of the list is fixed: the market's lock action, the seven shared ones, then the
 * market's own. AU thus gets nine entries, from LOCK_UNLOCK_FLASH to PRODUCTS_KESL. The lock comes
 * as a parameter because its key differs: RU and PH use 'LOCK/UNLOCK', the others that call this
 * 'LOCK_UNLOCK_FLASH'.
 */
const quickActions = (lock: string, ...more: readonly string[]) => ({
  helpQuickActions: [
    lock,
    'MCL',
    'PAYMENTSTATUS',
    'CARDACTIVATION',
    'RESETPIN',
    'ATM',
    'fxRates',
    'REWARDS',
    ...more,
  ],
});

/** Whether cash machines, exchange rates and points have design-system pages. */
const refreshed = (isRefreshed: boolean) => ({
  enable_ktref_atm_locator: isRefreshed,
  enable_ktref_fxrates: isRefreshed,
  isRewardsBannerEnabledFlag: isRefreshed,
});

/**
 * These texts are markup, not plain text. Each number stands twice, without spaces in the link and
 * with spaces for the reader, and both have to change together.
 */
const ukNumbers = {
  Txt_FromUk: '<a href="tel:08081570142">0808 157 0142</a><br>Free, at any hour',
  Txt_FromAbroad: '<a href="tel:+442079460142">+44 20 7946 0142</a><br>At any hour',
  Txt_LostCard:
    '<a href="tel:+442079460177">+44 20 7946 0177</a><br>We block your card while you are on the line',
};

/** What this market offers of help, and the pages of the bank's site that it leads to. */
export const help: Answers = {
  ways: [
    { group: 'Help', label: 'Help and support', key: 'HELP', shows: 'Help and support', visitor: 'too' },
    { group: 'Help', label: 'Find an answer', key: 'FAQ', shows: 'Find an answer', visitor: 'too' },
    { group: 'Help', label: 'Get in touch', key: 'GETINTOUCH', shows: 'Get in touch', visitor: 'too' },
    { group: 'Help', label: 'Quick help', key: 'LUMORA_HELP', shows: 'Help & Support' },
    { group: 'Help', label: 'Help in the UK', key: 'LUMORA_UKHELP', shows: 'Get In Touch', markets: ['UK'] },
  ],
  markets: {
    RU: {
      featureRules: {
        ...quickActions('LOCK/UNLOCK', 'REQUISITS', 'CARDSDASHBOARD', 'FAQ_fraud'),
        ...refreshed(true),
      },
    },
    HK: {
      featureRules: {
        ...quickActions('LOCK_UNLOCK_FLASH', 'PAYQRCODE_KESL'),
        ...refreshed(true),
        isNativeATMLocatorSupported: true,
        enableKTRefreshMenu: true,
      },
    },
    SG: {
      featureRules: {
        ...quickActions('LOCK_UNLOCK_FLASH', 'REWARDS_KESL', 'INVEST_INSURANCE'),
        ...refreshed(true),
        enableKTRefreshMenu: true,
      },
    },
    PH: { featureRules: { ...quickActions('LOCK/UNLOCK', 'REPORTLOST_KESL', 'CLI'), ...refreshed(false) } },
    AU: { featureRules: quickActions('LOCK_UNLOCK_FLASH', 'PRODUCTS_KESL') },
    UK: { featureRules: { isFscsProtected: true }, texts: { ukhelp: { UKhelp_Page100: ukNumbers } } },
  },
  documents: {
    ...Object.fromEntries(
      Object.entries(site).map(([name, [title, text]]) => [`/public/help/${name}`, publicPage(title, text)]),
    ),
    '/public/feedback': publicPage('Feedback', 'Write to us at any branch.'),
  },
};
