/*
 * Binds the texts listed under 'postlogin' to their 'payFromAccount' entry.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

export const paymentText = textsIn('postlogin', content)('payFromAccount');
