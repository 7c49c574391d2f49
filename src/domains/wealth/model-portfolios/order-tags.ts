/*
 * Describes the buying of a portfolio to analytics, in two dialects: one for customers of digital
 * wealth and one for all others. Constant tags hold what is known beforehand, and
 * portfolioOrderTags adds what depends on the road's state, such as the chosen portfolio, its
 * funds and whether it was edited. Pages go out through openPage, taps mostly through act. Some
 * events are told for one kind of customer only.
 */
import { inject } from '@angular/core';
import { actionVars, AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import type { OrderResult } from '../shared/fund-purchase';
import type { Half, Method } from '../shared/investment-methods';
import { isCustomised, portfolioRoad } from './road';
import { krq, krqPage, standard, standardPage, tap } from './tags';

const newAccount = { self_serv_type: 'Account Services:New Mutual Fund Account:Financial' } as const;

/**
 * The extra fields come last, so a page can add to these or replace them.
 */
const krqOrder = (flow_step_num: string, more: Tag): Tag =>
  krqPage(flow_step_num, {
    site_section4: krq,
    product_type: 'Investments',
    product_category: 'Mutual Fund',
    service_name: 'Investment:Mutual Fund',
    service_type: 'Investment:Buy Mutual Fund:Financial',
    flow_name: 'Mutual Fund Buy',
    ...more,
  });

/** What shows. Both kinds of customers see the same where there is one tag only. */
const pages = {
  amounts: {
    standard: standardPage('Invest Now', { ...newAccount, self_serv: 'step4' }),
    krq: krqOrder('Buy', { self_serv: 'start' }),
  },
  review: {
    standard: standardPage('Review and Confirm', { pagecat: 'transaction' }),
    krq: krqOrder('Review and Confirm', { flow_step: 'step2' }),
  },
  changeAccount: { standard: standardPage('Top up or change Account') },
  chooseHolder: { standard: standardPage('Select a mutual fund account') },
  choosePlanHolder: { standard: standardPage('Select a regular savings plan account') },
  declaration: { standard: standardPage('Trade Placed', { ...newAccount, self_serv: 'step3' }) },
} as const satisfies Readonly<Record<string, { readonly standard: Tag; readonly krq?: Tag }>>;

/**
 * The satisfies clause demands a name for every method, yet keeps the exact words as types.
 */
const namesOfMethods = {
  once: 'one-time',
  monthly: 'monthly',
  both: 'one-time-monthly',
} as const satisfies Record<Method, string>;

const success = `${krq}Buy|Success`;
/**
 * Keyed by the result, so a new kind of result does not compile until it has its words here.
 */
const goals = {
  Successful: 'Success:Show Save this as investment goal',
  Unsuccessful: 'UnSuccess:Show Save this as investment goal',
  'Partially Successful': 'Trade partially filled:Save this as investment goal',
} as const satisfies Record<OrderResult, string>;

const buying = 'MobileApp|Lumora|Wealth Management|Mutual Funds|Buy';
/**
 * Both the download of a document and the confirmation are counted under this page.
 */
const reviewKrq = 'MobileApp|R47|KRQ|Investment|Mutual Fund Portfolio|Buy|Review and Confirm';

/** Tells what the customer sees and does when he buys his portfolio. */
export function portfolioOrderTags() {
  // Because of this inject, portfolioOrderTags has to be called in an injection context, such as a
  // field of a component. The functions that it returns can be called at any time.
  const analytics = inject(AnalyticsEngine);
  // The object is taken once, its values are read at each event. That works as long as the road
  // changes this object and does not put another in its place.
  const { state } = portfolioRoad;
  // The interaction is sent twice, in the tag and as an argument of its own. A tag without
  // page_inter would send the word "undefined".
  const act = (tag: Tag) => analytics.triggerSiteCatalyst('ACTION', tag, String(tag['page_inter']));
  // A function, because the customer may edit his portfolio after the tags were made.
  const kind = () => (isCustomised(state) ? 'Edited Portfolio' : 'Recommeded Portfolio');
  /** The counting knows digital wealth by it. */
  const krqAction = (evarPageName: string, page_inter: string) =>
    act({
      linkTrackVars: `${actionVars},contextData.cust_type`,
      pagename: evarPageName,
      evarPageName,
      page_inter,
      cust_type: 'KRQ',
    });
  return {
    open(name: keyof typeof pages): void {
      // The wider type lets krq be read from pages that have none.
      const page: { readonly standard: Tag; readonly krq?: Tag } = pages[name];
      const { portfolioDescription, portfolioType } = state.chosen?.summary ?? {};
      // The review is told by the portfolio's type, the other pages by its description. With
      // nothing chosen yet, both are undefined.
      const what = name === 'review' ? portfolioType : portfolioDescription;
      if (state.isKrq && page.krq)
        analytics.openPage(page.krq, { product_sub_category: what, reminder_messages: what });
      else
        analytics.openPage(page.standard, {
          pagename: state.isKrq ? page.standard['pageName'] : undefined,
          self_serv_type_detail: name === 'amounts' ? kind() : undefined,
        });
    },
    // Opens the page of amounts once more, now with the error. A monthly amount that is too small
    // gives "ZIZ:Invest Now RSP minimum amount check error".
    tooLittle(half: Half): void {
      if (state.isKrq) return;
      const what =
        half === 'monthly' ? 'RSP minimum amount check error' : 'One time minimum amount check error';
      analytics.openPage(pages.amounts.standard, {
        self_serv_type_detail: kind(),
        cust_error: `ZIZ:Invest Now ${what}`,
      });
    },
    // Counted under the same page for both kinds of customers. The method "both" gives
    // "Buy:one-time-monthly click".
    selectTab: (method: Method) =>
      act(tap(`${krq}Buy`, `Buy:${namesOfMethods[method]} click`, 'Button', 'Middle')),
    // Goes out as a page load and not through act, though the event itself speaks of a click.
    offer: (isApplied: boolean) =>
      analytics.triggerSiteCatalyst('PAGELOAD', {
        pageEvent: `${buying}_e:interaction-click`,
        evarPageName: buying,
        eventCategory: 'interaction',
        eventAction: 'click',
        eventLabel: isApplied ? '<Fee Wavier>:<Promo Applied>:<Buy Fund>' : '<Fee Wavier>:<Apply Promo>',
      }),
    // Other customers pass this step uncounted.
    passConcentration(): void {
      const page = `${krq}Concentration Check`;
      if (state.isKrq) krqAction(page, 'Mutual Fund:Portfolio Advice:Proceed:Button Clicked');
    },
    document(name: string): void {
      if (state.isKrq)
        return krqAction(
          reviewKrq,
          `Mutual Fund:Investment Review And Confirm:${name}:Download Button Clicked`,
        );
      act(tap(`${standard}Review and Confirm`, `Review and Confirm:${name}`, 'Link', 'Middle'));
    },
    confirm(): void {
      const page = state.isKrq ? reviewKrq : `${standard}Review and Confirm`;
      act({ ...tap(page, 'Review and Confirm:Confirm order', 'Button', 'Bottom'), cta_clicks: 'Click' });
    },
    openResult(result: OrderResult): void {
      if (!state.isKrq) {
        // The names are joined with commas: funds A and B give "A,B", which is sent in two fields.
        // The result of the order is not told here.
        const funds = state.funds.map(({ fundName }) => fundName).join(',');
        return analytics.openPage(
          standardPage('Confirmation', { pagecat: 'transaction', self_serv: 'complete' }),
          {
            product_sub_category: funds,
            reminder_messages: funds,
          },
        );
      }
      // A partial order has a page name of its own. Other results are put in as they are, as in
      // "Buy|Successful".
      const isPart = result === 'Partially Successful';
      analytics.openPage(krqPage(isPart ? 'Buy|Portfolio|Trade Partially Filled' : `Buy|${result}`), {
        page_type: 'page',
        cust_type: 'KRQ',
      });
    },
    /** The page bears the same name, whatever has come of the order. */
    saveGoal: (result: OrderResult) =>
      act({ ...tap(success, goals[result], 'Link', 'Middle'), cta_clicks: 'Click' }),
  };
}
