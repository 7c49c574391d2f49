/** How a customer gets to a feature from the phone. The bank's answers list the ways, the phone's home sheet shows them. */
import type { UserId } from './bank/books/people';
import { type Country, countryOf, type Market, type MarketName } from './bank/markets';

/** In the order of the sheet. */
export const groups = [
  'Accounts',
  'Cards',
  'Payments',
  'Rewards',
  'Borrowing',
  'Insurance',
  'Wealth',
  'Services',
  'Getting started',
  'Security',
  'Help',
] as const;

export type Group = (typeof groups)[number];

export interface Way {
  readonly group: Group;
  readonly label: string;
  /** Of a design-system page, a container route or a legacy entry. */
  readonly key: string;
  /** The key is a legacy entry's: the container's own web view can't open it. */
  readonly isLegacy?: true;
  readonly params?: Readonly<Record<string, unknown>>;
  /** What to tap from there on, for a feature that lies behind a hub. */
  readonly taps?: readonly string[];
  /** The heading on arrival. */
  readonly shows: string;
  /** What to tap to leave, where that is not "Back". */
  readonly leave?: readonly string[];
  /** Where it isn't all of them. Those that are like one of them have it, too. */
  readonly markets?: readonly MarketName[];
  /** Where it stands on a country's own numbers, insurers, government or ways to pay: only there, whatever is like it. */
  readonly countries?: readonly Country[];
  /** Those that are like one of them, and have it not. */
  readonly notIn?: readonly MarketName[];
  /** Who has what it needs, where `demo` has not. */
  readonly customer?: UserId;
  /** It is open before the sign-on: as well as after it, or only then. */
  readonly visitor?: 'too' | 'only';
}

/** Those that a market has. */
export const waysIn = (market: Market, ways: readonly Way[]): Way[] => {
  const isAmong = (names?: readonly MarketName[]) => names?.some((name) => market.lineage.includes(name));
  return ways.filter(
    ({ markets, countries, notIn }) =>
      (isAmong(markets) ?? true) && (countries?.includes(countryOf(market)) ?? true) && !isAmong(notIn),
  );
};
