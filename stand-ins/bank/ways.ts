import type { Way } from '../way';
import { domains } from './domains';
import type { Market } from './markets';

/** The ways into the features that a market has. */
export const waysOf = ({ lineage }: Market): Way[] =>
  domains
    .flatMap(({ ways = [] }) => ways)
    .filter(({ markets }) => markets?.some((name) => lineage.includes(name)) ?? true);
