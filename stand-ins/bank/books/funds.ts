/** Investment funds: what each is made of, and how it has done. Their prices stand with those of all securities. */
import Big from 'big.js';
import { addMonths, type Day, daysBetween, today } from '#base/days';
import { Refusal } from '../refusal';
import { rounded } from './amounts';
import { fromFirstDay } from './first-day';
import { exchange, securities } from './prices';

export const fundTypes = {
  SHARES: 'Shares',
  BONDS: 'Bonds',
  MIXED: 'Mixed',
  MONEY_MARKET: 'Money market',
} as const;

/** What becomes of a fund's earnings. */
export const distributions = { ACC: 'Kept in the fund', INC: 'Paid out' } as const;

export const frequencies = { MONTHLY: 'Each month', QUARTERLY: 'Each quarter', YEARLY: 'Each year' } as const;

interface Facts {
  readonly isin: string;
  readonly house: string;
  readonly region: string;
  readonly sector: string;
  readonly type: keyof typeof fundTypes;
  /** From 1, the most careful, to 6: an investor with this rating may buy it. */
  readonly risk: number;
  readonly distribution: keyof typeof distributions;
  /** How often, where it pays out. */
  readonly pays?: keyof typeof frequencies;
  /** Percent a year, over the years. */
  readonly growth: number;
  /** By how many percent it swings around that. */
  readonly swing: number;
  readonly launchedOn: Day;
  readonly domicile: string;
  /** In millions. */
  readonly size: number;
  /** From 1 to 5, as a research house sees it. */
  readonly stars: number;
  /** What the bank calls attention to. */
  readonly tags?: readonly FundTag[];
  readonly holdings: readonly (readonly [name: string, percent: number])[];
  /** Days until money from a sale is there. */
  readonly settleDays: number;
  /** It is dealt in on the next dealing day only: orders wait until then. */
  readonly waits?: true;
  /** It takes no new investors. */
  readonly isClosed?: true;
}

/** How the bank holds a fund: abroad, or at home in one account for all investors or in their own names. */
export const fundIndicators = ['OFFSHORE', 'OMNIBUS', 'NON_OMNIBUS'] as const;
export type FundIndicator = (typeof fundIndicators)[number];

/** Funds from Asia are held by the bank itself. */
export const indicatorOf = ({ domicile }: Fund): FundIndicator =>
  ['Hong Kong', 'Singapore'].includes(domicile) ? 'OMNIBUS' : 'OFFSHORE';

type FundTag = 'FOCUS' | 'ESG' | 'ONE_DOLLAR';

export interface Fund extends Facts {
  readonly code: string;
  readonly name: string;
  readonly currency: string;
  readonly price: Big;
  /** Of one order, and of a savings plan each month: in the fund's currency. */
  readonly minimum: Big;
  readonly monthlyMinimum: Big;
  readonly maximum: Big;
  /** Units that can be sold at least. */
  readonly minimumUnits: Big;
  /** Percent of what is bought. */
  readonly fee: Big;
  /** Larger sales wait for the next dealing day. */
  readonly paidAtOnce?: Big;
}

const shares = { type: 'SHARES', settleDays: 4, domicile: 'Luxembourg' } as const;
const bonds = { type: 'BONDS', settleDays: 3, domicile: 'Ireland', sector: 'General' } as const;
const moneyMarket = {
  type: 'MONEY_MARKET',
  sector: 'General',
  risk: 1,
  distribution: 'ACC',
  swing: 0,
  domicile: 'Ireland',
  stars: 4,
  tags: ['ONE_DOLLAR'],
} as const;

