/** What the bank's analytics hear of the design-system pages. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer, pageView, withCountryCode } from '#lumora/builders';
import { heldFundPage } from '../shared/fund-tags';

const managing = 'MobileApp|Lumora|Wealth Management|Mutual Funds|Switch';

/** Hong Kong counts switches as a part of wealth management. */
const switchPage =
  (name: string, flowStep: string) =>
  (countryCode: string): SiteCatalystData =>
    countryCode.toUpperCase() === 'HK'
      ? pageView(withCountryCode(managing + name), { flow_name: 'Mutual Funds' })
      : heldFundPage(`Switch${name}`, flowStep);

export const switchEntry = switchPage('', 'Switch');
export const switchReview = switchPage('|Review & Confirm', 'Switch:Review & Confirm');

export const documentOpened = (title: string): SiteCatalystData =>
  dataLayer(`post-login:lumora:investments:mutual funds:sell funds:${title}`, {
    pageCategory: 'post-login product page',
    user: { loginStatus: 'customer' },
  });
