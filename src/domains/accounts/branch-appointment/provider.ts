/*
 * Keeps what an applicant chooses for a branch appointment, and turns it into views for the pages
 * and a booking for the bank. All of it is in one state object: applicationInitialization puts the
 * application there, the sheets add branch, day and slot, and submitApplication needs all four.
 * The same state decides which pages may be entered and which buttons are enabled.
 */
import { inject } from '@angular/core';
import { of } from 'rxjs';
import { addDays, type Day, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { isSet } from '#base/told';
import { BridgeService } from '#core/bridge/bridge-service';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type PickerOption, refused } from '#lumora/providers/views';
import {
  type Application,
  type Branch,
  BranchAppointments,
  closedDays,
  type Slot,
  slots,
} from './appointments';
import { text } from './texts';

/**
 * The optional fields are filled in along the way, and whether they are there is what hasBranch,
 * hasChosen and the like test.
 */
interface Road {
  /**
   * Handed over with the booking as its `once`. Its isDone is what opens the result page.
   */
  readonly order: Submission;
  readonly application?: Application;
  /**
   * Undefined means that the bank has yet to be asked, or asked again. An empty list is an answer:
   * there are no days.
   */
  readonly calendarDays?: readonly Day[];
  readonly branch?: Branch;
  readonly day?: Day;
  readonly slot?: Slot;
  /** On the sheet, before he sets it. */
  readonly picked?: Slot;
}

/**
 * Counted from tomorrow: on 4 January the bank is asked for 5 January to 4 February.
 */
const daysAhead = 30;
const pattern = 'ddd, D MMM YYYY';