const facts: Readonly<Record<string, Facts>> = {
  GLEQ: {
    ...shares,
    isin: 'LU0721500017',
    house: 'Northlight',
    region: 'World',
    sector: 'General',
    risk: 4,
    distribution: 'ACC',
    growth: 9,
    swing: 5,
    launchedOn: '2009-03-16',
    size: 4820,
    stars: 4,
    tags: ['FOCUS'],
    holdings: [
      ['Meridian Software', 4.8],
      ['Skylark Devices', 4.1],
      ['Greenway Health', 2.6],
      ['Northwind Energy', 2.2],
      ['Juniper Coffee', 1.7],
    ],
  },
  ASIN: {
    isin: 'LU0721500025',
    type: 'MIXED',
    settleDays: 4,
    domicile: 'Luxembourg',
    house: 'Tidewater',
    region: 'Asia',
    sector: 'General',
    risk: 3,
    distribution: 'INC',
    pays: 'MONTHLY',
    growth: 5.5,
    swing: 3,
    launchedOn: '2012-06-04',
    size: 1960,
    stars: 4,
    tags: ['FOCUS'],
    holdings: [
      ['Harbour Ferries', 3.9],
      ['Merlin Quay Hotels', 3.2],
      ['City Transit 4.25% 2031', 2.8],
      ['Lantern Bay Toys', 1.5],
    ],
  },
  WTEC: {
    ...shares,
    isin: 'LU0721500033',
    house: 'Northlight',
    region: 'World',
    sector: 'Technology',
    risk: 5,
    distribution: 'ACC',
    growth: 14,
    swing: 9,
    launchedOn: '2015-09-21',
    size: 3110,
    stars: 5,
    holdings: [
      ['Meridian Software', 8.9],
      ['Skylark Devices', 8.2],
      ['Copperline Chips', 6.4],
      ['Harbourlight Networks', 3.8],
    ],
  },
  HLTH: {
    ...shares,
    isin: 'LU0721500041',
    house: 'Corvale',
    region: 'World',
    sector: 'Health',
    risk: 4,
    distribution: 'ACC',
    growth: 7.5,
    swing: 4,
    launchedOn: '2014-02-10',
    size: 1340,
    stars: 3,
    holdings: [
      ['Greenway Health', 7.1],
      ['Lindqvist Instruments', 5.5],
      ['Marlow Care Homes', 3.9],
    ],
  },
  CLNE: {
    ...shares,
    isin: 'LU0721500058',
    house: 'Corvale',
    region: 'World',
    sector: 'Energy',
    risk: 5,
    distribution: 'ACC',
    growth: -2.5,
    swing: 8,
    launchedOn: '2019-05-13',
    size: 620,
    stars: 2,
    tags: ['ESG'],
    holdings: [
      ['Northwind Energy', 9.2],
      ['Riverside Water', 5.8],
      ['Sunfield Panels', 4.4],
    ],
    isClosed: true,
  },
  EUDV: {
    ...shares,
    isin: 'LU0721500066',
    house: 'Tidewater',
    region: 'Europe',
    sector: 'Finance',
    risk: 4,
    distribution: 'INC',
    pays: 'YEARLY',
    growth: 6,
    swing: 4,
    launchedOn: '2011-11-07',
    size: 980,
    stars: 3,
    tags: ['ESG'],
    holdings: [
      ['Nordlys Bank', 5.1],
      ['Fairwater Insurance', 4.7],
      ['Elm Court Properties', 3.3],
    ],
  },
  FRNT: {
    ...shares,
    isin: 'LU0721500074',
    house: 'Tidewater',
    region: 'Emerging markets',
    sector: 'General',
    risk: 6,
    distribution: 'ACC',
    growth: 8,
    swing: 12,
    launchedOn: '2025-02-03',
    size: 145,
    stars: 3,
    holdings: [
      ['Tallow Lane Cement', 6.2],
      ['Bluebell Mobile', 5.4],
    ],
    waits: true,
  },
  GLBD: {
    ...bonds,
    isin: 'IE00B7215008',
    house: 'Northlight',
    region: 'World',
    risk: 2,
    distribution: 'INC',
    pays: 'QUARTERLY',
    growth: 3.2,
    swing: 1.5,
    launchedOn: '2010-01-18',
    size: 2750,
    stars: 4,
    tags: ['FOCUS'],
    holdings: [
      ['City Transit 4.25% 2031', 3.1],
      ['Fernhill Water 3.5% 2029', 2.7],
    ],
  },
  SHBD: {
    ...bonds,
    isin: 'IE00B7215016',
    house: 'Corvale',
    region: 'World',
    risk: 1,
    distribution: 'ACC',
    growth: 2.8,
    swing: 0.4,
    launchedOn: '2018-08-27',
    size: 860,
    stars: 3,
    tags: ['FOCUS'],
    holdings: [
      ['Fernhill Water 3.5% 2027', 4.4],
      ['Harbour Tunnel 2.9% 2027', 3.6],
    ],
  },
  BALN: {
    isin: 'LU0721500082',
    type: 'MIXED',
    settleDays: 4,
    domicile: 'Luxembourg',
    house: 'Corvale',
    region: 'World',
    sector: 'General',
    risk: 3,
    distribution: 'ACC',
    growth: 6.2,
    swing: 2.5,
    launchedOn: '2013-04-22',
    size: 2210,
    stars: 4,
    tags: ['FOCUS', 'ESG'],
    holdings: [
      ['Global Bond Fund', 18],
      ['Meridian Software', 2.9],
      ['Greenway Health', 1.9],
    ],
  },
  HKEQ: {
    ...shares,
    isin: 'HK0000721509',
    domicile: 'Hong Kong',
    house: 'Northlight',
    region: 'Asia',
    sector: 'General',
    risk: 5,
    distribution: 'ACC',
    growth: 4,
    swing: 8,
    launchedOn: '2008-10-06',
    size: 5400,
    stars: 3,
    holdings: [
      ['Harbour Ferries', 9.1],
      ['Lantern Bay Toys', 4.3],
    ],
  },
  SGIN: {
    isin: 'SG9999072155',
    type: 'MIXED',
    settleDays: 3,
    domicile: 'Singapore',
    house: 'Tidewater',
    region: 'Asia',
    sector: 'Property',
    risk: 3,
    distribution: 'INC',
    pays: 'QUARTERLY',
    growth: 4.8,
    swing: 2.5,
    launchedOn: '2016-07-11',
    size: 410,
    stars: 4,
    holdings: [
      ['Merlin Quay Hotels', 8.7],
      ['Elm Court Properties', 6.1],
    ],
  },
  USMM: {
    ...moneyMarket,
    isin: 'IE00B7215024',
    house: 'Northlight',
    region: 'World',
    growth: 4.1,
    launchedOn: '2012-01-09',
    size: 7300,
    holdings: [['US dollar bills and deposits', 100]],
    settleDays: 1,
  },
  HKMM: {
    ...moneyMarket,
    isin: 'HK0000721517',
    house: 'Tidewater',
    region: 'Asia',
    growth: 3.4,
    launchedOn: '2017-03-20',
    size: 1900,
    holdings: [['Hong Kong dollar bills and deposits', 100]],
    settleDays: 1,
  },
  SGMM: {
    ...moneyMarket,
    isin: 'SG9999072163',
    house: 'Corvale',
    region: 'Asia',
    growth: 2.6,
    launchedOn: '2018-10-01',
    size: 720,
    holdings: [['Singapore dollar bills and deposits', 100]],
    settleDays: 2,
    waits: true,
  },
};

