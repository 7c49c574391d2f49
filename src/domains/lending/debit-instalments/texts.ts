/*
 * Reads the postlogin texts once and picks three groups of them by key.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const page = textsIn('postlogin', content);

export const text = page('debitInstalments');
export const titleText = page('lvq-pg-eppbooking-125');
export const introText = page('debitepp-booking-100');
