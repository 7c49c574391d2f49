/** What the bank's analytics hear of the steps around the repayment account. Their names carry no country. */
import type { SiteCatalystData } from '#core/domains/meta-event';

const site = { site_section1: 'MobileApp|', site_section2: 'MobileApp|Lumora|' };

/**
 * For the sheets around the account. The page goes into pageName after a fixed prefix, while the
 * content gets one of its own, 'BNPL: '.
 */
const dashboard = (page: string, content: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `MobileApp|Lumora|BNPL Dashboard|${page}`,
    dynamic_content_appr: `BNPL: ${content}`,
    ...site,
    site_section3: 'MobileApp|Lumora|BNPL Dashboard',
    pagecat: 'wesl content page',
    page_type: 'bottom drawer',
  },
});

export const modifyAccount = dashboard('BSB Modify Bank Account', 'BSB Modify your bank Account');
export const confirmAccount = dashboard('BSB Confrim your Bank', 'BSB Confirm your bank');
export const accountConnected = dashboard('BSB Verify Success', 'BSB Verify Success');

/**
 * Ends with a bar, so a page name can be put straight behind it.
 */
const flow = 'MobileApp|Lumora|Buy Now Pay Later|';

/**
 * The order of the spreads decides: more may replace pageName or flow_step_num, but the fixed
 * fields after it win over it.
 */
const step = (page: string, more: SiteCatalystData['overwriteData']): SiteCatalystData => ({
  overwriteData: {
    pageName: flow + page,
    flow_step_num: page,
    ...more,
    site_name: 'Banking',
    ...site,
    site_section3: flow,
    pagecat: 'wesl account services',
    flow_name: 'Buy Now Pay Later',
    service_name: 'Buy Now Pay Later',
    service_type: 'Banking:Buy Now Pay Later:Financial',
    product_type: 'Unsecured Lending',
    product_category: 'Lending',
    product_sub_category: 'Orlavine',
  },
  action: flow + page,
});

export const verifyCode = step('Confirm Your Bank', { flow_step: 'step4' });
export const codeVerified = step('Confirmation', { self_serv: 'complete' });

/**
 * A tap names its page in evarPageName, where step uses pageName, and has no step number.
 */
const clickOn = (page: string, name: string): SiteCatalystData => ({
  overwriteData: {
    evarPageName: flow + page,
    site_name: 'Banking',
    cta_name: name,
    cta_type: 'Button',
    cta_position: 'Footer',
    cta_clicks: 'click',
    page_inter: `${name}|Button|Footer`,
  },
  action: flow + page,
});

/**
 * The label 'Later' gives the cta_name 'Confirm Your Bank:Later' and the page_inter 'Confirm Your
 * Bank:Later|Button|Footer'.
 */
export const verifyButton = (label: string) => clickOn('Confirm Your Bank', `Confirm Your Bank:${label}`);
/**
 * The page keeps the full path, but the name of the button starts at 'Skip Verification'.
 */
export const laterButton = (label: string) =>
  clickOn('Confirm Your Bank|Skip Verification', `Skip Verification:${label}`);
