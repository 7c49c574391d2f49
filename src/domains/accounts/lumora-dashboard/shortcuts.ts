import type { MarketLinks } from '#core/market/market-links';

const cash = ['CHECKING', 'SAVINGS'];

/** Each is for customers who have a product of one of its types. `pages.ts` says where it leads. */
const shortcuts = [
  { to: 'payments', label: 'Btn_Payments', iconName: 'c-transfer', productTypes: cash },
  { to: 'blikLimits', label: 'Btn_BlikLimits', iconName: 'c-mobile', productTypes: ['CHECKING'] },
  { to: 'timeDeposits', label: 'Btn_TimeDeposit', iconName: 'c-savings', productTypes: cash },
  { to: 'invest', label: 'Btn_Invest', iconName: 'c-trend-up', productTypes: ['INVESTMENT'] },
  { to: 'instalments', label: 'Btn_Instalments', iconName: 'c-calendar', productTypes: ['CREDIT_CARD'] },
  { to: 'cardPin', label: 'Btn_CardPin', iconName: 'c-key', productTypes: ['CREDIT_CARD'] },
  { to: 'travelNotice', label: 'Btn_Travel', iconName: 'c-travel', productTypes: ['CREDIT_CARD'] },
  { to: 'marketplace', label: 'Btn_Marketplace', iconName: 'c-offer', productTypes: ['CREDIT_CARD'] },
  { to: 'coupons', label: 'Btn_Coupons', iconName: 'c-voucher', productTypes: ['CREDIT_CARD'] },
  { to: 'creditLine', label: 'Btn_CreditLine', iconName: 'c-loan', productTypes: ['CREDIT_LINE'] },
  { to: 'payLoan', label: 'Btn_PayLoan', iconName: 'c-loan', productTypes: ['LOAN'] },
] as const;

export type Shortcut = (typeof shortcuts)[number];

/** The links of those that only some markets have. */
const linkOf: Readonly<Partial<Record<Shortcut['to'], string>>> = { blikLimits: 'LUMORA_BLIKLIMITS' };

/** For who has products of these types. */
export const shortcutsFor = (
  held: ReadonlySet<string | undefined>,
  market: Pick<MarketLinks, 'has'>,
): readonly Shortcut[] =>
  shortcuts.filter(({ to, productTypes }) => {
    const link = linkOf[to];
    const isHeld = (type: string) => held.has(type);
    // The money goes to an account of his own.
    const canUse = to !== 'creditLine' || cash.some(isHeld);
    return canUse && productTypes.some(isHeld) && (!link || market.has(link));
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
