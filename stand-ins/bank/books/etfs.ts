/** Exchange-traded funds: in what each invests, what it costs, and how it has done. They are traded like shares. */
import Big from 'big.js';
import { addDays, addMonths, type Day, daysBetween, today } from '#base/days';
import { exchange } from './prices';
import { volumeOf } from './stock-quotes';
import { type Stock, stocks } from './stocks';

export const assetClasses = {
  SHARES: 'Shares',
  BONDS: 'Bonds',
  PROPERTY: 'Property',
  COMMODITIES: 'Commodities',
} as const;

export const regions = {
  WORLD: 'The whole world',
  US: 'United States',
  ASIA: 'Asia',
  CN: 'Hong Kong and China',
  SG: 'Singapore',
} as const;

interface Facts {
  readonly issuer: string;
  readonly assets: keyof typeof assetClasses;
  readonly region: keyof typeof regions;
  /** What it costs a year, in percent. */
  readonly ratio: string;
  /** Percent a year, over the years. */
  readonly growth: number;
  /** By how many percent it swings around that. */
  readonly swing: number;
}

const facts: Readonly<Record<string, Facts>> = {
  WRLD: { issuer: 'Corvale', assets: 'SHARES', region: 'WORLD', ratio: '0.2', growth: 8, swing: 6 },
  CLNP: { issuer: 'Northlight', assets: 'SHARES', region: 'WORLD', ratio: '0.65', growth: -3, swing: 11 },
  TEC2: { issuer: 'Northlight', assets: 'SHARES', region: 'US', ratio: '0.95', growth: 14, swing: 15 },
  TBND: { issuer: 'Corvale', assets: 'BONDS', region: 'US', ratio: '0.07', growth: 2, swing: 2 },
  VALT: { issuer: 'Tidewater', assets: 'COMMODITIES', region: 'WORLD', ratio: '0.4', growth: 9, swing: 7 },
  '02815': { issuer: 'Tidewater', assets: 'SHARES', region: 'CN', ratio: '0.1', growth: 3, swing: 9 },
  '02831': { issuer: 'Northlight', assets: 'SHARES', region: 'ASIA', ratio: '0.58', growth: 11, swing: 12 },
  '02867': { issuer: 'Corvale', assets: 'SHARES', region: 'CN', ratio: '0.35', growth: 1, swing: 10 },
  '03157': { issuer: 'Corvale', assets: 'BONDS', region: 'ASIA', ratio: '0.25', growth: 3, swing: 2 },
  '03198': { issuer: 'Tidewater', assets: 'PROPERTY', region: 'CN', ratio: '0.5', growth: -2, swing: 8 },
  SDIV: { issuer: 'Tidewater', assets: 'SHARES', region: 'SG', ratio: '0.4', growth: 4, swing: 5 },
  SBDS: { issuer: 'Corvale', assets: 'BONDS', region: 'SG', ratio: '0.15', growth: 2, swing: 1 },
  SBIG: { issuer: 'Corvale', assets: 'SHARES', region: 'SG', ratio: '0.28', growth: 6, swing: 5 },
  APTY: { issuer: 'Tidewater', assets: 'PROPERTY', region: 'ASIA', ratio: '0.55', growth: 1, swing: 6 },
  ASEQ: { issuer: 'Northlight', assets: 'SHARES', region: 'ASIA', ratio: '0.3', growth: 5, swing: 8 },
};

export type Etf = Stock & Facts;

export const etfs: readonly Etf[] = stocks
  .filter(({ isEtf }) => isEtf)
  .map((stock) => {
    const known = facts[stock.code];
    if (!known) throw new Error(`Nobody knows what ${stock.name} is made of`);
    return { ...stock, ...known };
  });

/** Funds of all currencies are compared in this one. */
export const common = 'USD';

/** By what funds can be narrowed down from a lowest to a highest value. */
export const measures = {
  price: ({ price, currency }: Etf): Big => exchange(new Big(price), currency, common),
  volume: (etf: Etf): Big => new Big(volumeOf(etf)),
  ratio: ({ ratio }: Etf): Big => new Big(ratio),
} as const;

/** What has changed hands today, in its own currency. */
export const turnoverOf = (etf: Etf): Big => new Big(etf.price).times(volumeOf(etf));

function priceOn({ code, price, growth, swing }: Etf, day: Day): Big {
  const years = daysBetween(day, today()) / 365;
  const start = [...code].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
  const wave = (Math.sin(start + years * 4) - Math.sin(start)) * swing;
  return new Big(price).times((1 + wave / 100) / (1 + growth / 100) ** years).round(3);
}

/** Over so many months, up to today. */
export function courseOf(etf: Etf, months: number): readonly { readonly day: Day; readonly price: Big }[] {
  const first = addMonths(today(), -months);
  const length = daysBetween(first, today());
  return Array.from({ length: 41 }, (_, place) => addDays(first, Math.round((length * place) / 40))).map(
    (day) => ({ day, price: priceOn(etf, day) }),
  );
}

/** Over the last three months, in percent. */
export const performanceOf = (etf: Etf): Big =>
  new Big(etf.price)
    .div(priceOn(etf, addMonths(today(), -3)))
    .minus(1)
    .times(100)
    .round(2);

/** Whether it is one of the ten for which this is highest. Who has lost is none of those that have gained most. */
export const isInTopTen = (etf: Etf, by: (one: Etf) => Big): boolean =>
  by(etf).gt(0) && etfs.filter((one) => by(one).gt(by(etf))).length < 10;
