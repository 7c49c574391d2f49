/** The markets that the bank can stand for, one at a time. */
import { type MoneyFormat, moneyFormat } from '#base/money';

interface Traits {
  readonly bizCode: string;
  /** What the legacy pages know the market by, where that is not its business code. */
  readonly legacyId?: string;
  /** The first is the usual one. */
  readonly locales: readonly [string, ...string[]];
  readonly hosting: `${'CO' | 'QJV'}_${'HYBRID' | 'NATIVE'}`;
  /** Keeps the customers' figures believable: what costs 1 in the first market costs this much here. */
  readonly priceLevel: number;
}

/** A variant has the traits and the rules of the market that it is like, with its own laid over them. */
type Row = Traits | (Partial<Traits> & { readonly like: string; readonly bizCode: string });

/** By name, which begins with the country. */
const rows = {
  RU: { bizCode: 'VURIR', legacyId: 'RUMBK', locales: ['en', 'ru'], hosting: 'CO_HYBRID', priceLevel: 1 },
  HK: { bizCode: 'HKJQW', locales: ['en', 'zh'], hosting: 'QJV_NATIVE', priceLevel: 0.5 },
  SG: { bizCode: 'SGJQW', locales: ['en'], hosting: 'QJV_NATIVE', priceLevel: 0.1 },
  PH: { like: 'SG', bizCode: 'PHJQW', hosting: 'CO_HYBRID', priceLevel: 0.5 },
  AU: { like: 'SG', bizCode: 'AUJQW', priceLevel: 0.03 },
  TW: { like: 'RU', bizCode: 'TWJQW', locales: ['en'], priceLevel: 0.35 },
  AE: { like: 'PH', bizCode: 'AEJQW', priceLevel: 0.05 },
  ID: { like: 'PH', bizCode: 'IDJQW', priceLevel: 150 },
  MY: { like: 'PH', bizCode: 'MYJQW', priceLevel: 0.1 },
  TH: { like: 'PH', bizCode: 'THJQW', priceLevel: 0.4 },
  UK: { like: 'RU', bizCode: 'VOROZ', locales: ['en'], priceLevel: 0.02 },
  /** The app of premium clients in Hong Kong. */
  HKP: { like: 'HK', bizCode: 'HKPQW' },
} satisfies Record<string, Row>;

export type MarketName = keyof typeof rows;

/** Where somebody lives, whichever of the country's apps he has. */
export type Country = Exclude<MarketName, 'HKP'>;
export const countryOf = ({ name }: { readonly name: string }): Country => name.slice(0, 2) as Country;

/** Of everybody's first address. Some countries have none. */
const postcodes: Readonly<Partial<Record<Country, string>>> = {
  RU: '120003',
  SG: '238815',
  PH: '1226',
  AU: '2042',
  TW: '200',
  ID: '10310',
  MY: '50350',
  TH: '10330',
  UK: 'LS1 4AP',
};
export const postcodeIn = (market: { readonly name: string }) => postcodes[countryOf(market)];
export const hasPostcodes = (market: { readonly name: string }): boolean => postcodeIn(market) !== undefined;

export interface Market extends Required<Traits> {
  readonly name: string;
  /** The markets whose rules hold here, the weakest first. */
  readonly lineage: readonly string[];
  readonly currency: string;
  readonly money: MoneyFormat;
}

export function marketNamed(name: string, all: Readonly<Record<string, Row>> = rows): Market {
  const row = Object.hasOwn(all, name) ? all[name] : undefined;
  if (!row) throw new RangeError(`There is no market "${name}". Choose ${Object.keys(all).join(', ')}.`);
  const money = moneyFormat(name.slice(0, 2));
  const own = { name, legacyId: row.legacyId ?? row.bizCode, money, currency: money.currency };
  if (!('like' in row)) return { ...row, ...own, lineage: [name] };
  const model = marketNamed(row.like, all);
  return { ...model, ...row, ...own, lineage: [...model.lineage, name] };
}

export const allMarkets: readonly Market[] = Object.keys(rows).map((name) => marketNamed(name));

/** Without those that are like another one. */
export const markets = allMarkets.filter(({ lineage }) => lineage.length === 1);

/** The one that the app takes itself to be in when its address names none. */
export const usualMarket = marketNamed('RU');
