import {
  block,
  call,
  choice,
  close,
  confirmSheet,
  enter,
  errorSheet,
  field,
  formPage,
  headline,
  menuPage,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  toNative,
} from '#lumora/builders';
import { requestText as text } from './texts';

const me2me = provider('Me2me');
const start = open('lvq-pg-me2me-request-200');
const midway = onlyIf(me2me.isBegun, start);
const toPayments = toNative('Payment', { pntDeeplinkCompleted: 'Payment' });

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
    choice(text.Lbl_Bank, me2me.bankField, open('lvq-pg-me2me-request-banks')),
    choice(text.Lbl_Account, me2me.accountField, open('lvq-pg-me2me-request-accounts')),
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

export const ineligible = resultPage({
  kind: 'failure',
  title: text.Hdr_Ineligible,
  message: text.Txt_Ineligible,
  done: [text.Btn_Close, toPayments],
});

export const unavailable = resultPage({
  kind: 'failure',
  title: text.Hdr_Unavailable,
  message: text.Txt_Unavailable,
  done: [text.Btn_Close, toPayments],
  also: [text.Btn_TryAgain, start],
});

export const banks = pickerSheet({
  title: text.Hdr_Banks,
  entry: midway,
  options: me2me.bankOptions,
  onPick: tell(me2me.chooseBank, { then: close() }),
  search: {},
});

export const accounts = pickerSheet({
  title: text.Hdr_Accounts,
  entry: midway,
  options: me2me.accountOptions,
  onPick: tell(me2me.chooseAccount, { then: close() }),
});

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
  done: [text.Btn_Done, tell(me2me.finish)],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });
