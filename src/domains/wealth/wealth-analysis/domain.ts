/*
 * Registers the wealth-analysis domain: its provider, its pages, the links that lead to them and
 * the routes that load its screens. Provider, pages and screens all sit behind dynamic imports, so
 * none of them is fetched just because the domain is registered. The two maps serve twice, as
 * values handed to defineDomain and as types merged into the shared registry of names.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';

const providers = { WealthAnalysis: () => import('./provider').then((m) => m.WealthAnalysisFdm) };
/**
 * The keys are the ids by which links below and open(…) in the pages name a page, so renaming one
 * means changing those too.
 */
const pages = {
  'lvq-pg-wealth-analysis': () => import('./pages').then((m) => m.analysis),
  'lvq-pg-portfolio-analysis': () => import('./pages').then((m) => m.portfolio),
  'lvq-pg-wealth-analysis-gains': () => import('./pages').then((m) => m.gains),
  'lvq-pg-wealth-analysis-unavailable': () => import('./pages').then((m) => m.unavailable),
  LVQ_NTI_MODEL_PORTFOLIO_50: () => import('./pages').then((m) => m.noModel),
  LVQ_NTI_MODEL_PORTFOLIO_100: () => import('./pages').then((m) => m.model),
};

/**
 * Declaration merging adds the names to the shared interfaces. As the types are taken from the
 * maps, a new entry there needs nothing more here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** All that the customer has, how it has done, and what he can borrow against it. */
export const wealthAnalysis = defineDomain({
  name: 'wealth-analysis',
  providers,
  pages,
  links: {
    LUMORA_WEALTH_ANALYSIS: ['lvq-pg-wealth-analysis'],
    // Offers lead here.
    LVQ_NTI_MODEL_PORTFOLIO_100: ['LVQ_NTI_MODEL_PORTFOLIO_100'],
  },
  routes: [
    {
      path: 'wealth-analysis/wealth-analysis-main',
      data: { link: 'WEALTHANALYSIS' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/analysis').then((screen) => screen.WealthAnalysisMain),
    },
    {
      path: 'wealth-analysis/portfolio-analysis',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/portfolio').then((screen) => screen.PortfolioAnalysis),
    },
    {
      path: 'wealth-analysis/model-portfolio',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/model-portfolio').then((screen) => screen.NtiModelPortfolio),
    },
    {
      path: 'portfolio-finance/portfolio-finance-200',
      data: { link: 'PORTFOLIOFINANCE' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/portfolio-finance').then((screen) => screen.PortfolioFinance),
    },
  ],
});
