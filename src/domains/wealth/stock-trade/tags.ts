/*
 * Builds the analytics tags for the steps of a share order and sends them. The fixed part of each
 * tag is registered once, when the module loads; tradeTags returns functions that add what is
 * known only at the moment of the call, such as the kind of customer, the side of the order or the
 * reason for a refusal. Screens call it while they are constructed and use the functions then or
 * later.
 */
import { inject } from '@angular/core';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import { CommonService } from '#core/market/common-service';
import { LumoraService } from '#lumora/stores/lumora-service';
import type { StockSide } from '../shared/stock-records';

const trading = 'MobileApp|R47|Investment|eBrokerage|Trade Now';

/**
 * more is spread last, so a tag can replace a default as well as add fields.
 */
const page = (name: string, more: Tag = {}): Tag => ({
  pageName: `${trading}|${name}`,
  site_section1: 'Investment',
  site_section2: 'eBrokerage',
  site_section3: 'Trade Now',
  pagecat: 'transaction',
  ...more,
});

/**
 * failure('Common', ...) gives a page name ending in 'Trade Now|Error|Common', and its pagecat
 * replaces 'transaction'.
 */
const failure = (name: string, more: Tag): Tag => page(`Error|${name}`, { pagecat: 'wesl error', ...more });

const tags = addTags({
  'trade-now-200': page('Landing', { self_serv: 'start' }),
  'trade-now-300': page('Enter Order'),
  'trade-now-400': page('Update Knowledge and Experience'),
  'trade-now-450-CommonErr': failure('Common', {
    error_message: 'apiFailed',
    cust_error: 'eBrokerage|apiFailed',
  }),
  'trade-now-450-BcanCheckFailed': failure('Consent Check Failed', { cust_error: 'eBrokerage|' }),
  'trade-now-600': page('Review Order', { self_serv: 'step2' }),
  'trade-now-700': page('Confirmation', { self_serv: 'complete' }),
  'exchange-consent': page('Exchange Consent'),
  'ebrk-SCA-check-errPopup': failure('Special Care', {}),
});

/** Tells what customers see on their way to an order for shares. */
export function tradeTags() {
  // inject works only in an injection context, so tradeTags has to be called from a constructor or
  // a field initializer.
  const analytics = inject(AnalyticsEngine);
  const common = inject(CommonService);
  const shared = inject(LumoraService);
  /** Who has looked the share up with the provider of the market's data is told apart. */
  const fromProvider = (name: string) =>
    shared.getValue('tradeInitiatedFromAastockFlag') ? `AASTOCK_${name}` : '';
  // A function and not a value, so isKrqFlow is read anew for each tag.
  const customer = () => ({ cust_type: common.isKrqFlow ? 'KRQ' : 'Non-KRQ' });
  return {
    open: (name: 'exchange-consent' | 'trade-now-400' | 'trade-now-600' | 'trade-now-700') =>
      analytics.openPage(tags[name]),
    landing: () =>
      analytics.openPage({
        ...tags['trade-now-200'],
        ...customer(),
        flow_step_num: fromProvider('Trade Now Landing'),
      }),
    order: (side: StockSide) =>
      analytics.openPage({
        ...tags['trade-now-300'],
        ...customer(),
        self_serv_type: `eBrokerage:Trade-${side} :Financial`,
        flow_step_num: fromProvider('TradeNow'),
      }),
    /** Whether he needs special care. */
    careAsked: () =>
      analytics.openPage({
        ...tags['ebrk-SCA-check-errPopup'],
        ...customer(),
        flow_step_num: fromProvider('Trade Now Landing'),
      }),
    /** Without a reason, the bank could not be asked. */
    stopped: (reason?: string) => {
      // A missing and an empty reason both count as none.
      if (!reason) return analytics.openPage(tags['trade-now-450-CommonErr']);
      const known = tags['trade-now-450-BcanCheckFailed'];
      // Makes a new object and leaves the registered tag alone; otherwise the reasons would pile
      // up in it. With the reason 'X1', cust_error becomes 'eBrokerage|X1'.
      return analytics.openPage({
        ...known,
        error_message: reason,
        cust_error: `${String(known['cust_error'])}${reason}`,
      });
    },
    // Reports a tap and not a page, so it goes out as an action with the page's name beside it.
    saveKnowledge: () =>
      analytics.triggerSiteCatalyst(
        'ACTION',
        { evarPageName: `${trading}|Update Knowledge and Experience`, cta_name: 'Submit' },
        'Submit',
      ),
  };
}
