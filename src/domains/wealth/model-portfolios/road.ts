import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { DeeplinkService } from '#core/routing/deeplink-service';
import type { Day } from '#base/days';
import { Road } from '#core/session/road';
import { AppStore } from '#core/stores/app-store';
import { Submission } from '#core/step-up/submission';
import { changeOrder, emptyHalves, type OrderChange, type PricedOrder } from '../shared/fund-draft';
import type { FundInvestor } from '../shared/fund-records';
import { eachHalf, type Half, type Method } from '../shared/investment-methods';
import { isSameMix, type PortfolioTerms } from './portfolio';
import type { ModelPortfolio, PortfolioFund } from './records';
import { investorAsides } from '../shared/asides';

/** What the customer does at each address. */
export const steps = {
  start: 'mutual-fund-portfolio/eMFPortfolioTrade-100',
  krqStart: 'krq-mutual-fund-portfolio/eMFPortfolioIntro',
  questions: 'mutual-fund-portfolio/eMFPortfolioTrade-105',
  relationship: 'mutual-fund-portfolio/eMFPortfolioTrade-200',
  /** Customers of digital wealth see first how money could grow. */
  calculator: 'krq-mutual-fund-portfolio/eMFPortfolioCalculator',
  portfolio: 'mutual-fund-portfolio/eMFPortfolioTrade-300',
  allocation: 'mutual-fund-portfolio/eMFPortfolioCustomization-200',
  fund: 'mutual-fund-portfolio/eMFPortfolioTrade-350',
  amounts: 'krq-mutual-fund-portfolio/eMFPortfolioTrade-300',
  noAccount: 'mutual-fund-portfolio/no-mutual-fund-account',
  concentration: 'mutual-fund-portfolio/eMFPortfolioTrade-500',
  review: 'mutual-fund-portfolio/eMFPortfolioTrade-600',
  result: 'mutual-fund-portfolio/eMFPortfolioTrade-700',
} as const;

/** Where customers put right what stands against a portfolio, and come back. */
export const asides = {
  knowledge: 'kne/kne-100',
  fundSearch: 'mutual-fund-search/fund-search-landing',
  krqFundSearch: 'mutual-fund-search-krq/krq-fund-search-landing',
  moneyMarket: 'mutual-fund-search-krq',
  contact: 'help/get-in-touch-100',
} as const;

/** The purchase of all its funds. The amounts are those of the portfolio, in the currency of its funds. */
export interface PortfolioOrder extends PricedOrder<PortfolioTerms> {
  /** In digital wealth, the customer says first when he wants to invest. */
  selectedTab: Method;
  /** Where the market tries the app, it can be on another day than the phone. Else it is empty. */
  businessDay?: Day;
}

/** What he can do with one of his funds. */
export type FundChange = 'changeFund' | 'removeFund';

/** One walk from the recommendation to the purchase. */
interface PortfolioChoice {
  /** He has come from digital wealth. */
  isKrq: boolean;
  /** With which accounts he has come. */
  accountIds?: Readonly<Record<Half, string | null>>;
  relationship?: FundInvestor;
  recommended?: ModelPortfolio;
  /** The ratings of those with less risk. */
  alternatives: readonly string[];
  /** The recommended one, or the one with less risk that he has taken instead. */
  chosen?: ModelPortfolio;
  /** What he buys: the funds of the chosen one until he changes them. Their shares make up 100 percent. */
  funds: readonly PortfolioFund[];
  /** His portfolio no longer suits what the bank knows of him. */
  isOutdated?: boolean;
  /** He has come from the design-system pages, ... */
  isFromPages?: boolean;
  /** ... where he has said what he wants to change. */
  change?: FundChange;
  /** Of the offer with which the phone has led him here. */
  waveId?: string;
  /** He looks for another fund in its place. */
  replaced?: PortfolioFund;
  readonly order: PortfolioOrder;
}

export const portfolioRoad = new Road(
  (scope): PortfolioChoice => ({
    isKrq: false,
    alternatives: [],
    funds: [],
    order: {
      selectedTab: 'both',
      ...emptyHalves,
      promoStatusFlag: true,
      purchase: new Submission(scope),
    },
  }),
  steps.start,
  ['/mutual-fund', ...investorAsides],
);

/** What a customer of digital wealth has chosen on its pages. */
export type HandedOver = Required<
  Pick<PortfolioChoice, 'relationship' | 'recommended' | 'alternatives' | 'chosen'>
> &
  Pick<PortfolioChoice, 'change' | 'waveId' | 'funds'> & {
    readonly step: 'portfolio' | 'allocation' | 'amounts';
    /** What he has entered on the screens before. */
    readonly order?: Readonly<PortfolioOrder>;
  };

