import type { SiteCatalystData } from '#core/domains/meta-event';
import { milestone, withCountryCode } from '#lumora/builders';

export const name = withCountryCode('MobileApp|Lumora|Permanent Credit Limit Increase');
export const flow = { pagecat: 'wesl account services', flow_name: 'Permanent Credit Limit Increase' };

export const landing = (product_name: string): SiteCatalystData =>
  milestone(name, ['service', 'start', flow.flow_name], { ...flow, product_name });
