import { type Way, waysIn } from '../way';
import { domains } from './domains';
import type { Market } from './markets';

/** The ways into the features that a market has. */
export const waysOf = (market: Market): Way[] =>
  waysIn(
    market,
    domains.flatMap(({ ways = [] }) => ways),
  );
