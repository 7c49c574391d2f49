/** One cheque: the account, the amount, the pictures and the result; and the cheques before it. */
import {
  block,
  call,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  milestone,
  note,
  onlyIf,
  open,
  page,
  pageView,
  provider,
  resultPage,
  reviewPage,
  stay,
  tell,
  way,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const mcd = provider('Mcd');
const name = withCountryCode('MobileApp|Lumora|Mobile Check Deposit');
/**
 * The guards below lead here when their step hasn't been reached. The terms page then runs
 * findMcdLandingPage on entry, which decides anew where the customer belongs.
 */
const start = open('lvq-pg-mcd-terms');
const showFailure = open('lvq-pg-mcd-failed');

/**
 * Tapping a row stores the account before the amount page opens; that order matters, because the
 * amount page's guard looks for the account.
 */
export const accounts = menuPage({
  title: text.input.Hdr_Accounts,
  tag: pageView(`${name}|Account Selection`),
  entry: onlyIf(mcd.isEligible, start),
  intro: text.input.Txt_Accounts,
  rows: [
    ways(mcd.accountRows, tell(mcd.setADAAccountDetails, { then: open('lvq-pg-mcd-amount') })),
    note(text.input.Txt_NoAccount, { when: mcd.hasNoAccount }),
    way(text.terms.Lbl_History, open('lvq-pg-mcd-history'), { icon: 'c-history' }),
  ],
});

/**
 * The button is enabled only for a positive amount within the limit, so newDeposit finds both the
 * account and the amount it needs. The pictures page opens only once the bank has accepted the
 * announcement.
 */
export const amount = formPage({
  title: text.input.Hdr_Amount,
  tag: pageView(`${name}|Amount`),
  entry: onlyIf(mcd.hasAccount, start),
  intro: mcd.accountName,
  fields: [field(text.input.Lbl_Amount, mcd.amountField, tell(mcd.enterAmount), { kind: 'amount' })],
  submit: [
    text.input.Btn_Continue,
    call(mcd.newDeposit, { Success: open('lvq-pg-mcd-pictures'), refused: showFailure }),
    { enabled: mcd.hasAmount },
  ],
});

/**
 * Entry needs an announced cheque, since the scan and the submission both use its token. Taking
 * pictures ends in `done` with or without a result, so the customer stays here and can try again;
 * the note tells him when nothing came back. An unknown outcome goes to the start and not to the
 * failure sheet, which is kept for a refusal.
 */
export const pictures = reviewPage({
  title: text.pictures.Hdr_Pictures,
  tag: pageView(`${name}|Pictures`),
  entry: onlyIf(mcd.isInitiated, start),
  details: mcd.summary,
  blocks: [
    way(text.pictures.Btn_Take, call(mcd.photograph, { done: stay }), { icon: 'c-camera' }),
    note(text.pictures.Txt_NoPictures, { when: mcd.lacksPictures }),
    block('v2-image-label-group', { from: mcd.pictures, set: { variation: 'imageZoom' } }),
  ],
  confirm: [
    text.pictures.Btn_Deposit,
    call(mcd.submitDeposit, {
      SuccessScreen: open('lvq-pg-mcd-deposited'),
      refused: showFailure,
      unknown: start,
    }),
    { enabled: mcd.hasPictures },
  ],
});

/**
 * Shows the same summary as the pictures page, now with the reference number if the bank's reply
 * has one.
 */
export const deposited = resultPage({
  title: text.confirm.Hdr_CheckDeposited,
  tag: milestone(`${name}|Success`, ['transaction', 'complete', 'Mobile Check Deposit']),
  entry: onlyIf(mcd.isDeposited, start),
  message: mcd.successText,
  details: mcd.summary,
  note: text.confirm.Txt_ConfirmTnc,
  done: [text.confirm.Btn_Done, leave],
});

export const failed = errorSheet({ title: text.confirm.Hdr_Failed, message: text.confirm.Txt_Failed });

/**
 * Needs no eligibility, as it reads only the past deposits. The two notes exclude each other: one
 * is for a customer without cheques, the other for a keyword that matches none of them.
 */
export const history = page({
  title: text.history.Hdr_History,
  tag: pageView(`${name}|History`),
  entry: call(mcd.findHistory, { found: enter }),
  blocks: [
    block('v2-search-bar', {
      from: mcd.search,
      set: { placeholder: text.history.Lbl_Search },
      on: { valueChanged: tell(mcd.searchByKeyword) },
    }),
    details(mcd.historyRows),
    note(text.history.Txt_None, { when: mcd.hasNoCheque }),
    note(text.history.Txt_Nothing, { when: mcd.hasNoMatch }),
  ],
});
