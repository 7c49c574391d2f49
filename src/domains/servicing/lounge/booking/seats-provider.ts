/*
 * Keeps the seats and guests that the customer chooses, checks them and sends the booking.
 * Handlers write into `EventVisit` and the views read from it again, so this class holds no
 * choices of its own. The guests are derived at each reading: the stored list is cut or filled up
 * to the number of seats. Registering, updating and cancelling meet in `change`, which sends under
 * the one `order` of the visit and returns the key of the next page. It needs an opened event, for
 * its id and version.
 */
import { inject } from '@angular/core';
import { isSame } from '#base/same';
import { fillIn, fillInName } from '#base/text';
import { type Guest, Seminars } from '../bookings';
import { AppService } from '#core/app/app-service';
import { cta, withCountryCode } from '#lumora/builders';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { isWebinar, seatsLimitOf, timeOf } from '../seminars';
import { loungeName } from '../tags';
import { bookingText, countryText } from '../texts';
import { faultOf, guestsFor, lengthOf, seatRows } from './guests';
import { type Country, EventVisit } from './visit';

/**
 * Merges these two names into the app's rules, so that `this.rule` knows them and their type.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    isEventBookingGuestEntryEnabled: boolean;
    isEventBookingNPSFlowEnabled: boolean;
  }
}

/** Says of which guest an event is: his place among the others. */
interface OfGuest {
  readonly place: number;
}

/** Milliseconds, in which the customer sees that he has his seats. */
const beforeRating = 1000;

/**
 * A `phoneCountryCode` of 65 becomes "+65", the form that guests are stored in and that `lengthOf`
 * compares with.
 */
const codeOf = ({ phoneCountryCode }: Country) => `+${phoneCountryCode}`;

/** The seats at the event before the customer: how many he wants, for whom, and what the bank says to it. */
export class EventSeatsFdm extends LumoraProviderBase {
  private readonly seminars = inject(Seminars);
  private readonly app = inject(AppService);
  private readonly visit = inject(EventVisit);
  private readonly text = this.texts(bookingText);
  private readonly countryText = this.texts(countryText);

  /**
   * With a limit of 3 and 2 seats chosen it gives "1", "2" and "3", with "2" checked. While the
   * number of seats is unknown, none is checked.
   */
  getNoOfSeats() {
    const { seatsCount } = this.visit.state;
    return Array.from({ length: seatsLimitOf(this.visit.seminar) }, (_, place) => ({
      name: String(place + 1),
      value: String(place + 1),
      checked: place + 1 === seatsCount,
    }));
  }

  /**
   * The item is a text and becomes a number, since the seats are compared strictly elsewhere. The
   * stored guests stay: from 4 seats to 2 and back to 4, the last two return, unless a guest was
   * changed in between.
   */
  chooseSeats({ payload: { clickedItem } }: Tap<Selection>): void {
    this.visit.set({ seatsCount: Number(clickedItem) });
  }

  /** For each guest a calling code to pick, and a number to type. */
  geAttendingGuestdetail = () =>
    this.visit.live(({ left }) =>
      this.guests.flatMap((guest, place) => {
        const { countryCode, mobileNumber: value } = guest;
        const number = place + 1;
        // Goes along with both fields of a guest and comes back as the second argument of the
        // handlers, which learn from it whom they change.
        const kvPayload: OfGuest = { place };
        // `isComplete` doesn't wait for the customer to leave the field, so the button can be
        // disabled before any fault is shown.
        const fault = left.includes(place) ? faultOf(guest, this.text) : undefined;
        const error = fault && fillIn(this.text[fault], { length: lengthOf(guest, this.text) });
        // Taken apart so that `inputMode` is added to what `fieldView` has put into `inputList`,
        // and doesn't replace it.
        const { inputList, ...typed } = fieldView({ value, error });
        return [
          {
            dropdownTitle: fillInName(this.text.Lbl_CountryCode, { number }),
            dropdownValue: countryCode,
            dropdownIcon: 'c-chevron-down',
            kvPayload,
          },
          {
            ...typed,
            inputList: { ...inputList, inputMode: 'tel' },
            titleText: fillInName(this.text.Lbl_Mobile, { number }),
            kvPayload,
          },
        ];
      }),
    );

