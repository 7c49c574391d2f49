/*
 * Lays out the pages for looking through purchases, changing a payment plan and paying early or in
 * part, as far as the provider offers it. The list loads the purchases, and the provider keeps
 * what is chosen for the pages that follow. Plan and payment both go from a choice over a
 * confirming sheet to a result page or a failure sheet. Pages that depend on an earlier step test
 * for it on entry and otherwise lead back to the list.
 */
import {
  call,
  chips,
  confirmSheet,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  menuPage,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { purchaseText as text } from './texts';

const epp = provider('BnplEpp');
const card = open('lvq-pg-bnpl-card');
const start = open('lvq-pg-bnpl-purchases');

export const purchases = menuPage({
  title: text.Hdr_Purchases,
  entry: call(epp.loadPurchases, {
    found: enter,
    noCard: card,
    error: open('lvq-pg-bnpl-purchases-failed'),
  }),
  // By its entry: what the customer owes may have changed.
  onBack: card,
  intro: epp.introduction,
  rows: [
    ways(epp.purchaseRows, tell(epp.choosePurchase, { then: open('lvq-pg-bnpl-purchase') })),
    way(text.Lbl_AccountPlan, open('lvq-pg-bnpl-plan'), { icon: 'c-calendar', when: epp.hasTenors }),
  ],
});

export const purchasesFailed = unavailablePage({ title: text.Hdr_PurchasesFailed, start, leave: card });

/**
 * Shared by the plan of one purchase and that of the whole account: both reviews end at the same
 * sheet, which shows the plan the provider then holds.
 */
const reviewed = open('lvq-pg-bnpl-plan-confirm');
const planRefused = open('lvq-pg-bnpl-plan-failed');

export const purchase = menuPage({
  titleFrom: epp.merchantName,
  entry: onlyIf(epp.hasPurchase, start),
  rows: [
    details(epp.purchaseFacts),
    way(text.Lbl_PayNow, open('lvq-pg-bnpl-pay'), { icon: 'c-coins', when: epp.hasPayment }),
    ways(epp.tenorRows, call(epp.reviewPurchasePlan, { reviewed, refused: planRefused })),
    heading(text.Hdr_Schedule),
    details(epp.scheduleRows),
  ],
});

/**
 * A chip only stores the tenor. Unlike the rows of a single purchase, which start the review at a
 * tap, this waits for the button, and the button for a tenor other than the present one.
 */
export const plan = formPage({
  title: text.Lbl_AccountPlan,
  entry: onlyIf(epp.hasPurchases, start),
  intro: text.Txt_AccountPlan,
  fields: [chips(text.Lbl_Plan, epp.tenorOptions, tell(epp.chooseTenor))],
  submit: [
    text.Btn_Continue,
    call(epp.reviewAccountPlan, { reviewed, refused: planRefused }),
    { enabled: epp.hasOtherTenor },
  ],
});

/**
 * Nothing is changed before this is confirmed. After an unknown outcome the list loads the
 * purchases again.
 */
export const confirmPlan = confirmSheet({
  title: text.Hdr_ConfirmPlan,
  entry: onlyIf(epp.hasPlan, start),
  details: epp.planRows,
  confirm: [
    text.Btn_Confirm,
    call(epp.changePlan, {
      changed: open('lvq-pg-bnpl-plan-changed'),
      refused: replace('lvq-pg-bnpl-plan-failed'),
      unknown: start,
    }),
  ],
});

export const planChanged = resultPage({
  title: text.Hdr_PlanChanged,
  entry: onlyIf(epp.isPlanChanged, start),
  details: epp.planRows,
  done: [text.Btn_Done, start],
});

export const planFailed = errorSheet({ title: text.Hdr_PlanFailed, message: text.Txt_PlanFailed });

export const payment = formPage({
  title: text.Lbl_PayNow,
  entry: onlyIf(epp.hasPayment, start),
  intro: text.Txt_PayNow,
  fields: [chips(text.Lbl_Amount, epp.paymentOptions, tell(epp.choosePayment))],
  submit: [text.Btn_Continue, call(epp.reviewPayment, { reviewed: open('lvq-pg-bnpl-pay-confirm') })],
});

/**
 * An unknown outcome leads to the list and not to the failure sheet, since the payment may have
 * gone through and a second attempt could pay twice.
 */
export const confirmPayment = confirmSheet({
  title: text.Hdr_ConfirmPayment,
  entry: onlyIf(epp.hasPayment, start),
  details: epp.paymentSummary,
  confirm: [
    text.Btn_Pay,
    call(epp.pay, {
      paid: open('lvq-pg-bnpl-paid'),
      refused: replace('lvq-pg-bnpl-pay-failed'),
      unknown: start,
    }),
  ],
});

export const paid = resultPage({
  title: text.Hdr_Paid,
  entry: onlyIf(epp.isPaid, start),
  details: epp.paymentSummary,
  done: [text.Btn_Done, start],
});

export const paymentFailed = errorSheet({ title: text.Hdr_PaymentFailed, message: text.Txt_PaymentFailed });
