/*
 * Declares the sheets and result pages for turning a wallet and its auto top-up on and off. Texts,
 * lists and conditions come from `switches` and `wallet`. A confirming button calls a method
 * there, and the key that it returns picks the next page from the map beside the call, so the keys
 * here have to match those that the provider returns. Result pages name as their entry condition a
 * mark that is set only once the bank has said yes.
 */
import {
  call,
  close,
  confirmSheet,
  errorSheet,
  note,
  onlyIf,
  open,
  pickerSheet,
  replace,
  resultPage,
  tagged,
  tell,
  toLink,
  way,
} from '#lumora/builders';
import { addCurrency, start, switches, wallet } from './page-steps';
import { landingText, notEndedText, text, topUpText } from './page-texts';

/**
 * Spread into the maps of both top-up changes, so that turning on and turning off fail in the same
 * way.
 */
const notChanged = { refused: replace('lvq-pg-nomara-top-up-failed'), unknown: start };

export const unfit = errorSheet({ title: text.Hdr_Unfit, message: text.Txt_Unfit });

/**
 * Comes round once for each currency that needs a choice. With two accounts in USD and two in JPY,
 * the first pick returns 'nomaramultipleaccount' and leads back here, and the second leads to the
 * confirmation.
 */
export const account = pickerSheet({
  titleFrom: switches.accountTitle,
  entry: onlyIf(switches.hasChoice, start),
  intro: text.Txt_Account,
  options: switches.accountOptions,
  onPick: call(switches.selectedCurrencyAccount, {
    nomaramultipleaccount: replace('lvq-pg-nomara-account'),
    nomaraenrollconfirm: replace('lvq-pg-nomara-confirm'),
  }),
});

export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(switches.canEnrol, start),
  intro: switches.confirmText,
  details: switches.wantedAccounts,
  blocks: [
    way(text.Lbl_Terms, tell(wallet.openTerms), { icon: 'c-document' }),
    way(text.Btn_AddCurrency, addCurrency, { icon: 'c-add', when: switches.letsBankChoose }),
  ],
  confirm: [
    text.Btn_Enable,
    call(switches.enrollSelectedAccount, {
      nomarasuccesspage: open('lvq-pg-nomara-enabled'),
      refused: replace('lvq-pg-nomara-not-enabled'),
      unknown: start,
    }),
  ],
});

/**
 * Its lists are worked out from the bank's answer, which the visit holds only after a successful
 * enrolment.
 */
export const enabled = resultPage({
  title: text.Hdr_Enabled,
  entry: onlyIf(switches.isEnrolled, start),
  message: switches.enabledText,
  details: switches.enrolledAccounts,
  blocks: [note(switches.leftOutText)],
  done: [text.Btn_Done, start],
});

/**
 * A retry goes to the confirmation and not to the account choice, as a refusal leaves the picks in
 * the visit.
 */
export const notEnabled = errorSheet({
  title: text.Hdr_NotEnabled,
  message: text.Txt_NotEnabled,
  also: [text.Btn_Retry, replace('lvq-pg-nomara-confirm')],
});

export const topUp = confirmSheet({
  title: landingText.Txt_label,
  entry: onlyIf(wallet.isOn, start),
  intro: topUpText.Hdr_ForexGWAutoTopUp_Enable,
  blocks: [way(text.Lbl_TopUpTerms, tell(switches.openAutoTopUpTNC), { icon: 'c-document' })],
  confirm: [
    text.Btn_TurnOn,
    call(switches.enrollGWAutoTopup, { gwConfirmationPage: open('lvq-pg-nomara-top-up-on'), ...notChanged }),
  ],
  cancel: [topUpText.Btn_ForexGWAutoTopUp_Enable_Cancel, close()],
});

export const topUpOn = resultPage({
  title: topUpText.Hdr_ForexGWAutoTopUp_Confirm,
  entry: onlyIf(switches.isToppedUp, start),
  message: text.Txt_TopUp,
  done: [text.Btn_Done, start],
  // The next change begins on the first page.
  also: [text.Btn_AddCurrency, tagged(wallet.getNomaraAddSiteCatalyst, toLink('QXPEFXADDCURRENCY'))],
});

/**
 * There is no result page for this: the provider shows a toast, and the customer is back at the
 * start.
 */
export const topUpOff = confirmSheet({
  title: text.Hdr_TopUpOff,
  entry: onlyIf(wallet.isOn, start),
  intro: landingText.Txt_desc,
  confirm: [text.Btn_TurnOff, call(switches.endAutoTopup, { done: start, ...notChanged })],
});

export const topUpFailed = errorSheet({ title: text.Hdr_TopUpFailed });

/**
 * Both keys of success open the same page. The failures differ: 'R' offers a retry, 'NR' is a
 * refusal with a code of its own, and the one without a suffix has nothing more to tell.
 */
export const end = confirmSheet({
  title: text.Hdr_End,
  entry: onlyIf(wallet.isOn, start),
  intro: text.Txt_End,
  confirm: [
    text.Btn_TurnOff,
    call(switches.turnOffMultiDCNomara, {
      nomaraDisEnrollSuccess: open('lvq-pg-nomara-ended'),
      qxpLandingDisEnrollSuccess: open('lvq-pg-nomara-ended'),
      nomaraDisEnrollfailureR: replace('lvq-pg-nomara-busy'),
      nomaraDisEnrollfailureNR: replace('lvq-pg-nomara-not-ended'),
      nomaraDisEnrollfailure: replace('lvq-pg-nomara-not-ended-at-all'),
      unknown: start,
    }),
  ],
});

export const ended = resultPage({
  title: text.Hdr_Ended,
  entry: onlyIf(switches.isEnded, start),
  message: text.Txt_Ended,
  done: [text.Btn_Done, start],
});

export const busy = errorSheet({
  title: text.Hdr_NotEnded,
  message: text.Txt_NotEndedForNow,
  also: [text.Btn_Retry, replace('lvq-pg-nomara-end')],
});

export const notEnded = errorSheet({
  title: text.Hdr_NotEnded,
  message: text.Txt_NotEnded,
  done: [notEndedText.Link_GWEnrollFail_Close, close()],
});

export const notEndedAtAll = errorSheet({ title: text.Hdr_NotEnded, message: text.Txt_NotEndedAtAll });
