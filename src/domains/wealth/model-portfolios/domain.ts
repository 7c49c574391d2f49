/*
 * Maps each step's address to its guards and its screen, and the names of providers and pages to
 * the modules that hold them. Those modules are not imported outright: each is fetched when its
 * loader is called. The guards ask for more along the road: at first sign-on and the step alone,
 * then a portfolio, then a review, and at last a purchase. Two fixed addresses have no screen of
 * their own, and their guard leads to a step by its name.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { beginDigitalWealth } from '../shared/digital-wealth';
import { enter, hasPortfolio, isBought, isReviewed, leadTo, portfolioRoad, steps } from './road';

/**
 * Shared by both ways in, the ordinary one and that of digital wealth. They differ in their guards
 * and links, not in their screen.
 */
const loadStart = () => import('./screens/get-started').then((screen) => screen.GetStarted);

/**
 * Functions, not promises: with a bare import() here, all three modules would be fetched as soon
 * as this domain is read.
 */
const providers = {
  MutualFundPortfolio: () => import('./provider').then((m) => m.MutualFundPortfolioFdm),
  // Not to be confused with the screen of the same name, which the portfolio step loads. This is
  // the provider.
  RecommendedPortfolio: () => import('./recommended-provider').then((m) => m.RecommendedPortfolioFdm),
  PortfolioRecap: () => import('./recap-provider').then((m) => m.PortfolioRecapFdm),
};
/**
 * Several names take different exports of one module. The module is loaded once, and later calls
 * get the same one from the cache of imports.
 */
const pages = {
  'lvq-pg-mutualfundportfolio-200': () => import('./pages').then((m) => m.relationships),
  'lvq-pg-mutualfundportfolio-300': () => import('./recommended-pages').then((m) => m.recommendation),
  'lvq-pg-mutualfundportfolio-300-failed': () => import('./recommended-pages').then((m) => m.notChosen),
  'lvq-pg-mutualfundportfolio-300-funds': () => import('./recommended-pages').then((m) => m.funds),
  'lvq-pg-mutualfundportfolio-300-exposure': () => import('./recommended-pages').then((m) => m.exposure),
  'lvq-pg-mutualfundportfolio-300-documents': () => import('./recommended-pages').then((m) => m.documents),
  'lvq-pg-mutualfundportfolio-600': () => import('./recap-pages').then((m) => m.chosenPortfolio),
  'lvq-pg-mutualfundportfolio-600-document': () => import('./recap-pages').then((m) => m.recapDocuments),
  'lvq-pg-mutualfundportfolio-600-notsent': () => import('./recap-pages').then((m) => m.notSent),
  'lvq-pg-mutualfundportfolio-noaccount': () => import('./recap-pages').then((m) => m.noLocalAccount),
  'lvq-pg-mutualfundportfolio-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-mutualfundportfolio-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-mutualfundportfolio-noorders': () => import('./pages').then((m) => m.noOrders),
  'lvq-pg-mutualfundportfolio-unsuited': () => import('./pages').then((m) => m.unsuited),
};

/**
 * The known names are derived from the two maps above. A new entry there is known to the types at
 * once, and a name that is taken out stops compiling where the types are used.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors are recommended a mix of funds, make it their own, and buy all of it at once. */
export const modelPortfolios = defineDomain({
  name: 'model-portfolios',
  providers,
  pages,
  links: { LUMORA_MUTUALFUNDPORTFOLIO: ['lvq-pg-mutualfundportfolio-200'] },
  routes: [
    {
      path: steps.start,
      data: { link: 'PORTFOLIOBUY' },
      canActivate: [signedOn, followsInvestor, portfolioRoad.step(), enter('PORTFOLIOBUY')],
      loadComponent: loadStart,
    },
    {
      path: steps.krqStart,
      data: { link: 'KRQ-MUTUAL-FUND-PORTFOLIO-INTRO' },
      canActivate: [
        signedOn,
        followsInvestor,
        portfolioRoad.step(),
        beginDigitalWealth,
        enter('KRQ-MUTUAL-FUND-PORTFOLIO-INTRO', true),
      ],
      loadComponent: loadStart,
    },
    // The addresses that the phone knows for two of its steps in digital wealth.
    {
      path: 'krq-mutual-fund-portfolio/eMFPortfolioTrade-220',
      canActivate: [signedOn, leadTo('portfolio')],
      children: [],
    },
    {
      path: 'krq-mutual-fund-portfolio/eMFPortfolioTrade-300-enhanced',
      canActivate: [signedOn, leadTo('amounts')],
      children: [],
    },
    {
      path: steps.questions,
      canActivate: [signedOn, portfolioRoad.step()],
      // There is no portfolio yet while the questions are asked, so the step has no condition. The
      // same goes for the choice of a relationship.
      loadComponent: () => import('./screens/questions').then((screen) => screen.PortfolioQuestions),
    },
    {
      path: steps.relationship,
      canActivate: [signedOn, portfolioRoad.step()],
      loadComponent: () =>
        import('./screens/choose-relationship').then((screen) => screen.ChooseRelationship),
    },
    {
      path: steps.calculator,
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      // From here to the step without an account, a portfolio is required. Somebody who opens such
      // an address directly, with nothing recommended to him, has nothing for these screens to
      // show.
      loadComponent: () => import('./screens/calculator').then((screen) => screen.GrowthCalculator),
    },
    {
      path: steps.portfolio,
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      // The customer also comes here from the fixed address that ends in 220, and again when
      // FundExchange has put another fund in the place of one.
      loadComponent: () => import('./screens/portfolio').then((screen) => screen.RecommendedPortfolio),
    },
    {
      path: steps.allocation,
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      loadComponent: () => import('./screens/allocation').then((screen) => screen.ChangeAllocation),
    },
    {
      path: steps.fund,
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      loadComponent: () => import('./screens/fund').then((screen) => screen.PortfolioFundDetail),
    },
    {
      path: steps.amounts,
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      // The second fixed address leads here. Its own guards ask for sign-on only, and the need for
      // a portfolio is checked by this route.
      loadComponent: () => import('./screens/amounts').then((screen) => screen.PortfolioAmounts),
    },
    {
      path: steps.noAccount,
      canActivate: [signedOn, portfolioRoad.step(hasPortfolio)],
      loadComponent: () => import('./screens/no-account').then((screen) => screen.NoFundAccount),
    },
    {
      path: steps.concentration,
      canActivate: [signedOn, portfolioRoad.step(isReviewed)],
      // Concentration and review share a stricter condition: a portfolio alone does not open them.
      loadComponent: () => import('./screens/concentration').then((screen) => screen.PortfolioConcentration),
    },
    {
      path: steps.review,
      canActivate: [signedOn, portfolioRoad.step(isReviewed)],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewPortfolioOrder),
    },
    {
      path: steps.result,
      canActivate: [signedOn, portfolioRoad.step(isBought)],
      // Only a purchase opens the result, so its address can't be used to skip the order.
      loadComponent: () => import('./screens/result').then((screen) => screen.PortfolioOrderResult),
    },
  ],
});
