/*
 * Builds the analytics data for the voucher catalogue: fixed or computed page views, and clicks
 * put together by offerClick. Views share the fields in `shown`, while clicks name their page and
 * pass a label, a control type and a position. List names come from one table, so a view and the
 * click that opens it use the same words.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';
import { offerClick } from '../shared/offer-tags';
import type { ListPage } from './vouchers';

const cataloguePage = 'MobileApp|Lumora|Redemption Catalog';
const shoppingPage = withCountryCode('MobileApp|Lumora|Redemption Catalogue|Shopping');
const productPage = withCountryCode('MobileApp|Lumora|Shopping|Product Details');

/**
 * Spread first into both views, so a key that a view sets itself wins over one from here.
 */
const shown = {
  site_name: 'Offer',
  site_section4: '',
  site_section5: '',
  pagecat: 'wesl account services',
  drawer_direction: 'Bottom',
  flow_name: 'Redemption Catalog',
};

/**
 * The Record type makes the compiler ask for a text as soon as another list joins ListPage.
 */
const sections: Readonly<Record<ListPage, string>> = {
  SelectedForYouList: 'Selected for you',
  EnoughPointsList: 'You have enough points',
  VoucherList: 'Shop with points',
};

export const catalogueView: SiteCatalystData = {
  overwriteData: {
    ...shown,
    pageName: cataloguePage,
    site_section1: 'MobileApp|',
    site_section2: 'MobileApp|Lumora|',
    site_section3: '',
    flow_step_num: 'Redemption Catalog',
  },
};

/**
 * For VoucherList the label becomes "Redemption Catalog:Shop with points chevron".
 */
export const listOpened = (page: ListPage): SiteCatalystData =>
  offerClick(cataloguePage, [`Redemption Catalog:${sections[page]} chevron`, 'Link', 'Middle'], {
    evarPageName: undefined,
    action: undefined,
  });

/**
 * The page name is the same for all lists; only site_section3 tells them apart.
 */
export const listView = (page: ListPage): SiteCatalystData => ({
  overwriteData: {
    ...shown,
    pageName: shoppingPage,
    site_section1: withCountryCode('MobileApp|'),
    site_section2: withCountryCode('MobileApp|Lumora|'),
    site_section3: withCountryCode(`MobileApp|Lumora|Redemption Catalogue|${sections[page]}`),
    flow_step_num: 'Shopping',
  },
});

export const voucherChosen = (name: string): SiteCatalystData =>
  offerClick(shoppingPage, [`Shopping:${name} Get`, 'Button', 'Middle'], { reward_details: '' });

export const listFiltered = (category: string): SiteCatalystData =>
  offerClick(shoppingPage, [`Shopping:${category}`, 'Button', 'Header']);

/** "4:Increase" says how many vouchers there are after the tap. */
export function quantityChanged(change: string): SiteCatalystData {
  const name = `Product Details:${change}`;
  // The label also stands as `action` beside what offerClick returns, and has to follow the spread
  // to win: "4:Increase" gives "Product Details:4:Increase".
  return {
    ...offerClick(productPage, [name, 'Button', 'Middle'], { action: undefined }),
    action: name,
  };
}

export const quantityTyped: SiteCatalystData = offerClick(
  productPage,
  ['Product Details::Edit', 'Button', 'Middle'],
  { eVarPageName: undefined, action: undefined },
);
