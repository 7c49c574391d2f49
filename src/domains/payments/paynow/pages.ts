/*
 * Declares the pages for linking, changing and unlinking a number, and the ways between them. The
 * start page loads the bank's list, and the answer picks the page that shows. A number is then
 * chosen to be linked, changed or unlinked, and the bank's answer leads to a result, to the error
 * sheet or back to the start. Both providers work on the same road, so one form can mix their
 * fields. Pages that need a list, a chosen number or a finished change ask for it on entry and
 * lead to the start without it.
 */
import {
  asSheet,
  block,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  leave,
  menuPage,
  namedBy,
  onlyIf,
  open,
  type PageId,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { errorText, firstText, linkText, spokenText, text } from './texts';

const manage = provider('ManagePayNow');
const registration = provider('PayNowRegistration');
const start = open('lvq-pg-paynow-numbers');
const begun = onlyIf(manage.isBegun, start);
const aboutOne = onlyIf(manage.hasProxy, start);

/**
 * The keys under entry are the very strings that landingScreenData returns, so a new outcome there
 * needs its way here.
 */
export const numbers = menuPage({
  title: firstText.Hdr_PayNow,
  entry: call(manage.landingScreenData, {
    LANDING: enter,
    FIRST_TIME: open('lvq-pg-paynow-intro'),
    NO_ACCOUNT: open('lvq-pg-paynow-no-account'),
    ERROR: open('lvq-pg-paynow-unavailable'),
  }),
  intro: text.Txt_Linked,
  rows: [ways(manage.proxyList, tell(manage.choose, { then: open('lvq-pg-paynow-number') }))],
  footer: [text.Btn_LinkAnother, open('lvq-pg-paynow-unlinked-numbers'), { when: manage.hasUnlinked }],
  onBack: leave,
});

export const intro = menuPage({
  title: firstText.Hdr_PayNow,
  entry: begun,
  rows: [
    headline(
      'c-mobile',
      namedBy('managePayNowRule.firstTimeUserPage.title', firstText.Hdr_Intro),
      namedBy('managePayNowRule.firstTimeUserPage.desc', firstText.Txt_Intro),
    ),
  ],
  footer: [
    namedBy('managePayNowRule.firstTimeUserPage.btnText', firstText.Btn_GetStarted),
    open('lvq-pg-paynow-unlinked-numbers'),
  ],
  onBack: leave,
});

export const noAccount = unavailablePage({
  title: firstText.Hdr_NoAccount,
  message: firstText.Txt_NoAccount,
});

export const unavailable = unavailablePage({ title: firstText.Hdr_Unavailable, start });

/**
 * choose has to run before the form opens, since the form is entered only with a number in the
 * road.
 */
export const unlinkedNumbers = pickerSheet({
  title: text.Hdr_Numbers,
  entry: begun,
  options: manage.unlinkedProxies,
  onPick: tell(manage.choose, { then: open('lvq-pg-paynow-link') }),
});

const wayBack = wayOut(namedBy('payNowRule.a11yAttributes.back', spokenText.Lbl_Back));
const wayShut = wayOut(namedBy('payNowRule.a11yAttributes.close', spokenText.Lbl_Close));

/** Words of the question whether to unlink a number: the registration's rules know them, too. */
const unlinkWord = (managed: string, registered: string, usual: string) =>
  namedBy(
    `payNowRule.deRegisterPageConfig.deRegisterPopUpConfig.${registered}`,
    namedBy(`managePayNowRule.unLinkPage.popupConfig.${managed}`, usual),
    linkText,
  );

/** What any change leads to. */
const outcomes = (done: PageId) => ({
  done: open(done),
  refused: replace('lvq-pg-paynow-failed'),
  unknown: start,
});

/**
 * Shared by the forms for linking and for changing. Both open the same sheet, which writes the
 * confirmed account to the road, where this field reads it again.
 */
const account = choice(text.Lbl_Account, manage.accountField, open('lvq-pg-paynow-accounts'));

/**
 * Takes number and account from one provider, nickname and consent from the other. The button
 * follows linkPageButtonState, and the note says what is still missing while it is off. A nickname
 * that does not fit is explained at its field instead.
 */
export const link = formPage({
  title: namedBy('payNowRule.registerPageConfig.title', linkText.Hdr_Link),
  header: wayBack,
  entry: aboutOne,
  fields: [
    details(manage.summary),
    account,
    field(text.Lbl_Nickname, registration.nicknameField, tell(registration.nicknameInput), {
      maxLength: 35,
      when: registration.hasNickname,
    }),
    way(linkText.Lnk_Terms, open('lvq-pg-paynow-terms'), { icon: 'c-document' }),
    consent(registration.terms, tell(registration.agree)),
  ],
  note: registration.whatIsMissing,
  submit: [
    linkText.Btn_Link,
    tagged(registration.linkTag, call(registration.link, outcomes('lvq-pg-paynow-linked'))),
    { enabled: registration.linkPageButtonState },
  ],
  // He may have linked his first number since the page before this one showed.
  onBack: start,
});

/**
 * A tap only ticks an account and leaves the sheet open. The button in the footer confirms the
 * tick before it closes the sheet, so closing it in another way leaves the form's account as it
 * was.
 */
export const accounts = pickerSheet({
  title: text.Hdr_Accounts,
  entry: call(manage.setupSourceList, { SOURCELIST: enter, lost: start }),
  options: manage.linkPageAccountList,
  onPick: tell(manage.srcAccSelection),
  footer: [
    text.Btn_Choose,
    tell(manage.confirmAccSelection, { then: close() }),
    { enabled: manage.hasTicked },
  ],
});

/**
 * Accepting here sets the same hasAgreed that the consent box of the form reads, so the box is
 * ticked when the sheet has closed.
 */
export const terms = asSheet(
  menuPage({
    title: namedBy('payNowRule.registerPageConfig.tncFieldConfig.tncPopUpConfig.header', linkText.Hdr_Terms),
    header: wayShut,
    entry: aboutOne,
    rows: [
      heading(namedBy('managePayNowRule.TermsPage.subHeading', text.Hdr_WhatToKnow)),
      block('v2-label-icon-group', { from: registration.getLinkPagePopupContent }),
    ],
    note: namedBy('managePayNowRule.TermsPage.info', text.Txt_WhatToKnow),
    footer: [
      namedBy('managePayNowRule.TermsPage.btnText', text.Btn_Accept),
      tell(registration.acceptTerms, { then: close() }),
    ],
  }),
);

/**
 * The way to a change shows only where there is another account to change to. beginChange runs
 * before the form opens, so that the form starts from the linked account.
 */
export const number = menuPage({
  title: namedBy('payNowRule.deRegisterPageConfig.title', text.Hdr_Number, linkText),
  header: wayBack,
  entry: aboutOne,
  rows: [
    details(manage.summary),
    way(text.Btn_Change, tell(manage.beginChange, { then: open('lvq-pg-paynow-change') }), {
      icon: 'c-transfer',
      when: manage.hasOtherAccount,
    }),
    way(text.Btn_Unlink, open('lvq-pg-paynow-unlink'), { icon: 'c-close' }),
  ],
});

/**
 * Saving stays off until the confirmed account differs from the linked one.
 */
export const change = formPage({
  title: text.Btn_Change,
  entry: aboutOne,
  intro: text.Txt_Change,
  fields: [heading(manage.displayProxyValue), account],
  submit: [
    text.Btn_Save,
    tagged(manage.changeTag, call(manage.changeAccount, outcomes('lvq-pg-paynow-changed'))),
    { enabled: manage.validAccSelection },
  ],
});

/**
 * For the title, the rule named header is looked up under payNowRule first, then unlinkPopupTxt1
 * under managePayNowRule, and Hdr_Unlink stands where neither names a text. The other words of the
 * sheet work alike.
 */
export const unlink = confirmSheet({
  title: unlinkWord('unlinkPopupTxt1', 'header', text.Hdr_Unlink),
  header: wayShut,
  entry: aboutOne,
  intro: unlinkWord('unlinkPopupTxt2', 'body', text.Txt_Unlink),
  details: manage.summary,
  confirm: [
    unlinkWord('confirmTxt', 'confirmBtnLabel', text.Btn_ConfirmUnlink),
    tagged(manage.unlinkTag, call(manage.unlink, outcomes('lvq-pg-paynow-no-longer-linked'))),
  ],
  cancel: [unlinkWord('cancelTxt', 'cancelBtnLabel', text.Btn_Keep), close()],
});

/**
 * One shape for the three changes that can succeed. settle has updated the number before this
 * opens, so the summary shows the new account, or neither account nor nickname after unlinking.
 * Choosing a number begins the road anew without isDone, which shuts these pages again.
 */
const result = ({ title, message }: Pick<Parameters<typeof resultPage>[0], 'title' | 'message'>) =>
  resultPage({
    title,
    entry: onlyIf(manage.isDone, start),
    message,
    details: manage.summary,
    done: [text.Btn_Done, start],
  });

export const linked = result({ title: linkText.Hdr_Linked, message: linkText.Txt_LinkedNow });
export const changed = result({ title: text.Hdr_Changed, message: text.Txt_Changed });
export const noLongerLinked = result({ title: text.Hdr_Unlinked, message: text.Txt_Unlinked });

/**
 * Only the title is fixed here; settle sends the reason along with its outcome 'refused'.
 */
export const failed = errorSheet({ title: errorText.Hdr_Failed });
