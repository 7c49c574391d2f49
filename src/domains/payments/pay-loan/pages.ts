import { call, enter, open, provider } from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { text } from './texts';

const pay = provider('PayLoan');

export const pages = paymentPages(pay, 'payloan', {
  title: text.Lbl_PayLoan_160_Title,
  question: text.Txt_PayLoan_PntInfo,
  entry: call(pay.goToPay2loan, {
    pageLoadSuccess: enter,
    ineligible: open('lvq-pg-payloan-ineligible'),
    error: open('lvq-pg-payloan-unavailable'),
  }),
  unavailable: text.Hdr_Unavailable,
  receives: text.Lbl_Receive,
  note: text.Lbl_PayLoan_TransferLimit,
  failed: text.Hdr_Failed,
  tag: pay.siteCatalystInfoBaseProfileInit,
  paidTag: pay.getSiteCatalystP2lConfirmation,
});
