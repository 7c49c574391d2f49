/*
 * Declares the FPS pages as data: builders join texts to the fields, conditions and actions of one
 * provider, which holds what the pages share. From the list the customer goes to link or manage
 * one proxy; each change then ends by the same table in done, a code by e-mail, a mismatch or a
 * failure. Most pages name an entry condition and fall back to the list when it does not hold, for
 * instance when no proxy is chosen.
 */
import {
  asSheet,
  block,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  richText,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { leavingText, linkText, text } from './texts';

/**
 * One handle for the whole file, so a choice made on one page is there on the next.
 */
const fps = provider('FpsRegistration');
/**
 * Opens the list again; also the way out of an unknown outcome, since the list shows how things
 * stand.
 */
const start = open('lvq-pg-fps-proxies');
/**
 * Entry condition of the pages that deal with one proxy: without one they lead back to the list.
 */
const aboutOne = onlyIf(fps.hasProxy, start);

/**
 * The landing options are asked for on entry, and only the LANDING answer shows this page. A
 * chosen row is then sent to link or manage by what the provider answers.
 */
export const proxies = menuPage({
  title: text.Hdr_Fps,
  entry: call(fps.getLandingPageOptions, { LANDING: enter, refused: open('lvq-pg-fps-unavailable') }),
  intro: text.Txt_Intro,
  rows: [
    paragraph(text.Txt_NoProxies, { when: fps.hasNoProxies }),
    ways(
      fps.proxyRows,
      call(fps.choose, { LINK: open('lvq-pg-fps-link'), MANAGE: open('lvq-pg-fps-manage') }),
    ),
  ],
  onBack: leave,
});

/** The bank or the market always says why. */
export const unavailable = resultPage({
  kind: 'failure',
  standsIn: true,
  title: text.Hdr_Unavailable,
  done: [text.Txt_FPS_A11Y_Close_Button, leave],
  also: [text.Btn_Retry, start],
});

/** What any change leads to. */
const ends = {
  done: open('lvq-pg-fps-done'),
  OTP: open('lvq-pg-fps-email'),
  mismatch: replace('lvq-pg-fps-mismatch'),
  refused: replace('lvq-pg-fps-failed'),
  unknown: start,
};

/**
 * Shared by the link and change pages; both open the same account picker.
 */
const account = choice(text.Lbl_LinkTo, fps.accountField, open('lvq-pg-fps-accounts'));
/**
 * The switch is shown only where the provider has a default bank to set, and each toggle is told
 * to it at once.
 */
const defaultSwitch = block('v2-label-icon-group', {
  from: fps.defaultSwitch,
  set: { variation: 'divider', isSwitch: true },
  on: { switchToggle: tell(fps.setDefault) },
  when: fps.hasDefaultBank,
});
const otherBanks = details(fps.otherBanks);

/**
 * Register stays disabled until an account is chosen. Cancel does not leave directly: it tags the
 * press and opens the question about abandoning.
 */
export const link = formPage({
  title: text.Hdr_Link,
  entry: aboutOne,
  fields: [
    details(fps.summary),
    note(linkText.Txt_FPS120_WrongNumber_Content, { when: fps.isMobile }),
    account,
    defaultSwitch,
    otherBanks,
    way(text.Lnk_Terms, open('lvq-pg-fps-terms'), { icon: 'c-document', note: text.Txt_Agree }),
  ],
  submit: [text.Btn_Register, call(fps.register, ends), { enabled: fps.hasAccount }],
  cancel: [text.Btn_Cancel, tagged(fps.setCancelButtonSC, open('lvq-pg-fps-abandon'))],
});

/**
 * Stores the pick before closing, so the page beneath finds the new account when it shows again.
 */
export const accounts = pickerSheet({
  title: text.Lbl_LinkTo,
  entry: aboutOne,
  options: fps.accountOptions,
  noResult: text.Txt_NoChoice,
  onPick: tell(fps.chooseAccount, { then: close() }),
});

/**
 * A page made into a sheet, without an entry condition: the terms can be read with no proxy
 * chosen.
 */
export const terms = asSheet(
  menuPage({
    title: text.Hdr_FPS160_TermsandCondition,
    rows: [richText(text.Txt_FPS160_TermsandConditionMsg_HKIDSupported)],
  }),
);

/**
 * Confirm means giving up and goes to the list; cancel closes the sheet and leaves the link page
 * as it was.
 */
export const abandon = confirmSheet({
  title: leavingText.Lbl_AbandonmentTxt,
  entry: aboutOne,
  intro: leavingText.Txt_AbandonmentTxt,
  confirm: [leavingText.Btn_Confirm, start],
  cancel: [leavingText.Btn_Cancel, close()],
});

/**
 * Reached by the OTP outcome of a change. The second button asks for a new code and does not
 * leave; going back leads to the list. Success joins the ordinary done page.
 */
export const verifyEmail = formPage({
  title: text.Hdr_Verify,
  entry: onlyIf(fps.isWaitingForCode, start),
  intro: fps.whereCodeIs,
  fields: [details(fps.linkToBe), field(text.Lbl_Code, fps.codeField, tell(fps.inputOTPEvent))],
  submit: [
    text.Btn_Verify,
    call(fps.verifyEmail, { done: ends.done, unknown: start }),
    { enabled: fps.hasCode },
  ],
  cancel: [text.Btn_NewCode, tell(fps.sendEmailCode)],
  onBack: start,
});

/**
 * Reactivate shows for a deactivated proxy and change for an active one; removing the link has no
 * such condition. Change calls beginChange before its page opens, so the form has its starting
 * values.
 */
export const manage = menuPage({
  title: text.Hdr_Manage,
  entry: aboutOne,
  rows: [
    details(fps.summary),
    note(text.Txt_Reactivate, { when: fps.isDeactivated }),
    otherBanks,
    way(
      text.Btn_FPS_DeLinkFPSIdentifier_140_Reactivate,
      tagged(fps.setReactivateButtonSC, open('lvq-pg-fps-reactivate')),
      {
        icon: 'c-refresh',
        when: fps.isDeactivated,
      },
    ),
    way(text.Btn_Change, tell(fps.beginChange, { then: open('lvq-pg-fps-change') }), {
      icon: 'c-transfer',
      when: fps.isActive,
    }),
    way(text.Btn_DeLink, open('lvq-pg-fps-delink'), { icon: 'c-close' }),
  ],
});

/**
 * Reuses the account and switch of the link page; Update is enabled only once something differs.
 */
export const change = formPage({
  title: text.Btn_Change,
  entry: aboutOne,
  fields: [details(fps.summary), account, defaultSwitch],
  submit: [text.Btn_Update, call(fps.update, ends), { enabled: fps.hasChange }],
});

export const reactivate = confirmSheet({
  title: text.Hdr_Reactivate,
  entry: aboutOne,
  intro: text.Txt_AskReactivate,
  details: fps.summary,
  confirm: [text.Btn_ConfirmReactivate, call(fps.reActivateFPSID, ends)],
});

/**
 * Both buttons stay within the provider's knowledge: the warning comes from it, and keeping the
 * link is tagged before the sheet closes.
 */
export const delink = confirmSheet({
  title: text.Hdr_DeLink,
  entry: aboutOne,
  intro: fps.delinkWarning,
  details: fps.summary,
  confirm: [text.Btn_ConfirmDeLink, call(fps.delink, ends)],
  cancel: [text.Btn_Keep, tagged(fps.setCancelButtonSC, close())],
});

/**
 * Going on sends the change again and uses the same table of ends, so the second try can also be
 * refused.
 */
export const mismatch = confirmSheet({
  title: text.Hdr_Mismatch,
  entry: onlyIf(fps.isMismatched, start),
  intro: text.Err_ADRS009,
  blocks: [paragraph(text.Txt_Mismatch)],
  confirm: [text.Btn_Mismatch, call(fps.goOn, ends)],
});

/**
 * The provider decides whether closing returns to the page beneath or to the list.
 */
export const failed = errorSheet({
  title: fps.failedTitle,
  done: [
    text.FPS_Error_Ok,
    call(fps.closeErrorDrawer, { CloseErrorPopup: close(), goToFPSLandingPage: start }),
  ],
});

/**
 * Opens only after a finished change; a direct visit leads to the list.
 */
export const done = resultPage({
  title: text.Hdr_AllDone,
  entry: onlyIf(fps.isDone, start),
  message: fps.doneMessage,
  details: fps.summary,
  done: [text.Lbl_FPS_DeLinkOrUpdateConfirmation_700_Done, start],
});
