/*
 * Builds the pages of a balance transfer from shared builders and the methods of its provider. An
 * entry calls the provider, and the answer picks the step from the table beside it: enter the page
 * or open another. From the loan pages the way leads through payOut to the other bank's details,
 * and reviewLoan leads from there to the review or the refusal.
 */
import { call, details, enter, headline, leave, menuPage, open, provider, tell, way } from '#lumora/builders';
import { booking, cardLoanPages, onwards } from '../shared/card-loan-pages';
import { otherBankPages } from '../shared/pay-out-pages';
import { staticOfferText, text } from './texts';

const transfer = provider('BalanceTransfer');
const road = 'balancetransfer';
const start = open('balancetransfer-110');

/**
 * Spread into each entry table that may end in getLoans, so that these two answers lead to the
 * same pages everywhere.
 */
const nothingToLend = {
  none: open('balancetransfer-none'),
  unavailable: open('balancetransfer-unavailable'),
};

export const intro = menuPage({
  title: text.Hdr_BalanceTransfer,
  entry: call(transfer.getLoans, { shown: enter, ...nothingToLend }),
  rows: [
    headline('c-transfer', text.Hdr_Intro, text.Txt_Intro),
    details(transfer.getBTStaticOfferListContent),
    way(staticOfferText.Link_Balancetransfer110_StaticOfferTC, tell(transfer.openOfferTerms), {
      icon: 'c-document',
      when: transfer.hasStaticOffer,
    }),
  ],
  footer: [staticOfferText.Btn_Balancetransfer110_StaticOfferConfirm, onwards(transfer, road)],
  onBack: leave,
});

/**
 * The amount has no 'shown' among its answers, because getBalanceTransferRoute replaces that one
 * with the result of goOn(). With an account chosen, no income needed and an unspent order that is
 * meant, it answers 'amount' without asking for the loans again.
 */
export const loan = cardLoanPages(transfer, road, {
  start,
  entries: {
    accounts: call(transfer.enterAccounts, { shown: enter, ...nothingToLend }),
    amount: call(transfer.getBalanceTransferRoute, {
      accounts: open('balancetransfer-150'),
      income: open('balancetransfer-190'),
      amount: enter,
      ...nothingToLend,
    }),
  },
  payOut: open('balancetransfer-310'),
  confirm: [text.Btn_Book, booking(transfer, road, start)],
  booked: text.Hdr_Booked,
  bookedMessage: text.Txt_Booked,
});

export const debt = otherBankPages(transfer, road, {
  title: text.Hdr_Debt,
  accountNumber: text.Lbl_Debt,
  start,
  next: call(transfer.reviewLoan, {
    review: open('balancetransfer-400'),
    refused: open('balancetransfer-900'),
  }),
});
