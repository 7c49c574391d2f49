/*
 * Registers the currency-trading domain by mapping provider names and page ids to functions that
 * import their module on demand, and by handing both maps to defineDomain together with the deep
 * links. No provider or page is imported statically here, so their code loads when one of these
 * functions is called. Each link points to a page id that is also a key of the page map, so the
 * two have to be renamed together. The same maps are merged into the shared name interfaces, which
 * keeps the known names in step with what is listed here.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The then step picks the class out of the module, so the promise yields the class itself and not
 * the module's namespace.
 */
const providers = {
  FxPair: () => import('./pair-provider').then((m) => m.FxPairFdm),
  FxTrading: () => import('./trading-provider').then((m) => m.FxTradingFdm),
  FxTarget: () => import('./target-provider').then((m) => m.FxTargetFdm),
  FxPriceAlert: () => import('./alert-provider').then((m) => m.FxPriceAlertFdm),
  FxAccountOpening: () => import('./opening-provider').then((m) => m.FxAccountOpeningFdm),
  FxOrdersAlerts: () => import('./orders-provider').then((m) => m.FxOrdersAlertsFdm),
  FxRates: () => import('./rates-provider').then((m) => m.FxRatesFdm),
};

/**
 * Many pages share these two functions. The module system keeps a module once it is imported, so a
 * second page from the same group doesn't load it again.
 */
const loadTrading = () => import('./trading-pages');
const loadWaiting = () => import('./waiting-pages');

/**
 * An entry names both the module and the export, and both matter: unavailable exists in each of
 * the two modules, so lvq-pg-forex-unavailable takes it from the trading pages and
 * lvq-pg-forex-waiting-unavailable from the waiting ones.
 */
const pages = {
  'lvq-pg-ForexAddCurrencyTRGraph-100': () => loadTrading().then((m) => m.performance),
  'lvq-pg-forex-pricereachedtrgraph': () => loadTrading().then((m) => m.priceReached),
  'lvq-pg-forex-currencies': () => loadTrading().then((m) => m.currencies),
  'lvq-pg-forex-unavailable': () => loadTrading().then((m) => m.unavailable),
  'lvq-pg-forex-no-account': () => loadTrading().then((m) => m.noAccount),

  'lvq-pg-ForexBuySell-100': () => loadTrading().then((m) => m.buySell),
  'lvq-pg-ForexFutureOrder-100': () => loadTrading().then((m) => m.futureOrder),
  'lvq-pg-forex-selling-from': () => loadTrading().then((m) => m.sellingFrom),
  'lvq-pg-forex-buying-to': () => loadTrading().then((m) => m.buyingTo),
  'lvq-pg-forex-currency-to-buy': () => loadTrading().then((m) => m.currencyToBuy),
  'lvq-pg-forex-good-till': () => loadTrading().then((m) => m.goodTill),
  'lvq-pg-forex-exchanged': () => loadTrading().then((m) => m.exchanged),
  'lvq-pg-forex-not-exchanged': () => loadTrading().then((m) => m.notExchanged),
  'lvq-pg-forex-ordered': () => loadTrading().then((m) => m.ordered),
  'lvq-pg-forex-not-ordered': () => loadTrading().then((m) => m.notOrdered),
  'lvq-pg-forex-account-opening': () => loadTrading().then((m) => m.accountOpening),
  'lvq-pg-forex-opening-card': () => loadTrading().then((m) => m.openingCard),
  'lvq-pg-forex-neither-currency': () => loadTrading().then((m) => m.neitherCurrency),
  'lvq-pg-forex-lets-help': () => loadTrading().then((m) => m.letsHelp),

  'lvq-pg-ForexAddPriceAlert-100': () => loadTrading().then((m) => m.priceAlert),
  'lvq-pg-forex-alert-sell': () => loadTrading().then((m) => m.alertSell),
  'lvq-pg-forex-alert-buy': () => loadTrading().then((m) => m.alertBuy),
  'lvq-pg-forex-alert-good-till': () => loadTrading().then((m) => m.alertGoodTill),
  'lvq-pg-forex-alert-added': () => loadTrading().then((m) => m.alertAdded),
  'lvq-pg-forex-alert-not-added': () => loadTrading().then((m) => m.alertNotAdded),

  'lvq-pg-forex-alertsorders': () => loadWaiting().then((m) => m.ordersAndAlerts),
  'lvq-pg-forex-waiting-unavailable': () => loadWaiting().then((m) => m.unavailable),
  'lvq-pg-forex-orders': () => loadWaiting().then((m) => m.orders),
  'lvq-pg-forex-order': () => loadWaiting().then((m) => m.order),
  'lvq-pg-forex-order-failed': () => loadWaiting().then((m) => m.failedOrder),
  'lvq-pg-forex-alerts': () => loadWaiting().then((m) => m.alerts),
  'lvq-pg-forex-alert': () => loadWaiting().then((m) => m.alert),
  'lvq-pg-forex-not-changed': () => loadWaiting().then((m) => m.notChanged),

  'lvq-pg-fxrates': () => loadWaiting().then((m) => m.rateEnquiry),
  'lvq-pg-fxrates-base': () => loadWaiting().then((m) => m.baseCurrency),
  'lvq-pg-fxrates-instrument': () => loadWaiting().then((m) => m.instrument),
  'lvq-pg-fxrates-unavailable': () => loadWaiting().then((m) => m.ratesUnavailable),
  'lvq-pg-fxrates-failed': () => loadWaiting().then((m) => m.ratesFailed),
};

/**
 * Declaration merging adds this domain's names to the shared interfaces. As the types derive from
 * the maps above, a new entry there needs no change here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers exchange money between their accounts, at once or at the rate for which they wait, and look up all rates. */
export const currencyTrading = defineDomain({
  name: 'currency-trading',
  providers,
  pages,
  links: {
    QXPEFXRATES: ['lvq-pg-ForexAddCurrencyTRGraph-100'],
    QXPEFXBUYSELL: ['lvq-pg-ForexBuySell-100'],
    QXPEFXFUTUREORDER: ['lvq-pg-ForexFutureOrder-100'],
    QXPEFXPRICEALERT: ['lvq-pg-ForexAddPriceAlert-100'],
    QXPEFXALERTSORDERS: ['lvq-pg-forex-alertsorders'],
    KTRefresh_fxRates: ['lvq-pg-fxrates'],
  },
});
