import { textsIn, withCountryCode } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const text = textsIn<typeof content>('postlogin')('transferLimits');

/** What the analytics call the pages. */
export const name = withCountryCode('MobileApp|Lumora|Daily Manage Transfer Limits');
