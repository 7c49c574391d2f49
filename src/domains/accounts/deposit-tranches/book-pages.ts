/*
 * Lays out the pages and sheets for booking a certificate of deposit. They keep no state: what
 * changes comes from the functions of `booking`, and the result of a call, such as 'review' or
 * 'refused', is the key that picks where to go next. The road runs from options over amount and
 * review to success, with sheets for the payer, the terms and the failures. Pages that need what
 * an earlier step has stored guard their entry and fall back on the start.
 */
import {
  back,
  call,
  choice,
  close,
  consent,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  resultPage,
  reviewPage,
  sheet,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { booking, list, options as start } from './steps';
import { taps, views } from './tags';
import { amountText, bookedText, bookText as text, freshFundText, reviewText } from './texts';

/**
 * A successful load begins the state afresh, and the rows are drawn from what it stored.
 * 'noAccount' also comes when there are tranches but no account to pay from.
 */
export const options = menuPage({
  title: text.Hdr_Options,
  entry: call(booking.getTrenchesListFromResponse, {
    options: enter,
    noAccount: open('lvq-pg-certificatedeposit-no-account'),
    error: open('lvq-pg-certificatedeposit-unavailable'),
  }),
  intro: text.Txt_Options,
  rows: [
    ways(
      booking.optionRows,
      tagged(booking.tagOption, tell(booking.choose, { then: open('lvq-pg-certificatedeposit-amount') })),
    ),
    emptyList(text.Txt_None, { when: booking.hasNone }),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const noAccount = unavailablePage({ title: text.Hdr_NoAccount, message: text.Txt_NoAccount });

/**
 * Shared by the amount form and the payer's sheet. It fails without a tranche and also once the
 * order is spent, so the old form can't be entered again after a booking.
 */
const chosen = onlyIf(booking.hasTranche, start);

export const amount = formPage({
  title: amountText.Hdr_certificatedeposit_deposits,
  entry: chosen,
  fields: [
    heading(booking.trancheName),
    choice(text.Lbl_From, booking.payerView, open('lvq-pg-certificatedeposit-transfer-from')),
    field(text.Lbl_Amount, booking.amountField, tell(booking.onAmountChange), {
      kind: 'amount',
      onLeave: tell(booking.leaveAmount),
    }),
    note(booking.freshText),
    way(text.Lbl_Terms, tagged(taps.terms, open('lvq-pg-certificatedeposit-terms')), { icon: 'c-info' }),
    way(text.Lbl_Products, tagged(taps.products, tell(booking.openProducts)), { icon: 'c-document' }),
    way(text.Lbl_FactSheet, tagged(taps.factSheet, tell(booking.openFactSheet)), { icon: 'c-document' }),
    consent(booking.terms, tell(booking.agree)),
  ],
  submit: [
    text.Btn_Continue,
    tagged(
      taps.continueBooking,
      call(booking.review, {
        review: open('lvq-pg-certificatedeposit-review'),
        notFresh: open('lvq-pg-certificatedeposit-fresh-fund'),
        refused: open('lvq-pg-certificatedeposit-failed'),
      }),
    ),
    { enabled: booking.canGoOn },
  ],
  cancel: [text.Btn_Cancel, tagged(taps.cancelBooking, back)],
});

export const transferFrom = pickerSheet({
  title: text.Lbl_From,
  tag: views.payer,
  entry: chosen,
  options: booking.payerOptions,
  onPick: tell(booking.choosePayer, { then: close() }),
});

export const terms = sheet({
  title: text.Hdr_Terms,
  tag: views.terms,
  blocks: [
    heading(text.Hdr_EarlyBreak),
    paragraph(text.Txt_EarlyBreak),
    heading(text.Hdr_FreshFund),
    paragraph(text.Txt_FreshFund),
    heading(text.Hdr_UpperLimit),
    paragraph(text.Txt_UpperLimit),
  ],
});

export const freshFund = errorSheet({
  title: freshFundText.Hdr_certificatedeposit_error_title1,
  message: freshFundText.Hdr_certificatedeposit_error_content1,
  done: [freshFundText.lbl_certifcatedeposit_okay, close()],
});

export const failed = errorSheet({ title: text.Hdr_Failed });

/**
 * The details and the confirmation both read the stored recap, hence the guard. After 'unknown'
 * the customer goes to the list, since neither the success page nor the failure sheet would be
 * known to be true.
 */
export const review = reviewPage({
  title: text.Hdr_Review,
  tag: views.review,
  entry: onlyIf(booking.canConfirm, start),
  details: booking.codDepositDetails,
  confirm: [
    reviewText.txt_Certificatedeposit_confirm,
    tagged(
      taps.confirmBooking,
      call(booking.navigateToBookingConfirm, {
        booked: open('lvq-pg-certificatedeposit-success'),
        refused: open('lvq-pg-certificatedeposit-failed'),
        unknown: list,
      }),
    ),
  ],
});

/**
 * isBooked asks the order itself, so the page doesn't open on a booking that isn't done.
 */
export const success = resultPage({
  title: bookedText.Txt_certificatedeposit_successful_msg,
  tag: views.booked,
  entry: onlyIf(booking.isBooked, start),
  message: booking.getCodDepositConfirmationMessage,
  details: booking.reference,
  done: [text.Btn_Done, list],
});
