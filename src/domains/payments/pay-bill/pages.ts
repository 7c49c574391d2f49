import { call, enter, open, provider, toScreen } from '#lumora/builders';
import { debtPages } from '../shared/debt-pages';
import { text } from './page-texts';

const pay = provider('PayBills');

export const pages = debtPages(pay, 'paybill', {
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
