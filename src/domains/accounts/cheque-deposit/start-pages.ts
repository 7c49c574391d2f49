/** What comes before the first cheque: who may deposit, the terms, and how to take the pictures. */
import {
  asSheet,
  block,
  button,
  call,
  close,
  enter,
  faqPage,
  fixed,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  pageView,
  paragraph,
  provider,
  resultPage,
  sheet,
  tell,
  toScreen,
  way,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const mcd = provider('Mcd');
const name = withCountryCode('MobileApp|Lumora|Mobile Check Deposit');
/**
 * Also the way back for the reminder page, if it is opened before the eligibility check has
 * passed.
 */
const start = open('lvq-pg-mcd-terms');
/**
 * Both the landing check and noteReminder can end in these two outcomes, so the terms page and the
 * reminder page share one map and can't drift apart.
 */
const afterReminder = {
  MCD_ACCOUNT_SELECTION: open('lvq-pg-mcd-accounts'),
  MCD_AMOUNT: open('lvq-pg-mcd-amount'),
};

/**
 * Each visit starts with the landing check, and only MCD_TC lets the customer see this page; the
 * other outcomes send him on at once. This makes it a fit target for the link and for the guards
 * of later pages. The button waits for the tick, and the acceptance is stored before the reminder
 * opens.
 */
export const terms = menuPage({
  title: text.terms.Hdr_MobileCheckDepositText,
  tag: pageView(name),
  entry: call(mcd.findMcdLandingPage, {
    MCD_TC: enter,
    MCD_REMINDER: open('lvq-pg-mcd-reminder'),
    ...afterReminder,
    MCD_ELIGIBILITY_ERROR: open('lvq-pg-mcd-not-eligible'),
  }),
  rows: [
    headline('c-camera', text.terms.Txt_FreeEasy),
    block('v2-label-icon-group', {
      set: {
        descList: [
          { label: text.terms.Txt_CheckTNC1 },
          { label: text.terms.Txt_CheckTNC2 },
          { label: text.terms.Txt_CheckTNC3 },
          { label: text.terms.Txt_CheckTNC4 },
        ],
      },
    }),
    way(text.terms.Txt_Questions, open('lvq-pg-mcd-questions'), { icon: 'c-tooltip' }),
    way(text.faq.Hdr_Terms, open('lvq-pg-mcd-conditions'), { icon: 'c-document' }),
    block('v2-label-icon-group', {
      from: mcd.acceptance,
      on: { checkboxChanged: tell(mcd.tick) },
    }),
  ],
  footer: [
    text.terms.Btn_GetStarted,
    tell(mcd.acceptTerms, { then: open('lvq-pg-mcd-reminder') }),
    { enabled: mcd.hasAccepted },
  ],
});

/**
 * Opens as a sheet, and its button only closes it, so the customer is back at the terms with his
 * tick unchanged.
 */
export const questions = asSheet(
  faqPage({
    title: text.terms.Txt_Questions,
    questions: mcd.getFAQ,
    footer: [text.faq.Txt_FAQ_Close, close()],
  }),
);

/**
 * Agreeing here ticks the box on the terms page and closes the sheet, but the customer must still
 * press the button there. Cancelling closes it without touching the tick.
 */
export const conditions = sheet({
  title: text.faq.Hdr_Terms,
  blocks: [paragraph(text.faq.Txt_TC_Desc), block('v2-label-icon-group', { from: mcd.conditions })],
  footer: [
    button(text.faq.Btn_TC_Iagree, tell(mcd.agree, { then: close() })),
    button(text.faq.Btn_TC_Cancel, close(), { look: 'secondary' }),
  ],
});

const { notEligible: why } = text;

/**
 * The same page serves a market without the feature, a missing consent and a failed call, so its
 * texts are fixed and list the conditions instead of naming the one cause.
 */
export const notEligible = resultPage({
  kind: 'failure',
  title: why.Hdr_UnableToProceed,
  message: why.Hdr_Error,
  details: fixed([
    {
      sectionTitle: why.Lbl_MobileCheckDeposit,
      title: why.Hdr_MobileCheckDeposit_Desc_1,
      note: why.Lbl_MobileCheckDeposit_Desc_1,
    },
    { title: why.Hdr_MobileCheckDeposit_Desc_2, note: why.Lbl_MobileCheckDeposit_Desc_2 },
    { title: why.Hdr_MobileCheckDeposit_Desc_3, note: why.Lbl_MobileCheckDeposit_Desc_3 },
  ]),
  done: [why.Btn_Eligibility_Okay, leave],
  also: [why.Btn_CompleteProfile, toScreen('GETINTOUCH')],
});

/**
 * Continuing records that the reminder was seen and then opens the amount page or the choice of
 * account, depending on where the customer came from. The guard needs the state that the landing
 * check sets.
 */
export const reminder = page({
  title: text.reminder.Hdr_Reminder,
  tag: pageView(`${name}|Reminder`),
  entry: onlyIf(mcd.isEligible, start),
  blocks: [
    paragraph(text.reminder.Txt_Reminder),
    block('v2-image-label-group', { from: mcd.getMcdSampleImage, set: { variation: 'imageZoom' } }),
  ],
  footer: [button(text.reminder.Btn_Continue, call(mcd.noteReminder, afterReminder))],
});
