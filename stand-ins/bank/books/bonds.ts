/** Bonds: who owes what until when, and what they yield. Their prices stand with those of all securities. */
import Big from 'big.js';
import type { Given } from '#bank/fields';
import type { bondRecord } from '#bank/records/bond';
import { addMonths, type Day, daysBetween, today } from '#base/days';
import { Refusal } from '../refusal';
import { rounded } from './amounts';
import { securities } from './prices';

export const issuerSectors = {
  AGENCY: 'Public bodies',
  BASICMATERIALS: 'Energy and materials',
  COMMERCE: 'Banks and trade',
  CONSUMERCYCLICAL: 'Travel and leisure',
  CONSUMERNONCYCLICAL: 'Health and food',
} as const;

type Feature = NonNullable<Given<typeof bondRecord>['features']>[number];

interface Ratings {
  readonly sp?: string;
  readonly moodys?: string;
  readonly fitch?: string;
}

interface Facts {
  readonly isin: string;
  readonly issuer: string;
  readonly country: string;
  readonly sector: keyof typeof issuerSectors;
  readonly coupon: 'FIXED' | 'FLOATING' | 'ZERO_COUPON';
  /** Percent a year. */
  readonly rate: number;
  /** Coupons a year. */
  readonly times: 0 | 1 | 2 | 4;
  /** Missing where the debt is never due. */
  readonly maturesOn?: Day;
  /** From 1, the most careful, to 6: an investor with this rating may buy it. */
  readonly risk: number;
  /** As the agencies see the debt. */
  readonly ratings: Ratings;
  /** As they see the issuer, where that differs. */
  readonly issuerRatings?: Ratings;
  readonly outlook?: 'Positive' | 'Negative';
  readonly seniority: 'SENIOR' | 'SENIOR_UNSECURED' | 'SUBORDINATED';
  /** The issuer can pay it back earlier. */
  readonly call?: { readonly on: Day; readonly price: number };
  /** It can be written off when the issuer is in trouble. */
  readonly absorbsLosses?: true;
  /** An authority can cancel it. */
  readonly isCancellable?: true;
  /** What can't be told from the rest. */
  readonly features?: readonly Feature[];
  /** Coupons that the issuer puts off are not lost. */
  readonly isCumulative?: true;
  /** Nobody can buy it at present. */
  readonly buyStop?: 'BLACKOUT' | 'NO_PRICE';
  readonly forProfessionals?: true;
  /** The bank's own choice of the month. */
  readonly isTopPick?: true;
  /** The smallest order, and the steps above it. */
  readonly lot?: number;
}

export interface Bond extends Facts {
  readonly code: string;
  readonly name: string;
  readonly currency: string;
  /** What 100 of it cost today. */
  readonly price: Big;
  readonly minimum: Big;
  readonly increment: Big;
}

const fixed = { coupon: 'FIXED', times: 2 } as const;
const city = { issuer: 'City Transit', country: 'US', sector: 'AGENCY', seniority: 'SENIOR' } as const;
const fernhill = { issuer: 'Fernhill Water', country: 'GB', sector: 'AGENCY', seniority: 'SENIOR' } as const;
const nordlys = {
  issuer: 'Nordlys Bank',
  country: 'SE',
  sector: 'COMMERCE',
  issuerRatings: { sp: 'A', moodys: 'A2', fitch: 'A' },
} as const;