declare module '#core/stores/values' {
  interface CustomerValues {
    reccomendationValueMFP: HandedOver;
    /** The other way round: what he has made of it, once he comes back there. */
    portfolioMadeOnScreens: Omit<HandedOver, 'step' | 'change' | 'waveId'>;
    /** The portfolio that he had found there is ordered: the pages offer it no longer. */
    hasBoughtPortfolio: boolean;
  }
}

/** Each link of the phone begins anew, and so does who has bought a portfolio. */
export const enter =
  (link: string, isKrq = false): CanActivateFn =>
  ({ queryParamMap }) => {
    const deeplink = inject(DeeplinkService);
    if (deeplink.isRequestedDeeplink(link)) {
      deeplink.clearSelection();
      portfolioRoad.end();
    }
    if (portfolioRoad.state.order.purchase.isSpent) portfolioRoad.end();
    const { state } = portfolioRoad;
    // In digital wealth, his offer counts once he has applied it.
    if (state.isKrq !== isKrq) state.order.promoStatusFlag = !isKrq;
    state.isKrq = isKrq;
    if (!state.relationship)
      state.accountIds = {
        once: queryParamMap.get('mfAccountId'),
        monthly: queryParamMap.get('rspAccountId'),
      };
    const store = inject(AppStore);
    const handedOver = store.getCustStore('reccomendationValueMFP');
    store.addCustStore('reccomendationValueMFP');
    if (!handedOver) return true;
    const { step, chosen, funds, order, ...known } = handedOver;
    takePortfolio(chosen);
    Object.assign(state, known, { isFromPages: true, funds });
    if (order) changeOrder(state.order, enteredIn(order, state));
    return inject(Router).parseUrl(steps[step]);
  };

/** How much he invests, and when, as long as it is for the same people and in the same currency. */
function enteredIn(
  { relationship, fund, purchase, ...order }: Readonly<PortfolioOrder>,
  { relationship: investor, funds }: PortfolioChoice,
): OrderChange<PortfolioOrder> {
  const isSame =
    relationship?.relationshipId === investor?.relationshipId &&
    fund?.fundCurrencyCode === funds[0]?.fundCurrencyCode;
  if (!isSame || purchase.isSpent) return {};
  const { selectedTab, promoStatusFlag, monthlyStartDate, monthlyEndDate } = order;
  return {
    selectedTab,
    promoStatusFlag,
    monthlyStartDate,
    monthlyEndDate,
    ...eachHalf((half) => ({ amount: order[half].amount })),
  };
}

/** If he has come from the pages, he finds it again when he goes back: also what he enters from now on. */
export function keepForPages(store: AppStore): void {
  const { isFromPages, relationship, recommended, alternatives, chosen, funds, order } = portfolioRoad.state;
  if (!isFromPages || !relationship || !recommended || !chosen) return;
  const made = { relationship, recommended, alternatives, chosen, funds, order };
  store.addCustStore('portfolioMadeOnScreens', made);
}

/** For whatever comes after the choice. */
export const hasPortfolio = ({ relationship, funds, order }: PortfolioChoice): boolean =>
  relationship !== undefined && funds.length > 0 && !order.purchase.isSpent;

/** For another address of a step in digital wealth. Who has no portfolio yet begins there. */
export const leadTo =
  (step: 'portfolio' | 'amounts'): CanActivateFn =>
  () =>
    inject(Router).parseUrl(steps[hasPortfolio(portfolioRoad.state) ? step : 'krqStart']);

/** The bank has said what it costs. */
export const isReviewed = (choice: PortfolioChoice): boolean =>
  hasPortfolio(choice) && choice.order.reviewed !== undefined;

export const isBought = ({ order }: PortfolioChoice): boolean => order.purchase.isDone;

/** Other funds, or other shares of them, than the bank has put together. */
export const isCustomised = ({ chosen, funds }: PortfolioChoice): boolean =>
  !isSameMix(funds, chosen?.productListing ?? []);

/** What kind of portfolio it is now. The bank names two of them, in any case of letters. */
export function kindOf(choice: PortfolioChoice): 'own' | 'income' | 'growth' | 'both' {
  if (isCustomised(choice)) return 'own';
  const type = choice.chosen?.summary.portfolioType.toLowerCase();
  return type === 'income' || type === 'growth' ? type : 'both';
}

/** With all funds and shares as the bank has put them together. */
export const takePortfolio = (chosen: ModelPortfolio): void =>
  void Object.assign(portfolioRoad.state, { chosen, funds: chosen.productListing, replaced: undefined });
