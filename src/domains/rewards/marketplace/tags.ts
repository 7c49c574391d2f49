/*
 * Builds the reports on what customers see and tap in the marketplace, its coupons, the concierge
 * question and travel rewards. Most taps become a name, a type and a position, which are sent
 * singly and joined. Names for the concierge question depend on market, customer type and way in;
 * where there are none, the result is undefined instead of a report.
 */
import { lookUp } from '#base/words';
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer, withCountryCode } from '#lumora/builders';
import { offerClick } from '../shared/offer-tags';

type Control = readonly [name: string, type: string, position: string];

const page = 'MobileApp|Lumora|Marketplace';

/**
 * For example, iconTapped('Location') gives the name "Marketplace:Location" and the page_inter
 * "Marketplace:Location|Icon|Header".
 */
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

/**
 * CARDONLY gives "Cards Dashboard" and RETAILONLY "Retail Dashboard"; other types, or none, give
 * "QJV Dashboard".
 */
const dashboardOf = (customerType: string | undefined): string =>
  `${lookUp({ CARDONLY: 'Cards', RETAILONLY: 'Retail' }, customerType, 'QJV')} Dashboard`;

/** The way in from a dashboard. */
export function openedFrom(customerType: string | undefined): SiteCatalystData {
  // For RETAILONLY the page is "MobileApp|Lumora|Retail Dashboard", and the action is the same
  // with ":Marketplace" after it.
  const dashboard = dashboardOf(customerType);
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

const entryPoints = ['aspire-entry-point-1', 'aspire-entry-point-2', 'aspire-entry-point-3'] as const;
/** Where the customer has found the concierge. */
export type EntryPoint = (typeof entryPoints)[number];
/**
 * Takes unknown because the name arrives as a page parameter. Whatever isn't exactly one of the
 * three becomes undefined.
 */
export const entryPointOf = (name: unknown): EntryPoint | undefined =>
  entryPoints.find((one) => one === name);

interface Place {
  readonly countryCode: string;
  readonly customerType?: string;
  readonly entryPoint?: EntryPoint;
}

/** The page and the buttons of the question before he leaves. Other markets have no names for those in the marketplace. */
function namesAt({ countryCode, customerType, entryPoint }: Place) {
  const dashboard = dashboardOf(customerType);
  const ofMarketplace = {
    SG: { page: 'Marketplace', prefix: '' },
    HK: { page: 'For You|Marketplace', prefix: 'For You:' },
  };
  // The first two have names in every market, the third just in SG and HK. With the third in HK,
  // the page becomes "HK MobileApp|Lumora|For You|Marketplace|Confirm Navigation Aspire" and the
  // prefix "For You:Confirm Navigation". In SG the prefix is plain "Confirm Navigation".
  const places = {
    'aspire-entry-point-1': { page: `${dashboard}|Sovrain Concierge`, prefix: 'Sovrain Concierge:' },
    'aspire-entry-point-2': { page: `${dashboard}|Discover Exceptional`, prefix: 'Discover Exceptional:' },
    'aspire-entry-point-3': lookUp(ofMarketplace, countryCode, undefined),
  };
  // Undefined for a missing entry point as well as for a market without names; both callers pass
  // that on.
  const place = entryPoint && places[entryPoint];
  return (
    place && {
      pageName: `${countryCode} MobileApp|Lumora|${place.page}|Confirm Navigation Aspire`,
      prefix: `${place.prefix}Confirm Navigation`,
    }
  );
}

/**
 * Must use the same names as the answers below, so that question and answer are reported under one
 * page.
 */
export function conciergeAsked(place: Place): SiteCatalystData | undefined {
  const { pageName } = namesAt(place) ?? {};
  return pageName ? { overwriteData: { pageName } } : undefined;
}

/**
 * The button's text goes into the name, so a changed or translated label changes the report: in
 * HK, from the marketplace, it reads "For You:Confirm Navigation:" and then the label.
 */
export function conciergeAnswered(place: Place, button: string): SiteCatalystData | undefined {
  const names = namesAt(place);
  return names && click(names.pageName, [`${names.prefix}:${button}`, 'Button', 'Bottom'], names.pageName);
}

const travelPage = withCountryCode('MobileApp|Lumora|Offers and Deals|Mastercard Travel Rewards');
const travel = 'Mastercard Travel Rewards';

/**
 * Each section repeats the one before and adds a level to the path.
 */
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

/**
 * The action comes after the spread so that it wins over one that offerClick may have set.
 */
export const travelOffersOpened: SiteCatalystData = {
  ...offerClick(travelPage, [`${travel}: Explore offers`, 'Button', 'Footer'], {
    action: undefined,
    cta_clicks: 'Click',
  }),
  action: `${travel}: Explore offers|Button|Footer`,
};
