/*
 * Loads the customer's events and sorts them into the lists of the lounge's pages.
 * `getEventbookingDeeplink` has to run first: it puts the bank's answer into `lounge`, from which
 * the titles and rows are filtered live. The navigation methods then turn a tapped event into the
 * key of the next page and the arguments for it. A missing answer is kept apart from an answer
 * without events, as the pages treat the two differently.
 */
import { inject } from '@angular/core';
import { fillInName, joined } from '#base/text';
import { Seminars, type Seminar, type SeminarBookings } from '../bookings';
import { segments } from '#core/market/segments';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { loungeSegment } from '../segment';
import { addressOf, isAttended, isGoing, isOpen, isToCome, isWebinar, timeOf } from '../seminars';
import { eventsText } from '../texts';

/** The lounge, and its lists of events. What the customer does with one of them is up to `ChosenEventFdm` and `EventSeatsFdm`. */
export class EventBookingFdm extends LumoraProviderBase {
  private readonly seminars = inject(Seminars);
  private readonly text = this.texts(eventsText);
  /**
   * Stays without `bookings` until the bank has answered, which is what `hasNoAnswer` looks for.
   */
  private readonly lounge = this.pageRoad((): { readonly bookings?: SeminarBookings } => ({}));

  isOffered = () => Boolean(this.rule('isEventBookingEntryEnabled'));

  /**
   * Where the events aren't offered, the error key comes back without a request.
   */
  getEventbookingDeeplink() {
    if (!this.isOffered()) return 'LUMORA_EVENTBOOKING_ERRRO';
    return this.load(this.seminars.getSeminarBookings(), {
      ok: (bookings) => {
        this.lounge.set({ bookings });
        return 'LUMORA_EVENTBOOKING_HOMEPAGE';
      },
      failed: () => {
        // Begins again without bookings, so that no list from an earlier answer stands beside the
        // message that there is none now.
        this.lounge.begin();
        return 'LUMORA_EVENTBOOKING_ERRRO';
      },
    });
  }

  /** Where the bank has not answered yet, the page of the events asks it again. */
  eventsPageNavigation() {
    // An empty list gives false here, but missing bookings give undefined, which must not count as
    // empty.
    const isEmpty = this.lounge.state.bookings?.seminars.some(isShown) === false;
    // A customer without a segment goes to the page of the events even if it is empty, and reads
    // there that there are none.
    return this.segment && isEmpty ? 'eventErrorPage' : 'EventPage';
  }

  velgraveHeaders() {
    if (!this.segment) return this.text.Hdr_Events;
    return this.text[this.segment === segments.premium ? 'Hdr_VGEventsText' : 'Hdr_ZJQEventsText'];
  }

  /**
   * Stays silent where the events aren't offered, since then nothing was asked.
   */
  hasNoAnswer = () => this.lounge.live(({ bookings }) => this.isOffered() && !bookings);
  hasNoEvents = () => this.lounge.live(({ bookings }) => bookings?.seminars.some(isShown) === false);

  /**
   * The title disappears when no event fits. The number in it is the bank's own count, not the
   * length of the list below, so the two may differ.
   */
  getEventGoingStatusTitle = () =>
    this.counted(this.text.Txt_GoingDesc, isGoing, ({ bookedSeminarsCount }) => bookedSeminarsCount);
  getEventAttendedStatusTitle = () =>
    this.counted(
      this.text.Txt_AttendedDesc,
      isAttended,
      ({ attendedSeminarsCount }) => attendedSeminarsCount,
    );
  getAttendingHeaderStatus = () =>
    this.lounge.live(({ bookings }) =>
      bookings?.seminars.some(isAttending) ? this.text.Txt_Attending : undefined,
    );
  invitationsTitle = () =>
    this.lounge.live(({ bookings }) => (bookings?.seminars.some(isOpen) ? this.text.Txt_Invited : undefined));

