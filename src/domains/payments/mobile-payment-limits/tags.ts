/** What the analytics are told of these pages. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { siteOf } from '#lumora/builders';

/**
 * Ends with a bar so that page names can be appended straight to it; siteOf gets the same string,
 * bar included.
 */
const section = 'MobileApp|Lumora|Payments and Transfers|';
const flow = 'BLIK Settings Edit Daily Limit';
/**
 * Serves twice: as the page name of settingsView and as the evarPageName of clicks on that page.
 */
const settings = `${section}BLIK Settings|Set POS And Ecommerce Limit`;
// The reports know the names of all pages but the first with a blank before them.
const overlay = ` ${section}BLIK Settings|Confirm to Proceed Overlay`;

/**
 * The step is whatever follows the last bar of the page name, so settings gives "Set POS And
 * Ecommerce Limit". The extra fields are spread last and therefore win over the common ones.
 */
const view = (pageName: string, more: SiteCatalystData['overwriteData']): SiteCatalystData => ({
  overwriteData: {
    pageName,
    ...siteOf(section),
    pagecat: 'wesl account services',
    flow_name: flow,
    flow_step_num: pageName.split('|').at(-1),
    ...more,
  },
});

const service = { service_name: flow, service_type: `Account Services:${flow}:Non-Financial` };
const drawer = { ...service, drawer_direction: 'Bottom' };

export const settingsView = view(settings, service);
export const confirmView = view(overlay, drawer);
export const successView = view(` ${section}BLIK Settings|Successfully Modified BLIK Daily Limit`, {
  ...drawer,
  site_name: 'Investments',
  self_serv: 'complete',
});

/**
 * Failures and typing faults share one page name, and error_type tells them apart.
 */
const errorView = (error_message: string, error_type: string) =>
  view(` ${section}BLIK Settings|Error Scenarios`, {
    error_message,
    cust_error: `BLIK Settings| ${error_message}`,
    error_type,
  });
export const failureView = (message: string) => errorView(message, 'TECHERR');
/** What is typed can't be the limit. */
export const faultView = (hint: string) => errorView(hint, 'BUSINESSERR ');

/**
 * Takes the last two parts of the page name, so the overlay's leading blank drops out: a label
 * "Next" there gives "BLIK Settings|Confirm to Proceed Overlay: Next".
 */
const click = (evarPageName: string, label: string): SiteCatalystData => {
  const cta_name = `${evarPageName.split('|').slice(-2).join('|')}: ${label}`;
  return {
    overwriteData: {
      evarPageName,
      site_name: 'Banking',
      cta_type: 'Button',
      cta_position: 'Footer',
      cta_clicks: 'click',
      cta_name,
      page_inter: `${cta_name}|Button|Footer`,
    },
  };
};
export const settingsClick = (label: string) => click(settings, label);
export const confirmClick = (label: string) => click(overlay, label);
