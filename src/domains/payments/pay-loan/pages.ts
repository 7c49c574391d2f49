/*
 * Fills the shared payment pages with the words, tags and entry of paying a loan. The steps
 * themselves come from the shared builder, and the answers from the provider.
 */
import { call, enter, open, provider } from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { amountText, recurringText, reviewText, sourcesText, spokenText, text } from './texts';

/**
 * The name must be the key under which the domain lists its provider.
 */
const pay = provider('PayLoan');

/**
 * The loaders of the domain pick their pages from this object by key. The entry calls the provider
 * first, and its outcome decides: the loans are offered, or the page for customers without any way
 * to pay or for a failed call opens instead.
 */
export const pages = paymentPages(pay, 'payloan', {
  title: text.Lbl_PayLoan_160_Title,
  titles: {
    amount: amountText.Lbl_PayLoan_200_Title,
    sources: sourcesText.Lbl_Pnt_TransferFrom,
    review: reviewText.Lbl_PayLoan600_Reveiw_Title,
  },
  words: {
    from: amountText.Lbl_PayLoan_From,
    save: recurringText.Pnt_Recurring220_Proceed,
    cancel: recurringText.Pnt_Recurring220_Cancel,
    leaving: text.Lbl_PayLoan_closeTitle,
    whatIsLost: text.Lbl_PayLoan_closeText,
    leave: text.Btn_PayLoan_confirm,
    stay: text.Btn_PayLoan_cancel,
  },
  wayOut: { back: spokenText.Btn_P2LAria_Back, close: spokenText.Btn_P2LAria_Close },
  wayOn: spokenText.Btn_P2LAria_Next,
  question: text.Txt_PayLoan_PntInfo,
  entry: call(pay.goToPay2loan, {
    pageLoadSuccess: enter,
    ineligible: open('lvq-pg-payloan-ineligible'),
    error: open('lvq-pg-payloan-unavailable'),
  }),
  unavailable: text.Hdr_Unavailable,
  receives: text.Lbl_Receive,
  note: amountText.Lbl_PayLoan_TransferLimit,
  failed: text.Hdr_Failed,
  tag: pay.siteCatalystInfoBaseProfileInit,
  paidTag: pay.getSiteCatalystP2lConfirmation,
});
