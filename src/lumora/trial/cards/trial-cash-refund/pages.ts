/*
 * Describes the pages on which a customer asks for an overpaid amount back: a form, picker sheets
 * for its fields, a confirmation and a result. The form's `entry` looks up the overpaid amount and
 * leads to another page if there is none. Pickers store a choice in the provider and close, and
 * the form reads the choice from there. Outcomes returned by the provider select the next step
 * from the map given to `call`.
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
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const refund = provider('TrialCashRefund');
const start = open('trial-cashrefund-request');
/**
 * The pickers list data that the lookup has stored, so without it they lead to the form, whose
 * `entry` does the lookup.
 */
const midway = onlyIf(refund.isBegun, start);
const done = [text.Btn_Done, tell(refund.finish)] as const;

const name = withCountryCode('MobileApp|Lumora|Cards & Accounts|Overpaid Refund');
const confirmName = `${name}|Confirm Submission Overlay`;
const submittedName = `${name}|Refund Submitted Successfully`;
const flow_name = 'Credit Balance Refund';
/**
 * Gives the page name twice, as the page and as the action.
 */
const clickOn = (page: string, label: string) => click(page, label, { action: page });

/**
 * Both destination fields read the same `destinationField`. Their `when` conditions exclude each
 * other, so just one shows, and it opens the picker for its own kind.
 */
export const request = formPage({
  title: text.Hdr_Refund,
  tag: milestone(name, ['service', 'start', flow_name], { flow_name, action: name }),
  entry: call(refund.findOverpaid, { found: enter, none: open('trial-cashrefund-nothing') }),
  intro: refund.introduction,
  fields: [
    choice(text.Txt_Reason_for_refund, refund.getreasonHeader, open('trial-cashrefund-reasons')),
    heading(text.Lbl_RefundTo),
    chips(text.Lbl_RefundTo, refund.planChipOption, tell(refund.chooseKind)),
    choice(text.Txt_CC_dropdown_select, refund.destinationField, open('trial-cashrefund-cards'), {
      when: refund.goesToCard,
    }),
    choice(
      text.Txt_depositaccount_dropdown_select,
      refund.destinationField,
      open('trial-cashrefund-accounts'),
      {
        when: refund.goesToAccount,
      },
    ),
  ],
  submit: [
    text.Txt_proceed_btn,
    tagged(clickOn(name, 'Proceed'), open('trial-cashrefund-confirm')),
    { enabled: refund.isComplete },
  ],
});

export const nothing = resultPage({
  kind: 'failure',
  title: text.Hdr_Nothing,
  message: text.Txt_Nothing,
  done,
});

export const reasons = pickerSheet({
  title: text.Txt_dropdown_reason_for_refund,
  entry: midway,
  options: refund.reasonOptions,
  onPick: tell(refund.chooseReason, { then: close() }),
});

/**
 * The card and account sheets differ only in their texts. Which destinations they list is decided
 * by the kind held in the provider, not by the sheet that was opened.
 */
const destinations = (title: string, noResult: string) =>
  pickerSheet({
    title,
    entry: midway,
    options: refund.destinationOptions,
    onPick: tell(refund.chooseDestination, { then: close() }),
    search: {},
    noResult,
  });

export const cards = destinations(text.Txt_Select_CC_dropdown_header, text.Txt_NoCard);
export const accounts = destinations(text.Txt_Select_deposit_dropdown_header, text.Txt_NoAccount);

/**
 * The keys have to match the outcomes of `submit`. A refusal replaces the confirmation, and an
 * unknown outcome leads to the form.
 */
const send = call(refund.submit, {
  submitted: open('trial-cashrefund-submitted'),
  refused: replace('trial-cashrefund-failed'),
  unknown: start,
});

/**
 * `summary` needs both a reason and a destination, and `isComplete` asks for exactly these two.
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
 * The receipt is stored before this page opens, so `summary` adds the row with the reference.
 */
export const submitted = resultPage({
  title: text.Hdr_Submitted,
  tag: milestone(submittedName, ['service', 'complete', flow_name], { flow_name, action: submittedName }),
  entry: onlyIf(refund.isSubmitted, start),
  details: refund.summary,
  done,
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });
