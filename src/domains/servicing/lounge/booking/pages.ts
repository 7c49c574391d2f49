/*
 * Declares the pages and sheets for one event: reserving, changing and cancelling seats, and what
 * follows. Values and actions come from the providers, and a call picks the next page by the key
 * that its method returns. The form pages and the highlights open the event on entry, while the
 * other sheets and results that have an entry check what the visit already holds, and otherwise
 * lead to the list of events. The maps of targets and groups of fields at the top are shared
 * between the pages.
 */
import {
  block,
  button,
  call,
  chips,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  wayOut,
} from '#lumora/builders';
import { bookingText as text } from '../texts';

const event = provider('ChosenEvent');
const seat = provider('EventSeats');
const tags = provider('LoungeTags');
const start = open('lvq-pg-lounge-events');
/**
 * The keys are those that `EventVisit.list` gives, so a method that returns it leads to where the
 * customer found the event.
 */
const lists = { velgravePage: start, lounge: open('lvq-pg-lounge-home') };
const failure = 'lvq-pg-lounge-failed';

/**
 * For pages that can be the first to show an event. One that is gone leads to the list, not to an
 * empty page.
 */
const entry = call(event.openEvent, {
  found: enter,
  gone: start,
});
/**
 * For sheets over a page that has opened the event. Opening it again would begin the visit anew
 * and drop the seats and guests chosen so far.
 */
const midway = onlyIf(event.hasEvent, start);
/**
 * Spread into the options of seats, guests, updating and cancelling, so that these come and go
 * together.
 */
const whileChangeable = { when: event.isChangeable };
/** The customer comes back to the event. */
const leadsBack = { showBackArrow: true, ...wayOut(text.Txt_backCarrot) };

/**
 * The part that the form pages for seats and for webinars have in common.
 */
const about = [
  block('evt-sltr-001', { from: event.banner }),
  heading(text.Txt_EventDetails),
  details(event.getSeminarDetails),
];

/** And who takes those beside the customer's own. */
const seatsAndGuests = [
  heading(text.Lbl_EventBooking_NofSeats, whileChangeable),
  chips(
    text.Lbl_EventBooking_NofSeats,
    seat.getNoOfSeats,
    tagged(tags.trackIncreaseDecreaseSeatAction, tell(seat.chooseSeats)),
    whileChangeable,
  ),
  block('v2-input', {
    ...whileChangeable,
    from: seat.geAttendingGuestdetail,
    on: {
      valueChanged: tell(seat.getGuestMobile, { kv: true }),
      focusOut: tell(seat.leaveGuest, { kv: true }),
      labelClicked: tell(seat.pickCountryCode, { kv: true, then: open('lvq-pg-lounge-calling-code') }),
    },
  }),
];

/**
 * The success key is what `signUpRSVPEventDetails` and `updateEventDetails` return, and the keys
 * of `lists` serve an unknown outcome. The failure is added at each call, because a page opens it
 * and a sheet is replaced by it.
 */
const booking = { eventbookingsuccesspage: open('lvq-pg-lounge-booked'), ...lists };
const register = call(seat.signUpRSVPEventDetails, { ...booking, eventbookingfailurepage: open(failure) });

export const seats = formPage({
  title: text.Hdr_Seats,
  entry,
  fields: [...about, ...seatsAndGuests],
  note: text.Txt_Disclaimer,
  submit: [
    text.Btn_Register,
    tagged(seat.getEventsRegisterClickSiteCatalyst, register),
    { enabled: seat.canRegister },
  ],
});

/**
 * Without seats or guests to fill in there is nothing incomplete, so the button needs no
 * condition.
 */
export const webinar = formPage({
  title: text.Hdr_Webinar,
  entry,
  fields: about,
  note: text.Txt_Disclaimer,
  submit: [text.Btn_Register, tagged(tags.getWebinarRegisterClickSiteCatalyst, register)],
});

const toCalendar = tell(event.addEventToCalendar);
/**
 * Both attending pages ask first; the request itself goes out from the sheet.
 */
const confirmCancelling = open('lvq-pg-lounge-cancel');

/**
 * Updating has two ways. `checkGuests` answers "guests" where the guests differ from the bank's,
 * and the sheet then sends the update once confirmed; "seats" sends it at once through the inner
 * call.
 */
export const attending = formPage({
  title: text.Hdr_Attending,
  entry,
  fields: [
    ...about,
    button(text.Btn_Calendar, tagged(tags.getEventUpdateToCalendarSiteCatalyst, toCalendar), {
      look: 'link',
    }),
    ...seatsAndGuests,
  ],
  note: text.Txt_Disclaimer,
  submit: [
    text.Btn_Update,
    tagged(
      tags.getEventRegisterSiteCatalyst,
      call(seat.checkGuests, {
        guests: open('lvq-pg-lounge-guests'),
        seats: call(seat.updateEventDetails, { ...booking, eventbookingfailurepage: open(failure) }),
      }),
    ),
    { enabled: seat.canUpdate, ...whileChangeable },
  ],
  cancel: [
    text.Btn_CancelReservation,
    tagged(tags.getEventCancelSiteCatalyst, confirmCancelling),
    whileChangeable,
  ],
});

