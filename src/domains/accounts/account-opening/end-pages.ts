/*
 * Describes the end of the application: the terms, the user name with its password or the way
 * without them, and the result. The definitions hold no state of their own. They bind fields,
 * buttons and entry conditions to the ChatAccountOpening provider, and a call maps the answer that
 * the provider gives to the page that comes next.
 */
import {
  button,
  call,
  confirmSheet,
  consent,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  leave,
  note,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  reviewPage,
  tell,
  toLink,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { standings } from './standings';
import { questionsText, resultText, termsText, userNameText } from './texts';

const opening = provider('ChatAccountOpening');
const beginning = open('lvq-pg-opening-start');
const notSaved = open('lvq-pg-opening-not-saved');
const help = { icon: 'c-question', label: questionsText.Lbl_Help, onTap: open('lvq-pg-opening-help') };

/**
 * Agreeing leads on by allDone only when no papers are lacking. Otherwise the provider opens the
 * pages for them itself and answers undefined, for which no way stands here.
 */
export const terms = reviewPage({
  title: termsText.Hdr_Terms,
  tag: opening.getTradelinkSiteCatalyst,
  secured: true,
  entry: onlyIf(opening.hasAnswered, beginning),
  intro: termsText.Txt_Terms,
  details: opening.summary,
  blocks: [
    heading(termsText.Lbl_Answers),
    ways(opening.answeredPages, tell(opening.revisit, { then: standings.asks })),
    heading(termsText.Lbl_Documents),
    ways(opening.getTermsandConditions, tell(opening.openTerm)),
    note(opening.getTradelinkResiAddressTxt),
    consent(opening.termsBox, tell(opening.tickTerms)),
  ],
  confirm: [
    termsText.Btn_Agree,
    call(opening.agree, { allDone: standings.registers, refused: notSaved }),
    { enabled: opening.canAgree },
  ],
});

/**
 * Sending with a user name and sending without one share these ways, so both end alike.
 */
const ends = {
  opened: standings.opened,
  sent: standings.sent,
  unknown: open('lvq-pg-opening-doubt'),
};

/**
 * The form opens step by step. The password fields show only while the name is known to be free,
 * and typing another name hides them and brings the check button back. On entry, whoever hasn't
 * agreed to the terms goes back to the start, and whoever lacks papers goes to the pages for them.
 */
export const userName = formPage({
  title: userNameText.Hdr_UserName,
  secured: true,
  tmxProfileEnabled: true,
  tag: opening.getUserNameRegSiteCatalyst,
  entry: call(opening.prepareRegistration, {
    ready: enter,
    early: beginning,
    lacksPapers: toLink('LUMORA_IDENTITYDOCUMENTS', opening.handOver),
    error: open('lvq-pg-opening-no-username'),
  }),
  action: help,
  onBack: open('lvq-pg-opening-leave'),
  intro: userNameText.Txt_UserName,
  fields: [
    field(userNameText.Txt_acq_usernamereg_username, opening.userNameField, tell(opening.userNameValid), {
      maxLength: 20,
      onLeave: tell(opening.leaveUserName),
    }),
    button(
      userNameText.Lbl_acq_usernamereg_uservalidation,
      call(opening.checkUserName, { refused: notSaved }),
      {
        look: 'secondary',
        when: opening.isUnchecked,
        enabled: opening.canCheck,
      },
    ),
    field(userNameText.Txt_acq_usernamereg_password, opening.passwordField, tell(opening.enterPassword), {
      maxLength: 20,
      when: opening.isFree,
      onLeave: tell(opening.leavePassword),
    }),
    field(
      userNameText.Txt_acq_usernamereg_retypepassword,
      opening.retypeField,
      tell(opening.retypePassword),
      { maxLength: 20, when: opening.isFree, onLeave: tell(opening.passwordFocusout) },
    ),
  ],
  submit: [
    userNameText.Btn_Register,
    call(opening.createUserRegistrationRequestpayload, { ...ends, refused: open('lvq-pg-opening-not-sent') }),
    { enabled: opening.canRegister },
  ],
  cancel: [userNameText.Btn_Without, open('lvq-pg-opening-without')],
});

export const noUserName = unavailablePage({
  title: questionsText.Hdr_NotSaved,
  start: standings.registers,
});

/**
 * Sends without credentials, so the registration step is passed over even if a free name and a
 * password stand in the form.
 */
export const withoutUserName = confirmSheet({
  title: userNameText.Hdr_Without,
  entry: onlyIf(opening.hasAnswered, beginning),
  intro: userNameText.Txt_Without,
  confirm: [
    userNameText.Btn_Send,
    call(opening.cancelUserNameAvail, { ...ends, refused: replace('lvq-pg-opening-not-sent') }),
  ],
});

export const notSent = errorSheet({ title: userNameText.Hdr_NotSent });

/**
 * The button asks the bank how far the application is and doesn't send it again, since the first
 * sending may have arrived.
 */
export const doubt = resultPage({
  kind: 'pending',
  title: userNameText.Hdr_Doubt,
  entry: onlyIf(opening.hasAnswered, beginning),
  message: userNameText.Txt_Doubt,
  done: [
    userNameText.Btn_LookAgain,
    call(opening.lookAgain, { ...standings, gone: open('lvq-pg-opening-gone'), refused: notSaved }),
  ],
  also: [questionsText.Btn_Close, leave],
});

/**
 * Shared by both results: their words come from the provider, and only an application marked as
 * submitted gets in.
 */
const result = {
  entry: onlyIf(opening.isSubmitted, beginning),
  message: opening.outcome,
  details: opening.outcomeDetails,
  done: [resultText.Btn_Done, leave],
} as const;

export const accountOpen = resultPage({ ...result, title: resultText.Hdr_Open });
export const sent = resultPage({ ...result, kind: 'pending', title: resultText.Hdr_Sent });