/** Orders that come later count for the next day. */
export const cutOffTime = '15:00';

/** In US dollars or euros; Hong Kong dollars are worth a tenth. */
const figures = (currency: string, isCash: boolean) => {
  const level = currency === 'HKD' ? 10 : 1;
  return {
    minimum: new Big(isCash ? 1 : 500 * level),
    monthlyMinimum: new Big(isCash ? 1 : 100 * level),
    maximum: new Big(1_000_000 * level),
    minimumUnits: new Big(isCash ? '0.1' : 1),
    fee: new Big(isCash ? 0 : 1.5),
    paidAtOnce: isCash ? new Big(50_000 * level) : undefined,
  };
};

const asFunds = (all: Readonly<Record<string, Facts>>): readonly Fund[] =>
  Object.entries(all).flatMap(([code, fact]) => {
    const security = securities[code];
    if (!security) return [];
    const { name, currency, price } = security;
    return {
      code,
      name,
      currency,
      price: new Big(price),
      ...figures(currency, fact.type === 'MONEY_MARKET'),
      ...fact,
    };
  });

export const funds: readonly Fund[] = asFunds(facts);

/** Further classes of a fund hold the same, and pay out what it earns. Searches find the first class only. */
const payingClasses: Readonly<Record<string, { readonly code: string; readonly isin: string }>> = {
  GLEQ: { code: 'GLEQD', isin: 'LU0721500108' },
  BALN: { code: 'BALND', isin: 'LU0721500116' },
};

