/*
 * Sends the page views and taps of a bond purchase to the analytics. Two fixed tables, built once
 * when the module loads, hold the pages and the taps, and `orderTags` looks rows up by key, so a
 * name that isn't listed doesn't compile. Page views go straight to the engine's `openPage`, taps
 * go through `tellBondTap`. `orderTags` calls `inject` and so has to run in an injection context;
 * the functions it returns keep the engine and can be called at any later time.
 */
import { inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { bondPage, bondProduct, bondService, bondStop, tellBondTap } from '../shared/bond-tags';
import { type StopCode, stops } from './refusals';

const section4 = { site_section4: 'MobileApp|Lumora|eBonds|Buy|' };

const pages = {
  order: bondPage('Buy', { ...bondProduct, ...bondService, self_serv: 'start' }),
  concentration: bondPage('Buy|Risk Over Concentration', section4),
  disclaimer: bondPage('Buy|Risk Over Concentration|Before You Proceed', {
    ...section4,
    site_section5: 'MobileApp|Lumora|eBonds|Buy|Risk Over Concentration|',
    // The analytics' own spelling, here and in the taps.
    flow_step_num: 'Befor You Proceed',
  }),
  collateral: bondPage('Warning:Insufficient Collateral'),
  late: bondPage('Warning:TradingCutOffTime'),
  nextDay: bondStop('Past trading cut-off time'),
  visibility: bondStop('ZJQV Error'),
  care: bondPage('Warning:SpecialCategoryCustomer'),
  /** He hasn't said yet whether he needs any. */
  assessment: bondPage('Warning:SpecialCategoryCustomer', {
    pagecat: 'wesl error',
    cust_error: 'M-eBonds|SpecialCategoryCustomer',
  }),
  review: bondPage('Review and Confirm', { ...bondProduct, ...bondService }),
  terms: bondPage('Review and Confirm|Terms and Conditions', {
    site_section4: 'MobileApp|Lumora|eBonds|Review and Confirm|',
  }),
  openAccount: bondPage('Bond Account Opening'),
  taxForm: bondPage('Submit Tax Declaration Form'),
} as const;

/**
 * Whoever leaves out the last two gets 'Button' and 'Footer', which `tap` fills in.
 */
type Tap = readonly [
  page: string,
  name: string,
  type?: 'Button' | 'Link',
  place?: 'Header' | 'Middle' | 'Footer',
];

/**
 * The page table above spells these names out itself, so a change here reaches the taps alone.
 */
const concentration = 'Buy|Risk Over Concentration';
const disclaimer = `${concentration}|Before You Proceed`;
const opening = 'Bond Account Opening';
const taxForm = 'Submit Tax Declaration Form';

/**
 * `satisfies` checks each row against `Tap` but keeps the exact keys, from which `tap` and
 * `listedAs` take the names they accept.
 */
const taps = {
  refresh: ['Buy', 'Buy:Refresh'],
  cancel: ['Buy', 'Buy:Cancel Order'],
  reviewOrder: ['Buy', 'Buy:Review Order'],
  lowerAmount: [concentration, 'Risk Over Concentration:Lower Amount'],
  proceed: [concentration, 'Risk Over Concentration:Proceed'],
  disagree: [disclaimer, 'Befor You Proceed:Cancel'],
  agree: [disclaimer, 'Befor You Proceed:Agree'],
  productDetails: ['Review and Confirm', 'Review and Confirm:Product Details', 'Link', 'Header'],
  terms: ['Review and Confirm', 'Review and Confirm:Terms and Conditions', 'Link'],
  confirm: ['Review and Confirm', 'Review and Confirm:Confirm'],
  consent: [opening, `${opening}:Consent Check`, 'Button', 'Middle'],
  accountTerms: [opening, `${opening}:T&C`, 'Button', 'Middle'],
  risks: [opening, `${opening}:Risk Disclosure`, 'Button', 'Middle'],
  bondRisks: [opening, `${opening}:Bond Risk Disclosure`],
  allTerms: [opening, `${opening}:Terms & Conditions`],
  openAccount: [opening, `${opening}:Open Account`],
  signLater: [taxForm, `${taxForm}:Do It Later`],
  sign: [taxForm, `${taxForm}:Proceed to submit form`],
} as const satisfies Readonly<Record<string, Tap>>;

/** The bank's reports list this one by the name of the other. */
const listedAs: Partial<Record<keyof typeof taps, string>> = {
  bondRisks: `${opening}:Risk Disclosure|Button|Footer`,
};

/** Tells what customers do on their way to a bond. */
export function orderTags() {
  const analytics = inject(AnalyticsEngine);
  const send = (page: string, name: string) => tellBondTap(analytics, page, name, ['Button', 'Footer']);
  return {
    open: (page: keyof typeof pages) => analytics.openPage(pages[page]),
    // Refusals have no row in the table: their page is made at the call, from the error text that
    // `stops` holds for the code.
    stop: (code: StopCode) => analytics.openPage(bondStop(stops[code].error)),
    tap(name: keyof typeof taps): void {
      // Without the wider type `Tap`, a row of two entries would have no third or fourth to read.
      // `refresh` thus goes out as Button in the Footer, `productDetails` as Link in the Header.
      const [page, what, type = 'Button', place = 'Footer']: Tap = taps[name];
      // Undefined for all but `bondRisks`; the others then send an empty object, with no
      // `page_inter` key in it.
      const page_inter = listedAs[name];
      tellBondTap(analytics, page, what, [type, place], page_inter ? { page_inter } : {});
    },
    choose: (what: string) => send('Buy', `Buy:${what}`),
    // 'Info' is added here, so the caller passes the bare word: 'Fee' becomes 'Review and
    // Confirm:FeeInfo'.
    explain: (what: string) => send('Review and Confirm', `Review and Confirm:${what}Info`),
    /** @param page on which he orders. */
    care(control: 'linkOut' | 'proceed' | 'back', page: 'Buy' | 'Modify'): void {
      const name = `Special Customer:M-eBonds:${control}`;
      const type = control === 'linkOut' ? 'Link' : 'Button';
      // A link, too, is a button by this name.
      const page_inter = `${name}|Button|Footer`;
      const label = page === 'Modify' ? 'evarPageName' : 'page_inter';
      tellBondTap(analytics, page, name, [type, 'Footer'], { page_inter }, label);
    },
  };
}
