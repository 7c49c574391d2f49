/*
 * Reports the pages that customers open and the buttons they tap around their bond orders. Fixed
 * tables hold the pages and most of the taps, while the remaining taps get their names from what
 * was touched; all taps leave through one send function. orderTags calls inject, so it has to be
 * called where Angular allows that, such as in a field initialiser or a constructor.
 */
import { inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { bondPage, bondProduct, bondService, bondStop, tellBondTap } from '../shared/bond-tags';

/**
 * Leaves out sub_service_name for the sell page, which spreads the rest, while the review page
 * takes bondService whole.
 */
const { sub_service_name: _, ...service } = bondService;

const pages = {
  sell: bondPage('Sell', { ...bondProduct, ...service, self_serv: 'start' }),
  reviewSale: bondPage('Sell|Review and Confirm', {
    ...bondService,
    site_section4: 'MobileApp|Lumora|eBonds|Sell|',
  }),
  orders: bondPage('Order Status', bondProduct),
  nextDay: bondPage('Warning:Your order will be placed on the next business day'),
  wrong: bondStop('Something went wrong'),
} as const;

type Tap = readonly [page: string, name: string, place?: 'Header' | 'Middle' | 'Footer'];

/**
 * satisfies checks each entry against Tap but keeps the exact keys, from which the parameter of
 * tap gets its type.
 */
const taps = {
  refreshSale: ['Sell', 'Sell:Refresh'],
  reviewSale: ['Sell', 'Sell:Review Order'],
  keepOrder: ['Cancel Order', 'Cancel Order:Cancel'],
  cancelOrder: ['Cancel Order', 'Cancel Order:Confirm'],
  changeOrder: ['Bond Detail', 'Bond Detail:Modify Order'],
  refreshChange: ['Modify', 'Modify:Refresh', 'Middle'],
  calculate: ['Modify', 'Modify:Bond Calculator', 'Middle'],
  leaveChange: ['Modify', 'Modify:Cancel'],
  reviewChange: ['Modify', 'Modify:Review Order'],
} as const satisfies Readonly<Record<string, Tap>>;

/** Tells what customers do with their orders for bonds. */
export function orderTags() {
  const analytics = inject(AnalyticsEngine);
  // An entry without a place counts as Footer: refreshSale is sent with Footer, refreshChange with
  // its own Middle.
  const send = (...[page, name, place = 'Footer']: Tap) => {
    const label = page === 'Modify' ? 'evarPageName' : 'page_inter';
    tellBondTap(analytics, page, name, ['Button', place], {}, label);
  };
  return {
    open: (page: keyof typeof pages) => analytics.openPage(pages[page]),
    tap: (name: keyof typeof taps) => send(...(taps[name] as Tap)),
    /** By what he has touched in the form of an order. */
    enter: (form: 'Sell' | 'Modify', what: string) =>
      send(form, `${form}:${what}`, form === 'Sell' ? 'Footer' : 'Header'),
    filter: (status: string) => send('Order Status', `Order Status:${status}`),
    select: (securityName: string) => send('Order Status', `Order Status:${securityName}`),
  };
}
