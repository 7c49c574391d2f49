/*
 * Declares the home of the lounge, its list of events, and the pages for when events can't be
 * loaded or there are none. The home and the list both load the bookings on entry, and their rows
 * then read them from the same provider. A tapped row hands its event to a navigation method,
 * whose key picks a target from the maps at the top.
 */
import {
  back,
  block,
  call,
  close,
  details,
  enter,
  errorSheet,
  heading,
  menuPage,
  open,
  paragraph,
  provider,
  section,
  stay,
  tagged,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { errorText, eventsText as text, managerText } from '../texts';

const lounge = provider('EventBooking');
const manager = provider('RMIntro');
const tags = provider('LoungeTags');

/**
 * The keys are what `reservePageNavigation` returns. They are kept apart from those for attending,
 * since each list on the events page needs one pair and the home needs both.
 */
const reservePages = {
  NavigateReserveOffline: open('lvq-pg-lounge-seats'),
  NavigateReserveWebinar: open('lvq-pg-lounge-webinar'),
};
const attendingPages = {
  NavigateAttendingOffline: open('lvq-pg-lounge-attending'),
  NavigateAttendingWebinar: open('lvq-pg-lounge-attending-webinar'),
};

/**
 * Serves both lists on the home. The method sees from the event whether the customer is going, so
 * all four targets must be there.
 */
const openBookmark = tagged(
  tags.getBookmarkClickSiteCatalyst,
  call(lounge.bookmarkEventPageNavigation, { ...reservePages, ...attendingPages }),
);

/**
 * A failed loading shows here as a paragraph among the rows, while the page of the events leaves
 * for another one. The manager's row has its own condition and doesn't depend on the events.
 */
export const home = menuPage({
  title: text.Hdr_Lounge,
  // Without the events, the manager is still there.
  entry: call(lounge.getEventbookingDeeplink, {
    LUMORA_EVENTBOOKING_HOMEPAGE: enter,
    LUMORA_EVENTBOOKING_ERRRO: enter,
  }),
  rows: [
    section({}, [
      way(
        text.Hdr_Events,
        call(lounge.eventsPageNavigation, {
          EventPage: open('lvq-pg-lounge-events'),
          eventErrorPage: open('lvq-pg-lounge-none'),
        }),
        { icon: 'c-calendar', note: text.Txt_EventsNote, when: lounge.isOffered },
      ),
      way(
        managerText.Hdr_Manager,
        call(manager.getRMMappedStatus, {
          RM_MAPPAED_YES: open('lvq-pg-lounge-manager'),
          RM_MAPPAED_NO: open('lvq-pg-lounge-manager-failed'),
          Noop: stay,
        }),
        { icon: 'c-people', note: managerText.Txt_ManagerNote, when: manager.isOffered },
      ),
    ]),
    paragraph(errorText.Txt_NoAnswer, { when: lounge.hasNoAnswer }),
    heading(lounge.getEventGoingStatusTitle),
    ways(lounge.getGoingEventDetails, openBookmark),
    heading(lounge.invitationsTitle),
    ways(lounge.getInvitations, openBookmark),
  ],
});

/**
 * Starting again opens the events, whose entry repeats the request.
 */
export const unavailable = unavailablePage({
  title: errorText.Txt_eventbookingerrorMessage1,
  message: errorText.Txt_eventbookingerrorMessage2,
  start: open('lvq-pg-lounge-events'),
  leave: back,
});

/**
 * Reached from the home when the bank has answered and there is nothing to show. Closing it leads
 * back there.
 */
export const none = errorSheet({
  title: errorText.Txt_EventBook_ErrorDesc1,
  header: wayOut(errorText.backCarrot),
  message: errorText.Txt_NoEvents,
  tag: tags.getEventBookingNoEventsSiteCatalyst,
  done: [errorText.Txt_eventbookingerror_exit, close()],
});

/**
 * Says itself when there are no events, because a link can open it without the check on the home.
 * Attended events are split in two: those with an address are rows that lead to the highlights,
 * and the rest are plain details.
 */
export const events = menuPage({
  titleFrom: lounge.velgraveHeaders,
  header: wayOut(text.Txt_backCarrot),
  tag: tags.getEventBookingSiteCatalyst,
  entry: call(lounge.getEventbookingDeeplink, {
    LUMORA_EVENTBOOKING_HOMEPAGE: enter,
    LUMORA_EVENTBOOKING_ERRRO: open('lvq-pg-lounge-unavailable'),
  }),
  rows: [
    paragraph(errorText.Txt_EventBook_ErrorDesc1, { when: lounge.hasNoEvents }),
    heading(lounge.getAttendingHeaderStatus),
    ways(
      lounge.getAttendingEvents,
      tagged(tags.getViewDetailsClickSiteCatalyst, call(lounge.attendingPageNavigation, attendingPages)),
    ),
    heading(lounge.invitationsTitle),
    block('evt-sltr-001', {
      from: lounge.getExploreEvents,
      set: { hasButton: true, buttonText: text.Btn_Reserve },
      on: {
        buttonClicked: tagged(
          tags.getReserveClickSiteCatalyst,
          call(lounge.reservePageNavigation, reservePages),
        ),
      },
    }),
    heading(lounge.getEventAttendedStatusTitle),
    ways(
      lounge.getRecordedEvents,
      tagged(
        tags.getHighlightsClickSiteCatalyst,
        call(lounge.highlightsNavigation, { highlights: open('lvq-pg-lounge-highlights') }),
      ),
    ),
    details(lounge.getAttendedEventDetails),
  ],
});
