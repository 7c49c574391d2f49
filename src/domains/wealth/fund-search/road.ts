import { inject } from '@angular/core';
import { ActivatedRoute, type CanActivateFn } from '@angular/router';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Road } from '#core/session/road';
import { investorAsides } from '../shared/asides';
import { newSearch, type Search, withPick } from './search';

/** Clients of digital wealth search on the same screens, with a few steps more or less. */
type Variant = 'standard' | 'krq';

/** What the customer does at each address. */
export const steps = {
  standard: {
    find: 'mutual-fund-search/fund-search-landing',
    filter: 'mutual-fund-search/fund-search-filter',
    compare: 'mutual-fund-search/fund-search-compare',
    details: 'mutual-fund/mf-trade-350',
  },
  krq: {
    find: 'mutual-fund-search-krq/krq-fund-search-landing',
    filter: 'mutual-fund-search-krq/krq-fund-search-filter',
    compare: 'mutual-fund-search-krq/krq-fund-search-compare',
    details: 'mutual-fund/mf-trade-350-krq',
  },
} as const;

export const relationshipStep = 'mutual-fund-search/fund-search-relationship';
export const questionsStep = 'mutual-fund-search/fund-search-mutual-fund';
export const purchase = 'mutual-fund/mac-200';

/** There he takes it into his portfolio. */
const portfolioFund = 'mutual-fund-portfolio/eMFPortfolioTrade-350';

const links = { standard: 'MUTUALFUNDSEARCH', krq: 'KRQMUTUALFUNDSEARCH' };

/** A fund's details, its purchase, and where a customer puts right what stands against it: the search waits behind them. */
const asides = ['/mutual-fund/', `/${portfolioFund}`, ...investorAsides];

export const searchRoads = {
  standard: new Road(newSearch, steps.standard.find, asides),
  krq: new Road(newSearch, steps.krq.find, asides),
};

/** Of the screen that is being made. What other features show of the search is that of the standard one. */
export const variantHere = (): Variant =>
  (inject(ActivatedRoute, { optional: true })?.snapshot.data['variant'] as Variant | undefined) ?? 'standard';

export function searchHere() {
  const variant = variantHere();
  return { variant, isKrq: variant === 'krq', search: searchRoads[variant].state, steps: steps[variant] };
}

/** The phone's link begins another search. Who changes a fund of his portfolio comes with limits. */
export const enter =
  (variant: Variant): CanActivateFn =>
  ({ queryParamMap }) => {
    const deeplink = inject(DeeplinkService);
    if (deeplink.isRequestedDeeplink(links[variant])) {
      deeplink.clearSelection();
      searchRoads[variant].end();
    }
    const isForPortfolio = queryParamMap.get('entryType') === 'PortfolioDetail';
    if (searchRoads[variant].state.isForPortfolio !== isForPortfolio) searchRoads[variant].end();
    const { state } = searchRoads[variant];
    Object.assign(state, { hasBegun: true, isForPortfolio });
    state.currency = queryParamMap.get('searchByCurrency') ?? state.currency;
    // He may have renewed his profile in between: the bank is asked anew what suits him.
    state.riskRating = queryParamMap.get('searchByFundRiskLevel') ?? undefined;
    return true;
  };

/** Where he reads about a fund that he has found. */
export const detailsOf = (fundCode: string, { isForPortfolio }: Search, variant: Variant): string =>
  `${isForPortfolio ? portfolioFund : steps[variant].details}?fundCode=${fundCode}`;

/** Whether the explorer waits behind a fund's details. */
export const canCompare = (fundCode: string): boolean => searchRoads.krq.state.opened?.fundCode === fundCode;

/** Adds the fund at which the customer has looked last to those that he compares. */
export function compareOpened(): void {
  const { state } = searchRoads.krq;
  if (!state.opened) return;
  state.isComparing = true;
  state.picks = withPick(state.picks, state.opened);
}