const furtherClasses = asFunds(
  Object.fromEntries(
    Object.entries(payingClasses).flatMap(([first, { code, isin }]) => {
      const fact = facts[first];
      return fact ? [[code, { ...fact, isin, distribution: 'INC', pays: 'YEARLY' }]] : [];
    }),
  ),
);

export const allClasses: readonly Fund[] = [...funds, ...furtherClasses];

/** The fund itself comes first. */
export const classesOf = (fund: Fund): readonly Fund[] => [
  fund,
  ...furtherClasses.filter(({ code }) => code === payingClasses[fund.code]?.code),
];

export function fundOf(code: unknown): Fund {
  const fund = allClasses.find((one) => one.code === code);
  if (!fund) throw new Refusal('FUND_NOT_FOUND', 'The bank does not offer this fund.');
  return fund;
}

export const isMoneyMarket = ({ type }: Fund): boolean => type === 'MONEY_MARKET';

/** What one unit was worth on a day. Since the bank's first day prices stand still. Nothing from before there was one. */
export function valueOn({ price, growth, swing, launchedOn }: Fund, day: Day): Big | undefined {
  if (day < launchedOn) return undefined;
  const years = Math.min(0, daysBetween(fromFirstDay(0), day)) / 365.25;
  const wave = (Math.sin(years * 5) + Math.sin(years * 17) / 3) * (swing / 100);
  return price.times((1 + growth / 100) ** years * (1 + wave)).round(4);
}

/** Percent a year over the last so many months, or for less than a year as it was. */
export function returnOver(fund: Fund, months: number): string | undefined {
  const before = valueOn(fund, addMonths(today(), -months));
  if (!before) return undefined;
  const whole = fund.price.div(before).toNumber();
  return new Big((months > 12 ? whole ** (12 / months) : whole) - 1).times(100).toFixed(2);
}

/** Percent since the new year, or since its launch. */
export function returnThisYear(fund: Fund): string | undefined {
  const newYear = `${today().slice(0, 4)}-01-01`;
  const before = valueOn(fund, fund.launchedOn > newYear ? fund.launchedOn : newYear);
  return before && fund.price.div(before).minus(1).times(100).toFixed(2);
}

/** How strongly it has swung, in percent. */
export const volatilityOf = ({ swing }: Fund): string => new Big(swing).times('1.6').toFixed(2);

interface Investment {
  readonly fund: Fund;
  /** In the fund's currency. */
  readonly amount: Big;
  /** Percent, where an offer has made it less than the fund's own. */
  readonly feeRate?: Big;
}

export const feeOf = ({ fund, amount, feeRate = fund.fee }: Investment): Big =>
  rounded(amount.times(feeRate).div(100), fund.currency);

/** With the fee, in the currency of the account that pays. */
export const costOf = (investment: Investment, { currency }: { readonly currency: string }): Big =>
  exchange(investment.amount.plus(feeOf(investment)), investment.fund.currency, currency);

/** How the payments of a savings plan are described. */
export const planName = ({ name }: Fund): string => `Savings plan: ${name}`;
