/*
 * Builds the click reports of the pocket for filtering, sorting and changing tabs, each through
 * offerClick with a page name that has passed withCountryCode.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';
import { offerClick } from '../shared/offer-tags';

const savedOffers = 'MobileApp|Lumora|Offers and Deals|Saved Offers';

export const savedFiltered = (category: string): SiteCatalystData =>
  offerClick(withCountryCode(savedOffers), [`Saved Offers:${category}`, 'Button', 'Header']);

/** The reports know every way to sort by one name. */
export const savedSorted: SiteCatalystData = offerClick(
  withCountryCode(`${savedOffers}|Sort`),
  ['Saved Offers:Sort', 'Button', 'Header'],
  { page_inter: 'Sort:Most popular|Button|Header' },
);

/**
 * For 'Coupons' the name is 'Your Vouchers:Coupons'. It is sent by itself and again within
 * page_inter, there with a space before the first bar.
 */
export function tabChosen(tab: string): SiteCatalystData {
  const name = `Your Vouchers:${tab}`;
  return offerClick(withCountryCode('MobileApp|Lumora|Rewards|Your Vouchers'), [name, 'Tab', 'Header'], {
    page_inter: `${name} |Tab|Header`,
  });
}
