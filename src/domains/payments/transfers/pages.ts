/*
 * Declares the pages and sheets of a transfer as data: the guard at the entry, the rows, the
 * buttons and where each leads. What they show and do comes from the provider; its methods answer
 * with the name of an outcome, and the maps here turn that name into a move. A saved payee goes
 * from the list to the amount, somebody new goes through the payee page and the fraud warning
 * first. The pages of this file are spread after the shared ones, so a key used in both would take
 * the entry from here.
 */
import {
  block,
  button,
  call,
  close,
  confirmSheet,
  enter,
  formPage,
  leave,
  onlyIf,
  open,
  pageView,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  warningSheet,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { notPrinted } from '../shared/print-receipt';
import { adhocText, text } from './texts';

const pay = provider('Payment');
const start = open('lvq-pg-transfer-destinations');
/**
 * For pages that make no sense without a chosen destination: opened without one, they lead back to
 * the start.
 */
const midway = onlyIf(pay.hasDestination, start);
const review = open('lvq-pg-transfer-review');

/**
 * One input block serves all groups of rows. The kv option brings the kvPayload of a row to the
 * handler as its field id, so enterField, leaveField and beginChoice work for whichever field was
 * touched. For a label, beginChoice comes before the opening, because the options sheet lets in
 * only when a field is being chosen.
 */
const rows = (from: typeof pay.transferRows) =>
  block('v2-input', {
    from,
    on: {
      valueChanged: tell(pay.enterField, { kv: true }),
      focusOut: tell(pay.leaveField, { kv: true }),
      labelClicked: tagged(
        pay.setPaymentTransferPurposeSC,
        tell(pay.beginChoice, { kv: true, then: open('lvq-pg-transfer-options') }),
      ),
    },
  });

/**
 * Used by the confirm button of the review and by the alert's Proceed, so that both ways of
 * submitting end alike. A refusal is opened on top, since closeFailed may close it again to bring
 * the customer back to what he filled in.
 */
const outcomes = {
  paid: replace('lvq-pg-transfer-paid'),
  pending: replace('lvq-pg-transfer-pending'),
  refused: open('lvq-pg-transfer-failed'),
  unknown: start,
};

/**
 * The keys of each call map have to match what the provider's method answers: next gives
 * 'farthread' or 'review', confirm may give 'alert' beside the outcomes of the submission, and
 * closeErrorDrawer gives 'goToPrevPage' or 'goToPaymentDashboard'. Rename one there and it must be
 * renamed here.
 */
export const pages = {
  ...paymentPages(pay, 'transfer', {
    title: text.Hdr_Transfer,
    question: text.Txt_Whom,
    entry: call(pay.getPayeeList, {
      pageLoadSuccess: enter,
      ineligible: open('lvq-pg-transfer-ineligible'),
      error: open('lvq-pg-transfer-unavailable'),
    }),
    unavailable: text.Hdr_Unavailable,
    choose: call(pay.choosePayee, { chosen: open('lvq-pg-transfer-amount') }),
    others: [
      paragraph(text.Txt_NotListed, { when: pay.areUntold }),
      ways(pay.adhocWays, tell(pay.beginAdhoc, { then: open('lvq-pg-transfer-payee') })),
    ],
    offers: [rows(pay.currencyRows)],
    receives: text.Lbl_Receive,
    fields: [rows(pay.transferRows)],
    next: call(pay.next, { farthread: open('lvq-pg-transfer-farthread'), review }),
    confirm: tagged(
      pay.setPaymentReviewConfirmEventSC,
      call(pay.confirm, { ...outcomes, alert: open('lvq-pg-transfer-alert') }),
    ),
    note: pay.transferLimitTooltip,
    tag: pageView(withCountryCode('MobileApp|Lumora|Transfer')),
    tapTags: {
      setDay: pay.setPaymentCalDateEventSC,
      keepDay: pay.setPaymentCalDateClearEventSC,
      saveRecurring: pay.setPaymentRecurringConfirmEventSC,
    },
    failed: text.Hdr_Failed,
    closeFailed: call(pay.closeErrorDrawer, {
      goToPrevPage: close(),
      goToPaymentDashboard: open('lvq-pg-payments-landing'),
    }),
    receipt: {
      lines: pay.shownReceipt,
      blocks: [
        button(
          text.Btn_ShowDetails,
          tagged(pay.setPaymentConfirmationShowDetailsEventSC, tell(pay.showDetails)),
          {
            when: pay.isFolded,
            look: 'link',
            cssClass: notPrinted,
          },
        ),
        button(
          text.Btn_HideDetails,
          tagged(pay.setPaymentConfirmationHideDetailsEventSC, tell(pay.hideDetails)),
          {
            when: pay.isUnfolded,
            look: 'link',
            cssClass: notPrinted,
          },
        ),
      ],
    },
  }),

  payee: formPage({
    title: text.Hdr_NewPayee,
    entry: onlyIf(pay.isAdhoc, start),
    fields: [rows(pay.adhocRows)],
    submit: [text.Btn_Next, open('lvq-pg-transfer-know-payee'), { enabled: pay.isPayeeSaid }],
  }),

  knowPayee: warningSheet({
    title: adhocText.Txt_P2PAdhoc200_FraudAlertHeader,
    entry: onlyIf(pay.isAdhoc, start),
    blocks: [
      block('v2-headline', { set: { icon: adhocText.Img_P2PAdhoc200_Blueexclamationmark, tone: 'info' } }),
      paragraph(adhocText.Txt_P2PAdhoc200_FraudAlert1),
    ],
    confirm: [
      adhocText.Btn_P2PAdhoc200_FraudAcknowledge,
      tell(pay.payNewPayee, { then: open('lvq-pg-transfer-amount') }),
    ],
    cancel: [adhocText.Lbl_P2PAdhoc200_FraudCancel, close()],
  }),

  options: pickerSheet({
    titleFrom: pay.optionsTitle,
    entry: onlyIf(pay.isChoosing, start),
    options: pay.options,
    onPick: tell(pay.chooseOption, { then: close() }),
  }),

  farthread: formPage({
    title: text.Hdr_Farthread,
    entry: midway,
    intro: text.Txt_Farthread,
    fields: [rows(pay.farthreadRows)],
    submit: [text.Btn_Next, review, { enabled: pay.isFarthreadSaid }],
  }),

  alert: confirmSheet({
    title: text.Hdr_PriorityAlert,
    entry: midway,
    intro: pay.alertText,
    confirm: [text.Btn_Proceed, close(1, call(pay.pt2FundTransfer, outcomes))],
    cancel: [text.Btn_Abandon, start],
    onClosed: start,
    // The rate that was kept for him goes on.
    onBack: tell(pay.askAgain, { then: close() }),
  }),

  pending: resultPage({
    kind: 'pending',
    title: text.Hdr_Pending,
    entry: onlyIf(pay.isPaid, start),
    message: pay.pendingText,
    details: pay.pendingReceipt,
    done: [text.Btn_Done, leave, { cssClass: notPrinted }],
  }),
};
