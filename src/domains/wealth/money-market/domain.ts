/*
 * Registers the money-market domain: its two providers, its sheets and pages, and four routes to
 * full screens. Providers, pages and screens are loaded through dynamic imports, so their modules
 * are fetched when a loader is called and not along with this one. The routes to find funds and to
 * the calculator share searchRoad, while buying and selling bring the roads of their own domains.
 * All four require a signed-on customer.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { fundPurchaseRoad, hasFund } from '../fund-buy/public';
import { beginSale, fundSaleRoad } from '../fund-sell/public';
import { followsInvestor } from '../shared/chosen-investor';
import { enter, forMoneyMarket, searchRoad, steps } from './road';

/**
 * The keys are the names by which pages ask for a provider, as in provider('MoneyMarketFund').
 * Renaming one means changing those calls too.
 */
const providers = {
  MoneyMarketFund: () => import('./provider').then((m) => m.MoneyMarketFundFdm),
  MoneyMarketPlan: () => import('./plan-provider').then((m) => m.MoneyMarketPlanFdm),
};

const pages = {
  'lvq-pg-mmf-intro': () => import('./plan-pages').then((m) => m.intro),
  'lvq-pg-mmf-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-mmf-search': () => import('./pages').then((m) => m.funds),
  'lvq-pg-mmf-fund': () => import('./pages').then((m) => m.fund),
  'lvq-pg-mmf-no-fund': () => import('./pages').then((m) => m.noFund),
  'lvq-pg-mmf-settlement': () => import('./pages').then((m) => m.settlement),
  'lvq-pg-mmf-no-profile': () => import('./pages').then((m) => m.noProfile),
  'lvq-pg-mmf-cash': () => import('./plan-pages').then((m) => m.cash),
  'lvq-pg-mmf-how-much': () => import('./plan-pages').then((m) => m.howMuch),
  'lvq-pg-mmf-purchase': () => import('./plan-pages').then((m) => m.largePurchase),
  'lvq-pg-mmf-purchase-day': () => import('./plan-pages').then((m) => m.purchaseDay),
  'lvq-pg-mmf-emergency': () => import('./plan-pages').then((m) => m.emergency),
};

/**
 * Merges the names and types of both objects into the shared interfaces. They are derived with
 * typeof, so a new entry above needs no second declaration here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers keep money that they don't need at once in money-market funds, and save there for what they plan. */
export const moneyMarket = defineDomain({
  name: 'money-market',
  providers,
  pages,
  links: { LUMORA_MONEYMARKET: ['lvq-pg-mmf-intro'] },
  routes: [
    {
      path: steps.find,
      data: { link: 'COFFREL' },
      canActivate: [signedOn, followsInvestor, forMoneyMarket, searchRoad.step(), enter],
      loadComponent: () => import('./screens/find-funds').then((screen) => screen.MoneyMarketFunds),
    },
    {
      path: steps.calculator,
      canActivate: [signedOn, searchRoad.step()],
      loadComponent: () => import('./screens/calculator').then((screen) => screen.MaximizeInterest),
    },
    {
      path: 'mutual-fund/coffrel-trade-300-krq',
      canActivate: [signedOn, fundPurchaseRoad.step(hasFund)],
      loadComponent: () => import('./screens/buy').then((screen) => screen.BuyMoneyMarket),
    },
    {
      path: 'mutual-fund-sell/coffrel-sell-200',
      data: { link: 'CoffrelSELL' },
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, followsInvestor, fundSaleRoad.step(), beginSale],
      // Query parameters count as a change too, so opening the same path with other ones runs the
      // guards again, beginSale among them.
      loadComponent: () => import('./screens/sell').then((screen) => screen.SellMoneyMarket),
    },
  ],
});