const facts: Readonly<Record<string, Facts>> = {
  CITY31: {
    ...fixed,
    ...city,
    isin: 'US7215003101',
    rate: 4.25,
    maturesOn: '2031-06-15',
    risk: 2,
    ratings: { sp: 'AA', moodys: 'Aa2', fitch: 'AA' },
    isTopPick: true,
  },
  CITY28: {
    ...city,
    isin: 'US7215002802',
    coupon: 'ZERO_COUPON',
    rate: 0,
    times: 0,
    maturesOn: '2028-12-01',
    risk: 2,
    ratings: { sp: 'AA', moodys: 'Aa2' },
  },
  FERN29: {
    ...fixed,
    ...fernhill,
    isin: 'XS7215002903',
    rate: 3.5,
    maturesOn: '2029-09-30',
    risk: 2,
    ratings: { sp: 'A+', fitch: 'A+' },
    isTopPick: true,
  },
  FERN27: {
    ...fixed,
    ...fernhill,
    isin: 'XS7215002704',
    rate: 3.5,
    maturesOn: '2027-11-30',
    risk: 1,
    ratings: { sp: 'A+', fitch: 'A+' },
  },
  TUNL34: {
    ...fixed,
    isin: 'HK7215003405',
    issuer: 'Harbour Tunnel',
    country: 'HK',
    sector: 'AGENCY',
    rate: 2.9,
    maturesOn: '2034-04-20',
    risk: 3,
    seniority: 'SENIOR',
    lot: 10_000,
    ratings: { sp: 'AA-', moodys: 'Aa3' },
    features: ['KEEP_WELL'],
    buyStop: 'BLACKOUT',
  },
  NORD30: {
    ...fixed,
    ...nordlys,
    isin: 'XS7215003006',
    times: 1,
    rate: 5.1,
    maturesOn: '2030-02-14',
    risk: 3,
    seniority: 'SENIOR_UNSECURED',
    ratings: { sp: 'A-', moodys: 'A3', fitch: 'A-' },
    call: { on: '2029-02-14', price: 100 },
    isCancellable: true,
  },
  NORDPP: {
    ...fixed,
    ...nordlys,
    isin: 'XS7215009907',
    rate: 7.25,
    risk: 6,
    seniority: 'SUBORDINATED',
    ratings: { sp: 'BB+', fitch: 'BB+' },
    call: { on: '2031-03-31', price: 100 },
    lot: 10_000,
    absorbsLosses: true,
    forProfessionals: true,
    features: ['DEFERRAL'],
  },
  NWND33: {
    ...fixed,
    isin: 'US7215003308',
    issuer: 'Northwind Energy',
    country: 'US',
    sector: 'BASICMATERIALS',
    rate: 6.4,
    maturesOn: '2033-08-01',
    risk: 4,
    seniority: 'SENIOR_UNSECURED',
    ratings: { sp: 'BBB', moodys: 'Baa2' },
    outlook: 'Positive',
    features: ['CONVERTIBLE'],
    isTopPick: true,
  },
  SUNF32: {
    ...fixed,
    isin: 'US7215003209',
    issuer: 'Sunfield Panels',
    country: 'US',
    sector: 'BASICMATERIALS',
    rate: 8.75,
    maturesOn: '2032-10-15',
    risk: 5,
    seniority: 'SENIOR_UNSECURED',
    ratings: { sp: 'B+' },
    outlook: 'Negative',
    call: { on: '2028-10-15', price: 104 },
    features: ['DEFERRAL'],
    isCumulative: true,
  },
  MQH28: {
    ...fixed,
    isin: 'SG7215002810',
    issuer: 'Merlin Quay Hotels',
    country: 'SG',
    sector: 'CONSUMERCYCLICAL',
    rate: 4,
    maturesOn: '2028-05-10',
    risk: 3,
    seniority: 'SENIOR_UNSECURED',
    ratings: {},
    features: ['EXTENDIBLE'],
    buyStop: 'NO_PRICE',
  },
  GRNW45: {
    ...fixed,
    isin: 'US7215004511',
    issuer: 'Greenway Health',
    country: 'US',
    sector: 'CONSUMERNONCYCLICAL',
    rate: 5.5,
    maturesOn: '2045-01-15',
    risk: 4,
    seniority: 'SENIOR',
    ratings: { sp: 'A', moodys: 'A2', fitch: 'A' },
    features: ['GUARANTORS'],
  },
  MRDN29: {
    isin: 'US7215002912',
    issuer: 'Meridian Software',
    country: 'US',
    sector: 'COMMERCE',
    coupon: 'FLOATING',
    times: 4,
    rate: 4.6,
    maturesOn: '2029-03-20',
    risk: 3,
    seniority: 'SENIOR',
    ratings: { sp: 'A+', moodys: 'A1' },
    isTopPick: true,
  },
};

