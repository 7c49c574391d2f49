/*
 * Describes the screens on which a customer asks for a higher limit for some weeks: card, period
 * and reason, amount, confirmation and outcome. They hold no data of their own: they read the
 * provider and pass taps to it, and the key that a called method returns picks the next page.
 * Guards made with onlyIf check that the road already holds what a page needs, and otherwise run
 * start, which leads back to the card list. The sheets for days, reasons and further fields store
 * one choice and close.
 */
import {
  asSheet,
  block,
  calendarSheet,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  milestone,
  note,
  onlyIf,
  open,
  pageView,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { flow, name } from './tags';
import { text, unableText } from './texts';

const tcli = provider('Tcli');
/**
 * The way out for failed guards. The cardId that was first named travels along, so the new start
 * can find the same card again.
 */
const start = call(tcli.again, { start: open('lvq-pg-tclibookings-cards') });
const enterPeriod = open('lvq-pg-tclibookings-100');
const done = [text.Btn_Done, leave] as const;
const callUs = tell(tcli.openPhoneCall);

/**
 * The list comes in only for 'several'. With 'one' the provider has already taken the card, so the
 * period page's guard lets the customer through.
 */
export const cards = menuPage({
  title: text.Hdr_Limit,
  tag: pageView(`${name}|Cards`, flow),
  entry: call(tcli.syncFieldsForTCLI, {
    several: enter,
    one: enterPeriod,
    none: open('lvq-pg-tclibookings-none'),
    error: open('lvq-pg-tclibookings-unavailable'),
  }),
  onBack: leave,
  intro: tcli.cardsText,
  rows: [
    section({}, [
      ways(
        tcli.cardRows,
        call(tcli.choose, { open: enterPeriod, closed: open('lvq-pg-tclibookings-state') }),
      ),
    ]),
  ],
});

export const none = resultPage({ kind: 'nothing', title: text.Hdr_None, message: text.Txt_None, done });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Reached when choose answers 'closed'. It only informs: about the raise that is running or,
 * without one, about an application in progress.
 */
export const state = asSheet(
  reviewPage({
    titleFrom: tcli.stateTitle,
    entry: onlyIf(tcli.hasCard, start),
    details: tcli.raiseLines,
    note: tcli.stateNote,
    confirm: [text.Btn_Close, close()],
  }),
);

/**
 * The last day's row goes away with a reason that needs only a start. The button waits for
 * hasPeriodAndReason, the same check that guards the amount page, so whoever may press it also
 * gets in there.
 */
export const periodAndReason = formPage({
  title: text.Hdr_Limit,
  tag: milestone(name, ['service', 'start', flow.flow_name], flow),
  entry: onlyIf(tcli.hasCard, start),
  fields: [
    section({}, [details(tcli.cardLines)]),
    choice(text.Lbl_From, tcli.firstDay, open('lvq-pg-tclibookings-from')),
    choice(text.Lbl_To, tcli.lastDay, open('lvq-pg-tclibookings-to'), { when: tcli.needsLastDay }),
    choice(text.Lbl_Reason, tcli.getReasonFields, open('lvq-pg-tclibookings-reason')),
    block('v2-input', {
      from: tcli.furtherRows,
      set: { dropdownIcon: 'c-chevron-down' },
      on: {
        labelClicked: tell(tcli.navigateToEditPage, { kv: true, then: open('lvq-pg-tclibookings-detail') }),
      },
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(tcli.siteCatalystTCLNextBtnClickedInPage100V2, open('lvq-pg-tclibookings-107')),
    { enabled: tcli.hasPeriodAndReason },
  ],
});

export const firstDay = calendarSheet({
  title: text.Lbl_From,
  entry: onlyIf(tcli.hasCard, start),
  days: tcli.firstDays,
  onPick: tell(tcli.chooseFirstDay, { then: close() }),
});

/**
 * Guarded by the first day and not just by the card, because the days on offer here are counted
 * from it.
 */
export const lastDay = calendarSheet({
  title: text.Lbl_To,
  entry: onlyIf(tcli.hasFirstDay, start),
  days: tcli.lastDays,
  onPick: tell(tcli.chooseLastDay, { then: close() }),
});

export const reason = pickerSheet({
  title: text.Hdr_Reason,
  entry: onlyIf(tcli.hasCard, start),
  options: tcli.reasonOptions,
  onPick: tell(tcli.chooseReason, { then: close() }),
});

/**
 * One sheet serves all the further fields. Which one it shows was stored by navigateToEditPage
 * when the row was tapped, so that call has to come before this opens.
 */
export const detail = pickerSheet({
  titleFrom: tcli.fieldTitle,
  entry: onlyIf(tcli.isChoosing, start),
  options: tcli.fieldOptions,
  onPick: tell(tcli.chooseDetail, { then: close() }),
});

export const amount = formPage({
  title: text.Hdr_Amount,
  tag: pageView(`${name}|Amount`, flow),
  entry: onlyIf(tcli.hasPeriodAndReason, start),
  fields: [
    section({}, [details(tcli.cardLines)]),
    field(text.Lbl_Increase, tcli.amountField, tell(tcli.enterAmount), { kind: 'amount' }),
    note(tcli.afterwards),
    note(text.Txt_Repayment),
    consent(tcli.terms, tell(tcli.agree)),
  ],
  submit: [text.Btn_Review, open('lvq-pg-tclibookings-confirm'), { enabled: tcli.canReview }],
});

/**
 * The first three keys are the bank's applicationStatus, just as submitDetails returns it; a
 * status without a key here would have no page. A refusal takes the place of this sheet, and
 * 'unknown' starts over.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  tag: pageView(`${name}|Confirm`, flow),
  entry: onlyIf(tcli.canReview, start),
  details: tcli.summary,
  confirm: [
    text.Btn_Confirm,
    call(tcli.submitDetails, {
      APPROVED: open('lvq-pg-tclibookings-700'),
      INPROGRESS: open('lvq-pg-tclibookings-900'),
      REJECTED: open('lvq-pg-tclibookings-901'),
      refused: replace('lvq-pg-tclibookings-905'),
      unknown: start,
    }),
  ],
});

/**
 * Amount and total come from the bank's decision and not from what the customer typed.
 */
export const approved = resultPage({
  title: text.Hdr_Approved,
  tag: milestone(`${name}|Done`, ['service', 'complete', flow.flow_name], flow),
  entry: onlyIf(tcli.isDecided, start),
  message: tcli.resultMessage,
  details: tcli.sendFinalTotal,
  note: tcli.afterwards,
  done,
});

export const inProgress = resultPage({
  kind: 'pending',
  title: text.Hdr_InProgress,
  tag: pageView(`${name}|Inprogress`, { ...flow, flow_step_num: 'Inprogress' }),
  entry: onlyIf(tcli.isDecided, start),
  message: text.Txt_InProgress,
  details: tcli.cardLines,
  done,
  also: [text.Btn_Call, callUs, { when: tcli.canCall }],
});

/**
 * askForLess clears the decision and the amount before the amount page opens. Card, days and
 * reason stay, so the guard there still holds.
 */
export const rejected = resultPage({
  kind: 'failure',
  title: text.Hdr_Rejected,
  tag: pageView(`${name}|Reject`, { ...flow, flow_step_num: 'Reject' }),
  entry: onlyIf(tcli.isDecided, start),
  message: text.Txt_Rejected,
  blocks: [section({}, [way(text.Btn_Call, callUs, { icon: 'c-phone', when: tcli.canCall })])],
  done,
  also: [text.Btn_Less, tell(tcli.askForLess, { then: open('lvq-pg-tclibookings-107') })],
});

export const unable = errorSheet({
  title: unableText.Hdr_TCLIBkUnableProceedErr,
  tag: pageView(`${name}|Error`, {
    ...flow,
    error_message: unableText.Hdr_TCLIBkUnableProceedErr,
    cust_error: unableText.Hdr_TCLIBkUnableProceedErr,
  }),
  message: text.Txt_Unable,
  also: [text.Btn_Again, start],
});
