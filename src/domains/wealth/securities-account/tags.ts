/** What the bank's analytics hear of securities accounts. */
import type { SiteCatalystData } from '#core/domains/meta-event';

const opening = 'MobileApp|Lumora|Securities Account';

const tapped = (
  page: string,
  [name, type, place]: readonly [name: string, type: string, place: string],
  form_fields: string,
): SiteCatalystData => {
  const action = `${name}|${type}|${place}`;
  return {
    overwriteData: {
      evarPageName: `${opening}|${page}`,
      site_name: 'Investment',
      cta_name: name,
      cta_type: type,
      cta_position: 'Footer',
      cta_clicks: 'Click',
      form_fields,
      page_inter: action,
    },
    action,
  };
};

export const marketsTaken = (markets: string) =>
  tapped(
    'Open Your Account',
    ['Open Your Account:Next', 'Link', 'Middle'],
    `Select Securities Market:${markets}`,
  );

export const investorTaken = (objective: string, experience: string, knowledge: string) =>
  tapped(
    'More Details',
    ['More Details:Submit', 'Button', 'Footer'],
    `Important Objective:${objective}|Invsetment Experience:${experience}|Knowledge of Products:${knowledge}`,
  );

/** `isWealth`: for customers of the digital wealth segment. */
const ofFlow = (isWealth: boolean) => ({
  site_name: 'Investment',
  pagecat: 'wesl application',
  flow_name: isWealth ? 'KRQ Securities Account Opening' : 'Securities Account Opening',
  product_type: 'Wealth Account',
  product_category: 'E-Brokerage: Securities Account',
  product_subcategory: `E-Brokerage: ${isWealth ? 'KRQ' : 'NON-KRQ'} Securities Account`,
  form_type: 'Application',
  form_name: 'eBrokerage:Securities Account Opening',
  site_section1: 'MobileApp|',
  site_section2: 'MobileApp|Lumora|',
});

const formShown = (
  page: string,
  flow_step_num: string,
  flow_step: string,
  isWealth: boolean,
): SiteCatalystData => ({
  overwriteData: {
    ...ofFlow(isWealth),
    pageName: `${opening}|${page}`,
    site_section3: `${opening}|`,
    flow_step_num,
    flow_step,
  },
});

/** `isFromStock`: the customer was about to trade in a share. */
export const marketsShown = (isWealth: boolean, isFromStock: boolean) =>
  formShown('Open Your Account', `${isFromStock ? 'AASTOCK_' : ''}Open Your Account`, 'step2', isWealth);

export const investorShown = (isWealth: boolean) =>
  formShown('More Details', 'More Details', 'step3', isWealth);

export const accountOpened = (isWealth: boolean, application_id: string): SiteCatalystData => ({
  overwriteData: {
    ...ofFlow(isWealth),
    pageName: `${opening}|Account Setup Success`,
    site_section3: 'MobileApp|Lumora|KRQ|',
    site_section4: 'MobileApp|Lumora|KRQ|Investments|',
    site_section5: '',
    flow_step_num: 'Account Setup Success',
    application_id,
    ...(isWealth ? { flow_step: 'complete' } : { application_step: 'complete' }),
  },
});
