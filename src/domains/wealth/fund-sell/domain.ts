/*
 * Registers the selling and switching of held funds: three Angular routes for the sale, and a set
 * of pages and providers looked up by name. The routes follow one another from units to review to
 * result, and their guards check the sale's shared state before a screen shows. Screens, pages and
 * providers are all imported on demand, so registering the domain doesn't load them.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { beginSale, fundSaleRoad, isPriced, steps } from './road';

/**
 * The keys are the names that `provider(…)` is given in the page definitions, so renaming one
 * means changing it there too.
 */
const providers = {
  HeldFunds: () => import('./provider').then((m) => m.HeldFundsFdm),
  FundSale: () => import('./sell-provider').then((m) => m.FundSaleFdm),
  FundSwitch: () => import('./switch-provider').then((m) => m.FundSwitchFdm),
};
/**
 * The keys are what `open(…)` is given. `units`, `keyFacts`, `review` and `nextDay` are exported
 * by both the sell and the switch pages, so the module in the import decides which flow a page
 * belongs to.
 */
const pages = {
  'lvq-pg-mf-holdings': () => import('./pages').then((m) => m.holdings),
  'lvq-pg-mf-holdings-none': () => import('./pages').then((m) => m.noHoldings),
  'lvq-pg-mf-holdings-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-mf-holding': () => import('./pages').then((m) => m.holding),
  'lvq-pg-mf-order-refused': () => import('./pages').then((m) => m.refused),
  'lvq-pg-mf-sell': () => import('./sell-pages').then((m) => m.units),
  'lvq-pg-mf-sell-no-account': () => import('./sell-pages').then((m) => m.noAccount),
  'lvq-pg-mf-sell-keyfacts': () => import('./sell-pages').then((m) => m.keyFacts),
  'lvq-pg-mf-sell-cutoff': () => import('./sell-pages').then((m) => m.cutOff),
  'lvq-pg-mf-sell-preconfirm': () => import('./sell-pages').then((m) => m.review),
  'lvq-pg-mf-sell-account': () => import('./sell-pages').then((m) => m.accounts),
  'lvq-pg-mf-sell-next-day': () => import('./sell-pages').then((m) => m.nextDay),
  'lvq-pg-mf-sell-confirm': () => import('./sell-pages').then((m) => m.sold),
  'lvq-pg-mf-switch-entry': () => import('./switch-pages').then((m) => m.targets),
  'lvq-pg-mf-switch-none': () => import('./switch-pages').then((m) => m.noTargets),
  'lvq-pg-mf-switch-not-this': () => import('./switch-pages').then((m) => m.notThis),
  'lvq-pg-mf-switch-main': () => import('./switch-pages').then((m) => m.units),
  'lvq-pg-mf-switch-questions': () => import('./switch-pages').then((m) => m.questions),
  'lvq-pg-mf-switch-keyfacts': () => import('./switch-pages').then((m) => m.keyFacts),
  'lvq-pg-mf-switch-terms': () => import('./switch-pages').then((m) => m.terms),
  'lvq-pg-mf-switch-preconfirm': () => import('./switch-pages').then((m) => m.review),
  'lvq-pg-mf-switch-next-day': () => import('./switch-pages').then((m) => m.nextDay),
  'lvq-pg-mf-switch-acknowledge': () => import('./switch-pages').then((m) => m.acknowledge),
  'lvq-pg-mf-switch-confirm': () => import('./switch-pages').then((m) => m.switched),
  'lvq-pg-mf-switch-confirm-summary-expand': () => import('./switch-pages').then((m) => m.summary),
};

/**
 * Merges the names above into the shared interfaces, with types derived from the loaders
 * themselves. A new entry in either table is thereby known to the type checker without being
 * listed again.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors sell what they hold of funds, or switch it into another fund. */
export const fundSell = defineDomain({
  name: 'fund-sell',
  routes: [
    {
      path: steps.units,
      data: { link: 'MUTUALFUNDSELL' },
      // A link with another fund may come while the page shows.
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, followsInvestor, fundSaleRoad.step(), beginSale],
      // Where several guards refuse, Angular goes by the foremost in the list, so being signed on
      // comes before all that concerns the sale.
      loadComponent: () => import('./screens/units').then((screen) => screen.FundSellInputComponent),
    },
    {
      path: steps.review,
      canActivate: [signedOn, fundSaleRoad.step(isPriced)],
      // `isPriced` is asked of the sale's state, which is why the sell form stores the units and
      // the bank's answer before it navigates here.
      loadComponent: () => import('./screens/review').then((screen) => screen.FundSellRecapComponent),
    },
    {
      path: steps.result,
      canActivate: [signedOn, fundSaleRoad.step(({ order }) => order.isDone)],
      // This step hangs on the order being done, not on the price alone, so the address of the
      // result can't stand in for a finished sale.
      loadComponent: () => import('./screens/result').then((screen) => screen.FundSellSuccessComponent),
    },
  ],
  providers,
  pages,
  links: { LUMORA_FUNDHOLDINGS: ['lvq-pg-mf-holdings'] },
});
