/*
 * Lays out the request road from the introduction to the receipt and ties each page to the
 * provider. The form's entry decides where the customer lands: on the form, the introduction, or a
 * page that says why it can't go on. The form fills the provider's state, the confirm sheet sends
 * it, and the sent page reads the same state again. Pages that are opened without that state lead
 * back to the start.
 */
import {
  block,
  call,
  confirmSheet,
  enter,
  field,
  formPage,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  toNative,
} from '#lumora/builders';
import { ownAccountsPages } from './own-accounts-pages';
import { requestText as text } from './texts';

const me2me = provider('Me2me');
const start = open('lvq-pg-me2me-request-200');
const toPayments = toNative('Payment', { pntDeeplinkCompleted: 'Payment' });
const shared = ownAccountsPages({ name: 'request', provider: me2me, text, start, leave: toPayments });

export const { ineligible, unavailable, banks, accounts, failed } = shared;

/**
 * The note has to be stored before the start opens: the entry of the form looks for it and would
 * otherwise show the introduction again.
 */
export const intro = menuPage({
  title: text.Hdr_Intro,
  rows: [headline('c-transfer', text.Hdr_IntroHeadline, text.Txt_Intro)],
  footer: [text.Btn_GetStarted, tell(me2me.noteIntro, { then: start })],
});

export const request = formPage({
  title: text.Hdr_Request,
  entry: call(me2me.checkIntroFlag, {
    DL_ME2ME_REQUEST_PAGE200: enter,
    DL_ME2ME_REQUEST_PAGE100: open('lvq-pg-me2me-request-100'),
    DL_ME2ME_REQUEST_INELIGIBLE: open('lvq-pg-me2me-request-ineligible'),
    error: open('lvq-pg-me2me-request-unavailable'),
  }),
  fields: [
    ...shared.fields,
    field(text.Lbl_Amount, me2me.amountField, tell(me2me.changeAmountInput), { kind: 'amount' }),
    block('v2-label-icon-group', {
      when: me2me.canGiveConsent,
      from: me2me.consentSwitch,
      set: { title: text.Lbl_Permanent, descValue: text.Txt_Permanent, isSwitch: true },
      on: { switchToggle: tagged(me2me.getApproveToggleSitecatalyst, tell(me2me.switchConsent)) },
    }),
  ],
  submit: [text.Btn_Continue, open('lvq-pg-me2me-request-confirm'), { enabled: me2me.isComplete }],
});

/**
 * The summary needs bank, account and amount, so the sheet must not be entered before all three
 * are there. A refusal takes the sheet's place, while an unknown outcome leads to the start.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(me2me.isComplete, start),
  details: me2me.summary,
  confirm: [
    text.Btn_Confirm,
    call(me2me.submit, {
      sent: open('lvq-pg-me2me-request-sent'),
      refused: replace('lvq-pg-me2me-request-failed'),
      unknown: start,
    }),
  ],
});

export const sent = resultPage({
  title: text.Hdr_Sent,
  entry: onlyIf(me2me.isSent, start),
  message: me2me.sentMessage,
  details: me2me.summary,
  done: [text.Btn_Done, leave],
});
