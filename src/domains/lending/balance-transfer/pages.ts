import { call, details, enter, headline, leave, menuPage, open, provider, tell, way } from '#lumora/builders';
import { booking, cardLoanPages, onwards } from '../shared/card-loan-pages';
import { otherBankPages } from '../shared/pay-out-pages';
import { text } from './texts';

const transfer = provider('BalanceTransfer');
const road = 'balancetransfer';
const start = open('lvq-pg-balancetransfer-intro');

export const intro = menuPage({
  title: text.Hdr_BalanceTransfer,
  entry: call(transfer.getLoans, {
    shown: enter,
    none: open('lvq-pg-balancetransfer-none'),
    unavailable: open('lvq-pg-balancetransfer-unavailable'),
  }),
  rows: [
    headline('c-transfer', text.Hdr_Intro, text.Txt_Intro),
    details(transfer.getBTStaticOfferListContent),
    way(text.Lnk_Terms, tell(transfer.openOfferTerms), {
      icon: 'c-document',
      when: transfer.hasStaticOffer,
    }),
  ],
  footer: [text.Btn_GetStarted, onwards(transfer, road)],
  onBack: leave,
});

export const loan = cardLoanPages(transfer, road, {
  start,
  payOut: open('lvq-pg-balancetransfer-payout-bank'),
  confirm: [text.Btn_Book, booking(transfer, road, start)],
  booked: text.Hdr_Booked,
  bookedMessage: text.Txt_Booked,
});

export const debt = otherBankPages(transfer, road, {
  title: text.Hdr_Debt,
  accountNumber: text.Lbl_Debt,
  start,
  next: call(transfer.reviewLoan, {
    review: open('lvq-pg-balancetransfer-review'),
    refused: open('lvq-pg-balancetransfer-refused'),
  }),
});
