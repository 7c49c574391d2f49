/** What the bank's analytics hear of customers among bonds. */
import type { AnalyticsEngine, Tag } from '#core/analytics/analytics-engine';

const place = 'MobileApp|Lumora|eBonds|';
const site = { site_name: 'Investment' } as const;

export const bondProduct: Tag = { product_type: 'Investment', product_category: 'Bonds' };

/** Of the pages on which an order is made. */
export const bondService: Tag = {
  service_name: 'Bonds',
  service_type: 'Investment',
  sub_service_name: 'Bond Order',
  flow_step: 'middle',
};

/** That a page or a sheet shows. Its name may have parts, such as "Filter|Tenor": the last is the step. */
export const bondPage = (name: string, more: Tag = {}): Tag => ({
  ...site,
  pageName: place + name,
  site_section1: 'MobileApp',
  site_section2: 'MobileApp|Lumora',
  site_section3: 'MobileApp|Lumora|eBonds',
  pagecat: 'wesl account services',
  drawer_direction: 'Bottom',
  flow_name: 'eBonds',
  flow_step_num: name.split('|').at(-1),
  ...more,
});

/** What keeps the customer from going on, such as "ShowKneError". */
export const bondStop = (error_message: string): Tag =>
  bondPage('Error Scenarios', {
    error_message,
    cust_error: `eBonds|${error_message}`,
    error_type: 'BUSINESSERR',
  });

/**
 * That he taps something on the page with this name, such as "Filter:Apply".
 *
 * @param label by which the analytics list it: what he taps, or only the page.
 */
export function tellBondTap(
  analytics: AnalyticsEngine,
  page: string,
  cta_name: string,
  [cta_type, cta_position]: readonly ['Button' | 'Link', 'Header' | 'Middle' | 'Footer'],
  more: Tag = {},
  label: 'page_inter' | 'evarPageName' = 'page_inter',
): void {
  const tag: Tag = {
    ...site,
    evarPageName: place + page,
    cta_name,
    cta_type,
    cta_position,
    cta_clicks: 'Click',
    page_inter: `${cta_name}|${cta_type}|${cta_position}`,
    ...more,
  };
  analytics.triggerSiteCatalyst('ACTION', tag, String(tag[label]));
}