/** An applicant chooses a branch, a working day and a time, and finishes his application there. */
export class BranchAppointmentFdm extends LumoraProviderBase {
  private readonly appointments = inject(BranchAppointments);
  private readonly phone = inject(BridgeService);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope) }));

  hasApplication = () => this.road.has('application');
  hasBranch = () => this.road.has('branch');
  hasDays = () => this.road.live(({ calendarDays = [] }) => calendarDays.length > 0);
  hasChosen = () => this.road.has('branch', 'day', 'slot');
  isBooked = () => this.road.live(({ order }) => order.isDone);

  applicationInitialization({ params }: Entry) {
    const { applicationId, controlFlowId, NTBFlow } = params;
    // Both ids must come along. With one missing, the application already in the state is used, so
    // the form can be entered again without parameters.
    const isNamed = typeof applicationId === 'string' && typeof controlFlowId === 'string';
    // String() makes a boolean and its text count the same.
    const application = isNamed
      ? { applicationId, controlFlowId, NTBFlow: isSet(String(NTBFlow)) }
      : this.road.state.application;
    if (!application) return 'none';
    // The form doesn't wait for this session, and opens even if it fails. Without the empty
    // handler RxJS would report the failure as an unhandled error.
    this.phone.startPreloginSession().subscribe({ error: () => {} });
    this.road.begin({ application });
    return 'begun';
  }

  /**
   * The payload is the whole branch, so chooseBranch gets name and address together and has
   * nothing to look up.
   */
  getPreferredBranch() {
    const branches: readonly Branch[] = this.text.Branch_List;
    return this.road.live(({ branch }) =>
      branches.map((one): PickerOption & Tap<Branch> => ({
        title: one.branchName,
        note: one.branchAddress,
        isChosen: one.branchName === branch?.branchName,
        payload: one,
      })),
    );
  }

  chooseBranch({ payload: branch }: Tap<Branch>): void {
    this.road.set({ branch });
  }

  chosenBranch = () => this.road.live(({ branch }) => ({ chosen: branch?.branchName }));

  branchAddress = () =>
    this.road.live(
      ({ branch }) =>
        branch && [{ title: this.text.Txt_BookAppointment_BranchAddress, value: branch.branchAddress }],
    );

  /** Asked once, and anew after a no: nobody may be there any more on the day that he has chosen. */
  getWorkingDayList() {
    const { calendarDays: known } = this.road.state;
    const tomorrow = addDays(today(), 1);
    // A known list is wrapped in an observable so that it takes the same path through load as a
    // fresh answer.
    const days = known
      ? of(known)
      : this.appointments.getWorkingdayList(tomorrow, addDays(tomorrow, daysAhead));
    return this.load(days, {
      // An empty list is kept too, so the next tap says 'noDays' without another request.
      ok: (calendarDays) => {
        this.road.set({ calendarDays });
        return calendarDays.length > 0 ? 'days' : 'noDays';
      },
      // Looks the same to the applicant as no days, but stores nothing, so the next tap asks the
      // bank again.
      failed: () => 'noDays',
    });
  }

  /**
   * Needs a sorted list that isn't empty; hasDays guards the sheet for that. With 4, 5 and 7
   * January as working days, the calendar runs from the 4th to the 7th and the 6th is closed.
   */
  calendar() {
    const days = this.road.need('calendarDays');
    return {
      title: this.text.Txt_BookAppointment_PreferredDate,
      value: this.road.state.day,
      firstDay: days[0]!,
      lastDay: days.at(-1)!,
      closedDays: closedDays(days),
    };
  }

  chooseDay({ payload: day }: Tap<Day>): void {
    this.road.set({ day });
  }

  preferredDate = () => this.road.live(({ day }) => ({ chosen: day && showDay(day, pattern) }));

  timeOptions() {
    // Until a time is tapped, the slot set earlier is the marked one. The comparison below is by
    // identity, so what is picked has to be the very object from `slots`.
    return this.road.live(({ slot, picked = slot }) =>
      slots.map((one): PickerOption & Tap<Slot> => ({
        title: one.time,
        note: one.isPeak ? this.text.Txt_PeakTime : undefined,
        isChosen: one === picked,
        payload: one,
      })),
    );
  }

  pickTime({ payload: picked }: Tap<Slot>): void {
    this.road.set({ picked });
  }

  /** A time alone is none on any day. */
  enablePreferredTimeSelectOption = () => this.road.has('day', 'picked');
  lacksDay = () => this.road.live(({ day }) => (day ? undefined : this.text.Txt_DayFirst));

  /**
   * Changes the state in spite of its name: what was merely picked becomes the slot, which the
   * form, the peak time alert and the booking go by.
   */
  getSelectedTime(): void {
    this.road.set({ slot: this.road.need('picked') });
  }

  preferredTime = () => this.road.live(({ slot }) => ({ chosen: slot?.time }));

  peakTimeAlert = () =>
    this.road.live(({ slot }) => (slot?.isPeak ? this.text.Txt_PeakTime_Alert : undefined));

  /**
   * Serves both the summary and the result page, so branch, day and slot must still be there after
   * the booking.
   */
  getAppointmentDetails() {
    const { branchName, branchAddress } = this.road.need('branch');
    const { text } = this;
    return [
      { title: text.Txt_BookAppointment_AppointmentSummary_BranchName, value: branchName },
      { title: text.Txt_BookAppointment_AppointmentSummary_Address, value: branchAddress },
      {
        title: text.Txt_BookAppointment_AppointmentSummary_AppointmentDate,
        value: showDay(this.road.need('day'), pattern),
      },
      {
        title: text.Txt_BookAppointment_AppointmentSummary_AppointmentTime,
        value: this.road.need('slot').time,
      },
    ];
  }

  /** The bank hears what he has chosen, and not only that he has. Whoever banks here already needs no appointment. */
  submitApplication() {
    const application = this.road.need('application');
    // Answered before anything is sent; the page for existing customers follows.
    if (!application.NTBFlow) return of('dashboard' as const);
    const appointment = {
      branchName: this.road.need('branch').branchName,
      day: this.road.need('day'),
      time: this.road.need('slot').time,
    };
    const plan = this.appointments.booking(application, appointment, this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.road.state.order,
      ok: () => 'success',
      failed: (why) => {
        // Happens on any failure, not just on a refusal. Branch, day and slot stay, so the
        // applicant needn't begin again.
        this.road.set({ calendarDays: undefined });
        return refused(why, this.text, this.text.Txt_Failed);
      },
    });
  }

  /**
   * The reference shown is the id of the application, not a number from the bank's answer to the
   * booking.
   */
  bookedMessage = () =>
    fillIn(this.text.Txt_Booked, { reference: this.road.need('application').applicationId });
}
