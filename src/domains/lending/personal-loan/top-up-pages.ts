/*
 * Lays out the pages on which a customer adds to a loan he has, by giving `personalLoanPages` the
 * top-up's own words, steps and provider. What it adds itself are the expenses and the places to
 * pay out to. Each step calls the provider, and the answer picks the page to open next. A page
 * opened too early leads back to the start.
 */
import {
  call,
  chips,
  enter,
  field,
  formPage,
  heading,
  menuPage,
  onlyIf,
  open,
  provider,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { loanText, payOutText } from '../shared/texts';
import { personalLoanPages } from './personal-loan-pages';
import { text } from './texts';

const topUp = provider('UplTopup');
const start = open('lvq-pg-upltopup-100');
const refused = open('lvq-pg-upltopup-900');
const other = open('lvq-pg-uplxsell-100');

/**
 * The keys beside each call must be the very words that the provider answers with: `getStarted`
 * names 'upltopup-160' and `book` names 'successEvent'. A word changed on one side alone leaves
 * the answer without a page.
 */
export const loan = personalLoanPages(topUp, 'upltopup', {
  title: text.Hdr_TopUp,
  introduction: text.Hdr_TopUpIntro,
  offer: topUp.owedText,
  getStarted: call(topUp.getStarted, {
    'upltopup-160': open('lvq-pg-upltopup-160'),
    refused,
    other,
    none: open('lvq-pg-upltopup-none'),
  }),
  other,
  book: [
    text.Btn_TopUp,
    call(topUp.book, { successEvent: open('lvq-pg-upltopup-700'), refused, unknown: start }),
  ],
  done: text.Hdr_ToppedUp,
  message: text.Txt_ToppedUp,
});

/**
 * The rent field shows only after a yes, and the button waits for `hasExpenses`, because
 * `updateApplication` sends nothing while an answer is missing.
 */
export const expenses = formPage({
  title: text.Hdr_Expenses,
  entry: onlyIf(topUp.hasPurpose, start),
  intro: text.Txt_Expenses,
  fields: [
    field(text.Lbl_Living, topUp.livingField, tell(topUp.enterLiving), { kind: 'amount' }),
    heading(text.Lbl_PaysRent),
    chips(text.Lbl_PaysRent, topUp.rentChips, tell(topUp.answerRent)),
    field(text.Lbl_Rent, topUp.rentField, tell(topUp.enterRent), { kind: 'amount', when: topUp.paysRent }),
  ],
  submit: [
    loanText.Btn_Continue,
    tagged(
      topUp.getYesOrNoClickSiteCatalyst,
      call(topUp.updateApplication, { amount: open('lvq-pg-upltopup-200'), refused }),
    ),
    { enabled: topUp.hasExpenses },
  ],
});

/**
 * Shared by all three lists of ways, so each stores the choice before the review is asked for.
 */
const payOutTo = tell(topUp.selectDisbursement, {
  then: call(topUp.reviewLoan, { review: open('lvq-pg-upltopup-600'), refused }),
});

/** What is added goes where the bank has paid before, to the customer's own number, or by cheque. */
export const payOut = menuPage({
  title: payOutText.Hdr_PayOut,
  entry: call(topUp.getDisbursementOptions, {
    shown: enter,
    start,
    untold: open('lvq-pg-upltopup-payout-unavailable'),
    unavailable: open('lvq-pg-upltopup-payout-unavailable'),
  }),
  rows: [
    ways(topUp.disbursementRows, payOutTo),
    heading(payOutText.Hdr_Elsewhere, { when: topUp.hasFurtherWays }),
    ways(topUp.ownMobileRows, payOutTo),
    ways(topUp.chequeRows, payOutTo),
  ],
});

/**
 * Leads back to page 300, not to the road's first page at 100.
 */
export const noPayOut = unavailablePage({
  title: payOutText.Hdr_Unavailable,
  start: open('lvq-pg-upltopup-300'),
});
