/** What the analytics are told of these pages. */
import { click, pageView, siteOf, withCountryCode } from '#lumora/builders';

const selectAccount = withCountryCode('MobileApp|Lumora|Profile & Settings|Select Account');

export const selectAccountView = pageView(selectAccount, {
  ...siteOf(`${selectAccount}|`),
  pagecat: 'wesl account services',
  flow_name: 'Profile & Settings',
  action: selectAccount,
});

const landing = withCountryCode('MobileApp|Lumora|Close Account Landing');

const footerClick = (page: string, name: string, label: string) => {
  const page_inter = `${name}:${label}|Button|Footer`;
  return click(page, label, {
    site_name: 'Banking',
    cta_type: 'Button',
    cta_position: 'Footer',
    cta_clicks: 'click',
    page_inter,
    action: withCountryCode(page_inter),
  });
};

export const landingClick = (label: string) => footerClick(landing, 'Close Account Landing', label);
export const bankClick = (label: 'Next' | 'Cancel') =>
  footerClick(`${landing}|Select Bank`, 'Select Bank', label);
