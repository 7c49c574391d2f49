import { questionsButton } from '#domains/access/shared/proof-fields';
import { biometricsText, termsText } from '#domains/access/sign-on/public';
import {
  asSheet,
  button,
  call,
  chips,
  close,
  confirmSheet,
  enter,
  errorSheet,
  faqPage,
  field,
  formPage,
  header,
  heading,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  richText,
  sheet,
  stay,
  tell,
  toDesktop,
  toLegacy,
  toScreen,
  way,
} from '#lumora/builders';
import { codeText, links, questionsText, security, text } from './texts';

const login = provider('Login');
const code = provider('Mfa');
const start = open('lvq-pg-signon-login');
const noVideo = open('lvq-pg-signon-no-video');

/** Where the bank's answer to any step of the sign-on leads. */
const onwards = {
  code: open('lvq-pg-otp-entry'),
  terms: open('lvq-pg-signon-terms'),
  elsewhere: open('lvq-pg-signon-elsewhere'),
  refused: stay,
};

const byBody = call(login.signOnByBody, onwards);

export const signOn = formPage({
  title: text.Hdr_SignOn,
  tmxProfileEnabled: true,
  action: questionsButton,
  entry: call(login.begin, { entered: enter, signedOn: toScreen('DASHBOARD') }),
  onShown: tell(login.forgetPassword),
  fields: [
    richText(login.maintenanceNews),
    heading(login.noticeHeader),
    paragraph(login.noticeMessage),
    field(text.Lbl_UserId, login.userIdField, tell(login.validateUserID), {
      onLeave: tell(login.validateFocusOutUserID),
    }),
    field(text.Lbl_Password, login.passwordField, tell(login.pwdEncrypted), {
      onLeave: tell(login.focusOutPwdEncrypted),
    }),
    button(text.Lnk_NewPassword, open('lvq-pg-resetpwd-card'), { look: 'link', when: login.hasRunOut }),
  ],
  blocks: [
    button(biometricsText.Lbl_FaceID, byBody, { look: 'secondary', when: login.knowsFace }),
    button(biometricsText.Lbl_TouchID, byBody, { look: 'secondary', when: login.knowsFinger }),
    way(links.Lbl_Forgotten, open('lvq-pg-resetpwd-card'), { icon: 'c-key' }),
    way(links.Lbl_Register, open('lvq-pg-register-card'), { icon: 'c-profile' }),
    way(links.Lbl_ActivateCard, call(login.activateCard, { here: toLegacy('CRDA') }), { icon: 'c-card' }),
    way(links.Lbl_OnlineServices, toDesktop(links.Online_services), { icon: 'c-globe' }),
    way(links.Lbl_QuenloApp, toDesktop(links.Quenlo_app), { icon: 'c-mobile' }),
    way(
      links.Lbl_Video,
      call(login.preloginTalvaneClick, { SUCCESS: stay, ERROR: noVideo, error: noVideo }),
      {
        icon: 'c-chat',
      },
    ),
    way(security.Txt_Security_Note, open('lvq-pg-signon-security'), { icon: 'c-shield' }),
  ],
  submit: [text.Btn_SignOn, call(login.enterLogin, onwards), { enabled: login.canSignOn }],
});

export const elsewhere = confirmSheet({
  title: text.Hdr_Elsewhere,
  entry: onlyIf(login.isElsewhere, start),
  intro: login.elsewhereQuestion,
  confirm: [text.Btn_ContinueHere, close(1, call(login.continueHere, onwards))],
});

export const terms = reviewPage({
  title: termsText.Hdr_Terms,
  entry: onlyIf(login.hasTerms, start),
  intro: termsText.Txt_Terms,
  details: login.termsChanges,
  confirm: [termsText.Btn_Accept, call(login.agree, { ...onwards, refused: start })],
  cancel: [text.Btn_Disagree, call(login.disagreeTC, { disagree: open('lvq-pg-signon-disagree') })],
});

const readAgain = call(login.disagreeContinue, { agree: close() });

export const disagree = confirmSheet({
  title: text.Hdr_Disagree,
  // Every way back to the terms has to tell the bank: it takes no yes from who has just said no.
  header: { showBackArrow: true },
  entry: onlyIf(login.hasTerms, start),
  intro: text.Txt_Disagree,
  confirm: [text.Btn_ReadAgain, readAgain],
  cancel: [text.Btn_SignOff, tell(login.signOff)],
  onBack: readAgain,
});

export const securityNote = sheet({
  title: security.Txt_Security_Note,
  blocks: [
    richText(security.Txt_Security_Subheader),
    way(security.Txt_Security_Link_Text, tell(login.openSecurityLink)),
  ],
});

export const noVideoCall = errorSheet({ title: links.Hdr_NoVideo, message: links.Txt_NoVideo });

export const blocked = resultPage({
  kind: 'failure',
  title: text.Hdr_Blocked,
  message: text.Txt_Blocked,
  done: [text.Btn_Done, start],
});

export const codeEntry = formPage({
  titleFrom: code.getMfaHeaderText,
  tmxProfileEnabled: true,
  action: questionsButton,
  entry: call(code.begin, { wanted: enter, notWanted: start }),
  intro: code.introduction,
  fields: [
    chips(codeText.Lbl_Means, code.choices, tell(code.choose), { when: code.hasChoice }),
    field(codeText.Lbl_Code, code.codeField, tell(code.enterCode), {
      kind: 'numeric-only',
      onLeave: tell(code.validateFocusOutOTP),
    }),
    button(codeText.Btn_Resend, tell(code.resend), { look: 'link', when: code.isByMessage }),
  ],
  submit: [
    codeText.Btn_Continue,
    call(code.submit, {
      NewPassword: open('lvq-pg-resetpwd-password'),
      NewPin: open('lvq-pg-register-pin'),
      UserIdPassword: open('lvq-pg-register-credentials'),
      terms: open('lvq-pg-signon-terms'),
    }),
    { enabled: code.canSubmit },
  ],
});

export const questions = asSheet(
  faqPage({
    header: header(questionsText.Hdr_Questions, 'close'),
    questions: [
      { question: questionsText.Txt_Question_Code, answer: questionsText.Txt_Answer_Code },
      { question: questionsText.Txt_Question_NoCode, answer: questionsText.Txt_Answer_NoCode },
      { question: questionsText.Txt_Question_Card, answer: questionsText.Txt_Answer_Card },
    ],
  }),
);
