import type { CanActivateFn } from '@angular/router';
import { takeChallenge } from '../shared/first-investment';

/** The ways to begin, in their order. */
export const investmentType = ['coffrel', 'mutualfund', 'securitiestrading'] as const;
export type InvestmentType = (typeof investmentType)[number];

export const roads: Readonly<Record<InvestmentType, string>> = {
  coffrel: 'mutual-fund-search-krq',
  mutualfund: 'krq-mutual-fund-portfolio/eMFPortfolioIntro',
  securitiestrading: 'ebrokerage/trade-now-200',
};

/** What the customer proves before, by the name of its screen at the bank. */
export const proofs: Readonly<Partial<Record<InvestmentType, string>>> = {
  mutualfund: 'mutualFundPortfolio',
  securitiestrading: 'tradeNow',
};

/** Whoever comes with his choice goes on to it at once. */
export const choiceIn = (wanted: string | null): InvestmentType | undefined =>
  wanted === 'coffrel' || wanted === 'mutualfund' ? wanted : undefined;

export const beginFirstInvestment: CanActivateFn = ({ queryParamMap }) => {
  takeChallenge(queryParamMap);
  return true;
};
