/*
 * Sets up the shared payment pages for bills with their words and their entry. The entry calls
 * getBills, and its outcome decides whether the page is entered, the PAYBILL screens take over, or
 * the ineligible or unavailable page opens.
 */
import { call, enter, open, provider, toScreen } from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { text } from './page-texts';

const pay = provider('PayBills');

export const pages = paymentPages(pay, 'paybill', {
  title: text.Hdr_PayBills,
  question: text.Txt_Which,
  entry: call(pay.getBills, {
    pageLoadSuccess: enter,
    screens: toScreen('PAYBILL'),
    ineligible: open('lvq-pg-paybill-ineligible'),
    error: open('lvq-pg-paybill-unavailable'),
  }),
  unavailable: text.Hdr_Unavailable,
  receives: text.Lbl_Receive,
  failed: text.Hdr_Failed,
});
