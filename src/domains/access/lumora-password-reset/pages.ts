import { passwordFields, proofFields, questionsButton } from '#domains/access/shared/proof-fields';
import { proofText } from '#domains/access/shared/texts';
import {
  button,
  call,
  enter,
  errorSheet,
  formPage,
  onlyIf,
  open,
  provider,
  resultPage,
  tell,
  toScreen,
  wayOut,
} from '#lumora/builders';
import { successText, text } from './texts';

const reset = provider('ResetPwd');
const start = open('lvq-pg-resetpwd-card');
const failed = open('lvq-pg-resetpwd-failed');

const head = {
  title: text.Txt_Title,
  header: { showBackArrow: false, ...wayOut(text.Lbl_A11Y_Close_Button) },
} as const;

export const card = formPage({
  ...head,
  secured: true,
  tmxProfileEnabled: true,
  action: questionsButton,
  entry: call(reset.begin, { begun: enter, signedOn: toScreen('DASHBOARD') }),
  intro: text.Txt_Intro,
  fields: proofFields(reset, { longestPin: 6 }),
  submit: [
    text.Btn_CardDetails_Continue,
    call(reset.proveCard, {
      code: open('lvq-pg-otp-entry'),
      refused: failed,
      lapsed: open('lvq-pg-resetpwd-lapsed'),
    }),
    { enabled: reset.hasProof },
  ],
  cancel: [text.Btn_CardDetails_Cancel, tell(reset.goToSignOn)],
});

export const newPassword = formPage({
  ...head,
  secured: true,
  tmxProfileEnabled: true,
  entry: onlyIf(reset.isProved, start),
  fields: passwordFields(reset),
  submit: [
    text.Btn_CardDetails_Next,
    call(reset.setPassword, {
      set: open('lvq-pg-resetpwd-done'),
      refused: failed,
      lapsed: open('lvq-pg-resetpwd-lapsed'),
    }),
    { enabled: reset.hasPassword },
  ],
  onBack: start,
});

export const done = resultPage({
  title: successText.Txt_Effective_Title,
  iconLabel: successText.Lbl_A11Y_Success_Tick,
  entry: onlyIf(reset.isSet, start),
  message: successText.Txt_Effective,
  blocks: [
    button(
      successText.Btn_Login,
      call(reset.loginNowClicked, {
        terms: open('lvq-pg-signon-terms'),
        refused: failed,
      }),
    ),
  ],
  done: [successText.Btn_Done, tell(reset.goToSignOn), { look: 'secondary' }],
});

export const failure = errorSheet({ title: text.Hdr_Failed });

export const lapsed = errorSheet({ title: text.Hdr_Failed, done: [proofText.Btn_StartAgain, start] });
