import { call, chips, enter, open, provider, tagged, tell, toScreen } from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { text } from './page-texts';

const pay = provider('PayCard');

export const pages = paymentPages(pay, 'paycard', {
  title: text.Lbl_PayCards_150_Title,
  question: text.Txt_Which,
  entry: call(pay.getPayToCardList, {
    pageLoadSuccess: enter,
    screens: toScreen('PAYTOCARD'),
    ineligible: open('lvq-pg-paycard-ineligible'),
    unavailable: tagged(pay.setPayCardErrorSiteCatalyst, open('lvq-pg-paycard-unavailable')),
  }),
  unavailable: text.Hdr_Unavailable,
  receives: text.Lbl_Receive,
  offers: [chips(text.Lbl_Offers, pay.offers, tell(pay.takeOffer))],
  note: text.Txt_PayCard200_ToolTip,
  failed: text.Hdr_Failed,
  paidTag: pay.setPayCardConfirmationDetailsSiteCatalyst,
});
