/*
 * Loads the trade pages on demand and begins the trade there.
 */
import { onDemand } from '#legacy/runtime/page/on-demand';
import type { TradeStart } from '../frame/stock';

const withTrade = onDemand(() => import('./pages'));

export const startTrade = (start: TradeStart): void => withTrade(({ begin }) => begin(start));