  getGuestMobile({ payload: mobileNumber }: Tap<string>, { place }: OfGuest): void {
    this.changeGuest(place, { mobileNumber });
  }

  /**
   * A place is entered once and stays, so a fault made later in the same number shows while he
   * types.
   */
  leaveGuest(_: unknown, { place }: OfGuest): void {
    const { left } = this.visit.state;
    if (!left.includes(place)) this.visit.set({ left: [...left, place] });
  }

  /**
   * Clears the last pick as well; otherwise the code chosen for one guest could be confirmed for
   * the next without a choice.
   */
  pickCountryCode(_: unknown, { place: picksFor }: OfGuest): void {
    this.visit.set({ picksFor, picked: undefined });
  }

  isPicking = () => this.visit.has('picksFor');
  isPicked = () => this.visit.has('picked');
  /**
   * Compares the countries themselves and not their codes: the United States and Canada share +1,
   * and both would be marked.
   */
  getCountryCodeList = () =>
    this.visit.live(({ picked }) =>
      this.countryText.CountryCodeListArray.map((country) => ({
        title: country.label,
        note: codeOf(country),
        isChosen: country === picked,
        payload: country,
      })),
    );

  itemCountryCodeSelected({ payload: picked }: Tap<Country>): void {
    this.visit.set({ picked });
  }

  /**
   * The new code can change how long the number may be, so one that was right before may now be a
   * fault.
   */
  confirmCountryCode(): void {
    const countryCode = codeOf(this.visit.need('picked'));
    this.changeGuest(this.visit.need('picksFor'), { countryCode });
  }

  canRegister = () => this.visit.live(() => this.isComplete);
  canUpdate = () =>
    this.visit.live(({ seminar, seatsCount }) => {
      // With 2 seats booked, choosing 3 is a change, and going back to 2 with the same guests is
      // none.
      const isChanged = seatsCount !== seminar?.seatsCount || this.hasNewGuests;
      // While nobody knows how many seats he has, other guests alone could give some back.
      return seatsCount !== undefined && isChanged && this.isComplete;
    });

  /** Whoever has named other guests is asked once more. */
  checkGuests = () => (this.hasNewGuests ? 'guests' : 'seats');

  /**
   * The three differ in what they tell the bank. A new booking is "EXPLORE" with "IB", an update
   * sends back the status that the event has, and a cancellation is "GOING" with "IC".
   */
  signUpRSVPEventDetails = () => this.change('EXPLORE', 'IB', 'eventbookingsuccesspage');
  updateEventDetails = () =>
    this.change('GOING', this.visit.seminar.bookingStatus, 'eventbookingsuccesspage');
  cancelEventDetails = () => this.change('GOING', 'IC', 'eventbookingcancelpage');

  isDone = () => this.visit.state.order.isDone;

  getSeatsAndGuests = () => seatRows(this.text, this.visit.state.seatsCount, this.guests);

  /** What the customer has now. */
  getRSVPDetails() {
    const { seminar } = this.visit;
    return [
      { title: this.text.Lbl_Event, value: seminar.seminarName },
      { title: this.text.Lbl_When, value: timeOf(seminar) },
      ...this.getSeatsAndGuests(),
    ];
  }

  renderNPSflowOnSuccess(): void {
    if (!this.rule('isEventBookingNPSFlowEnabled')) return;
    const kind = isWebinar(this.visit.seminar) ? 'WEBINAR' : 'SEMINAR';
    this.visit.scope.after(beforeRating, () => this.app.invokeAppRating(`DIGITAL_LOUNGE_${kind}`));
  }

