import type { MarketLinks } from '#core/market/market-links';

/** Each is for customers who have a product of its type. `pages.ts` says where it leads. */
const shortcuts = [
  { to: 'payments', label: 'Btn_Payments', iconName: 'c-transfer', productType: 'CHECKING' },
  { to: 'blikLimits', label: 'Btn_BlikLimits', iconName: 'c-mobile', productType: 'CHECKING' },
  { to: 'timeDeposits', label: 'Btn_TimeDeposit', iconName: 'c-savings', productType: 'CHECKING' },
  { to: 'invest', label: 'Btn_Invest', iconName: 'c-trend-up', productType: 'INVESTMENT' },
  { to: 'instalments', label: 'Btn_Instalments', iconName: 'c-calendar', productType: 'CREDIT_CARD' },
  { to: 'cardPin', label: 'Btn_CardPin', iconName: 'c-key', productType: 'CREDIT_CARD' },
  { to: 'travelNotice', label: 'Btn_Travel', iconName: 'c-travel', productType: 'CREDIT_CARD' },
  { to: 'marketplace', label: 'Btn_Marketplace', iconName: 'c-offer', productType: 'CREDIT_CARD' },
  { to: 'coupons', label: 'Btn_Coupons', iconName: 'c-voucher', productType: 'CREDIT_CARD' },
  { to: 'creditLine', label: 'Btn_CreditLine', iconName: 'c-loan', productType: 'CREDIT_LINE' },
  { to: 'payLoan', label: 'Btn_PayLoan', iconName: 'c-loan', productType: 'LOAN' },
] as const;

export type Shortcut = (typeof shortcuts)[number];

/** The links of those that only some markets have. */
const linkOf: Readonly<Partial<Record<Shortcut['to'], string>>> = { blikLimits: 'LUMORA_BLIKLIMITS' };

/** For who has products of these types. */
export const shortcutsFor = (
  held: ReadonlySet<string | undefined>,
  market: Pick<MarketLinks, 'has'>,
): readonly Shortcut[] =>
  shortcuts.filter(({ to, productType }) => {
    const link = linkOf[to];
    return held.has(productType) && (!link || market.has(link));
  });

/** All others lead to legacy pages. */
export const toOwnPages: readonly Shortcut['to'][] = [
  'payments',
  'blikLimits',
  'instalments',
  'marketplace',
  'coupons',
  'payLoan',
];
