/*
 * Builds the pages for paying a card by handing the shared paymentPages this domain's texts and
 * the methods of its provider. On entry getPayToCardList is called, and the word it yields picks
 * the way on: the first page, the screens, or one of two dead ends. Taps on an offer or on the
 * instalment banner go back to the provider, which changes the payment's state.
 */
import { call, chips, enter, open, provider, tagged, tell, toScreen, ways } from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { amountText, infoText, recurringText, reviewText, spokenText, text } from './page-texts';

const pay = provider('PayCard');

/**
 * The keys under entry have to match the results of getPayToCardList, 'screens' and 'unavailable'
 * among them.
 */
export const pages = paymentPages(pay, 'paycard', {
  title: infoText.Lbl_PayCards_150_Title,
  titles: {
    amount: amountText.Hdr_PayCard200_Title,
    days: recurringText.Pnt_Recurring330_Calendar_SelectDate,
    recurring: recurringText.Pnt_SetRecurring,
    review: reviewText.Lbl_PayCards_600_Title,
  },
  wayOut: { back: spokenText.Btn_P2LAria_Back, close: spokenText.Btn_P2LAria_Close },
  question: text.Txt_Which,
  entry: call(pay.getPayToCardList, {
    pageLoadSuccess: enter,
    screens: toScreen('PAYTOCARD'),
    ineligible: open('lvq-pg-paycard-ineligible'),
    unavailable: tagged(pay.setPayCardErrorSiteCatalyst, open('lvq-pg-paycard-unavailable')),
  }),
  unavailable: text.Hdr_Unavailable,
  receives: text.Lbl_Receive,
  offers: [
    chips(text.Lbl_Offers, pay.offers, tell(pay.takeOffer)),
    ways(pay.getLoanBanner, tell(pay.convertStatement)),
  ],
  note: amountText.Txt_PayCard200_ToolTip,
  failed: text.Hdr_Failed,
  paidTag: pay.setPayCardConfirmationDetailsSiteCatalyst,
});
