/*
 * Builds the pages and sheets on which a customer reads about, plans and prices a time deposit. A
 * page's entry decides whether it can be shown from what is already known, or asks for it first;
 * its fields then read the plan and report each tap or typed character back. The plan form is the
 * centre: pickers for currency and paying account open from it, change the shared plan and close
 * onto it again. Outcomes travel as string keys such as `plan` or `ratesChange`, so a key renamed
 * in a method must be renamed in the map given to `call` here, too.
 */
import {
  asSheet,
  back,
  block,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  richText,
  tagged,
  tell,
  unavailablePage,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { failure, offers, start, td, toBooking } from './steps';
import { taps, views } from './tags';
import {
  appliedText,
  currencyText,
  debitCurrencyText,
  introText,
  messageText,
  offersText,
  planText,
  recapText,
  text,
} from './texts';

/**
 * One array for the first-time page and for the sheet that repeats it, so that both keep the same
 * words.
 */
const introduction = [headline('c-savings', text.Txt_IntroTitle, introText.Txt_eTD_description)];

/**
 * The overview is asked for before the page shows, and only the INTRO key lets it open. The other
 * outcomes come from `toBooking`, which the button needs as well, since `leaveIntro` ends in the
 * same booking step. The two keys after the spread win over equal ones in it.
 */
export const intro = menuPage({
  title: introText.Hdr_eTD_Intro,
  entry: call(td.umbrellaCurrentPendingApiCall, {
    ...toBooking,
    LUMORA_KTREFRESH_TIME_DEPOSIT_INTRO: enter,
    error: open('lvq-pg-timedeposit-unavailable'),
  }),
  onBack: leave,
  rows: introduction,
  footer: [introText.Bttn_eBQ_continue, tagged(taps.leaveIntro, call(td.leaveIntro, toBooking))],
});

/** For whoever wants to read it again. */
export const about = asSheet(
  menuPage({
    title: introText.Hdr_eTD_Intro,
    rows: introduction,
    footer: [introText.Bttn_eTD_done, tagged(taps.closeIntro, close())],
  }),
);

export const unavailable = unavailablePage({
  title: messageText.Txt_timedeposit_error_heading2,
  message: messageText.Txt_timedeposit_error_content2,
  start,
});

/** The bank says why. */
export const noRates = unavailablePage({ title: text.Hdr_Unavailable, start, message: undefined });

/**
 * `confirmRelationship` hands over this same description as its reason when a chosen relationship
 * has only inactive accounts.
 */
export const noActiveAccount = unavailablePage({
  title: planText.Txt_timedeposit_ErrorTitle,
  message: planText.Txt_timedeposit_NoActiveAccDesc,
});

export const noCallDeposit = unavailablePage({
  title: planText.Txt_timedeposit_ErrorTitle,
  message: planText.Txt_timedeposit_NoCallDepositAccDesc,
});

/**
 * Without an overview there are no relationships to list, so the customer is sent to the start. A
 * tap only stores the choice; the button then checks whether its accounts can pay.
 */
export const relationship = formPage({
  title: text.Hdr_Relationship,
  entry: onlyIf(td.hasOverview, start),
  fields: [
    block('v2-option-picker', {
      from: into('options', td.relationshipOptions),
      on: { itemClicked: tell(td.selectRelationship) },
    }),
  ],
  blocks: [richText(planText.Txt_timedeposit_Desc)],
  submit: [
    planText.Bttn_timedeposit_Select,
    tagged(
      taps.selectRelationship,
      call(td.confirmRelationship, {
        plan: open('lvq-pg-timedeposit-plan'),
        barred: open('lvq-pg-timedeposit-relationship-barred'),
      }),
    ),
    { enabled: td.hasRelationship },
  ],
  cancel: [planText.Bttn_timedeposit_Cancel, tagged(taps.cancelRelationship, back)],
});

/**
 * It sets no message, because `confirmRelationship` sends the reason along with its `barred` key.
 */
export const relationshipBarred = errorSheet({
  title: planText.Txt_timedeposit_ErrorTitle,
  done: [planText.Bttn_timedeposit_Close, close()],
});

/**
 * `lost` means that payer or currency is missing or that the order is spent, so the form has
 * nothing to show. The button must stay tied to `hasWish`: the simulation behind it throws while
 * the plan is incomplete.
 */
export const plan = formPage({
  title: text.Hdr_Plan,
  entry: call(td.openPlan, {
    plan: enter,
    lost: start,
    refused: open('lvq-pg-timedeposit-no-rates'),
    error: open('lvq-pg-timedeposit-unavailable'),
  }),
  fields: [
    block('v2-label-icon-group', {
      set: {
        textValue: planText.hdr_timedeposit_title2,
        textValueVariation: 'base',
        a11yUIUXAria: {
          textValue: { role: 'heading', ariaLevel: 2, ariaLabel: planText.hdr_timedeposit_title2_aria },
        },
      },
    }),
    choice(
      currencyText.Hdr_timedeposit_currency,
      td.depositCurrency,
      call(td.currencyFromDeposit, {
        choose: open('lvq-pg-timedeposit-currency'),
        offerApplied: open('lvq-pg-timedeposit-offer-applied'),
      }),
    ),
    paragraph(td.whyNoRates),
    chips(text.Lbl_TenorAndRate, td.tenorChoices, tell(td.chooseTenor)),
    choice(
      debitCurrencyText.Hdr_timedeposit_currency,
      td.debitCurrency,
      open('lvq-pg-timedeposit-debit-currency'),
      { when: td.hasDebitCurrencies },
    ),
    choice(
      text.Lbl_PaidFrom,
      td.payerView,
      tell(td.beginPaying, { then: open('lvq-pg-timedeposit-debit-from') }),
    ),
    chips(text.Lbl_Funds, td.fundChoices, tell(td.chooseFunds), { when: td.asksForFunds }),
    details(td.getAvailableBalancesFundContent),
    field(text.Lbl_Amount, td.amountField, tell(td.enterAmount), {
      kind: 'amount',
      onLeave: tell(td.leaveAmount),
    }),
    heading(offersText.lbl_timedeposit_special_offer_content, { when: offers.areAvailable }),
    way(offersText.Hdr_timedeposit_special_offer, open('lvq-pg-timedeposit-offers'), {
      icon: 'c-offer',
      note: offersText.Txt_timedeposit_special_offer_content,
      when: offers.areOffered,
    }),
    ways(offers.appliedOffer, tell(offers.showOffer, { then: open('lvq-pg-timedeposit-offer') })),
    note(offersText.lbl_timedeposit_special_offer_content_term, { when: offers.areAvailable }),
  ],
  note: td.getTimeDepositDisclaimerContent,
  submit: [
    text.Btn_Continue,
    tagged(
      td.getTimeDepositConfirmSiteCatalyst,
      call(td.navSimulationProcess, {
        simulated: open('lvq-pg-timedeposit-auto-renew'),
        potentialSpecialCustomer: open('lvq-pg-timedeposit-care'),
        refused: failure,
      }),
    ),
    { enabled: td.hasWish },
  ],
  cancel: [messageText.Lbl_timedeposit_cancel, tagged(td.getTimeDepositCancelSiteCatalyst, back)],
});

/**
 * The pickers change a plan that has rates; without these, or once the order is spent, they lead
 * to the start.
 */
const planned = onlyIf(td.hasPlan, start);

/**
 * Picking the currency that is already chosen yields `plan` at once, which closes the sheet
 * without new rates being asked for.
 */
export const currency = pickerSheet({
  title: currencyText.Hdr_timedeposit_currency,
  tag: views.currency,
  entry: planned,
  options: td.currencyOptions,
  onPick: tagged(td.tagCurrency, call(td.chooseCurrency, { plan: close(), refused: failure })),
});

export const debitCurrency = pickerSheet({
  title: debitCurrencyText.Hdr_timedeposit_currency,
  tag: views.currency,
  entry: planned,
  options: td.debitCurrencyOptions,
  onPick: call(td.debitCountryCurrencyChanged, {
    plan: close(),
    ratesChange: open('lvq-pg-timedeposit-rates-change'),
    refused: failure,
  }),
});

export const offerApplied = errorSheet({
  title: text.Hdr_OfferApplied,
  message: appliedText.eTDChangeDepositCCYWhenOfferApplied,
});

/**
 * A tap only ticks an account. The payer changes with the confirming button, so cancelling leaves
 * the plan as it was.
 */
export const debitFrom = pickerSheet({
  titleFrom: td.getETDDebitFromHeader,
  entry: planned,
  options: td.payerOptions,
  onPick: tell(td.tick),
  footer: [
    recapText.Lbl_timedeposit_confirm,
    call(td.changeETDDebitFromAccount, {
      plan: close(),
      ratesChange: open('lvq-pg-timedeposit-rates-change'),
      refused: failure,
    }),
    { enabled: td.hasTicked },
  ],
  cancel: [messageText.Lbl_timedeposit_cancel, close()],
});

/**
 * Both sheets that open this one are pickers over the plan, hence `close(2)`: one for this sheet,
 * one for the picker below. Opened from anywhere else, that count would no longer fit.
 */
export const ratesChange = confirmSheet({
  title: messageText.Txt_timedeposit_heading4,
  entry: onlyIf(td.hasNewPayer, start),
  intro: messageText.Txt_timedeposit_rates_change_msg,
  confirm: [
    messageText.Lbl_timedeposit_proceed_rates,
    call(td.acceptNewRates, { plan: close(2), refused: failure }),
  ],
});

/**
 * The simulation has already succeeded when this warning appears, so going on leads straight to
 * the page that a plain `simulated` opens, without a second call.
 */
export const care = warningSheet({
  title: text.Hdr_Care,
  entry: onlyIf(td.hasSimulation, start),
  intro: planText.Txt_eTD_specialCustErrorText1,
  blocks: [way(text.Btn_Assess, tell(td.openAssessment), { icon: 'c-people' })],
  confirm: [text.Btn_GoOn, open('lvq-pg-timedeposit-auto-renew')],
});

export const failed = errorSheet({
  title: messageText.Txt_timedeposit_error_heading1,
  done: [messageText.Lbl_timedeposit_close, close()],
});
