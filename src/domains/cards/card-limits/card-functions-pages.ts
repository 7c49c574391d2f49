/*
 * Lays out the pages on which a debit card's limits and ways to pay are seen and changed. Entering
 * the form asks the provider for the card and its functions, and the answer decides between the
 * form, a notice that shows the values without fields, the list of cards and an error page.
 * Confirming leads to the result, a failure sheet or the form anew. The pages share one provider,
 * so the notice and the result rely on the visit that the form began.
 */
import {
  block,
  call,
  details,
  enter,
  errorSheet,
  faqPage,
  field,
  formPage,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  section,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { functionsQuestionsClick, functionsQuestionsView, spendingClick } from './tags';
import {
  functionsFaqText as faqText,
  functionsTermsText as termsText,
  functionsText as text,
  functionsUnavailableText as unavailableText,
  notPresentText as commonText,
} from './texts';

const card = provider('CardNotPresentdc');
/**
 * Pages that lack what they need go here, as does a change whose end is unknown; the form's entry
 * then asks the bank again.
 */
const start = open('lvq-pg-cardfunctions-100');
/**
 * Used for going back from the form and for the button of the result, so both ways out restore the
 * web view before they leave.
 */
const endVisit = tell(card.endVisit, { then: leave });
const row = 'v2-label-icon-group';
const amount = { kind: 'amount' };
/** Its icon says what the limit means. */
const explained = {
  variation: 'amount-field-with-info-icon',
  a11yUIUXAria: {
    tooltipA11yUIUXAria: { closeBtnAria: { ariaLabel: text.Txt_Dcsetlimit_close_a11y } },
  },
};

/** A switch whose icon says what it means. */
const explainedSwitch = (ariaLabel: typeof text.Lbl_ContactlessMeaning) => ({
  isSwitch: true,
  a11yUIUXAria: { titleIconAria: { ariaLabel } },
});
/**
 * Both switches share this. The provider notes a single explanation at a time, so closing needs no
 * word of which one was open.
 */
const onTooltip = { tooltipClosure: tell(card.stopExplaining) };

/**
 * Stands at the top of the form and of the notice, so the card is named in the same way on both.
 */
const whichCard = section({}, [
  block(row, { from: card.getDcCardname, set: { imageIcon: 'c-card', imageColor: 'tap' } }),
]);

/**
 * The fields depend on the card and on the switches. A limit that the card doesn't have gets no
 * view from the provider, both switches are hidden for an ATM card, and the two monthly fields
 * appear once the monthly switch is on. The icons of the daily fields and the switches just note
 * what to explain; typing, switching or closing clears it. The confirm button follows the amounts
 * as they are typed.
 */
export const form = formPage({
  title: text.Hdr_Functions,
  entry: call(card.detailAPIForCardNotPresent, {
    success: enter,
    notice: open('lvq-pg-cardfunctions-notice'),
    gone: open('lvq-pg-managecards-cards'),
    error: open('lvq-pg-cardfunctions-unavailable'),
  }),
  onBack: endVisit,
  fields: [
    whichCard,
    block('v2-input', {
      from: card.dailyField,
      set: { titleText: text.Lbl_daily, ...explained },
      on: {
        valueChanged: tell(card.enterDaily),
        iconClicked: tagged(spendingClick, tell(card.headerInfodailySpendIcon)),
        closeAlertBox: tell(card.stopExplaining),
      },
    }),
    block('v2-input', {
      from: card.dailyNotPresentField,
      set: { titleText: text.Lbl_dailyNotPresent, ...explained },
      on: {
        valueChanged: tell(card.enterDailyNotPresent),
        iconClicked: tell(card.headerInfodailyCnpSpendIcon),
        closeAlertBox: tell(card.stopExplaining),
      },
    }),
    field(text.Lbl_withdrawal, card.withdrawalField, tell(card.enterWithdrawal), amount),
    section({}, [
      block(row, {
        when: card.paysInShops,
        from: card.contactlessSwitch,
        set: { title: text.Lbl_Contactless, ...explainedSwitch(text.Lbl_ContactlessMeaning) },
        on: {
          switchToggle: tell(card.switchContactless),
          titleIconClicked: tell(card.headerInfoContactless),
        },
        onTooltip,
      }),
      block(row, {
        when: card.paysInShops,
        from: card.monthlySwitch,
        set: { title: text.Lbl_MonthlySwitch, ...explainedSwitch(text.Lbl_MonthlyMeaning) },
        on: {
          switchToggle: tell(card.switchMonthlyLimits),
          titleIconClicked: tell(card.headerInfoIcon),
        },
        onTooltip,
      }),
    ]),
    field(text.Lbl_monthly, card.monthlyField, tell(card.enterMonthly), {
      ...amount,
      when: card.hasMonthlyLimits,
    }),
    field(text.Lbl_monthlyNotPresent, card.monthlyNotPresentField, tell(card.enterMonthlyNotPresent), {
      ...amount,
      when: card.hasMonthlyLimits,
    }),
  ],
  blocks: [
    section({}, [
      way(text.Btn_Terms, open('lvq-pg-cardfunctions-terms'), { icon: 'c-document' }),
      way(
        faqText.Txt_cnp_faq_header,
        tagged(functionsQuestionsClick, open('lvq-pg-cardfunctions-questions')),
        { icon: 'c-help' },
      ),
    ]),
  ],
  note: commonText.Txt_dc_terms_conditions,
  submit: [
    commonText.Txt_dc_cnp_confirm,
    call(card.confirm, {
      success: open('lvq-pg-cardfunctions-done'),
      refused: open('lvq-pg-cardfunctions-failed'),
      unknown: start,
    }),
    { enabled: card.getConfirmButton },
  ],
});

/**
 * For a card whose limits can't be changed here: the intro says why, and the same summary as on
 * the result page lists the values.
 */
export const notice = menuPage({
  title: text.Hdr_Functions,
  entry: onlyIf(card.isKnown, start),
  intro: card.manageDebitLimitInputHeader,
  rows: [whichCard, details(card.summary)],
});

export const unavailable = unavailablePage({
  title: unavailableText.Txt_debit_card_limit_service_unavailable,
  start,
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });

/**
 * Opened without a finished change, this leads back to the form. The summary shows the new values,
 * because the provider stores them before it reports success.
 */
export const done = resultPage({
  title: text.Hdr_Done,
  entry: onlyIf(card.isDone, start),
  message: text.Txt_Done,
  details: card.summary,
  done: [text.Btn_Done, endVisit],
});

export const terms = page({
  title: text.Btn_Terms,
  blocks: [paragraph(termsText.Txt_Terms1), paragraph(termsText.Txt_Terms2)],
});

export const questions = faqPage({
  title: faqText.Txt_cnp_faq_header,
  tag: functionsQuestionsView,
  intro: faqText.Txt_faq_dc_Trans_limits,
  questions: [
    { question: faqText.Txt_faq_dc_trans_qs_one, answer: faqText.Txt_faq_dc_trans_ans_one },
    { question: faqText.Txt_faq_dc_trans_qs_two, answer: faqText.Txt_faq_dc_trans_ans_two },
  ],
});
