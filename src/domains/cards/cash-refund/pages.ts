/*
 * Declares the pages of the refund and how they lead to each other, while the state lives in the
 * provider. The request page looks for the overpaid card, the picker sheets fill in reason and
 * destination, and the confirm sheet sends the order and opens the outcome. Pages that depend on
 * earlier steps have an entry condition that leads back to the start.
 */
import {
  call,
  chips,
  choice,
  click,
  close,
  confirmSheet,
  enter,
  errorSheet,
  formPage,
  heading,
  leave,
  milestone,
  onlyIf,
  open,
  pageView,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  wayOut,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const refund = provider('CashRefund');
const start = open('lvq-pg-cashrefund-request');
/**
 * The pickers need an overpaid card on the road; without one the destination lists would be
 * undefined.
 */
const midway = onlyIf(refund.isBegun, start);
const done = [text.Btn_Done, leave] as const;

/** Reports know these pages by the market's name, too. */
const name = withCountryCode('SG MobileApp|Lumora|Cards & Accounts|Overpaid Refund');
/**
 * Built on name, which has already been through withCountryCode, so it is not applied again.
 */
const confirmName = `${name}|Confirm Submission Overlay`;
const submittedName = `${name}|Refund Submitted Successfully`;
const flow_name = 'Credit Balance Refund';
const clickOn = (page: string, label: string) => click(page, label, { action: page });

/**
 * The keys found, none and nowhere are the strings that findOverpaid returns, so both sides must
 * change together. Its two destination fields exclude each other, as the kind is either 'Card' or
 * 'Account', and proceeding takes an overpaid card, a reason and a destination.
 */
export const request = formPage({
  title: text.Hdr_Refund,
  tag: milestone(name, ['service', 'start', flow_name], { flow_name, action: name }),
  entry: call(refund.findOverpaid, {
    found: enter,
    none: open('lvq-pg-cashrefund-nothing'),
    nowhere: open('lvq-pg-cashrefund-nowhere'),
    error: open('lvq-pg-cashrefund-unavailable'),
  }),
  intro: refund.introduction,
  fields: [
    choice(text.Txt_Reason_for_refund, refund.getreasonHeader, open('lvq-pg-cashrefund-reasons')),
    heading(text.Lbl_RefundTo),
    chips(text.Lbl_RefundTo, refund.planChipOption, tell(refund.selectedChip)),
    choice(text.Txt_CC_dropdown_select, refund.getCCreasonHeader, open('lvq-pg-cashrefund-cards'), {
      when: refund.goesToCard,
    }),
    choice(
      text.Txt_depositaccount_dropdown_select,
      refund.getDepositAccountreasonHeader,
      open('lvq-pg-cashrefund-accounts'),
      { when: refund.goesToAccount },
    ),
  ],
  submit: [
    text.Txt_proceed_btn,
    tagged(clickOn(name, 'Proceed'), open('lvq-pg-cashrefund-confirm')),
    { enabled: refund.isComplete },
  ],
});

export const nothing = resultPage({
  kind: 'nothing',
  title: text.Hdr_Nothing,
  message: text.Txt_Nothing,
  done,
});

/**
 * Differs from the page before: here there is money to give back, but the list of destinations is
 * empty.
 */
export const nowhere = resultPage({
  kind: 'nothing',
  title: text.Hdr_Nowhere,
  message: text.Txt_Nowhere,
  done,
  also: [text.Btn_Contact, toScreen('HELP')],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/** Of a list. */
const header = wayOut(text.Txt_dropdown_collapse);

export const reasons = pickerSheet({
  title: text.Txt_dropdown_reason_for_refund,
  header,
  entry: midway,
  options: refund.reasonOptions,
  onPick: tell(refund.selectedReason, { then: close() }),
});

/**
 * One handler serves cards and accounts, since the payload is the whole destination with its kind.
 */
const pickDestination = tell(refund.selectedDestination, { then: close() });

export const cards = pickerSheet({
  title: text.Txt_Select_CC_dropdown_header,
  header,
  entry: midway,
  options: refund.cardOptions,
  onPick: pickDestination,
  noResult: text.Txt_NoCard,
});

export const accounts = pickerSheet({
  title: text.Txt_Select_deposit_dropdown_header,
  header,
  entry: midway,
  options: refund.accountOptions,
  onPick: pickDestination,
  noResult: text.Txt_NoAccount,
});

/**
 * When the outcome is unknown the way leads to the start, where the bank is asked anew what is
 * overpaid, rather than back to a sheet that could send the same order.
 */
const send = call(refund.submit, {
  submitted: open('lvq-pg-cashrefund-submitted'),
  refused: replace('lvq-pg-cashrefund-failed'),
  unknown: start,
});

/**
 * The condition is the same as for the proceed button, because a sheet can be reached without it.
 * Both the summary and the sending demand all three parts from the road.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  tag: pageView(confirmName, { flow_name }),
  entry: onlyIf(refund.isComplete, start),
  details: refund.summary,
  confirm: [text.Btn_Confirm, tagged(clickOn(confirmName, 'Confirm'), send)],
  cancel: [text.Btn_Cancel, tagged(clickOn(confirmName, 'Cancel'), close())],
});

/**
 * Uses the same summary as the confirm sheet; the reference joins it once the reply has one.
 */
export const submitted = resultPage({
  title: text.Hdr_Submitted,
  tag: milestone(submittedName, ['service', 'complete', flow_name], { flow_name, action: submittedName }),
  entry: onlyIf(refund.isSubmitted, start),
  details: refund.summary,
  done,
});

export const failed = errorSheet({
  title: text.Hdr_Failed,
  message: text.Txt_Failed,
  also: [text.Btn_Again, start],
});
