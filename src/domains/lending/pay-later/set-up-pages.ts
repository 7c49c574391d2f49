/*
 * Lays out the pages and sheets for setting up a pay-later card: activating it, connecting the
 * bank account that repays it, and proving that account with a code. The pages hold no state of
 * their own; they read and call one provider, BnplManage, and map the outcome names its methods
 * return to the next page. The usual way runs from setUp through bankAccount, confirmAccount and
 * verify to verified. Entry guards send a customer who arrives without the needed data to the
 * start page, which is also where unknown outcomes end.
 */
import {
  button,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  headline,
  leave,
  note,
  onlyIf,
  open,
  page,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { BRANCH_CODE_MAXLENGTH, VERIFY_CODE_MAXLENGTH } from './bnpl-service';
import * as tags from './tags';
import { accountText, cardText as text } from './texts';

const manage = provider('BnplManage');
/**
 * The common refuge: failed guards, unknown outcomes and most closing buttons lead here, so a
 * change of this page moves them all.
 */
const start = open('lvq-pg-bnpl-card');
/**
 * Guards the pages that make sense only once the provider knows an account; without one, they give
 * way to start.
 */
const midway = onlyIf(manage.hasAccount, start);

/**
 * One page for several states of the card. The when conditions pick what is shown: a new card gets
 * the button to activate, an active one the ways to purchases and replacement, and one still to be
 * verified can go on to the code or to another account. An unknown activation goes to start, like
 * a successful one, and not to the failure sheet.
 */
export const setUp = page({
  title: text.Hdr_PayLater,
  entry: midway,
  onBack: leave,
  blocks: [
    headline('c-shopping', text.Hdr_SetUp, text.Txt_SetUp, { when: manage.isNew }),
    headline('c-shopping', text.Hdr_SetUp, text.Txt_SetUpAccount, { when: manage.isActive }),
    details(manage.setUpRows),
    note(manage.setUpWarnMsg),
    way(text.Lbl_Purchases, open('lvq-pg-bnpl-purchases'), { icon: 'c-shopping', when: manage.isActive }),
    way(text.Lbl_ReplaceCard, open('lvq-pg-bnpl-replace'), { icon: 'c-card', when: manage.isActive }),
  ],
  footer: [
    button(
      text.Btn_Activate,
      call(manage.gotoActiveAndBnplManage, {
        success: start,
        refused: open('lvq-pg-bnpl-activation-failed'),
        unknown: start,
      }),
      { when: manage.isNew },
    ),
    button(text.Btn_Verify, open('lvq-pg-bnpl-verify'), { when: manage.isToBeVerified }),
    button(text.Btn_OtherAccount, open('lvq-pg-bnpl-account'), {
      when: manage.isToBeVerified,
      look: 'secondary',
    }),
    button(text.Btn_Connect, open('lvq-pg-bnpl-account'), { when: manage.lacksAccount }),
  ],
});

export const activationFailed = errorSheet({
  title: text.Hdr_ActivationFailed,
  message: text.Txt_ActivationFailed,
});

/**
 * Nothing is sent from here. The fields report typing and, for the branch code, leaving to the
 * provider, and the button merely opens the confirmation, where the account is really connected.
 */
export const bankAccount = formPage({
  title: text.Hdr_Account,
  tag: tags.modifyAccount,
  entry: midway,
  intro: text.Txt_Account,
  fields: [
    field(text.Lbl_BranchCode, manage.branchField, tell(manage.enterBranchCode), {
      kind: 'numeric-only',
      maxLength: BRANCH_CODE_MAXLENGTH,
      onLeave: tell(manage.leaveBranchCode),
    }),
    field(text.Lbl_AccountNumber, manage.accountField, tell(manage.enterAccountNumber), {
      kind: 'numeric-only',
    }),
  ],
  submit: [text.Btn_Continue, open('lvq-pg-bnpl-account-confirm'), { enabled: manage.canConnect }],
});

/**
 * Entry asks for the same canConnect that enables the form's button, so the sheet can't be reached
 * by address without complete details. The outcomes part ways here: success still needs the code,
 * passVerification skips it, and accepted leads to the pending result. The two failures use
 * replace, so that this sheet does not stay behind them.
 */
export const confirmAccount = confirmSheet({
  title: text.Hdr_ConfirmAccount,
  tag: tags.confirmAccount,
  entry: onlyIf(manage.canConnect, start),
  details: manage.accountRows,
  note: text.Txt_Penny,
  confirm: [
    text.Btn_ConfirmAccount,
    call(manage.connectBankAcc, {
      success: open('lvq-pg-bnpl-verify'),
      passVerification: open('lvq-pg-bnpl-connected'),
      accepted: open('lvq-pg-bnpl-accepted'),
      maximumAttemptsLimitExceeded: replace('lvq-pg-bnpl-account-limit'),
      refused: replace('lvq-pg-bnpl-account-failed'),
      unknown: start,
    }),
  ],
});

export const accountFailed = errorSheet({ title: text.Hdr_AccountFailed, message: text.Txt_AccountFailed });

/**
 * Unlike accountFailed, closing this one leads to start: with the attempts used up, the form is no
 * use to him.
 */
export const tooManyAccounts = errorSheet({
  title: text.Hdr_AccountFailed,
  message: text.Txt_AccountLimit,
  done: [text.Btn_Close, start],
});

/**
 * The provider is asked on entry and has to answer success before the page shows. A wrong code and
 * a check that was refused lead to different sheets, as only the first says anything about the
 * code. The labels of both buttons are also given to the tags, so the analytics name what he saw.
 */
export const verify = formPage({
  title: text.Hdr_Verify,
  tag: tags.verifyCode,
  entry: call(manage.verifyClickFromDB, { success: enter, error: start }),
  // The penny is on its way: the form that has sent it is no place to go back to.
  onBack: start,
  intro: text.Txt_Verify,
  fields: [
    details(manage.verifyAccountRows),
    field(text.Lbl_Reference, manage.referenceField, tell(manage.inputVerifyCode), {
      kind: 'numeric-only',
      maxLength: VERIFY_CODE_MAXLENGTH,
      onLeave: tell(manage.leaveVerifyCode),
    }),
    way(text.Btn_OtherAccount, open('lvq-pg-bnpl-account'), {
      note: text.Txt_CodeNotFound,
      icon: 'c-bank',
      when: manage.hasFailedTooOften,
    }),
  ],
  submit: [
    text.Btn_Confirm,
    tagged(
      tags.verifyButton(text.Btn_Confirm),
      call(manage.verifyCode, {
        success: open('lvq-pg-bnpl-verified'),
        wrong: open('lvq-pg-bnpl-verify-failed'),
        refused: open('lvq-pg-bnpl-verify-unchecked'),
        unknown: start,
      }),
    ),
    { enabled: manage.hasVerifyCode },
  ],
  cancel: [text.Btn_Later, tagged(tags.verifyButton(text.Btn_Later), open('lvq-pg-bnpl-verify-later'))],
});

/**
 * Here confirming means putting the code off and going to start, while cancelling only closes the
 * sheet and leaves him at the code.
 */
export const verifyLater = confirmSheet({
  title: text.Hdr_Later,
  entry: midway,
  intro: text.Txt_Later,
  confirm: [text.Btn_Later, tagged(tags.laterButton(text.Btn_Later), start)],
  cancel: [text.Btn_VerifyNow, tagged(tags.laterButton(text.Btn_VerifyNow), close())],
});

export const verifyFailed = errorSheet({
  title: accountText.Lbl_Verify_Failed_Desc1,
  message: accountText.Lbl_Verify_Failed_Desc2,
});

export const notVerified = errorSheet({
  title: text.Hdr_NotVerified,
  message: text.Txt_NotVerified,
  also: [text.Btn_OtherAccount, open('lvq-pg-bnpl-account')],
});

/**
 * Shared by the two ways an account gets connected, with a code or without, which differ in their
 * tag alone. The const assertion keeps done a pair of label and action instead of a loose array.
 * clickSuccessDone runs before start opens.
 */
const ready = {
  title: text.Hdr_Connected,
  entry: onlyIf(manage.isConnected, start),
  message: text.Txt_Connected,
  details: manage.connectedRows,
  done: [text.Btn_Done, tell(manage.clickSuccessDone, { then: start })],
} as const;

export const verified = resultPage({ ...ready, tag: tags.codeVerified });

/** The bank has said yes, and nothing of a code. */
export const accepted = resultPage({
  kind: 'pending',
  title: text.Hdr_Accepted,
  entry: midway,
  message: text.Txt_Accepted,
  details: manage.formerAccountRows,
  done: [text.Btn_Done, start],
});

/** An account with this bank needs no code. */
export const connected = resultPage({ ...ready, tag: tags.accountConnected });
