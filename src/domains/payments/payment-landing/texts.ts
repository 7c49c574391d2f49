/*
 * Picks the landing page's texts out of the imported JSON.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/payment.en.json';

export const text = textsIn('payment', content)('payment', 'landingPage');
