/*
 * Builds the analytics records for the card-bundle pages and for the clicks on them. Page names
 * and click names start with the same dashboard prefix, which depends on the customer type, so a
 * click can be matched to its page. The banner's record is a click record with banner fields
 * added.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { CustomerType } from '#core/market/customer-type';
import { siteOf } from '#lumora/builders';

/**
 * The order counts: bundleClick takes the parts by position and joins them with bars in
 * page_inter.
 */
type Control = readonly [name: string, type: string, position: string];

/**
 * Only CARDONLY gives "Cards"; an undefined customer type falls to "QJV Cards" as well.
 */
const dashboardOf = (customerType: CustomerType | undefined) =>
  `MobileApp|Lumora|${customerType === 'CARDONLY' ? 'Cards' : 'QJV Cards'} Dashboard`;

/** Pages, by where they stand below the dashboard. */
export function bundlePage(
  customerType: CustomerType | undefined,
  path: string,
  flow_step_num: string,
  more?: { readonly drawer_direction: 'Bottom' },
): SiteCatalystData {
  const dashboard = dashboardOf(customerType);
  const pageName = `${dashboard}|${path}`;
  return {
    overwriteData: {
      pageName,
      ...siteOf(`${dashboard}|`),
      // The reports know it with blanks that don't break.
      pagecat: 'wesl\u00a0account\u00a0services',
      flow_name: 'Pelvanto Subscription Selection',
      flow_step_num,
      ...more,
    },
    action: pageName,
  };
}

/**
 * Whatever is given here besides action is spread last in bundleClick, so 'Click' replaces the
 * default 'click'.
 */
interface Further {
  readonly cta_clicks?: 'Click';
  /** In place of the page's name. */
  readonly action?: string;
}

export function bundleClick(
  customerType: CustomerType | undefined,
  path: string,
  [cta_name, cta_type, cta_position]: Control,
  { action, ...more }: Further = {},
): { overwriteData: Readonly<Record<string, string>>; action: string } {
  const dashboard = dashboardOf(customerType);
  // An empty path adds no bar: '' gives "MobileApp|Lumora|Cards Dashboard" for CARDONLY, while
  // 'Offer' gives "MobileApp|Lumora|Cards Dashboard|Offer".
  const evarPageName = `${dashboard}${path && `|${path}`}`;
  return {
    overwriteData: {
      evarPageName,
      site_name: 'Banking',
      cta_name,
      cta_type,
      cta_position,
      cta_clicks: 'click',
      page_inter: [cta_name, cta_type, cta_position].join('|'),
      ...more,
    },
    action: action === undefined ? evarPageName : `${dashboard}|${action}`,
  };
}

/** The banner of the card dashboard. */
export function getPelvantoDashboardSiteCatalyst(
  customerType: CustomerType | undefined,
  { desc, subValue }: { readonly desc: string; readonly subValue: string },
): ReturnType<typeof bundleClick> {
  // With no path and no action given, both the page name and the action are the bare dashboard.
  const { overwriteData, action } = bundleClick(customerType, '', [desc, 'Link', 'Middle']);
  const banner = {
    banner_name: desc,
    banner_type: 'Upsell:Subscription',
    banner_placement: 'Sales',
    banner_details: subValue,
    banner_id: '',
  };
  return { overwriteData: { ...overwriteData, ...banner }, action };
}
