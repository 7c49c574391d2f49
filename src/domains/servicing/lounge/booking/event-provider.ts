/*
 * Presents one event and carries out what the customer does with it. openEvent has to come first:
 * it fetches the bookings, finds the event by its id and begins the visit. The page's texts,
 * conditions and actions then read the seminar from that visit and don't ask the bank again.
 */
import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { Seminars } from '../bookings';
import { BridgeService } from '#core/bridge/bridge-service';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { addressOf, calendarEntryOf, isChangeable, isGoing, isWebinar, timeOf } from '../seminars';
import { bookingText } from '../texts';
import { seatRows } from './guests';
import { EventVisit } from './visit';

/** One event: what it is about, and how the customer gets there. It is known by its id, wherever it stood in a list. */
export class ChosenEventFdm extends LumoraProviderBase {
  private readonly seminars = inject(Seminars);
  private readonly bridge = inject(BridgeService);
  private readonly visit = inject(EventVisit);
  private readonly text = this.texts(bookingText);

  /** Asks the bank anew each time: a change goes by the version that the customer has seen. */
  openEvent({ params: { seminarId, isBookmark } }: Entry) {
    // An entry without an id gets the same answer as one that the bank doesn't list, but costs no
    // call.
    if (!seminarId) return 'gone';
    return this.load(this.seminars.getSeminarBookings(), {
      ok: ({ seminars }) => {
        const seminar = seminars.find((one) => one.seminarId === seminarId);
        if (!seminar) return 'gone';
        const { guestDetails: guests = [] } = seminar;
        // Because of "||", a count of 0 is treated like a missing one. It becomes 1 for an event
        // the customer isn't going to yet and undefined for one he is going to; a count of 3 is
        // kept in both cases.
        const seatsCount = seminar.seatsCount || (isGoing(seminar) ? undefined : 1);
        // Only a real true counts as a bookmark; a missing parameter becomes false.
        this.visit.begin({ seminar, isBookmark: isBookmark === true, seatsCount, guests });
        return 'found';
      },
    });
  }

  hasEvent = () => this.visit.has('seminar');
  isChangeable = () => isChangeable(this.visit.seminar);
  canBeWatched = () => addressOf(this.visit.seminar) !== undefined;

  banner() {
    const { seminarName, photoUrl, seminarDescription } = this.visit.seminar;
    return { eventName: seminarName, imgLink: photoUrl, eventDesc: seminarDescription };
  }

  getSeminarDetails() {
    const { seminar } = this.visit;
    const { seminarLecturerSpeaker, seminarVenueDetails, passcode, seatsCount, guestDetails = [] } = seminar;
    // The seats are listed only when the customer is going, the event is no webinar and the
    // booking can't be changed any more. The passcode, too, is held back from those who aren't
    // going.
    const isSettled = isGoing(seminar) && !isWebinar(seminar) && !isChangeable(seminar);
    return [
      { title: this.text.Lbl_When, value: timeOf(seminar) },
      { title: this.text.Lbl_Where, value: isWebinar(seminar) ? this.text.Txt_Online : seminarVenueDetails },
      { title: this.text.Lbl_Speaker, value: seminarLecturerSpeaker },
      ...(passcode && isGoing(seminar) ? [{ title: this.text.Lbl_Passcode, value: passcode }] : []),
      ...(isSettled ? seatRows(this.text, seatsCount, guestDetails) : []),
    ];
  }

  highlightsIntroduction = () => fillIn(this.text.Txt_Highlights, { event: this.visit.seminar.seminarName });

  /** The phone shows the entry before it takes it. */
  addEventToCalendar(): void {
    // Only a failure is told, by a toast; success passes without a word.
    this.bridge
      .insertCalendarEvent(calendarEntryOf(this.visit.seminar))
      .subscribe({ error: () => this.toast(this.text.Err_Phone) });
  }

  /**
   * addressOf can give undefined, so canBeWatched has to be asked before this is offered.
   */
  redirectToExternalUrl(): void {
    this.commonService.openInBrowser(addressOf(this.visit.seminar));
  }

  onClickDone = () => this.visit.list;
}
