import { textsIn } from '#lumora/builders';
import refusals from './texts/pay-bill.en.json';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('payBills');
/** Those of the screens. */
export const refusalText = textsIn('pay-bill', refusals)('PayBill_Refusals');
