import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Road } from '#core/session/road';
import type { FundRelationship } from '../shared/fund-records';
import type { ModelPortfolio, PortfolioFund } from './records';
import { assessmentAddress } from '../shared/special-assessments';

/** What the customer does at each address. */
export const steps = {
  start: 'mutual-fund-portfolio/eMFPortfolioTrade-100',
  questions: 'mutual-fund-portfolio/eMFPortfolioTrade-105',
  relationship: 'mutual-fund-portfolio/eMFPortfolioTrade-200',
  /** Customers of digital wealth see first how money could grow. */
  calculator: 'krq-mutual-fund-portfolio/eMFPortfolioCalculator',
  portfolio: 'mutual-fund-portfolio/eMFPortfolioTrade-300',
  allocation: 'mutual-fund-portfolio/eMFPortfolioCustomization-200',
  fund: 'mutual-fund-portfolio/eMFPortfolioTrade-350',
} as const;

/** Where customers put right what stands against a portfolio, and come back. */
export const asides = {
  riskProfile: 'risk-profile/customer-relationship-200',
  knowledge: 'kne/kne-100',
  fundSearch: 'mutual-fund-search/fund-search-landing',
  krqFundSearch: 'mutual-fund-search-krq/krq-fund-search-landing',
  moneyMarket: 'mutual-fund-search-krq',
} as const;

/** One walk from the recommendation to the purchase. */
export interface PortfolioChoice {
  /** He has come from digital wealth. */
  isKrq: boolean;
  relationship?: FundRelationship;
  recommended?: ModelPortfolio;
  /** Those with less risk. */
  alternatives: readonly ModelPortfolio[];
  /** The recommended one, or the one with less risk that he has taken instead. */
  chosen?: ModelPortfolio;
  /** What he buys: the funds of the chosen one until he changes them. Their shares make up 100 percent. */
  funds: readonly PortfolioFund[];
  /** He looks for another fund in its place. */
  replaced?: PortfolioFund;
}

export const portfolioRoad = new Road(
  (): PortfolioChoice => ({ isKrq: false, alternatives: [], funds: [] }),
  steps.start,
  ['/risk-profile/', '/kne/', '/mutual-fund', assessmentAddress],
);

/** Each link of the phone begins anew. */
export const enter =
  (link: string, isKrq = false): CanActivateFn =>
  () => {
    const deeplink = inject(DeeplinkService);
    if (deeplink.isRequestedDeeplink(link)) {
      deeplink.clearSelection();
      portfolioRoad.end();
    }
    portfolioRoad.state.isKrq = isKrq;
    return true;
  };

/** For whatever comes after the choice. */
export const hasPortfolio = ({ relationship, funds }: PortfolioChoice): boolean =>
  relationship !== undefined && funds.length > 0;

export const isCustomised = ({ chosen, funds }: PortfolioChoice): boolean => funds !== chosen?.productListing;

/** With all funds and shares as the bank has put them together. */
export const takePortfolio = (chosen: ModelPortfolio): void =>
  void Object.assign(portfolioRoad.state, { chosen, funds: chosen.productListing, replaced: undefined });
