/*
 * Lays out the e-signature flow as a set of pages around `manage`. Its entry asks the provider how
 * the customer stands, and the answer picks the page. From there each action is a provider method
 * whose named outcome chooses the next page. The pages share the provider's state: most check on
 * entry that the step before them has left its result there, and otherwise lead to the start,
 * where the customer's standing is looked up again.
 */
import {
  call,
  close,
  confirmSheet,
  enter,
  errorSheet,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  replace,
  resultPage,
  reviewPage,
  tell,
  toLink,
  toNative,
  toScreen,
  way,
} from '#lumora/builders';
import { commonText, disabledText, disableText, enabledText, introText, manageText, scanText } from './texts';

const signature = provider('ManageCFCA');
const start = open('lvq-pg-esign-manage');
const failure = open('lvq-pg-esign-failed');
/**
 * Guards the pages that build on a registration. `overwriteQuestion`, `expiredQuestion` and the
 * enabling call all need one in the state, which is missing when a page is opened without `look`
 * before it.
 */
const looked = onlyIf(signature.hasLooked, start);
const toPayments = toNative('Payment');
/**
 * The keys are the values of the provider's `waysBack`, plus 'success' for a customer whom no
 * screen of the phone has sent. An entry point of 'walletApp' gives `navigateToeWallet`, for
 * instance. The provider forgets the entry point as it answers, so a second call gives 'success'.
 */
const away = call(signature.onclickSuccessDoneBtn, {
  navigateToPnT: toPayments,
  PNT: toPayments,
  navigateToeWallet: toNative('eWallet'),
  navigateToDemoUpdate: toLink('LUMORA_CONTACTDETAILS'),
  success: leave,
});

/**
 * Shared by the pages for a first, a renewed and a replaced certificate, since enrolling is the
 * same call for them all.
 */
const enable = call(signature.eSignEnableIntroCall, {
  enabled: open('lvq-pg-esign-enabled'),
  refused: failure,
  unknown: start,
});

/**
 * Only 'here' stays on this page. A blocked certificate has no key of its own, because `look`
 * turns that standing into 'refused'.
 */
export const manage = menuPage({
  title: manageText.Hdr_Manage,
  entry: call(signature.look, {
    here: enter,
    ending: open('lvq-pg-esign-ending'),
    none: open('lvq-pg-esign-enrol'),
    elsewhere: open('lvq-pg-esign-overwrite'),
    expired: open('lvq-pg-esign-expired'),
    refused: open('lvq-pg-esign-unavailable'),
  }),
  rows: [
    // A new certificate takes the place of the old one, with no need to disable that first.
    way(manageText.Lbl_Update, enable, { icon: 'c-refresh', when: signature.isEnding }),
    way(
      manageText.Lbl_Scan,
      call(signature.scan, { found: open('lvq-pg-esign-transaction'), refused: failure }),
      { icon: 'c-qr', note: manageText.Txt_Scan },
    ),
    way(manageText.Txt_manage_esignature_reset, tell(signature.eSignUpdateIntroCall), { icon: 'c-key' }),
    way(manageText.Hdr_manage_esignature_disable, open('lvq-pg-esign-disable'), { icon: 'c-delete' }),
  ],
  note: manageText.Hdr_manage_esignature_content,
  // The pages before it may be those on which the certificate was made.
  onBack: away,
});

export const unavailable = resultPage({
  kind: 'failure',
  title: commonText.Hdr_Unavailable,
  done: [commonText.Lbl_esign_ok, away],
  also: [commonText.Btn_Contact, toScreen('HELP')],
});

export const enrol = menuPage({
  title: manageText.Hdr_Manage,
  entry: looked,
  rows: [headline('c-shield', introText.Hdr_Intro, introText.Hdr_enroll_esignature_digital_content)],
  footer: [introText.Lbl_enroll_esignature_enable, enable],
});

/**
 * Declining leads away and not to the start: the standing would still be 'elsewhere', and `look`
 * would bring the customer straight back to this question.
 */
export const overwrite = reviewPage({
  title: manageText.Hdr_Manage,
  entry: looked,
  blocks: [headline('c-mobile', commonText.Hdr_Elsewhere), paragraph(signature.overwriteQuestion)],
  confirm: [commonText.Lbl_esign_yes, enable],
  cancel: [commonText.Lbl_esign_no, tell(signature.onClickQRScanMultidevice, { then: away })],
});

/**
 * The reminder must be noted before the start is opened. `look` carries the mark over into the new
 * state and then answers 'here'; without it, the same certificate would lead to this page again
 * and again.
 */
export const ending = menuPage({
  title: manageText.Hdr_Manage,
  entry: looked,
  rows: [headline('c-clock', commonText.Hdr_Ending), paragraph(signature.reminder)],
  footer: [commonText.Lbl_esign_continue, tell(signature.noteReminder, { then: start })],
});

export const expired = reviewPage({
  title: manageText.Hdr_Manage,
  entry: looked,
  blocks: [headline('c-clock', commonText.Hdr_Expired), paragraph(signature.expiredQuestion)],
  confirm: [commonText.Lbl_esign_enrollnow, enable],
  cancel: [commonText.Lbl_esign_remind, away],
});

export const enabled = resultPage({
  title: enabledText.Txt_enroll_esignature_successful,
  entry: onlyIf(signature.isEnabled, start),
  message: enabledText.Hdr_enroll_esignature_content,
  done: [enabledText.Btn_Done, away],
});

/**
 * 'explained' means that the phone has already shown the reason on its own screen, so no failure
 * sheet follows. 'refused' is left for what the phone did not show.
 */
export const disable = confirmSheet({
  title: disableText.Hdr_Disable,
  entry: looked,
  intro: disableText.Txt_Disable,
  confirm: [
    disableText.Lbl_disable_esignature_disable,
    call(signature.eSignDisable, {
      disabled: open('lvq-pg-esign-disabled'),
      explained: start,
      refused: replace('lvq-pg-esign-failed'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
  cancel: [disableText.Txt_disable_esignature_cancel, close()],
});

export const disabled = resultPage({
  title: disabledText.Txt_disable_esignature_success,
  entry: onlyIf(signature.isDisabled, start),
  message: disabledText.Txt_disable_esignature_content,
  done: [enabledText.Btn_Done, away],
});

/**
 * `summary` throws no light on a missing transaction by itself: it needs the one that `scan` has
 * stored, hence the check on entry.
 */
export const transaction = reviewPage({
  title: scanText.Hdr_Transaction,
  entry: onlyIf(signature.hasTransaction, start),
  details: signature.summary,
  note: scanText.Txt_Pin,
  confirm: [
    scanText.Btn_Authorise,
    call(signature.authorise, {
      authorised: open('lvq-pg-esign-authorised'),
      explained: start,
      refused: failure,
      unknown: start,
    }),
  ],
});

/**
 * Shows the same summary as the page before, so the transaction has to stay in the state after
 * signing. `note` keeps it and only adds `done`.
 */
export const authorised = resultPage({
  title: scanText.Lbl_eScan_AuthSuccess,
  entry: onlyIf(signature.isAuthorised, start),
  message: scanText.Lbl_eScan_Disclaimer,
  details: signature.summary,
  done: [enabledText.Btn_Done, away],
});

/** What comes next begins anew: a step that was refused has used up the flow's key. */
export const failed = errorSheet({
  title: commonText.Hdr_Failed,
  done: [commonText.Lbl_esign_ok, start],
});
