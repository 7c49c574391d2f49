/*
 * Lays out the way to a booked appointment: a form opens sheets for branch, day and time, then
 * come a summary and the result. The pages keep no data themselves. They read and change the
 * provider's state, which is how a choice made on a sheet shows up on the form. Pages that build
 * on earlier choices test for them on entry and name the form as the alternative.
 */
import {
  calendarSheet,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  note,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  reviewPage,
  tell,
  toLink,
  toScreen,
} from '#lumora/builders';
import { text } from './texts';

const appointment = provider('BranchAppointment');
const start = open('lvq-pg-branch-visit');

/**
 * Without an application there is nothing to book for, so 'none' leads to the link for resuming
 * one. The rows for date and time wait for a branch. The date row loads the working days before it
 * opens a sheet, since the calendar can't be drawn without them.
 */
export const visit = formPage({
  title: text.Hdr_Book,
  entry: call(appointment.applicationInitialization, {
    begun: enter,
    none: toLink('LUMORA_RESUMEAPPLICATION'),
  }),
  intro: text.Txt_Book,
  fields: [
    heading(text.Txt_BookAppointment_BranchDesc),
    choice(
      text.Lbl_BookAppointment_PreferredBranchHeader,
      appointment.chosenBranch,
      open('lvq-pg-branch-visit-branch'),
    ),
    details(appointment.branchAddress),
    heading(text.Txt_BookAppointment_BranchDesc1, { when: appointment.hasBranch }),
    choice(
      text.Txt_BookAppointment_PreferredDate,
      appointment.preferredDate,
      call(appointment.getWorkingDayList, {
        days: open('lvq-pg-branch-visit-day'),
        noDays: open('lvq-pg-branch-visit-no-days'),
      }),
      { when: appointment.hasBranch },
    ),
    choice(
      text.Txt_BookAppointment_PreferredTime,
      appointment.preferredTime,
      open('lvq-pg-branch-visit-time'),
      { when: appointment.hasBranch },
    ),
    note(appointment.peakTimeAlert),
  ],
  submit: [text.Btn_Next, open('lvq-pg-branch-visit-summary'), { enabled: appointment.hasChosen }],
  onBack: open('lvq-pg-branch-visit-exit'),
});

export const branches = pickerSheet({
  title: text.Lbl_BookAppointment_PreferredBranchHeader,
  entry: onlyIf(appointment.hasApplication, start),
  options: appointment.getPreferredBranch,
  noResult: text.Txt_NoBranches,
  onPick: tell(appointment.chooseBranch, { then: close() }),
});

/**
 * Tests for days and not just for an application, because the calendar takes its bounds from the
 * first and last of them.
 */
export const calendar = calendarSheet({
  title: text.Txt_BookAppointment_PreferredDate,
  entry: onlyIf(appointment.hasDays, start),
  days: appointment.calendar,
  onPick: tell(appointment.chooseDay, { then: close() }),
});

export const noDays = errorSheet({ title: text.Hdr_Unavailable, message: text.Txt_NoDays });

/**
 * A tap only marks a time. The button in the footer makes it the chosen slot, so cancelling leaves
 * the slot on the form as it was.
 */
export const times = pickerSheet({
  title: text.Txt_BookAppointment_PreferredTime,
  entry: onlyIf(appointment.hasApplication, start),
  options: appointment.timeOptions,
  intro: appointment.lacksDay,
  onPick: tell(appointment.pickTime),
  footer: [
    text.Btn_BookAppointment_Select,
    tell(appointment.getSelectedTime, { then: close() }),
    { enabled: appointment.enablePreferredTimeSelectOption },
  ],
  cancel: [text.Btn_BookAppointment_Cancel, close()],
});

/**
 * The outcome 'dashboard' comes without any request to the bank, for somebody who banks here
 * already.
 */
export const summary = reviewPage({
  title: text.Hdr_Summary,
  entry: onlyIf(appointment.hasChosen, start),
  details: appointment.getAppointmentDetails,
  blocks: [note(appointment.peakTimeAlert)],
  note: text.Txt_Summary,
  confirm: [
    text.Btn_Submit,
    call(appointment.submitApplication, {
      success: open('lvq-pg-branch-visit-booked'),
      dashboard: open('lvq-pg-branch-visit-customer'),
      refused: open('lvq-pg-branch-visit-failed'),
      unknown: start,
    }),
  ],
});

export const failed = errorSheet({ title: text.Hdr_Failed });

export const booked = resultPage({
  title: text.Hdr_Booked,
  entry: onlyIf(appointment.isBooked, start),
  message: appointment.bookedMessage,
  details: appointment.getAppointmentDetails,
  note: text.Txt_Summary,
  done: [text.Btn_Done, toScreen('SIGNON')],
});

/**
 * Reached by 'dashboard', where nothing has been booked. The entry therefore tests the choices and
 * not isBooked, which would be false here.
 */
export const customer = resultPage({
  kind: 'nothing',
  title: text.Hdr_NoApplicant,
  entry: onlyIf(appointment.hasChosen, start),
  message: text.Txt_NoApplicant,
  done: [text.Btn_Done, toScreen('DASHBOARD')],
});

export const exit = confirmSheet({
  title: text.Txt_BookAppointment_Exit_Header,
  entry: onlyIf(appointment.hasApplication, start),
  intro: text.Txt_BookAppointment_Exit_Msg,
  confirm: [text.Btn_BookAppointment_Confirm, close(1, toScreen('SIGNON'))],
  cancel: [text.Btn_BookAppointment_Cancel, close()],
});
