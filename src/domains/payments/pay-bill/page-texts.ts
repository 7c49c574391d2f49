/*
 * Takes the two sections of the postlogin texts that paying bills uses.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const postlogin = textsIn('postlogin', content);

export const text = postlogin('payBills');
/** Those of the screens. */
export const refusalText = postlogin('PayBill_300');
