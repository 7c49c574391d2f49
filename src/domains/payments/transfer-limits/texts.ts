import { textsIn, withCountryCode } from '#lumora/builders';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('transferLimits');

/** What the analytics call the pages. */
export const name = withCountryCode('MobileApp|Lumora|Daily Manage Transfer Limits');
