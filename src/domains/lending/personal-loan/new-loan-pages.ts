/*
 * Puts together the pages of a new personal loan. The steps common to loans come from
 * personalLoanPages and the pay-out pages from payOutPages; those written out here ask about the
 * applicant, take proof of income, withdraw an application and tell of a referral. They all work
 * on the provider UplXsell, whose methods return outcome names that are mapped here to the page
 * that follows.
 */
import {
  block,
  button,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  formPage,
  heading,
  leave,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
} from '#lumora/builders';
import { payOutPages } from '../shared/pay-out-pages';
import { loanText } from '../shared/texts';
import { personalLoanPages } from './personal-loan-pages';
import { bankNameText, incomeText, otherBankText, payOutText, text } from './texts';

const xsell = provider('UplXsell');
const road = 'uplxsell';
const start = open('lvq-pg-uplxsell-100');
const refused = open('lvq-pg-uplxsell-900');
/**
 * The way to the top-up, for a customer whom getStarted sends there instead of to a new loan.
 */
const other = open('lvq-pg-upltopup-100');

/**
 * The keys are the words goOn and endOn of the provider return. Starting and booking share them,
 * so an application sent earlier goes on just where a fresh booking would.
 */
const decided = {
  documents: open('lvq-pg-uplxsell-610'),
  referFlowSuccessEvent: open('lvq-pg-uplxsell-referred'),
  successEvent: open('lvq-pg-uplxsell-700'),
};

/**
 * Used on the introduction and again after a withdrawal. The first key is the provider's word for
 * an application without a decision, which has to begin with the purpose.
 */
const getStarted = call(xsell.getStarted, {
  'uplxsell-160': open('lvq-pg-uplxsell-160'),
  ...decided,
  refused,
  other,
  none: open('lvq-pg-uplxsell-none'),
});

export const loan = personalLoanPages(xsell, road, {
  title: text.Hdr_New,
  introduction: text.Hdr_NewIntro,
  getStarted,
  other,
  book: [text.Btn_Book, call(xsell.book, { ...decided, refused, unknown: start })],
  done: text.Hdr_PaidOut,
  message: text.Txt_PaidOut,
  papers: [
    incomeText.Hdr_PLBkProofOfIncomeUpload,
    open('lvq-pg-uplxsell-610'),
    { when: xsell.needsDocuments },
  ],
});

/**
 * The rows come from the provider and change with the answers. A tap on one tells openList which
 * part it stands for, and then opens the one list page. The button waits for knowsApplicant.
 */
export const applicant = formPage({
  title: text.Hdr_Applicant,
  entry: onlyIf(xsell.hasPurpose, start),
  fields: [
    block('v2-input', {
      from: xsell.applicantRows,
      set: { dropdownIcon: 'c-chevron-down' },
      on: { labelClicked: tell(xsell.openList, { kv: true, then: open('lvq-pg-uplxsell-175') }) },
    }),
    heading(text.Lbl_Related),
    chips(text.Lbl_Related, xsell.relationChips, tell(xsell.answerRelation)),
  ],
  submit: [
    loanText.Btn_Continue,
    tagged(
      xsell.getYesOrNoClickSiteCatalyst,
      call(xsell.updateApplication, { amount: open('lvq-pg-uplxsell-200'), refused }),
    ),
    { enabled: xsell.knowsApplicant },
  ],
});

/**
 * Serves all the parts: title and options follow the part openList has stored, so that has to
 * happen before this opens.
 */
export const list = pickerSheet({
  titleFrom: xsell.listTitle,
  entry: onlyIf(xsell.hasPurpose, start),
  search: {},
  options: xsell.listOptions,
  onPick: tell(xsell.pick, { then: close() }),
});

export const payOut = payOutPages(xsell, 'lvq-pg-uplxsell', {
  start,
  payOutTitle: payOutText.Hdr_UplXsellBkDisbursement,
  title: otherBankText.Hdr_UplXsellOtherBank,
  bankName: bankNameText.Hdr_UplXsellBankName,
  next: call(xsell.reviewLoan, { review: open('lvq-pg-uplxsell-600'), refused }),
});

/**
 * Going back leaves the journey, as the application has been sent by now. The outcomes replace
 * this page, so that he does not return to an upload that is done.
 */
export const income = formPage({
  title: incomeText.Hdr_PLBkProofOfIncomeUpload,
  entry: onlyIf(xsell.needsDocuments, start),
  onBack: leave,
  intro: xsell.incomeIntro,
  fields: [
    choice(
      text.Lbl_Income,
      xsell.documentField,
      tagged(xsell.getUploadDocClickSiteCatalyst, tell(xsell.chooseDocument)),
    ),
  ],
  submit: [
    text.Btn_Upload,
    tagged(
      xsell.getUpdateNowClickSiteCatalyst,
      call(xsell.documentUploadForwardTo700Page, {
        successEvent: replace('lvq-pg-uplxsell-700'),
        referFlowSuccessEvent: replace('lvq-pg-uplxsell-referred'),
        refused,
        unknown: start,
      }),
    ),
    { enabled: xsell.hasDocument },
  ],
  cancel: [text.Btn_Later, tagged(xsell.getDoItlaterClickSiteCatalyst, leave)],
  blocks: [button(text.Btn_StartOver, open('lvq-pg-uplxsell-withdraw'), { look: 'link' })],
});

/**
 * One outcome is enough: cancelApplication answers proceed even when the bank refuses, and
 * getStarted then finds out how things stand.
 */
export const withdraw = confirmSheet({
  title: text.Hdr_Withdraw,
  entry: onlyIf(xsell.needsDocuments, start),
  intro: text.Txt_Withdraw,
  confirm: [text.Btn_Withdraw, call(xsell.cancelApplication, { proceed: getStarted }), { look: 'negative' }],
  cancel: [text.Btn_Keep, close()],
});

export const referred = resultPage({
  kind: 'pending',
  title: text.Hdr_Referred,
  entry: onlyIf(xsell.hasDecision, start),
  message: text.Txt_Referred,
  done: [loanText.Btn_Done, leave],
});
