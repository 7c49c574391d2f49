/*
 * Picks from the post-login texts the sections for amount errors, the request road and the consent
 * road.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

/** What is wrong with an amount. */
export const amountText = textsIn('postlogin', content)('InstantPay300');
export const requestText = textsIn('postlogin', content)('me2meRequest');
export const consentText = textsIn('postlogin', content)('me2meConsent');
