import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { enter, hasPortfolio, portfolioRoad } from './road';

const loadStart = () => import('./screens/get-started').then((screen) => screen.GetStarted);

/** Investors are recommended a mix of funds, and make it their own. */
export const modelPortfolios = defineDomain({
  name: 'model-portfolios',
  routes: [
    {
      path: 'mutual-fund-portfolio/eMFPortfolioTrade-100',
      data: { link: 'PORTFOLIOBUY' },
      canActivate: [signedOn, portfolioRoad.step(), enter('PORTFOLIOBUY')],
      loadComponent: loadStart,
    },
    {
      path: 'krq-mutual-fund-portfolio/eMFPortfolioIntro',
      data: { link: 'KRQ-MUTUAL-FUND-PORTFOLIO-INTRO' },
      canActivate: [signedOn, portfolioRoad.step(), enter('KRQ-MUTUAL-FUND-PORTFOLIO-INTRO', true)],
      loadComponent: loadStart,
    },
    {
      path: 'mutual-fund-portfolio/eMFPortfolioTrade-105',
      canActivate: [signedOn, portfolioRoad.step()],
      loadComponent: () => import('./screens/questions').then((screen) => screen.PortfolioQuestions),
    },
    {
      path: 'mutual-fund-portfolio/eMFPortfolioTrade-200',
      canActivate: [signedOn, portfolioRoad.step()],
      loadComponent: () =>
        import('./screens/choose-relationship').then((screen) => screen.ChooseRelationship),
    },
    {
      path: 'krq-mutual-fund-portfolio/eMFPortfolioCalculator',
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      loadComponent: () => import('./screens/calculator').then((screen) => screen.GrowthCalculator),
    },
    {
      path: 'mutual-fund-portfolio/eMFPortfolioTrade-300',
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      loadComponent: () => import('./screens/portfolio').then((screen) => screen.RecommendedPortfolio),
    },
    {
      path: 'mutual-fund-portfolio/eMFPortfolioCustomization-200',
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      loadComponent: () => import('./screens/allocation').then((screen) => screen.ChangeAllocation),
    },
    {
      path: 'mutual-fund-portfolio/eMFPortfolioTrade-350',
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      loadComponent: () => import('./screens/fund').then((screen) => screen.PortfolioFundDetail),
    },
  ],
});
