/*
 * Describes the pages on which a customer switches the daily limit of a credit card on or off,
 * sets its amount and confirms it. One provider holds the state for them. The form loads the card
 * first, and the outcome decides whether it is shown or another page opens instead. Confirming
 * leads to the result, to an error sheet, or back to the start where the outcome is unknown.
 */
import {
  back,
  block,
  call,
  close,
  consent,
  enter,
  errorSheet,
  faqPage,
  field,
  formPage,
  leave,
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
import { limitDone, limitView, questionsClick, questionsView, termsClick, termsView } from './tags';
import { notPresentFaqText as faqText, notPresentText as text, termsText } from './texts';

const limit = provider('CardNotPresent');
const start = open('lvq-pg-cardnotpresent-100');
const row = 'v2-label-icon-group';

/**
 * The outcomes under entry are the strings that detailAPIForCardNotPresent returns. It has to
 * succeed before the form is shown, since the card block and the tag both need the loaded card.
 * The amount field is there only while the switch is on, and the button waits for a real change
 * together with accepted terms.
 */
export const form = formPage({
  title: text.Txt_cardnotpresent_cc_header,
  titleFrom: limit.headerInfoIcon,
  action: { icon: 'c-info', label: text.Lbl_Meaning, onTap: tell(limit.explainPayments) },
  onTooltip: { tooltipClosure: tell(limit.stopExplaining) },
  tag: limitView,
  onShown: tagged(limit.getCNPDetailsSiteCatalyst),
  entry: call(limit.detailAPIForCardNotPresent, {
    success: enter,
    gone: open('lvq-pg-managecards-cards'),
    notInUse: open('lvq-pg-cardnotpresent-not-in-use'),
    error: open('lvq-pg-cardnotpresent-unavailable'),
  }),
  fields: [
    section({}, [
      block(row, { from: limit.card, set: { imageIcon: 'c-card', imageColor: 'tap' } }),
      block(row, {
        from: limit.limitSwitch,
        set: {
          title: text.Lbl_Switch,
          isSwitch: true,
          a11yUIUXAria: { titleIconAria: { ariaLabel: text.Lbl_SwitchMeaning } },
        },
        onTooltip: { tooltipClosure: tell(limit.stopExplaining) },
        on: {
          titleIconClicked: tell(limit.toggleInfoIcon),
          switchToggle: tagged(limit.getSitecatalystForCCcnptoggleclick, tell(limit.cnpToggleToast)),
        },
      }),
    ]),
    field(text.Lbl_Amount, limit.amountField, tell(limit.enterAmount), {
      kind: 'amount',
      when: limit.isLimited,
      onLeave: tagged(limit.validateFocusOutLimitSiteCatalyst),
    }),
  ],
  blocks: [
    section({}, [
      way(text.Btn_Terms, tagged(termsClick, open('lvq-pg-cardnotpresent-terms')), { icon: 'c-document' }),
      way(faqText.Txt_cnp_faq_header, tagged(questionsClick, open('lvq-pg-cardnotpresent-questions')), {
        icon: 'c-help',
      }),
    ]),
    consent(limit.termsConsent, tell(limit.acceptTerms)),
  ],
  submit: [
    text.Btn_Confirm,
    call(limit.confirm, {
      success: open('lvq-pg-cardnotpresent-done'),
      refused: open('lvq-pg-cardnotpresent-failed'),
      unknown: start,
    }),
    { enabled: limit.isComplete },
  ],
});

/**
 * For limits that couldn't be loaded. The next attempt may succeed, so this page is given the way
 * to the start.
 */
export const unavailable = unavailablePage({
  title: text.Hdr_SomethingWrongErr,
  message: text.Txt_SomethingWrongErr1,
  start,
  done: [text.Btn_SomethingWrongErr, leave],
});

/**
 * For a card that the link names but the bank's list lacks. Without a named card, finding none
 * leads to the customer's cards instead.
 */
export const notInUse = unavailablePage({ title: text.Hdr_NotInUse, message: text.Txt_NotInUse });

/**
 * A refusal changes nothing in the provider's state, so the switch, the amount and the consent are
 * still there once the sheet is closed.
 */
export const failed = errorSheet({
  title: text.Hdr_SomethingWrongErr,
  message: text.Txt_SomethingWrongErr1,
  done: [text.Btn_SomethingWrongErr, close()],
});

/**
 * Message and details read the card as confirm has left it, which is why the entry depends on
 * isDone. A single outcome is enough for the button: getCNPRefresh gives CLOSEALLDRAWER whether
 * its reload succeeds or fails.
 */
export const done = resultPage({
  title: text.Hdr_Done,
  tag: limitDone,
  entry: onlyIf(limit.isDone, start),
  message: limit.doneMessage,
  details: limit.summary,
  done: [text.Btn_Done, call(limit.getCNPRefresh, { CLOSEALLDRAWER: leave })],
});

/**
 * Shows texts alone and reads nothing from the provider, so it needs no loaded card and no entry.
 */
export const terms = page({
  title: text.Btn_Terms,
  tag: termsView,
  blocks: [paragraph(termsText.Txt_Terms1), paragraph(termsText.Txt_Terms2), paragraph(termsText.Txt_Terms3)],
});

export const questions = faqPage({
  title: faqText.Txt_cnp_faq_header,
  tag: questionsView,
  intro: faqText.Txt_faq_general,
  questions: [
    { question: faqText.Txt_faq_qs_one, answer: faqText.Txt_faq_ans_one },
    { question: faqText.Txt_faq_qs_two, answer: faqText.Txt_faq_ans_two },
  ],
  footer: [faqText.Txt_proceed_btn, back],
});
