/*
 * Sets out the screens of the cash loan and the ways between them. A screen names its possible
 * targets under keys, and a method of the provider answers with one of these keys, so the
 * decisions stay in the provider and the page names stay here. The customer comes in by a link or
 * by the options, passes the intro unless he has read it, and goes on to the amount, the pay-out
 * and the booking. What he chooses is kept in the provider; many screens check on entry that it is
 * there and name `start` as the way out.
 */
import {
  accordion,
  asSheet,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  enter,
  faqPage,
  fixed,
  formPage,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  section,
  stay,
  tagged,
  tell,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { booking, cardLoanPages, onwards } from '../shared/card-loan-pages';
import { payOutPages } from '../shared/pay-out-pages';
import {
  agreementOpened,
  cashNow,
  getStarted,
  monthlyRepayment,
  reviewQuestionsAsked,
  questionsAsked,
  scheduleOpened,
  termsOpened,
} from './tags';
import { keyFactsText, purposeText, text, titleText } from './texts';

const cash = provider('Tandrill');
const road = 'tandrill';
const start = open('cashloan-50');
/**
 * Where the intro leads once it is left. Whoever has read it before gets the provider's own
 * `goOn()` from `checkUvroIntroFlg` and skips that page.
 */
const goOn = onwards(cash, road);
/**
 * The keys are what the provider answers: `checkUvroIntroFlg` says `intro` or passes on what
 * `goOn()` says. A key renamed here must be renamed there, too.
 */
const loanPages = {
  intro: open('tandrill-100'),
  accounts: open('tandrill-150'),
  income: open('tandrill-190'),
  amount: open('tandrill-200'),
};

/**
 * Kept apart from `loanPages` because these answers belong to loading the loans, which happens on
 * entry. Choosing a type on the options loads nothing, so those calls take `loanPages` alone.
 */
const noLoan = { none: open('tandrill-none'), unavailable: open('tandrill-unavailable') };

/** Never shows. */
export const straightOn = page({
  entry: call(cash.genericTandrillDeepLink, { ...loanPages, ...noLoan }),
  blocks: [],
});

/**
 * The answer `shown` stays on this page. A link with an offer that may be used gets a key of
 * `loanPages` instead, and the customer never sees the rows.
 */
export const options = menuPage({
  title: titleText.Lbl_TandrillTitle,
  entry: call(cash.deeplinkLopSelectAccount, { ...loanPages, ...noLoan, shown: enter }),
  rows: [
    paragraph(cash.elsewhereText),
    paragraph(cash.goLoanOptions),
    way(text.Btn_Cash, call(cash.setSelectedLoanTypeActionDefault, loanPages), {
      icon: 'c-cash',
      note: text.Txt_Cash,
    }),
    ways(cash.loanTypeRows, call(cash.setSelectedLoanTypeActionFromOptionSelect, loanPages)),
    way(text.Btn_Transfer, tell(cash.openBalanceTransfer), {
      icon: 'c-transfer',
      note: text.Txt_Transfer,
      when: cash.hasBalanceTransfer,
    }),
  ],
  onBack: leave,
});

/**
 * The button marks the intro as read: `leaveIntro` writes the flag, then `goOn` leads on. Whoever
 * goes back instead has set no flag and meets the page again.
 */
export const intro = menuPage({
  title: titleText.Lbl_TandrillTitle,
  entry: onlyIf(cash.hasAccounts, start),
  rows: [
    headline('c-cash', text.Hdr_Intro, text.Txt_Intro),
    details(cash.getBorrowTandrillStaticOfferListContent),
  ],
  footer: [text.Btn_GetStarted, tagged(getStarted, tell(cash.leaveIntro, { then: goOn }))],
});

/**
 * What the cash loan adds to the shared pages. On confirming, `preBookLoan` picks one of three
 * ways: the key facts if the market wants them, else the disclaimer if the rule is on, else the
 * booking at once. With both switched on, just the key facts show, because their button books
 * directly.
 */
export const loan = cardLoanPages(cash, road, {
  start,
  fields: [
    choice(text.Lbl_Purpose, cash.purposeField, open('tandrill-405')),
    way(text.Lnk_Questions, tagged(questionsAsked, open('tandrill-220')), { icon: 'c-help' }),
  ],
  canGoOn: cash.hasAmountAndPurpose,
  payOut: open('tandrill-300'),
  confirm: [
    text.Btn_Book,
    tagged(
      cashNow,
      call(cash.preBookLoan, {
        tandrillKTFC: open('tandrill-605'),
        tandrillDisclaimer: open('tandrill-416'),
        book: booking(cash, road, start),
      }),
    ),
  ],
  review: [
    way(
      text.Lnk_Questions,
      tagged(
        reviewQuestionsAsked,
        call(cash.checkGoTandrill430, {
          'tandrill-310': open('tandrill-310'),
          'tandrill-430': open('tandrill-430'),
        }),
      ),
      { icon: 'c-help' },
    ),
  ],
  booked: text.Hdr_Borrowed,
  bookedMessage: text.Txt_Borrowed,
  summary: accordion(
    {
      from: fixed([{ title: text.Lbl_Summary, accordionBody_layoutName: 'tandrill-summary' }]),
      onExpand: tagged(cash.TandrillgetViewSummaryActionSiteCataly, stay),
    },
    ({ head }) => [head('v2-label-icon-group', {})],
  ),
  tags: {
    plans: monthlyRepayment,
    choosePlan: cash.TandrillgetOnselectSiteCataly,
    schedule: scheduleOpened,
    agreement: agreementOpened,
    booked: cash.getUvroSuccConfirmationSiteCatalyst,
  },
});

/**
 * The pick is stored before the sheet closes, since `purposeField` reads its label from there and
 * `hasAmountAndPurpose` waits for it.
 */
export const purposes = pickerSheet({
  title: purposeText.Hdr_UVROBKWhatWillYouUseLoanFor,
  entry: onlyIf(cash.hasAccount, start),
  options: cash.purposes,
  onPick: tell(cash.choosePurpose, { then: close() }),
});

export const questions = asSheet(
  faqPage({
    title: text.Hdr_Questions,
    questions: [
      { question: text.Qst_Limit, answer: text.Ans_Limit },
      { question: text.Qst_Pay, answer: text.Ans_Pay },
      { question: text.Qst_Early, answer: text.Ans_Early },
    ],
  }),
);

/**
 * These links stand on a questions sheet, on the form for the own mobile number and on the terms
 * sheet, so a change here shows in all three.
 */
const keyFacts = [
  way(keyFactsText.Txt_TC_desc_link, tagged(termsOpened, tell(cash.openKftcPdf)), { icon: 'c-document' }),
  way(keyFactsText.Txt_kftc_TCHrd, tell(cash.openKftcPromoPdf), { icon: 'c-document' }),
];

const onReview = {
  title: text.Hdr_Questions,
  questions: [
    { question: text.Qst_When, answer: text.Ans_When },
    { question: text.Qst_Change, answer: text.Ans_Change },
    { question: text.Qst_Early, answer: text.Ans_Early },
  ],
};
export const reviewQuestions = asSheet(faqPage(onReview));
export const questionsWithTerms = asSheet(faqPage({ ...onReview, blocks: keyFacts }));

/** Below the result. */
export const summary = page({ entry: onlyIf(cash.isBooked, start), blocks: [details(cash.summary)] });

/**
 * Shared by the pay-out pages and the form for the own mobile number, so both lead to the same
 * review or the same refusal.
 */
const review = call(cash.reviewLoan, {
  review: open('tandrill-400'),
  refused: open('tandrill-900'),
});

export const payOut = payOutPages(cash, road, {
  start,
  bank: open('tandrill-bank'),
  mobile: open('tandrill-promptpay'),
  ownMobile: open('tandrill-360'),
  next: review,
});

/** Money finds the customer by his mobile number. */
export const fps = formPage({
  title: text.Hdr_Fps,
  tag: cash.getLvqPgTandrill360SiteCatalyst,
  entry: onlyIf(cash.isPaidByFps, start),
  intro: text.Txt_Fps,
  fields: [
    section({}, [details(cash.fpsNumber)]),
    ...keyFacts,
    consent(cash.fpsConsent, tell(cash.agreeToFps)),
  ],
  submit: [text.Btn_Next, review, { enabled: cash.hasAgreedToFps }],
});

/**
 * Both sheets below book with this. It is given a `replace`, so that page takes the place of the
 * sheet instead of opening above it.
 */
const book = booking(cash, road, start, replace('tandrill-900'));

/**
 * Cancelling reports the tap and closes the sheet; the loan in hand stays as it was.
 */
export const terms = confirmSheet({
  title: text.Hdr_Terms,
  entry: onlyIf(cash.canBook, start),
  intro: text.Txt_Terms,
  blocks: keyFacts,
  confirm: [text.Btn_Agree, tagged(cash.getLvqActionTandrill605SiteCatalyst, book)],
  cancel: [text.Btn_Cancel, tagged(cash.getLvqAction2Tandrill605SiteCatalyst, close())],
});

export const disclaimer = warningSheet({
  title: text.Hdr_Disclaimer,
  entry: onlyIf(cash.canBook, start),
  intro: text.Txt_Disclaimer,
  confirm: [text.Btn_Understood, book],
});
