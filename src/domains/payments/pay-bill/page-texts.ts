import { textsIn } from '#lumora/builders';
import type refusals from './texts/pay-bill.en.json';
import type content from './texts/postlogin.en.json';

export const text = textsIn<typeof content>('postlogin')('payBills');
/** Those of the screens. */
export const refusalText = textsIn<typeof refusals>('pay-bill')('PayBill_Refusals');
