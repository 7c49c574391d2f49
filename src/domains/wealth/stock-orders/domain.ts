/*
 * Registers the part of the app in which share orders are listed, looked at, changed and
 * cancelled: its providers, its named pages and its routes. Providers, pages and screens are given
 * as functions that import them when called, so their code isn't loaded with this module. Pages
 * open one another by the names listed here, while the routes are guarded by what the visit has
 * reached so far.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { isChanging, showsOrder } from '../shared/placed-order';
import { ordersRoad, steps } from './road';

/**
 * The keys are the names that pages pass to provider(), such as 'StockOrderChange'; a key and its
 * use have to change together.
 */
const providers = {
  StockOrders: () => import('./status-provider').then((m) => m.StockOrdersFdm),
  PlacedStockOrder: () => import('./order-provider').then((m) => m.PlacedStockOrderFdm),
  StockOrderChange: () => import('./change-provider').then((m) => m.StockOrderChangeFdm),
};

/**
 * Pages are grouped by module: opening one brings in its whole group, and a later import of the
 * same module gives the one already loaded.
 */
const loadStatus = () => import('./status-pages');
const loadOrder = () => import('./order-pages');
const loadChange = () => import('./change-pages');

/**
 * The keys are what open() is given, so a renamed key breaks the ways that lead to it. Some pages
 * stand under two names: changedOrder is both 'lvq-pg-tradenow-510' and
 * 'lvq-pg-stockservice-tradesnow-info', and getModifySum in the change provider picks one of them
 * by a flag.
 */
const pages = {
  LVQ_STOCKSERVICES_TRADESTATUS: () => loadStatus().then((m) => m.orders),
  'lvq-pg-tradestatus-unavailable': () => loadStatus().then((m) => m.unavailable),
  'lvq-pg-tradestatus-no-account': () => loadStatus().then((m) => m.noAccount),
  'lvq-pg-tradestatus-accounts': () => loadStatus().then((m) => m.accounts),
  'lvq-pg-tradestatus-filter': () => loadStatus().then((m) => m.filter),
  'lvq-pg-tradestatus-calendar': () => loadStatus().then((m) => m.calendar),
  'lvq-pg-tradestatus-details': () => loadOrder().then((m) => m.order),
  'lvq-pg-tradestatus-statuses': () => loadOrder().then((m) => m.statuses),
  'lvq-pg-tradestatus-advices': () => loadOrder().then((m) => m.advices),
  'lvq-pg-tradestatus-advice': () => loadOrder().then((m) => m.advice),
  'lvq-pg-tradestatus-advice-fee-expand': () => loadOrder().then((m) => m.adviceFees),
  'lvq-pg-tradestatus-cancel': () => loadOrder().then((m) => m.cancel),
  'lvq-pg-tradestatus-cancelled': () => loadOrder().then((m) => m.cancelled),
  'lvq-pg-tradestatus-410': () => loadOrder().then((m) => m.cancelledOrder),
  // Whoever has come from the phone's own pages sees the cancelled order under this name.
  'lvq-pg-stockservice-tradestatus-info': () => loadOrder().then((m) => m.cancelledOrder),
  'lvq-pg-tradestatus-refused': () => loadOrder().then((m) => m.refused),

  'lvq-pg-tradestatus-modify': () => loadChange().then((m) => m.change),
  'lvq-pg-tradestatus-covered': () => loadChange().then((m) => m.coveredReminder),
  'lvq-pg-tradestatus-preclearance': () => loadChange().then((m) => m.preClearance),
  'lvq-pg-tradestatus-modify-review': () => loadChange().then((m) => m.review),
  'lvq-pg-tradestatus-modified': () => loadChange().then((m) => m.changed),
  'lvq-pg-tradenow-510': () => loadChange().then((m) => m.changedOrder),
  'lvq-pg-stockservice-tradesnow-info': () => loadChange().then((m) => m.changedOrder),
};

/**
 * Adds the names above to the app-wide types by declaration merging. They are derived from the two
 * objects, so a new entry there needs no second listing here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors look up what they have ordered of shares, and change or cancel what still waits. */
export const stockOrders = defineDomain({
  name: 'stock-orders',
  routes: [
    {
      path: steps.orders,
      data: { link: 'TRADESTATUS' },
      canActivate: [signedOn, followsInvestor, ordersRoad.step()],
      // The entrance to the road: its step sets no condition, and it is the one route that also
      // has the followsInvestor guard.
      loadComponent: () => import('./screens/orders').then((screen) => screen.TradeStatusComponent),
    },
    {
      path: steps.order,
      canActivate: [signedOn, ordersRoad.step(showsOrder)],
      // Beyond signing on, this needs an order to show, which showsOrder looks for in the visit.
      loadComponent: () => import('./screens/order').then((screen) => screen.TradeStatusDetailComponent),
    },
    {
      path: steps.change,
      canActivate: [signedOn, ordersRoad.step(isChanging)],
      // Open only while the visit has a change under way.
      loadComponent: () => import('./screens/change').then((screen) => screen.ModifyOrderInputComponent),
    },
    {
      path: steps.review,
      canActivate: [
        signedOn,
        ordersRoad.step((visit) => isChanging(visit) && visit.change?.reviewed !== undefined),
      ],
      // A change under way isn't enough here; a reviewed one must be stored too. The provider
      // drops it as soon as a value is typed anew, so the change then has to be reviewed again.
      loadComponent: () =>
        import('./screens/review-change').then((screen) => screen.ModifyOrderReviewComponent),
    },
    {
      path: steps.result,
      canActivate: [signedOn, ordersRoad.step(({ change }) => change?.submission.isDone)],
      // Asks for a finished submission and not for isChanging, since by now the change is no
      // longer under way but done.
      loadComponent: () => import('./screens/change-result').then((screen) => screen.StockChangeResult),
    },
  ],
  providers,
  pages,
  links: { LUMORA_TRADESTATUS: ['LVQ_STOCKSERVICES_TRADESTATUS'] },
});
