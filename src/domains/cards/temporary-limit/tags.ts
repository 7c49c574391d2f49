/*
 * Gives the analytics data for the step where the customer picks a period and a reason, with the
 * page name and flow fields that its tag carries.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { cta, withCountryCode } from '#lumora/builders';

export const name = withCountryCode('MobileApp|Lumora|Temporary Credit Limit Increase');
export const flow = { pagecat: 'wesl account services', flow_name: 'Temporary Credit Limit Increase' };

export const nextClick = (period: string, reason: string): SiteCatalystData =>
  cta(`${name}|Period and Reason`, ['Next', 'Button', 'Footer'], {
    ...flow,
    form_fields: `Increase Period:${period}|Reason:${reason}`,
  });