export const bonds: readonly Bond[] = Object.entries(facts).flatMap(([code, fact]) => {
  const security = securities[code];
  if (!security) return [];
  const { name, currency, price } = security;
  const lot = new Big(fact.lot ?? 1000);
  return { ...fact, code, name, currency, price: new Big(price), minimum: lot, increment: lot };
});

export function bondOf(code: unknown): Bond {
  const bond = bonds.find((one) => one.code === code);
  if (!bond) throw new Refusal('BOND_NOT_FOUND', 'The bank does not deal in this bond.');
  return bond;
}

/** For 100 of it. The bank sells dearer than it buys. */
export const askOf = ({ price }: Bond): Big => price.plus('0.25');
export const bidOf = ({ price }: Bond): Big => price.minus('0.25');

/** The coupon days around today. Nothing for a bond without coupons. */
export function couponDays({ times, maturesOn, call }: Bond) {
  const anchor = maturesOn ?? call?.on;
  if (times === 0 || !anchor) return undefined;
  const step = 12 / times;
  let count = 0;
  while (addMonths(anchor, -step * (count + 1)) > today()) count++;
  return { last: addMonths(anchor, -step * (count + 1)), next: addMonths(anchor, -step * count) };
}

/** What the seller has earned of the next coupon, in so many days: the buyer pays it to him. */
export function accruedOn(bond: Bond, nominal: Big, later = 0): Big {
  const days = couponDays(bond);
  if (!days) return new Big(0);
  const earned = Math.min(daysBetween(days.last, today()) + later, daysBetween(days.last, days.next));
  const share = new Big(earned).div(365);
  return rounded(nominal.times(bond.rate).div(100).times(share), bond.currency);
}

/** Percent a year for who buys on the one day at this price and keeps it until the other. Near enough for a bank that is none. */
function yieldBetween({ rate }: Bond, price: Big, bought: Day, day: Day, paidBack: number): string {
  const years = Math.max(daysBetween(bought, day) / 365.25, 0.1);
  const gain = new Big(paidBack).minus(price).div(years);
  return gain.plus(rate).div(price.plus(paidBack).div(2)).times(100).toFixed(2);
}

export const yieldToMaturity = (bond: Bond, price: Big, bought = today()): string | undefined =>
  bond.maturesOn && yieldBetween(bond, price, bought, bond.maturesOn, 100);

export const yieldToCall = (bond: Bond, price: Big, bought = today()): string | undefined =>
  bond.call && yieldBetween(bond, price, bought, bond.call.on, bond.call.price);

/** As the first agency writes them, the best first. */
export const creditRatings = [
  ...['AAA', 'AA+', 'AA', 'AA-', 'A+', 'A', 'A-', 'BBB+', 'BBB', 'BBB-'],
  ...['BB+', 'BB', 'BB-', 'B+', 'B', 'B-', 'CCC'],
];

/** Of a rating as the first agency writes it. */
export const isInvestmentGrade = ({ ratings: { sp = '' } }: Bond): boolean => /^(A|BBB)/.test(sp);

/** What buyers should know of it. */
export const featuresOf = (bond: Bond): readonly Feature[] => [
  ...(isInvestmentGrade(bond) ? [] : ['HIGH_YIELD' as const]),
  ...(bond.seniority === 'SUBORDINATED' ? ['SUBORDINATED' as const] : []),
  ...(bond.coupon === 'FLOATING' ? ['VARIABLE' as const] : []),
  ...(bond.features ?? []),
];
