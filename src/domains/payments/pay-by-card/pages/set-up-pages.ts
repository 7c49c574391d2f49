/*
 * Describes the screens of setting up a payment by card as data for the builders: content, an
 * entry check and the targets of each tap. The screens keep no state and name members of three
 * providers: pay for purpose and recipient, terms for amount, card, schedule and fee, review for
 * confirming. Where a call comes with a map, the name its method returns picks the next screen.
 * The main road runs from landing over purpose, payee, recipient, amount, rewards and schedule to
 * confirm, with instalments before it if a plan was chosen. Entry checks send a customer who lacks
 * the earlier answers back to the start.
 */
import { unlessLocked } from '#domains/cards/locked-card/public';
import {
  asSheet,
  block,
  button,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  consent,
  details,
  enter,
  errorSheet,
  faqPage,
  field,
  formPage,
  headline,
  into,
  leave,
  menuPage,
  more,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  reviewPage,
  sheet,
  tabs,
  tagged,
  tell,
  unavailablePage,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { a11yHidden } from '#lumora/providers/a11y';
import * as tags from './tags';
import {
  amountText,
  back,
  cardText,
  closes,
  daysText,
  groupText,
  helpText,
  instalmentsText,
  payeeText,
  purposeText,
  recipientText,
  refusedText,
  resultText,
  reviewText,
  startText,
  text,
} from './texts';

const pay = provider('Tollway');
/**
 * Members named on this provider, such as askForCards and openSchedule, are those of
 * TollwayTermsFdm, so renaming one there has to be followed here.
 */
const terms = provider('TollwayTerms');
const review = provider('TollwayReview');
/**
 * Serves as the fallback of the onlyIf checks and, by shorthand, as the outcome "start" in the
 * maps of calls. Its name must therefore stay equal to the word that openSchedule and
 * getRepaymentDetails return when something is missing.
 */
const start = open('lvq-pg-tollway-start');
const unavailablePageOpens = open('lvq-pg-tollway-unavailable');
const help = way(startText.Lnk_Help, open('lvq-pg-tollway-questions'), { icon: 'c-question' });

/**
 * The begin call decides before the page shows: only "eligible" enters, and the other two outcomes
 * lead to pages of their own. Going back leaves the flow, as no earlier step exists.
 */
export const landing = menuPage({
  title: startText.Hdr_Start,
  header: back,
  tag: tags.landing,
  entry: call(pay.begin, {
    eligible: enter,
    ineligible: open('lvq-pg-tollway-ineligible'),
    error: unavailablePageOpens,
  }),
  rows: [
    headline('c-card', startText.Txt_Start),
    block('v2-label-icon-group', { from: pay.points, set: { variation: 'divider', imageColor: 'tap' } }),
    way(startText.Lnk_Managed, open('lvq-pg-tollway-list'), { icon: 'c-statement' }),
    help,
  ],
  footer: [startText.Btn_Start, tagged(tags.started, open('lvq-pg-tollway-purpose'))],
  onBack: leave,
});

/**
 * A customer who can't set up a new payment can still reach the list of those that exist, so that
 * link is offered here too.
 */
export const ineligible = unavailablePage({
  title: text.Hdr_Unavailable,
  tag: tags.notEligible,
  message: startText.Txt_NotEligible,
  entry: unlessLocked,
  also: [startText.Lnk_Managed, open('lvq-pg-tollway-list')],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const questions = faqPage({
  title: helpText.Hdr_Help,
  header: back,
  tag: tags.questions,
  questions: pay.questions,
});

/**
 * Shared by the three pages that list purposes, so that a tap is tagged and routed alike on each.
 * The outcome depends on the purpose: "other" opens the longer picker, "payee" the choice of a
 * payee, and "details" skips that choice and goes straight to the form.
 */
const choosePurpose = tagged(
  pay.getTollwayPOPBtnSiteCatalyst,
  call(pay.choosePurpose, {
    other: open('lvq-pg-tollway-other'),
    payee: open('lvq-pg-tollway-payee'),
    details: open('lvq-pg-tollway-details'),
  }),
);

/**
 * Selecting a tab opens no page. It only tells the provider, and the rows are read from
 * pay.purposes, so tabs and rows work together through the provider alone.
 */
export const purpose = menuPage({
  title: groupText.Hdr_Group,
  header: back,
  entry: onlyIf(pay.hasBegun, start),
  rows: [
    tabs({ isEqualTabs: true, from: pay.purposeTabs, onSelect: tell(pay.getTabPOPList) }),
    ways(pay.purposes, choosePurpose),
    help,
  ],
});

export const payeePurposes = page({
  entry: onlyIf(pay.hasBegun, start),
  blocks: [ways(pay.payeePurposes, choosePurpose)],
});

export const billPurposes = page({
  entry: onlyIf(pay.hasBegun, start),
  blocks: [ways(pay.billPurposes, choosePurpose)],
});

/**
 * Needs a chosen group and not merely a begun flow, unlike the purpose pages. A pick leads to the
 * payee page without the three-way choice that choosePurpose makes.
 */
export const others = pickerSheet({
  title: purposeText.Hdr_Purpose,
  header: closes,
  entry: onlyIf(pay.hasGroup, start),
  options: pay.others,
  onPick: tell(pay.chooseOther, { then: open('lvq-pg-tollway-payee') }),
  search: { label: purposeText.Lbl_Search },
  noResult: purposeText.Txt_NoMatch,
});

/**
 * The entry looks for payees first. With "none" the customer goes straight to the recipient form
 * and sees no empty list. One provider method, existingPayeeRetry, serves both the "more" row and
 * the retry button, which depend on different conditions.
 */
export const payee = menuPage({
  title: payeeText.Hdr_Payee,
  header: back,
  entry: call(pay.existingPayeeFlow, {
    payees: enter,
    none: open('lvq-pg-tollway-details'),
    start,
    error: unavailablePageOpens,
  }),
  rows: [
    way(payeeText.Btn_New, tell(pay.chooseNewPayee, { then: open('lvq-pg-tollway-details') }), {
      icon: 'c-plus',
    }),
    ways(pay.payees, call(pay.choosePayee, { details: open('lvq-pg-tollway-details') })),
    more(payeeText.Btn_More, tell(pay.existingPayeeRetry), { when: pay.hasMorePayees }),
    note(payeeText.Err_Load, { when: pay.lacksPayees }),
    button(text.Btn_Retry, tell(pay.existingPayeeRetry), { look: 'secondary', when: pay.lacksPayees }),
  ],
});

/**
 * The provider decides which inputs appear, so the form is one generic block whose events report
 * typing, leaving a field and tapping its label. A label opens the options sheet only when
 * beginPicking answers "picking". On submit, goOn either leads to the amount or puts the warning
 * about the payee in between.
 */
export const recipient = formPage({
  title: recipientText.Hdr_Recipient,
  header: back,
  tag: pay.getIBANPageSiteCatalyst,
  entry: call(pay.askAboutRecipient, { known: enter, start, error: unavailablePageOpens }),
  intro: pay.purposeName,
  fields: [
    details(pay.known),
    block('v2-input', {
      from: pay.fields,
      on: {
        valueChanged: tell(pay.enter, { kv: true }),
        focusOut: tell(pay.leaveField, { kv: true }),
        labelClicked: call(pay.beginPicking, { picking: open('lvq-pg-tollway-options') }, { kv: true }),
      },
    }),
    way(text.Hdr_AboutAccount, open('lvq-pg-tollway-about-account'), {
      icon: 'c-info',
      when: pay.asksForAccount,
    }),
    way(text.Hdr_AboutIban, open('lvq-pg-tollway-about-iban'), { icon: 'c-info', when: pay.asksForIban }),
    button(recipientText.Btn_FindCondominium, tell(pay.findPropertyClicked), {
      look: 'secondary',
      when: pay.isToBeFound,
      enabled: pay.canFind,
    }),
  ],
  submit: [
    recipientText.Btn_Next,
    call(pay.goOn, {
      amount: open('lvq-pg-tollway-amount'),
      suspicious: open('lvq-pg-tollway-suspicious'),
    }),
    { enabled: pay.isComplete },
  ],
  blocks: [help],
});

export const aboutAccount = sheet({
  title: text.Hdr_AboutAccount,
  header: closes,
  blocks: [paragraph(text.Txt_AboutAccount)],
});

export const aboutIban = sheet({
  title: text.Hdr_AboutIban,
  header: closes,
  blocks: [paragraph(text.Txt_AboutIban)],
});

/**
 * Proceeding leads to the same amount page that an unsuspicious payee reaches directly, and the
 * tap is tagged as a warning ignored. Going back just closes the sheet.
 */
export const suspicious = warningSheet({
  title: text.Hdr_SusPayee,
  header: closes,
  entry: onlyIf(pay.isSuspicious, start),
  intro: text.Txt_SusPayee,
  confirm: [text.Btn_Proceed, tagged(tags.warningIgnored, open('lvq-pg-tollway-amount'))],
  cancel: [text.Btn_GoBack, close()],
});

/**
 * One sheet serves whichever field is being picked: title and options both come from the provider.
 * That is why beginPicking has to run first, and why the entry asks for isPicking.
 */
export const options = pickerSheet({
  titleFrom: pay.pickerTitle,
  header: closes,
  entry: onlyIf(pay.isPicking, start),
  options: pay.pickerOptions,
  onPick: tell(pay.pick, { then: close() }),
  search: {},
});

/**
 * The map names only "cards". When askForCards returns undefined, for instance because the bank
 * refused the amount, no target matches and the customer stays here with the error at the field.
 */
export const amount = formPage({
  title: amountText.Hdr_Amount,
  header: back,
  entry: onlyIf(terms.hasPurpose, start),
  fields: [field(amountText.Lbl_Amount, terms.amountField, tell(terms.enterAmount), { kind: 'amount' })],
  note: amountText.Txt_Amount,
  submit: [
    amountText.Btn_Next,
    call(terms.askForCards, { cards: open('lvq-pg-tollway-rewards') }),
    { enabled: terms.hasAmount },
  ],
});

/**
 * The list can be empty, and the intro from aboutCards then says so. A tap stores the card first,
 * because openSchedule on the next page returns "start" without one.
 */
export const rewards = menuPage({
  title: cardText.Hdr_Card,
  header: back,
  tag: tags.rewards,
  entry: onlyIf(terms.hasCards, start),
  intro: terms.aboutCards,
  rows: [ways(terms.cards, tell(terms.chooseCard, { then: open('lvq-pg-tollway-schedule') }))],
});

/**
 * Opening the page already asks for fees. The rows then follow the kind of schedule: a single
 * payment shows its day and fee as facts, a repeated one shows first day, frequency, end and
 * perhaps a choice of fee. Both day rows read terms.day and open the same sheet, and only their
 * labels differ. If the fees fail to load, a note and a retry button appear, and the submit button
 * is bound to hasFee.
 */
export const schedule = formPage({
  title: daysText.Hdr_Schedule,
  header: back,
  entry: call(terms.openSchedule, { schedule: enter, start }),
  fields: [
    note(text.Txt_FpsDown, { when: terms.isFpsDown }),
    chips(daysText.Hdr_Schedule, terms.rhythms, tell(terms.chooseRhythm)),
    choice(daysText.Lbl_Day, terms.day, open('lvq-pg-tollway-day'), { when: terms.isSingle }),
    choice(daysText.Lbl_FirstDay, terms.day, open('lvq-pg-tollway-day'), { when: terms.repeats }),
    choice(
      daysText.Lbl_Frequency,
      terms.frequency,
      tagged(tags.frequencyTapped, open('lvq-pg-tollway-frequency')),
      { when: terms.repeats },
    ),
    choice(daysText.Lbl_TollwayReg_Schd_Mntlypymt_EndDt, terms.end, open('lvq-pg-tollway-end'), {
      when: terms.repeats,
    }),
    choice(text.Lbl_FeeChoice, terms.fee, open('lvq-pg-tollway-fee'), { when: terms.choosesFee }),
    choice(daysText.Txt_TollwayReg_Sel_EPP_Desc, terms.plan, open('lvq-pg-tollway-plans'), {
      when: terms.hasPlans,
    }),
    details(terms.singleFee, { when: terms.isSingle }),
    note(daysText.Err_Load, { when: terms.lacksFees }),
    button(text.Btn_Retry, tell(terms.askForFees), { look: 'secondary', when: terms.lacksFees }),
  ],
  submit: [
    daysText.Btn_Next,
    call(terms.goOn, {
      instalments: open('lvq-pg-tollway-instalments'),
      review: open('lvq-pg-tollway-review'),
    }),
    { enabled: terms.hasFee },
  ],
  blocks: [way(text.Hdr_AboutFee, open('lvq-pg-tollway-about-fee'), { icon: 'c-info' }), help],
});

export const aboutFee = sheet({
  title: text.Hdr_AboutFee,
  header: closes,
  blocks: [paragraph(text.Txt_AboutFee)],
});

/**
 * Guards the five sheets below that change parts of a schedule. The methods behind the day,
 * frequency, end and fee sheets take the schedule from the state as a necessity, so they must not
 * run before openSchedule has stored one.
 */
const scheduled = onlyIf(terms.hasSchedule, start);

export const day = calendarSheet({
  title: daysText.Hdr_Schedule,
  header: closes,
  entry: scheduled,
  days: terms.days,
  onPick: tell(terms.chooseDay, { then: close() }),
});

export const frequency = pickerSheet({
  title: daysText.Lbl_Frequency,
  header: closes,
  entry: scheduled,
  options: terms.getFrequencyList,
  onPick: tell(terms.chooseFrequency, { then: close() }),
});

/**
 * The rows read as end days, but what a pick hands to chooseEnd is a number of payments.
 */
export const end = pickerSheet({
  title: daysText.Lbl_TollwayReg_Schd_Mntlypymt_EndDt,
  header: closes,
  entry: scheduled,
  options: terms.ends,
  onPick: tell(terms.chooseEnd, { then: close() }),
});

export const fee = pickerSheet({
  title: daysText.Lbl_Fee,
  header: closes,
  entry: scheduled,
  options: terms.fees,
  onPick: tell(terms.chooseFee, { then: close() }),
});

/**
 * The first option stands for paying at once and carries no plan, so getTenureDetails has to cope
 * with an undefined payload.
 */
export const plans = pickerSheet({
  title: daysText.Txt_TollwayReg_Sel_EPP_Desc,
  header: closes,
  entry: scheduled,
  intro: daysText.Txt_InstalmentsFrom,
  options: terms.plans,
  onPick: tell(terms.getTenureDetails, { then: close() }),
});

/**
 * Reached when terms.goOn finds a plan. The entry loads the repayment schedule for card, amount
 * and tenor before showing the page, and falls back to the start if one of the three is missing.
 */
export const instalments = formPage({
  title: instalmentsText.Hdr_Instalments,
  header: back,
  entry: call(terms.getRepaymentDetails, { instalments: enter, start }),
  fields: [
    details(terms.planFacts),
    way(text.Hdr_KeyFacts, open('lvq-pg-tollway-key-facts'), { icon: 'c-document' }),
    way(text.Lnk_PlanQuestions, open('lvq-pg-instalments-plan-questions'), { icon: 'c-question' }),
    details(terms.instalments),
  ],
  submit: [instalmentsText.Btn_Next, open('lvq-pg-tollway-review')],
});

export const keyFacts = sheet({
  title: text.Hdr_KeyFacts,
  header: closes,
  entry: onlyIf(terms.hasPlan, start),
  blocks: [
    details(terms.keyFacts),
    note(text.Txt_KeyFacts),
    way(text.Lnk_KeyFacts, tell(terms.openKeyFacts), { icon: 'c-document' }),
  ],
});

/**
 * Once submitted, "confirmed" and "unknown" replace this page, so that going back does not offer
 * the same payment for confirming again. A refusal only opens a sheet on top, and the review stays
 * beneath it. An unknown outcome leads to the list instead of claiming success or failure.
 */
export const confirm = reviewPage({
  title: reviewText.Hdr_Review,
  header: back,
  entry: call(review.getReviewConfirmPage, { review: enter, start }),
  details: review.summary,
  blocks: [
    note(review.disclaimer, { when: review.hasDisclaimer }),
    block('v2-label-icon-group', {
      when: review.canSavePayee,
      from: review.savesPayee,
      set: { title: reviewText.Lbl_TollwayReg_Rcp_SavetoPayeeList, isSwitch: true },
      on: { switchToggle: tell(review.switchSaving) },
    }),
    way(reviewText.Link_TollwayReg_Rcp_TnC, open('lvq-pg-tollway-terms'), { icon: 'c-document' }),
    consent(review.consent, tell(review.agree)),
  ],
  confirm: [
    reviewText.Btn_Confirm,
    call(review.submit, {
      confirmed: replace('lvq-pg-tollway-confirmation'),
      refused: open('lvq-pg-tollway-refused'),
      unknown: replace('lvq-pg-tollway-list'),
    }),
    { enabled: review.canConfirm },
  ],
});

/**
 * Built as a menu page because its content is rows, then turned into a sheet so that it closes
 * back to the review.
 */
export const conditions = asSheet(
  menuPage({
    title: reviewText.Link_TollwayReg_Rcp_TnC,
    header: closes,
    rows: [block('v2-label-icon-group', { from: review.terms })],
  }),
);

export const refused = errorSheet({ title: refusedText.Hdr_Refused });

/** Turns from "being set up" to "set up" before the customer's eyes, once the bank is certain. */
export const confirmation = page({
  titleFrom: review.outcomeTitle,
  header: { hideBSHeader: true },
  entry: onlyIf(review.isConfirmed, start),
  onBack: leave,
  blocks: [
    // The header says the title to screen readers.
    block('v2-headline', { from: review.outcome, set: { a11yAria: a11yHidden } }),
    block('v2-label-icon-group', {
      from: into('textValue', review.outcomeMessage),
      set: { layoutVariation: 'centre', textValueVariation: 'base-neutral' },
    }),
    details(review.receipt, { cssClass: 'lumora-mt-5' }),
  ],
  footer: [
    button(resultText.Btn_Done, tell(review.clickSuccessDone, { then: open('dashboardpage') })),
    button(resultText.Btn_Manage, open('lvq-pg-tollway-list'), { look: 'secondary' }),
    button(text.Btn_Share, tell(review.shareThisTransV1), { look: 'secondary' }),
  ],
});
