/*
 * Lays out the steps of booking an instalment plan: choosing a plan, reading its schedule,
 * reviewing, and the result or refusal. The pages hold no state; they bind to the booking and
 * offers providers, whose outcome keys choose the next page. An entry guard on each step checks
 * that the step before has left its result, and otherwise names the dashboard.
 */
import type { Block, PageDocument } from '#core/domains/page';
import {
  asSheet,
  block,
  call,
  close,
  consent,
  details,
  errorSheet,
  formPage,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  resultPage,
  reviewPage,
  tagged,
  tell,
  toLink,
  way,
  ways,
} from '#lumora/builders';
import { booking, dashboard, offers, type PlanPages, refusal } from './steps';
import { interestText, keyFactsText, text } from './texts';

/**
 * Stands on both the plans and the review page. It shows only once a plan is chosen, because
 * fetchRepaymentSchedule asks for that plan.
 */
const toSchedule: Block = way(
  text.Lnk_Schedule,
  call(booking.fetchRepaymentSchedule, { schedule: open('lvq-pg-epp-schedule'), refused: refusal }),
  { icon: 'c-calendar', when: booking.hasPlan },
);

/**
 * Builds the same page for both kinds of conversion; only the review address differs. With
 * 'SEPPBooking' Continue opens 'lvq-pg-SEPPBooking-500'.
 */
const plansOf = (pages: PlanPages): PageDocument =>
  formPage({
    title: text.Hdr_Plans,
    titleFrom: booking.getLumoraHeaderToolTipText,
    action: { icon: 'c-info', label: text.Lbl_Meaning, onTap: tell(booking.openTooltip) },
    onTooltip: { tooltipClosure: tell(booking.closeTooltip) },
    entry: onlyIf(booking.hasPlans, dashboard),
    fields: [
      block('tandrill', {
        from: booking.planOptions,
        on: { singleItemCheckBoxTick: tell(booking.chooseTEPPInstallment) },
      }),
      toSchedule,
      note(interestText.Txt_EPPBkEducationalMSg1, { when: booking.explainsInterest }),
      note(interestText.Txt_EPPBkEducationalMSg2, { when: booking.explainsInterest }),
    ],
    submit: [
      text.Btn_Continue,
      tagged(
        booking.recordTEPPBookingPage400Action1,
        call(booking.reviewPlan, { review: open(`lvq-pg-${pages}-500`), refused: refusal }),
      ),
      { enabled: booking.hasPlan },
    ],
  });

export const statementPlans = plansOf('SEPPBooking');

export const purchasesPlans = plansOf('TEPPBooking');

/**
 * The guard holds because fetchRepaymentSchedule stores the schedule before it answers 'schedule'.
 */
export const schedule = asSheet(
  menuPage({
    title: text.Lnk_Schedule,
    entry: onlyIf(booking.hasSchedule, dashboard),
    rows: [details(booking.scheduleRows)],
    footer: [text.Btn_Done, close()],
  }),
);

/**
 * Opens after reviewPlan has stored the bank's review. The agreement link and its consent box
 * share one condition, so the box that canBook may demand is there whenever it is needed. An
 * unknown outcome of the booking leads to the dashboard, not back to a page where it could be sent
 * again.
 */
export const review = reviewPage({
  title: text.Hdr_Review,
  tag: booking.recordTEPPBookingPage400PageLoad,
  entry: onlyIf(booking.hasReview, dashboard),
  details: booking.summary,
  blocks: [
    toSchedule,
    way(keyFactsText.Txt_TC_desc_link_EPP, tell(booking.openTerms), { icon: 'c-document' }),
    way(keyFactsText.Txt_kftc_TCHrd_EPP, tell(booking.openPromotionTerms), {
      icon: 'c-document',
      when: booking.isPromotion,
    }),
    way(text.Lbl_Agreement, tell(booking.openAgreement), {
      icon: 'c-document',
      when: booking.takesAgreement,
    }),
    consent(booking.agreement, tell(booking.agree), { when: booking.takesAgreement }),
  ],
  confirm: [
    text.Btn_Confirm,
    call(booking.submitEpp, { booked: open('lvq-pg-epp-booked'), refused: refusal, unknown: dashboard }),
    { enabled: booking.canBook },
  ],
});

/**
 * The summary is the one from the review page, so conversion, plan and card must still be on the
 * road after the booking.
 */
export const booked = resultPage({
  title: text.Hdr_Booked,
  entry: onlyIf(booking.isBooked, dashboard),
  message: booking.bookedMessage,
  details: booking.summary,
  blocks: [
    ways(
      offers.furtherOffers,
      call(offers.takeOffer, {
        statement: toLink('LVQSTATEMENT', offers.cardInHand),
        loan: tell(offers.openLoan),
      }),
    ),
  ],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Instalments, tell(offers.openInstalments), { when: offers.hasInstalments }],
});

/**
 * Only the title is fixed; withoutPlans, for one, passes the reason along as an argument of its
 * 'refused' outcome.
 */
export const refused = errorSheet({ title: text.Hdr_Refused });
