/*
 * Gathers the providers, the start page and the shared steps of the portfolio pages, so that pages
 * refer to them by constant.
 */
import { onlyIf, open, provider, toScreen } from '#lumora/builders';

export const portfolio = provider('MutualFundPortfolio');
export const recommended = provider('RecommendedPortfolio');
export const recap = provider('PortfolioRecap');
export const start = open('lvq-pg-mutualfundportfolio-200');
export const hasPortfolio = onlyIf(recommended.hasPortfolio, start);
export const goOn = toScreen('KRQ-MUTUAL-FUND-PORTFOLIO-INTRO');
