import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer, withCountryCode } from '#lumora/builders';
import { offerClick } from '../shared/offer-tags';

type Control = readonly [name: string, type: string, position: string];

const page = 'MobileApp|Lumora|Marketplace';

function click(evarPageName: string, [name, type, position]: Control, action: string): SiteCatalystData {
  return {
    overwriteData: {
      evarPageName,
      site_name: 'Banking',
      cta_name: name,
      cta_type: type,
      cta_position: position,
      cta_clicks: 'click',
      page_inter: [name, type, position].join('|'),
    },
    action,
  };
}

export const iconTapped = (icon: 'Location' | 'Favourite'): SiteCatalystData =>
  click(page, [`Marketplace:${icon}`, 'Icon', 'Header'], page);

/** A button, with the title of its section. */
export const buttonTapped = (section: string, button: string): SiteCatalystData =>
  click(page, [`Marketplace:${section}_${button}`, 'Button', 'Middle'], page);

/** The way in from a dashboard. */
export function openedFrom(customerType: string | undefined): SiteCatalystData {
  const types: Readonly<Record<string, string>> = { CARDONLY: 'Cards', RETAILONLY: 'Retail' };
  const dashboard = `${types[customerType ?? ''] ?? 'QJV'} Dashboard`;
  return click(
    `MobileApp|Lumora|${dashboard}`,
    [`${dashboard}:Marketplace`, 'Bottom Nav Menu Icon', 'Bottom'],
    `MobileApp|Lumora|${dashboard}:Marketplace`,
  );
}

export const marketplaceView = (
  countryCode: string,
  user: { readonly customerType?: string; readonly cCSID?: string },
): SiteCatalystData =>
  dataLayer(`${countryCode}:post-login:lumora:market place`, {
    pageCategory: 'post-login product page',
    user: { ...user, loginStatus: 'customer', audienceManagerID: '', adobeID: '', authState: '' },
  });

export const couponsFiltered = (category: string): SiteCatalystData =>
  offerClick(withCountryCode('MobileApp|Lumora|Rewards| Coupons'), [
    `Coupons:${category}`,
    'Button',
    'Header',
  ]);

export const savedCouponsOpened: SiteCatalystData = offerClick(
  withCountryCode('MobileApp|Lumora|Rewards|Coupons'),
  ['Coupons:View Saved Coupons', 'Button', 'Header'],
);

/** Before the customer leaves for the concierge. Other markets have no names for it. */
export function conciergeAsked(countryCode: string): SiteCatalystData | undefined {
  const names: Readonly<Record<string, string>> = { SG: 'Marketplace', HK: 'For You|Marketplace' };
  const place = names[countryCode];
  if (!place) return undefined;
  const pageName = `${countryCode} MobileApp|Lumora|${place}|Confirm Navigation Aspire`;
  return { overwriteData: { pageName } };
}

export function conciergeAnswered(countryCode: string, button: string): SiteCatalystData | undefined {
  const asked = conciergeAsked(countryCode)?.overwriteData['pageName'];
  if (typeof asked !== 'string') return undefined;
  const prefix = countryCode === 'HK' ? 'For You:Confirm Navigation' : 'Confirm Navigation';
  return click(asked, [`${prefix}:${button}`, 'Button', 'Bottom'], asked);
}

const travelPage = withCountryCode('MobileApp|Lumora|Offers and Deals|Mastercard Travel Rewards');
const travel = 'Mastercard Travel Rewards';

export const travelRewardsView: SiteCatalystData = {
  overwriteData: {
    pageName: travelPage,
    site_section1: withCountryCode('MobileApp|'),
    site_section2: withCountryCode('MobileApp|Lumora|'),
    site_section3: withCountryCode('MobileApp|Lumora|Offers and Deals|'),
    pagecat: 'wesl account services',
    flow_name: travel,
    flow_step_num: travel,
  },
};

export const travelOffersOpened: SiteCatalystData = {
  ...offerClick(travelPage, [`${travel}: Explore offers`, 'Button', 'Footer'], {
    action: undefined,
    cta_clicks: 'Click',
  }),
  action: `${travel}: Explore offers|Button|Footer`,
};