  /**
   * The label counts the customer too: "Register Now:1 seat" when he comes alone, "Register Now:3
   * seats" with two guests.
   */
  getEventsRegisterClickSiteCatalyst() {
    const { seats } = this;
    const page = withCountryCode(loungeName(this.commonService, this.profile, 'Events|Seats Booking Detail'));
    const label = `Register Now:${seats} ${seats === 1 ? 'seat' : 'seats'}`;
    return cta(page, [label, 'Icon', 'Footer'], {
      action: page,
      page_inter: 'Number of Seats:Edit|Icon|Footer',
    });
  }

  /** His own, and one for each guest that the bank knows of. */
  private get seats(): number {
    const { seatsCount, guests } = this.visit.state;
    // With two known guests and no number of seats this is 3, from which `guestsFor` makes 3 - 1 =
    // 2 places, so neither guest is lost.
    return seatsCount ?? guests.length + 1;
  }

  /**
   * Where this is false, `guests` is empty, which makes `isComplete` true and `hasNewGuests`
   * false, and no guest details are sent.
   */
  private get asksForGuests(): boolean {
    return this.rule('isEventBookingGuestEntryEnabled') === true;
  }

  private get guests(): readonly Guest[] {
    if (!this.asksForGuests) return [];
    const { guests } = this.visit.state;
    const market = this.commonService.countryCode;
    // The list of countries goes by "GB". If no country matches the market, the code starts empty,
    // and `faultOf` reports that once the number itself is right.
    const country = market === 'UK' ? 'GB' : market;
    const here = this.countryText.CountryCodeListArray.find(({ countryCode }) => countryCode === country);
    return guestsFor(this.seats, guests, { countryCode: here ? codeOf(here) : '', mobileNumber: '' });
  }

  private get isComplete(): boolean {
    return this.guests.every((guest) => !faultOf(guest, this.text));
  }

  /**
   * Compares the derived guests, so a third seat beside one known guest already counts as new: it
   * adds an empty one. It reads `state.seminar`, which may be missing, because `canUpdate` allows
   * for that too.
   */
  private get hasNewGuests(): boolean {
    return this.asksForGuests && !isSame(this.guests, this.visit.state.seminar?.guestDetails ?? []);
  }

  /**
   * Starts from the derived guests, since the place may not be stored yet. With 4 seats and none
   * stored, a number for place 2 stores three guests, the first two without a number.
   */
  private changeGuest(place: number, change: Partial<Guest>): void {
    const guests = this.guests.map((guest, at) => (at === place ? { ...guest, ...change } : guest));
    this.visit.set({ guests });
  }

  /**
   * `const Done` keeps the literal key in the result type, so that the pages can match their
   * targets with it.
   */
  private change<const Done extends string>(seminarStatus: string, bookingStatus: string, done: Done) {
    const { seminarId, version } = this.visit.seminar;
    const { seatsCount, order } = this.visit.state;
    // Seats that are given back leave no guests: where guests are asked for, an empty list goes
    // out, and the visit is emptied likewise on success.
    const guests = bookingStatus === 'IC' ? [] : this.guests;
    // Where the app asks for none, the bank keeps those that it has.
    const guestDetails = this.asksForGuests ? guests : undefined;
    const plan = this.steps
      .given({ seminarId, seatsCount: this.seats, seminarStatus, bookingStatus, version, guestDetails })
      .request((booking) => this.seminars.updateSeminarBooking(booking), {
        whereToLook: { text: this.text.Txt_WhereToLook },
      });
    return this.send(plan, {
      once: order,
      ok: () => {
        // He may have typed on meanwhile.
        this.visit.set({ seatsCount, guests });
        return done;
      },
      // The key stands after the spread, so it holds whatever `refused` returns.
      failed: (why) =>
        ({ ...refused(why, this.text, this.text.Txt_Failed), key: 'eventbookingfailurepage' }) as const,
      // Nobody can tell whether the booking went through. Both lists ask the bank for the events
      // again on entry.
      unknown: () => this.visit.list,
    });
  }
}
