/** What the bank's analytics hear of applications for cards and credit lines. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { siteOf } from '#lumora/builders';

const crossSell = 'MobileApp|Lumora|Cross Sell';

/**
 * The step stands both in the page name and as `flow_step_num`. `more` is spread last, so it can
 * add entries or replace those above it.
 */
const pageOf = (step: string, flow_name: string, more?: SiteCatalystData['overwriteData']) => ({
  overwriteData: {
    pageName: `${crossSell}|${step}`,
    ...siteOf(`${crossSell}|`),
    pagecat: 'wesl application',
    flow_name,
    flow_step_num: step,
    ...more,
  },
});

/**
 * The three parts of the tap are sent singly and also joined by bars, as `action` and again as
 * `page_inter`. `more` comes last and wins over the defaults, which `applyTapped` relies on for
 * `site_name` and `cta_clicks`.
 */
const tapped = (
  page: string,
  [cta_name, cta_type, cta_position]: readonly [name: string, type: string, position: string],
  more?: SiteCatalystData['overwriteData'],
): SiteCatalystData => {
  const action = `${cta_name}|${cta_type}|${cta_position}`;
  return {
    action,
    overwriteData: {
      evarPageName: `MobileApp|Lumora|${page}`,
      site_name: 'Banking',
      cta_name,
      cta_type,
      cta_position,
      cta_clicks: 'click',
      page_inter: action,
      ...more,
    },
  };
};

const methodTapped = (method: string) =>
  tapped('Cross Sell|Application Method', [`Application Method:${method}`, 'Link', 'Middle']);

export const myInfoTapped = methodTapped('Apply using MyInfo');
export const manualTapped = methodTapped('Fill up form manually');

/**
 * A function, unlike `loansPage`, because the application's id is known only once there is one.
 */
export const methodPage = (application_id: string): SiteCatalystData =>
  pageOf('Application Method', 'Cross Sell:Orlavine:QJV Customer', {
    drawer_direction: 'Bottom',
    application_id,
    product_type: 'Unsecured Lending',
    product_category: 'Lending',
    product_sub_category: 'Orlavine',
  });

export const loansPage: SiteCatalystData = pageOf(
  'Select a Loan To Apply For',
  'Cross Sell:Personal Loan:QJV Customer',
);

/**
 * For a further card the page ends in 'Credit Card|Nth Card|Card Detail' and the action is 'Card
 * Detail:Apply now|Button|Footer'; otherwise they are 'Cross Sell|Product Landing' and 'Product
 * Landing:Apply now|Button|Footer'.
 */
export function applyTapped(isNthCard: boolean): SiteCatalystData {
  const [area, page, site_name] = isNthCard
    ? ['Credit Card|Nth Card', 'Card Detail', 'Credit Card']
    : ['Cross Sell', 'Product Landing', 'Banking'];
  return tapped(`${area}|${page}`, [`${page}:Apply now`, 'Button', 'Footer'], {
    site_name,
    cta_clicks: 'Click',
  });
}
