import {
  asSheet,
  block,
  button,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  menuPage,
  note,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { notPrinted } from '../shared/print-receipt';
import { text } from './texts';

const pay = provider('PayLoan');
const start = open('lvq-pg-payloan-160');
const leave = tell(pay.leaveFlow);
const midway = onlyIf(pay.hasLoan, start);

export const loans = menuPage({
  title: text.Lbl_PayLoan_160_Title,
  tag: pay.siteCatalystInfoBaseProfileInit,
  entry: call(pay.goToPay2loan, {
    pageLoadSuccess: enter,
    ineligible: open('lvq-pg-payloan-ineligible'),
    error: open('lvq-pg-payloan-unavailable'),
  }),
  rows: [
    heading(text.Txt_PayLoan_PntInfo),
    ways(pay.loans, tell(pay.choose, { then: open('lvq-pg-payloan-200') })),
  ],
  onBack: call(pay.back, { ask: open('lvq-pg-payloan-leave') }),
});

export const ineligible = resultPage({
  kind: 'failure',
  standsIn: true,
  title: text.Hdr_Ineligible,
  done: [text.Btn_Close, leave],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave });

export const leaving = confirmSheet({
  title: text.Lbl_PayLoan_closeTitle,
  entry: midway,
  intro: text.Lbl_PayLoan_closeText,
  confirm: [text.Btn_PayLoan_confirm, close(1, leave)],
  cancel: [text.Btn_PayLoan_cancel, close()],
});

/** Where money is exchanged. */
const rate = [
  note(pay.rateText, { when: pay.isExchanged }),
  button(text.Btn_Retry, tell(pay.askAgain), { when: pay.lacksRate, look: 'secondary' }),
];

export const amount = formPage({
  title: text.Lbl_PayLoan_200_Title,
  entry: midway,
  fields: [
    details(pay.getPaymentInfoPageAccount),
    choice(text.Lbl_PayLoan_From, pay.fromAccount, open('lvq-pg-payloan-210')),
    field(text.Lbl_Amount, pay.amountField, tell(pay.setAmountInputInit), {
      kind: 'amount',
      when: pay.isLocal,
    }),
    field(text.Lbl_Send, pay.sendField, tell(pay.updatePayLoanSendForeignAmount), {
      kind: 'amount',
      when: pay.isExchanged,
    }),
    field(text.Lbl_Receive, pay.receiveField, tell(pay.updatePayLoanReceiveForeignAmount), {
      kind: 'amount',
      when: pay.isExchanged,
    }),
    ...rate,
    choice(text.Lbl_Date, pay.date, open('lvq-pg-payloan-days'), { when: pay.isLocal }),
    choice(text.Lbl_Repeat, pay.recurrence, open('lvq-pg-payloan-220'), { when: pay.isLocal }),
  ],
  note: text.Lbl_PayLoan_TransferLimit,
  submit: [text.Btn_Next, open('lvq-pg-payloan-600'), { enabled: pay.canPay }],
});

export const sources = pickerSheet({
  title: text.Lbl_Pnt_TransferFrom,
  entry: midway,
  options: pay.sources,
  onPick: tell(pay.chooseExistingFromAccount, { then: close() }),
});

export const days = calendarSheet({
  title: text.Hdr_Date,
  entry: midway,
  days: pay.days,
  onPick: tell(pay.chooseDay, { then: close() }),
});

export const recurring = asSheet(
  formPage({
    title: text.Hdr_Repeat,
    entry: call(pay.openRecurring, { form: enter, start }),
    fields: [
      chips(text.Lbl_Repeat, pay.rhythms, tell(pay.chooseRhythm)),
      block('v2-label-icon-group', {
        when: pay.repeats,
        from: pay.untilCanceled,
        set: { title: text.Lbl_UntilCanceled, isSwitch: true },
        on: { switchToggle: tell(pay.switchUntilCanceled) },
      }),
      heading(text.Lbl_End, { when: pay.ends }),
      chips(text.Lbl_End, pay.counts, tell(pay.chooseEnd), { when: pay.ends }),
    ],
    submit: [
      text.Pnt_Recurring220_Proceed,
      tell(pay.saveRecurring, { then: close() }),
      { enabled: pay.canSaveRecurring },
    ],
    cancel: [text.Pnt_Recurring220_Cancel, close()],
  }),
);

export const review = reviewPage({
  title: text.Lbl_PayLoan600_Reveiw_Title,
  entry: onlyIf(pay.canPay, start),
  details: pay.summary,
  blocks: rate,
  confirm: [
    text.Btn_Pay,
    call(pay.submit, {
      paid: replace('lvq-pg-payloan-paid'),
      refused: open('lvq-pg-payloan-failed'),
      unknown: start,
    }),
    { enabled: pay.canPay },
  ],
});

export const failed = errorSheet({ title: text.Hdr_Failed });

export const paid = resultPage({
  title: text.Hdr_Done,
  tag: pay.getSiteCatalystP2lConfirmation,
  entry: onlyIf(pay.isPaid, start),
  message: pay.paidMessage,
  details: pay.receipt,
  done: [text.Btn_Done, call(pay.goToPayeeListingMat, { goToPayeeListing: start }), { cssClass: notPrinted }],
  also: [text.Btn_Print, tell(pay.showPrintReceipt), { cssClass: notPrinted }],
});
