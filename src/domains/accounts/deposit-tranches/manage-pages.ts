/*
 * Describes the screens on which a customer looks at his certificates and takes money out early.
 * The pages hold no state: they read and change it through the managed provider, and a call maps
 * the outcomes of a provider method to the steps that follow. The path runs from the list over the
 * certificate, the notice, the amount and the review to the result. From the certificate on, the
 * pages of this path are guarded and turn back to the list when what they need isn't there.
 */
import {
  call,
  close,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  unavailablePage,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { list, managed, options } from './steps';
import { taps, views } from './tags';
import { factSheetText, manageText as text, noticeText, withdrawalText } from './texts';

/**
 * The entry fetches the list anew, and 'list' is what the provider method returns once the state
 * is filled. Tapping a row runs choose before the detail page opens; the other way round, that
 * page's guard would find no certificate.
 */
export const certificates = menuPage({
  title: text.Hdr_Certificates,
  entry: call(managed.codListDisplayDetails, {
    list: enter,
    error: open('lvq-pg-managecod-unavailable'),
  }),
  onBack: leave,
  rows: [
    ways(
      managed.certificateRows,
      tagged(taps.manage, tell(managed.choose, { then: open('lvq-pg-managecod-detail') })),
    ),
    emptyList(text.Txt_None, { when: managed.hasNone }),
  ],
  footer: [text.Btn_Book, tagged(taps.book, options)],
});

/** Whoever has none yet may get no list of them, and can book one all the same. */
export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start: list,
  blocks: [way(text.Btn_Book, tagged(taps.book, options), { icon: 'c-add' })],
});

/**
 * The guard also fails once the order is spent, so going back after a withdrawal ends at a fresh
 * list and not at old figures.
 */
const chosen = onlyIf(managed.hasCertificate, list);
const failure = open('lvq-pg-managecod-failed');

/**
 * The title is read from the provider, as it depends on the certificate chosen.
 */
export const certificate = menuPage({
  titleFrom: managed.certificateName,
  tag: views.certificate,
  entry: chosen,
  rows: [
    section({}, [details(managed.certificateLines)]),
    section({}, [
      way(
        factSheetText.lnk_ManageCOD_factsheet,
        tagged(taps.factSheetOfManaged, tell(managed.openFactSheet)),
        {
          icon: 'c-document',
        },
      ),
    ]),
    heading(factSheetText.Txt_ManageCOD_imp_notice),
    paragraph(factSheetText.Txt_ManageCOD_imp_notice_content),
  ],
  footer: [text.Btn_Withdraw, tagged(taps.withdraw, open('lvq-pg-managecod-notice'))],
});

/**
 * Proceeding fetches the terms first, because the amount page can't be entered without them. A
 * refusal can also come from the provider itself, before the bank is asked.
 */
export const notice = warningSheet({
  title: noticeText.Hdr_ManageCOD_label1,
  entry: chosen,
  intro: noticeText.Txt_ManageCOD_content1,
  confirm: [
    text.Btn_Proceed,
    tagged(
      taps.proceed,
      call(managed.navigateToWithdrawInput, { input: open('lvq-pg-managecod-withdraw'), refused: failure }),
    ),
  ],
  cancel: [text.Btn_Cancel, tagged(taps.cancel, close())],
});

/**
 * The button is on only while the typed amount fits the terms. The provider's review relies on
 * this, as it demands an amount.
 */
export const withdrawal = formPage({
  title: withdrawalText.Hdr_ManageCOD_withdraw,
  tag: views.withdrawal,
  entry: onlyIf(managed.hasTerms, list),
  fields: [
    heading(managed.certificateName),
    field(text.Lbl_Amount, managed.amountField, tell(managed.enterAmount), { kind: 'amount' }),
  ],
  submit: [
    text.Btn_Continue,
    tagged(
      taps.continueWithdrawal,
      call(managed.review, { review: open('lvq-pg-managecod-review'), refused: failure }),
    ),
    { enabled: managed.hasAmount },
  ],
});

/**
 * When it stays unknown whether the withdrawal went through, the customer is led to the list,
 * which asks the bank again, and isn't told that it failed.
 */
export const review = reviewPage({
  title: text.Hdr_Review,
  entry: onlyIf(managed.canConfirm, list),
  details: managed.reviewLines,
  confirm: [
    text.Btn_Confirm,
    tagged(
      taps.confirmWithdrawal,
      call(managed.navigateToWithdrawConfirm, {
        withdrawn: open('lvq-pg-managecod-withdrawn'),
        refused: failure,
        unknown: list,
      }),
    ),
  ],
});

/**
 * Done leads to the list, whose entry begins a new road, so that another withdrawal can start.
 */
export const withdrawn = resultPage({
  title: text.Hdr_Withdrawn,
  tag: views.withdrawn,
  entry: onlyIf(managed.isWithdrawn, list),
  message: managed.getCodConfirmationMessage,
  details: managed.reference,
  done: [text.Btn_Done, tagged(taps.done, list)],
});

/**
 * Proceeding, reviewing and confirming all lead here when refused.
 */
export const failed = errorSheet({ title: text.Hdr_Failed });
