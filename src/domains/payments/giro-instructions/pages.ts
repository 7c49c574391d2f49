/*
 * Shows what the provider has loaded of the customer's direct debits, or another page if that
 * fails.
 */
import {
  call,
  details,
  enter,
  headline,
  leave,
  menuPage,
  open,
  provider,
  unavailablePage,
} from '#lumora/builders';
import { text } from './texts';

const giro = provider('DirectDebitList');

/**
 * The entry call fills the provider before the rows read it, so coming back from the other page
 * asks the bank again.
 */
export const list = menuPage({
  title: text.Hdr_eDDA,
  entry: call(giro.retryListingApi, { success: enter, fail: open('lvq-pg-giro-unavailable') }),
  rows: [
    headline('c-empty', text.Lbl_eDDA_NoRecord, text.Txt_eDDA_NoRecord, { when: giro.hasNone }),
    details(giro.directDebits),
  ],
  onBack: leave,
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start: open('lvq-pg-giro-list'),
});