export const attendingWebinar = formPage({
  title: text.Hdr_Attending,
  entry,
  fields: [
    ...about,
    button(text.Btn_Calendar, tagged(tags.getUpdateWebinarToCalenderSiteCatalyst, toCalendar), {
      look: 'link',
    }),
  ],
  note: text.Txt_Disclaimer,
  submit: [text.Btn_Join, tell(event.redirectToExternalUrl), { when: event.canBeWatched }],
  cancel: [
    text.Btn_CancelReservation,
    tagged(tags.getCancelWebinarSiteCatalyst, confirmCancelling),
    whileChangeable,
  ],
});

/**
 * Opened by a tap on a guest's calling code, after `pickCountryCode` has noted whose it is;
 * without that the entry leads away. Picking an option just marks it. The guest changes on
 * confirming, so cancelling leaves his code as it was.
 */
export const callingCode = pickerSheet({
  title: text.Txt_Country_Code,
  header: leadsBack,
  entry: onlyIf(seat.isPicking, start),
  options: seat.getCountryCodeList,
  onPick: tell(seat.itemCountryCodeSelected),
  search: {
    label: text.Txt_CRS_TaxationDetail_Search,
    cancel: text.Txt_CRS_TaxationDetail_Cancel,
    clear: text.Txt_CRS_TaxationDetail_Clear_a11y,
  },
  noResult: text.Txt_NO_Country_Error,
  footer: [
    text.Txt_Country_Btn_Confirm,
    tell(seat.confirmCountryCode, { then: close() }),
    { enabled: seat.isPicked },
  ],
  cancel: [text.Txt_Country_Btn_Cancel, close()],
});

export const confirmGuests = confirmSheet({
  title: text.Txt_Update_Hdr,
  header: leadsBack,
  tag: tags.trackAreYouSureStateSiteCatalyst,
  entry: midway,
  intro: text.Txt_Update_Hdr_Desc,
  details: seat.getSeatsAndGuests,
  confirm: [
    text.Txt_Update_Btn_Confrim,
    tagged(
      tags.trackAreYouSureActionConfirm,
      call(seat.updateEventDetails, { ...booking, eventbookingfailurepage: replace(failure) }),
    ),
  ],
  cancel: [text.Txt_Update_Btn_Cancel, tagged(tags.trackAreYouSureActionCancel, close())],
});

export const confirmCancel = confirmSheet({
  title: text.Hdr_Cancel,
  entry: midway,
  intro: text.Txt_Cancel,
  confirm: [
    text.Btn_CancelReservation,
    call(seat.cancelEventDetails, {
      eventbookingcancelpage: open('lvq-pg-lounge-cancelled'),
      eventbookingfailurepage: replace(failure),
      ...lists,
    }),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, close()],
});

const toList = call(event.onClickDone, lists);
/**
 * Without `as const` this would be an array of mixed elements, and not the pair of text and action
 * that `done` takes.
 */
const done = [text.Btn_Done, toList] as const;

/**
 * Shown for an order that is done; entered in any other way, it leads to the list.
 */
export const booked = resultPage({
  title: text.Hdr_Booked,
  entry: onlyIf(seat.isDone, start),
  onShown: tell(seat.renderNPSflowOnSuccess),
  details: seat.getRSVPDetails,
  done,
  also: [text.Btn_Calendar, tagged(tags.getAddtoCalendarSiteCatalyst, toCalendar)],
});

export const cancelled = resultPage({
  title: text.Hdr_Cancelled,
  entry: onlyIf(seat.isDone, start),
  message: text.Txt_Cancelled,
  done,
});

export const failed = errorSheet({ title: text.Hdr_Failed, also: [text.Btn_AllEvents, toList] });

/**
 * Opened straight from the list of events, with no event page before it. Hence the full `entry`,
 * where `midway` would find no event opened by an earlier page.
 */
export const highlights = confirmSheet({
  title: text.Hdr_Highlights,
  tag: tags.getViewHighlightsSiteCatalyst,
  entry,
  intro: event.highlightsIntroduction,
  confirm: [
    text.Btn_Continue,
    tagged(tags.getHighlightsContinueSiteCatalyst, tell(event.redirectToExternalUrl, { then: close() })),
  ],
  cancel: [text.Txt_Update_Btn_Cancel, tagged(tags.getHighlightsCancelSiteCatalyst, close())],
});
