import {
  asSheet,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  faqPage,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  replace,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { booking, cardLoanPages, onwards } from '../shared/card-loan-pages';
import { payOutPages } from '../shared/pay-out-pages';
import {
  agreementOpened,
  cashNow,
  getStarted,
  monthlyRepayment,
  planSelected,
  questionsAsked,
  scheduleOpened,
  termsOpened,
} from './tags';
import { text } from './texts';

const cash = provider('Tandrill');
const road = 'cashloan';
const start = open('lvq-pg-cashloan-options');
const goOn = onwards(cash, road);

export const options = menuPage({
  title: text.Hdr_Options,
  entry: call(cash.getLoans, {
    shown: enter,
    none: open('lvq-pg-cashloan-none'),
    unavailable: open('lvq-pg-cashloan-unavailable'),
  }),
  rows: [
    paragraph(cash.goLoanOptions),
    way(
      text.Btn_Cash,
      call(cash.checkUvroIntroFlg, {
        intro: open('lvq-pg-cashloan-intro'),
        accounts: open('lvq-pg-cashloan-accounts'),
        income: open('lvq-pg-cashloan-income'),
        amount: open('lvq-pg-cashloan-amount'),
      }),
      { icon: 'c-cash', note: text.Txt_Cash },
    ),
    way(text.Btn_Transfer, tell(cash.openBalanceTransfer), {
      icon: 'c-transfer',
      note: text.Txt_Transfer,
      when: cash.hasBalanceTransfer,
    }),
  ],
  onBack: leave,
});

export const intro = menuPage({
  title: text.Hdr_Options,
  entry: onlyIf(cash.hasAccounts, start),
  rows: [
    headline('c-cash', text.Hdr_Intro, text.Txt_Intro),
    details(cash.getBorrowTandrillStaticOfferListContent),
  ],
  footer: [text.Btn_GetStarted, tagged(getStarted, tell(cash.leaveIntro, { then: goOn }))],
});

export const loan = cardLoanPages(cash, road, {
  start,
  fields: [
    choice(text.Lbl_Purpose, cash.purposeField, open('lvq-pg-cashloan-purposes')),
    way(text.Lnk_Questions, tagged(questionsAsked, open('lvq-pg-cashloan-questions')), { icon: 'c-help' }),
  ],
  canGoOn: cash.hasAmountAndPurpose,
  payOut: open('lvq-pg-cashloan-payout'),
  confirm: [
    text.Btn_Book,
    tagged(
      cashNow,
      call(cash.preBookLoan, {
        tandrillKTFC: open('lvq-pg-cashloan-terms'),
        tandrillDisclaimer: open('lvq-pg-cashloan-disclaimer'),
        book: booking(cash, road, start),
      }),
    ),
  ],
  booked: text.Hdr_Borrowed,
  bookedMessage: text.Txt_Borrowed,
  tags: {
    plans: monthlyRepayment,
    choosePlan: planSelected,
    schedule: scheduleOpened,
    agreement: agreementOpened,
    booked: cash.getUvroSuccConfirmationSiteCatalyst,
  },
});

export const purposes = pickerSheet({
  title: text.Hdr_Purposes,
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

export const payOut = payOutPages(cash, road, {
  start,
  next: call(cash.reviewLoan, {
    review: open('lvq-pg-cashloan-review'),
    refused: open('lvq-pg-cashloan-refused'),
  }),
});

const book = booking(cash, road, start, replace('lvq-pg-cashloan-refused'));

export const terms = confirmSheet({
  title: text.Hdr_Terms,
  entry: onlyIf(cash.canBook, start),
  intro: text.Txt_Terms,
  blocks: [
    way(text.Lnk_KeyFacts, tagged(termsOpened, tell(cash.openKftcPdf)), { icon: 'c-document' }),
    way(text.Lnk_Promotion, tell(cash.openKftcPromoPdf), { icon: 'c-document' }),
  ],
  confirm: [text.Btn_Agree, tagged(cash.getLvqActionTandrill605SiteCatalyst, book)],
  cancel: [text.Btn_Cancel, tagged(cash.getLvqAction2Tandrill605SiteCatalyst, close())],
});

export const disclaimer = confirmSheet({
  title: text.Hdr_Disclaimer,
  entry: onlyIf(cash.canBook, start),
  intro: text.Txt_Disclaimer,
  confirm: [text.Btn_Understood, book],
});
