/** What the bank's analytics hear on the pages of a partner's product. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, type Control } from './discovery-tags';

export const productPage = (product: string): string => `MobileApp|Lumora|${product}`;

const drawerView = (
  pageName: string,
  flow_step_num: string,
  product_name: string,
  more?: SiteCatalystData['overwriteData'],
): SiteCatalystData => ({
  overwriteData: {
    pageName,
    site_name: 'Insurance',
    flow_name: 'Health Insurance',
    flow_step_num,
    drawer_direction: 'bottom',
    drawer_page_load: '1',
    product_name,
    product_category: 'Life Insurance',
    ...more,
  },
});

/** What customers read of the product, a drawer for each part. */
export const partView = (product: string, part: string): SiteCatalystData =>
  drawerView(`${productPage(product)}|${part}`, part, product, { site_section3: `${productPage(product)}|` });

export const quotePage = 'MobileApp|Lumora|QJV Dashoboard|Personalised Quote';
export const quoteView = (product: string): SiteCatalystData =>
  drawerView(quotePage, 'Personalised Quote', product);

/** Unlike elsewhere, its action names the whole control. */
export const partnerClick = (
  page: string,
  control: Control,
  further?: Readonly<Record<'page_inter' | 'action', string>>,
): SiteCatalystData => click(page, control, { action: control.join('|'), ...further });

/** What looks like a link, and was counted among the buttons from the start. */
export const linkClick = (page: string, name: string): SiteCatalystData =>
  partnerClick(page, [name, 'Link', 'Middle'], {
    page_inter: `${name}|Button|Middle`,
    action: `${name}|Link|Middle`,
  });

export function documentOpened(product: string, page: string, file: string): SiteCatalystData {
  const { overwriteData, action } = partnerClick(`${productPage(product)}|${page}`, [file, 'Link', 'Footer']);
  return {
    overwriteData: { ...overwriteData, file_download_name: file, file_download_type: 'pdf' },
    action,
  };
}
