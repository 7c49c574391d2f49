/** What the landing offers, in its order. */
import type { IconName } from '#core/controls/line-icon';
import type { FunctionsEligible } from '#core/stores/global-config';
import { paysBillsByCard } from './bills-by-card';
import type { Texts } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Customers of the market have nothing but cards, and pay these in the legacy pages. It takes both. */
    TWPnt?: boolean;
    isPaymemtLinkEligible?: boolean;
    isKTMobileTopUp?: boolean;
    /** The first goes with each of the other two: payments by the country's own schemes. */
    isRussia?: boolean;
    isInstantTransfer?: boolean;
    isQR?: boolean;
    hideManagePayments?: boolean;
  }
}

interface Facts {
  readonly rules: FunctionsEligible;
  readonly canPayCards: boolean;
  /** The legacy pages have this module. */
  readonly has: (module: string) => boolean;
  /** Addresses of other features, as far as the app has them. */
  readonly screens: readonly string[];
}

export interface Tile {
  readonly text: keyof Texts['Payment_100'];
  readonly description?: keyof Texts['Payment_100'];
  readonly icon: IconName;
  readonly begin:
    'payToCard' | 'payBillByCard' | LegacyStart | { readonly screen: Screen; readonly module?: undefined };
  /** Card-only customers have little use for it. */
  readonly isForOthers?: true;
}

interface LegacyStart {
  readonly module: string;
  /** What the bank wants proof for. */
  readonly screen: string;
}

const settings = 'changePayBillSettings';

const payBillByCard: Tile = {
  text: 'Txt_FooterMenuTollway',
  description: 'Txt_FooterMenuTollway_Desc',
  icon: 'offer',
  begin: 'payBillByCard',
};

/** The features beside this one to which the landing leads, each under its rule. */
export const screens = {
  'instant-payment/proxy-search-100': 'isInstantTransfer',
  'ipsnp/landing-100': 'isQR',
} as const satisfies Readonly<Record<string, keyof FunctionsEligible>>;

type Screen = keyof typeof screens;

const usual: readonly Tile[] = [
  { text: 'Lnk_Payment_PayToCard', icon: 'card', begin: 'payToCard' },
  {
    text: 'Lbl_Pmt100_InstantTransfer',
    icon: 'transfer',
    begin: { screen: 'instant-payment/proxy-search-100' },
  },
  { text: 'Lnk_Payment_PandT', icon: 'transfer', begin: { module: 'pnt', screen: settings } },
  { text: 'Lnk_Payment_MobileTopUp', icon: 'phone', begin: { module: 'topUpMobile', screen: settings } },
  { text: 'Lbl_Pmt100_QR', icon: 'qrCode', begin: { screen: 'ipsnp/landing-100' } },
  payBillByCard,
];

const ofCardMarkets: readonly Tile[] = [
  { text: 'Lnk_Payment_PayToCard', icon: 'card', begin: { module: 'pnt', screen: 'payToCard' } },
  {
    text: 'Link_Payment_ePayment',
    icon: 'scan',
    begin: { module: 'PNTEPay', screen: 'ePayment' },
    isForOthers: true,
  },
  {
    text: 'Link_Payment_PymntSlipGenerator',
    icon: 'document',
    begin: { module: 'PNTGenPay', screen: 'paymentSlipGenerator' },
    isForOthers: true,
  },
  {
    text: 'Link_Payment_OnlineBillPayment',
    icon: 'wallet',
    begin: { module: 'PNTOnlineBill', screen: 'OnlineBillPayment' },
    isForOthers: true,
  },
  payBillByCard,
];

export const isCardMarket = ({ TWPnt, isPaymemtLinkEligible }: FunctionsEligible): boolean =>
  TWPnt === true && isPaymemtLinkEligible === true;

export const tilesFor = ({ rules, canPayCards, has, screens: known }: Facts): readonly Tile[] =>
  (isCardMarket(rules) ? ofCardMarkets : usual).filter(({ begin }) => {
    if (begin === 'payToCard') return rules.isKTPayToCard !== true && canPayCards;
    if (begin === 'payBillByCard') return paysBillsByCard(rules);
    if (begin.module === undefined)
      return rules.isRussia === true && rules[screens[begin.screen]] === true && known.includes(begin.screen);
    return has(begin.module) && (begin.module !== 'topUpMobile' || rules.isKTMobileTopUp === true);
  });
