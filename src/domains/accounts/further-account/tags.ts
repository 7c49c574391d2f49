/** What the bank's analytics hear of further accounts. */
import { type Heard, lookUp } from '#base/words';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { AccountType } from './documents';

const deposits = 'MobileApp|Lumora|Deposit|AAO';

const labels: Readonly<Record<AccountType, string>> = {
  Solvane: 'Zorv Account & Deposits',
  Velgrave: 'Velgrave',
  Pellander: 'Velgrave Private Client',
  ZorvKRQ: 'Brimlow',
};

const tapped = (
  page: string,
  site_name: string,
  cta_name: string,
  cta_position: string,
): SiteCatalystData => ({
  overwriteData: {
    evarPageName: page,
    action: page,
    site_name,
    cta_name,
    cta_type: 'Link',
    cta_position,
    cta_clicks: 'Click',
    page_inter: `${cta_name}|Link|${cta_position}`,
  },
});

export const accountTypeClicked = (type: Heard<AccountType>) =>
  tapped(
    'MobileApp|Lumora|FCO Retail Account Opening|Select Account',
    'Banking',
    `Select Account:${lookUp(labels, type, type)}`,
    'Middle',
  );

export const productClicked = (productName: string) =>
  tapped(
    `${deposits}|Select An Additional Account To Apply`,
    'Deposit',
    `Select An Additional Account To Apply:${productName}`,
    'Middle',
  );

export const termsClicked = (productName: string) =>
  tapped(
    `${deposits}|Account Detail`,
    'Deposit',
    `Account Detail:${productName}Terms & Conditions`,
    'Footer',
  );

/** With the error of the bank, if it was one. */
export const errorShown = (error?: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `${deposits}|Error Scenarios`,
    site_name: 'Deposit',
    site_section1: 'MobileApp|',
    site_section2: 'MobileApp|Lumora|',
    site_section3: 'MobileApp|Lumora|Deposit|',
    site_section4: `${deposits}|`,
    site_section5: '',
    pagecat: 'wesl error',
    flow_name: 'Deposit Additional Account Opening',
    flow_step_num: 'Error Scenarios',
    error_message: error ?? '',
    cust_error: `Deposit:${error ?? ''}`,
    error_type: error ? 'TECHERR' : 'BUSINESSERR',
  },
});