  getGoingEventDetails = () => this.rows(isGoing);
  getInvitations = () => this.rows(isOpen);
  /**
   * Narrower than the list on the home: the event must also be still to come.
   */
  getAttendingEvents = () => this.rows(isAttending);
  /**
   * With `getAttendedEventDetails` this divides the attended events by whether they have an
   * address, so each stands in one of the two lists.
   */
  getRecordedEvents = () => this.rows((seminar) => isAttended(seminar) && Boolean(addressOf(seminar)));
  getAttendedEventDetails = () => this.rows((seminar) => isAttended(seminar) && !addressOf(seminar));

  /**
   * The reserve buttons all carry the same text, so the label for screen readers names the event.
   * The whole event is the payload, from which `reservePageNavigation` reads what it needs.
   */
  getExploreEvents = () =>
    this.lounge.live(({ bookings }) =>
      bookings?.seminars.filter(isOpen).map((seminar) => ({
        eventName: seminar.seminarName,
        imgLink: seminar.photoUrl,
        eventDesc: this.placeAndTime(seminar),
        a11yUIUXAria: {
          buttonText: { ariaLabel: fillInName(this.text.A11y_Reserve, { event: seminar.seminarName }) },
        },
        payload: seminar,
      })),
    );

  /**
   * `as const` keeps the two keys as literals, so that they can be matched with the targets in the
   * pages.
   */
  reservePageNavigation({ payload: seminar }: Tap<Seminar>) {
    const key = isWebinar(seminar) ? 'NavigateReserveWebinar' : 'NavigateReserveOffline';
    return { key, args: { seminarId: seminar.seminarId } } as const;
  }

  attendingPageNavigation({ payload: seminar }: Tap<Seminar>) {
    const key = isWebinar(seminar) ? 'NavigateAttendingWebinar' : 'NavigateAttendingOffline';
    return { key, args: { seminarId: seminar.seminarId } } as const;
  }

  highlightsNavigation({ payload: { seminarId } }: Tap<Seminar>) {
    return { key: 'highlights', args: { seminarId } } as const;
  }

  /** The event's last page leads back to the lounge, from which the customer has come. */
  bookmarkEventPageNavigation(tap: Tap<Seminar>) {
    // Leaves the choice between webinar and venue to the two methods, and adds `isBookmark` to
    // their arguments without losing the event's id.
    const { key, args } = isGoing(tap.payload)
      ? this.attendingPageNavigation(tap)
      : this.reservePageNavigation(tap);
    return { key, args: { ...args, isBookmark: true } } as const;
  }

  private get segment() {
    return loungeSegment(this.commonService, this.profile);
  }

  private counted(
    title: string,
    isMeant: (seminar: Seminar) => boolean,
    count: (bookings: SeminarBookings) => number | undefined,
  ) {
    // The inner `counted` is the function at the end, not this method, which would need `this`.
    return this.lounge.live(({ bookings }) =>
      bookings?.seminars.some(isMeant) ? counted(title, count(bookings)) : undefined,
    );
  }

  /**
   * Gives undefined before the bank has answered, and an empty list when it has but no event fits.
   */
  private rows(isMeant: (seminar: Seminar) => boolean) {
    return this.lounge.live(({ bookings }) =>
      bookings?.seminars.filter(isMeant).map((seminar) => ({
        title: seminar.seminarName,
        note: this.placeAndTime(seminar),
        payload: seminar,
      })),
    );
  }

  private placeAndTime(seminar: Seminar): string {
    // An event online has no venue, so a fixed text takes its place.
    const place = isWebinar(seminar) ? this.text.Txt_Online : seminar.seminarVenueDetails;
    return joined(' · ', timeOf(seminar), place);
  }
}

/**
 * These constants stand after the class that uses them. That works because its methods run once
 * the module has been evaluated.
 */
const isAttending = (seminar: Seminar) => isGoing(seminar) && isToCome(seminar);

/** Of an event that he has cancelled, nothing is left once it is over. */
const isShown = (seminar: Seminar) => isAttending(seminar) || isOpen(seminar) || isAttended(seminar);

/**
 * A count of 3 gives the title with "(3)". Zero is shown as well, since just a missing count
 * leaves the brackets out.
 */
const counted = (title: string, count?: number) => (count === undefined ? title : `${title} (${count})`);
