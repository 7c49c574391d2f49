/** Where debit cards earn something, and the money that comes back for it at once. */
import Big from 'big.js';
import { rounded } from './amounts';

/** What is paid to anybody else earns nothing. */
export const shops = {
  'Corner Grocer': 'groceries',
  'Juniper Coffee': 'eatingOut',
  'Trattoria Sole': 'eatingOut',
  'Greenway Pharmacy': 'health',
  'Starlight Cinema': 'goingOut',
  'Paper Lantern Books': 'books',
  'Harbour Fuel': 'driving',
  'Summit Sports': 'sports',
} as const;

export type ShopKind = (typeof shops)[keyof typeof shops];

export const isShop = (name: string): name is keyof typeof shops => Object.hasOwn(shops, name);

/** Shops that give something back at once, in percent. For purchases anywhere else the card itself does. */
export const partners = [
  { merchantName: 'Corner Grocer', percent: 2, site: 'https://cornergrocer.example/' },
  { merchantName: 'Juniper Coffee', percent: 5, site: 'https://junipercoffee.example/' },
  { merchantName: 'Harbour Fuel', percent: 3, site: 'https://harbourfuel.example/' },
] as const;
const rebatePercent = 1;

/** As the account's postings name it. */
const kinds = ['Cashback', 'Mastercard rebate'] as const;
export type MoneyBack = (typeof kinds)[number];
export const isMoneyBack = (description: string): boolean => kinds.some((kind) => kind === description);

/** What comes back to the account for a purchase, if it is enough for a coin. */
export function moneyBackFor(shop: string, spent: Big, currency: string) {
  if (!isShop(shop)) return undefined;
  const partner = partners.find(({ merchantName }) => merchantName === shop);
  const amount = rounded(spent.times(partner?.percent ?? rebatePercent).div(100), currency);
  const description: MoneyBack = partner ? 'Cashback' : 'Mastercard rebate';
  return amount.gt(0) ? { from: shop, amount, description } : undefined;
}
