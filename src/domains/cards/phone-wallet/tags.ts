/*
 * Builds the click tags of the phone wallet screens. One helper fills in the site name and the
 * click action, so the tags differ only in page, label, control and position, which is 'Middle'
 * unless told otherwise.
 */
import { cta } from '#lumora/builders';

const road = 'MobileApp|Lumora|Link Apple Wallet';

const tap = (page: string, name: string, type: 'Button' | 'Link', position: 'Middle' | 'Bottom' = 'Middle') =>
  cta(page, [name, type, position], { pageName: page, site_name: 'Banking', cta_clicks: 'Click' });

export const addToApplepaySitecatalyst = tap(road, 'Add to Apple Wallet', 'Button');
export const addLaterApplepaySitecatatlyst = tap(road, 'Add Later', 'Link');
export const termsConditionApplepaySitecatalyst = tap(
  `${road}|Redirect to Apple Pay`,
  'Terms and Conditions',
  'Button',
  'Bottom',
);
export const addAnotherButtonSuccssPageSitecatalyst = tap(
  `${road}|Confirm`,
  'Add another debit card',
  'Button',
);
