/*
 * Lays out the pages of the flow and ties each outcome that the provider returns to the page that
 * follows. Landing reads the registration; from there the customer registers, verifies his address
 * or manages his accounts, and a change goes through selection, perhaps the choice of a default,
 * and a confirmation to a result. Entry guards send him back to landing when the state that a page
 * needs isn't there.
 */
import {
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  into,
  leave,
  menuPage,
  namedBy,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { doneText, manageText, text } from './texts';

const npss = provider('ManageNpss');
const start = open('lvq-pg-npss-landing');
/**
 * Landing is where the registration gets read, so a page opened without it goes there first.
 */
const begun = onlyIf(npss.isBegun, start);
const changing = onlyIf(npss.isChanging, start);
/**
 * Sends the code before the page that asks for it opens. Both the landing button and a confirmed
 * change that leaves the registration pending use it.
 */
const verify = tell(npss.sendEmailOTP, { then: open('lvq-pg-npss-email') });

/**
 * After an unknown outcome nobody can tell whether the change was made, so the customer goes to
 * landing, which asks the bank again.
 */
const ends = {
  CONFIRM_PAGE: open('lvq-pg-npss-changed'),
  refused: replace('lvq-pg-npss-failed'),
  unknown: start,
};

const accountsOrNone = {
  ACCOUNTS: open('lvq-pg-npss-accounts'),
  NO_ACCOUNT: open('lvq-pg-npss-no-account'),
};

/** One page for all states of the registration, so that none of them is left behind the customer when it changes. */
export const landing = page({
  title: text.Hdr_Npss,
  entry: call(npss.getRegistration, { LANDING: enter, ERROR: open('lvq-pg-npss-unavailable') }),
  blocks: [
    headline('c-mobile', text.Hdr_Intro, text.Txt_Intro, { when: npss.isNew }),
    paragraph(text.Txt_Pending, { when: npss.isPending }),
    paragraph(text.Txt_Registered, { when: npss.getsMoney }),
    paragraph(text.Txt_AllSuspended, { when: npss.isAsleep }),
    paragraph(text.Txt_NotListed, { when: npss.areUntold }),
    details(npss.proxyDetails),
    details(npss.getLinkedAccountDetails),
  ],
  footer: [
    button(text.Btn_Register, tagged(npss.getLandingPageBtnClickCTA, call(npss.register, accountsOrNone)), {
      when: npss.isNew,
    }),
    button(text.Btn_Verify, tagged(npss.getLandingPageBtnClickCTA, verify), { when: npss.isPending }),
    button(manageText.Hdr_DEREGISTER, open('lvq-pg-npss-deregister'), {
      look: 'secondary',
      when: npss.isPending,
    }),
    button(text.Btn_Manage, tagged(npss.getLandingPageBtnClickCTA, open('lvq-pg-npss-manage')), {
      when: npss.isRegistered,
    }),
  ],
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The keys match what "manage" returns. BLOCK, UNBLOCK and REMOVE come back as ACCOUNTS, and ADD
 * gives either ACCOUNTS or NO_ACCOUNT.
 */
export const manageDetails = menuPage({
  title: text.Btn_Manage,
  entry: begun,
  rows: [
    ways(
      npss.getManageNPSSDetailsList,
      tagged(
        npss.getManageDetailsBtnClickCTA,
        call(npss.manage, {
          ...accountsOrNone,
          DEFAULT: open('lvq-pg-npss-default'),
          DEREGISTER: open('lvq-pg-npss-deregister'),
        }),
      ),
    ),
  ],
});

/**
 * Serves every change in which accounts are ticked; title, intro and tag follow the change in the
 * state. With nothing to tick the picker is left out, the intro says why, and Continue stays
 * disabled because nothing is selected.
 */
export const accounts = formPage({
  titleFrom: npss.accountPageTitle,
  entry: changing,
  tag: npss.getSOFScreenSC,
  intro: npss.getAccountPageDisclaimer,
  fields: [
    block('v2-option-picker', {
      when: npss.hasAccounts,
      from: into('options', npss.accountOptions),
      on: { itemClicked: tell(npss.selectAccount) },
    }),
  ],
  submit: [
    text.Btn_Continue,
    call(npss.confirmSelection, {
      REVIEW: open('lvq-pg-npss-confirm'),
      DEFAULT: open('lvq-pg-npss-default'),
    }),
    { enabled: npss.hasSelection },
  ],
  cancel: [text.Btn_Cancel, tagged(npss.getSOFCancelBtnClickCTA, start)],
});

export const noAccount = unavailablePage({
  title: text.Hdr_NoAccount,
  message: text.Txt_NoAccount,
  leave: start,
});

/**
 * Reached from the menu to change the default, or from the accounts page when the change leaves
 * several active accounts and none of them is the default. Continue opens the confirmation
 * directly, as the switches have already stored the choice.
 */
export const defaultAccount = formPage({
  title: manageText.Hdr_DEFAULT,
  entry: changing,
  tag: npss.getDefaultScreenSC,
  intro: npss.getDefAccountPageDisclaimer,
  fields: [
    block('v2-label-icon-group', {
      from: npss.getDefaultAccountData,
      set: { variation: 'divider', isSwitch: true },
      on: { switchToggle: tell(npss.defaultSourceAccSelectionEvent, { kv: true }) },
    }),
  ],
  submit: [text.Btn_Continue, open('lvq-pg-npss-confirm'), { enabled: npss.isDefaultAccSelected }],
  cancel: [text.Btn_Cancel, tagged(npss.getDefaultCancelBtnClickCTA, start)],
});

/**
 * The guard is stricter than that of the pages before: it wants a default account too, unless no
 * account stays active.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(npss.hasDefault, start),
  details: npss.summary,
  confirm: [text.Btn_Confirm, call(npss.confirm, { ...ends, VERIFY: verify, LANDING: start })],
});

/**
 * Shares the ends of the other confirmation but has its own result page. It needs only a
 * registration and no change, so a pending customer can come here straight from landing.
 */
export const deregister = confirmSheet({
  title: text.Hdr_AskDeregister,
  entry: begun,
  intro: text.Txt_AskDeregister,
  details: npss.proxyDetails,
  confirm: [
    text.Btn_Deregister,
    call(npss.deRegisterConfirmCall, { ...ends, CONFIRM_PAGE: open('lvq-pg-npss-deregistered') }),
  ],
  cancel: [text.Btn_Keep, close()],
});

/**
 * Open only while the registration is pending. Cancel doesn't leave the page here but sends
 * another code; going back leads to landing.
 */
export const verifyEmail = formPage({
  title: text.Hdr_Verify,
  entry: onlyIf(npss.isPending, start),
  intro: npss.whereCodeIs,
  fields: [field(text.Lbl_Code, npss.codeField, tell(npss.inputOTPEvent))],
  submit: [
    text.Btn_VerifyCode,
    call(npss.verifyEmail, { CONFIRM_PAGE: ends.CONFIRM_PAGE, unknown: start }),
    { enabled: npss.hasCode },
  ],
  cancel: [text.Btn_NewCode, tell(npss.sendEmailOTP)],
  onBack: start,
});

/**
 * Shown after a confirmed change and after a verified address alike; the latter leaves no change
 * in the state, and the message is then that of a registration.
 */
export const changed = resultPage({
  title: text.Hdr_Changed,
  entry: onlyIf(npss.isDone, start),
  message: npss.doneMessage,
  blocks: [
    heading(namedBy('manageNPSSRule.confirmPage.accordion.title', doneText.Hdr_Accounts), {
      when: npss.showsAccounts,
    }),
    details(npss.getLinkedAccountDetails, { when: npss.showsAccounts }),
  ],
  done: [text.Btn_Done, start],
});

export const deregistered = resultPage({
  title: text.Hdr_Deregistered,
  entry: onlyIf(npss.isDone, start),
  message: text.Txt_Deregistered,
  done: [text.Btn_Done, leave],
});

export const failed = errorSheet({ title: text.Hdr_Failed });
