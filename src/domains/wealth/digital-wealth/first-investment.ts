import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { takeChallenge } from '../shared/first-investment';

/** The ways to begin, in their order. */
export const investmentType = ['coffrel', 'mutualfund', 'securitiestrading'] as const;
export type InvestmentType = (typeof investmentType)[number];

/** Each asks for the proof that it wants. */
export const roads: Readonly<Record<InvestmentType, string>> = {
  coffrel: 'mutual-fund-search-krq',
  mutualfund: 'krq-mutual-fund-portfolio/eMFPortfolioIntro',
  securitiestrading: 'ebrokerage/trade-now-200',
};

/** Whoever comes with his choice is led on to it. */
export const beginFirstInvestment: CanActivateFn = ({ queryParamMap }) => {
  takeChallenge(queryParamMap);
  const wanted = queryParamMap.get('selectedInvestmentModule');
  const isKnown = wanted === 'coffrel' || wanted === 'mutualfund';
  return !isKnown || inject(Router).parseUrl(roads[wanted]);
};
