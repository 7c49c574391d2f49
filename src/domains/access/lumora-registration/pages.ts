import { passwordFields, proofFields, questionsButton } from '#domains/access/shared/proof-fields';
import { proofText } from '#domains/access/shared/texts';
import {
  block,
  button,
  call,
  enter,
  errorSheet,
  field,
  formPage,
  note,
  onlyIf,
  open,
  provider,
  resultPage,
  tell,
  toScreen,
  way,
} from '#lumora/builders';
import { activationText, pinText, summaryText, text, userIdText } from './texts';

const registration = provider('Registration');
const start = open('lvq-pg-register-card');
const failed = open('lvq-pg-register-failed');
const tooLate = open('lvq-pg-register-lapsed');
const credentialsPage = open('lvq-pg-register-credentials');
const midway = onlyIf(registration.isProved, start);

const statements = block('v2-label-icon-group', {
  from: registration.statementSwitch,
  when: registration.canHaveStatements,
  set: {
    isSwitch: true,
    title: userIdText.Txt_Enrollement_Title,
    descValue: userIdText.Txt_Enrollement_SubTitle,
  },
  on: { switchToggle: tell(registration.switchStatements) },
});

export const card = formPage({
  title: text.Txt_Title,
  secured: true,
  tmxProfileEnabled: true,
  action: questionsButton,
  entry: call(registration.begin, { begun: enter, signedOn: toScreen('DASHBOARD') }),
  intro: text.Txt_CardDetails_Title,
  fields: proofFields(registration, { pinTitle: text.Txt_CardDetails_PIN_Title }),
  blocks: [
    block('v2-label-icon-group', {
      from: registration.termsBox,
      set: { isCheckbox: true, title: text.Lbl_Terms },
      on: { checkboxChanged: tell(registration.checkedStatus) },
    }),
    way(text.Lnk_Terms, tell(registration.openTerms)),
  ],
  submit: [
    text.Btn_Continue,
    call(registration.proveCard, {
      code: open('lvq-pg-otp-entry'),
      refused: failed,
      lapsed: tooLate,
    }),
    { enabled: registration.canContinue },
  ],
});

export const newPin = formPage({
  title: pinText.Hdr_Pin,
  secured: true,
  tmxProfileEnabled: true,
  entry: midway,
  intro: pinText.Txt_Pin,
  fields: [
    field(pinText.Lbl_Pin, registration.newPinField, tell(registration.setNewPIN), {
      maxLength: 6,
      onLeave: tell(registration.leaveNewPin),
    }),
    field(pinText.Lbl_Repeat, registration.confirmPinField, tell(registration.setConfirmPIN), {
      maxLength: 6,
      onLeave: tell(registration.leaveConfirmPin),
    }),
  ],
  submit: [
    text.Btn_Continue,
    call(registration.submitPin, {
      activated: credentialsPage,
      notActivated: open('lvq-pg-register-not-activated'),
      refused: failed,
      lapsed: tooLate,
      unknown: start,
    }),
    { enabled: registration.hasPin },
  ],
  onBack: start,
});

export const notActivated = resultPage({
  kind: 'pending',
  title: activationText.Hdr_NotActivated,
  entry: midway,
  message: activationText.Txt_Cardnotactivated_Failed_subHeader,
  blocks: [statements],
  done: [
    activationText.Btn_GoOn,
    call(registration.goOnWithoutCard, { goOn: credentialsPage, refused: failed, lapsed: tooLate }),
  ],
});

export const credentials = formPage({
  title: userIdText.Hdr_UserId,
  secured: true,
  tmxProfileEnabled: true,
  entry: midway,
  fields: [
    field(userIdText.Lbl_UserId, registration.userIdField, tell(registration.enterUserId), {
      onLeave: tell(registration.getUserIdavailability),
    }),
    ...passwordFields(registration),
  ],
  blocks: [statements, note(userIdText.Txt_Enrollement_Ack, { when: registration.canHaveStatements })],
  submit: [
    userIdText.Btn_Register,
    call(registration.register, {
      registered: open('lvq-pg-register-done'),
      refused: failed,
      lapsed: tooLate,
    }),
    { enabled: registration.hasCredentials },
  ],
  onBack: start,
});

export const done = resultPage({
  title: summaryText.Hdr_Registered,
  iconLabel: summaryText.Lbl_A11Y_Success_Tick,
  entry: onlyIf(registration.isRegistered, start),
  message: registration.getLoginHeader,
  details: registration.formatRegistrationSummaryList,
  blocks: [button(summaryText.Btn_Login, call(registration.submitLoginViaRegistration, { refused: failed }))],
  done: [summaryText.Btn_Done, tell(registration.goToSignOn), { look: 'secondary' }],
});

export const failure = errorSheet({ title: text.Hdr_Failed });

export const lapsed = errorSheet({ title: text.Hdr_Failed, done: [proofText.Btn_StartAgain, start] });
