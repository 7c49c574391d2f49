/*
 * Puts the lounge together for the app: its providers and pages by name, and the links that lead
 * into it. Each entry is a function around a dynamic import, so its module is fetched when it is
 * asked for. The types of both maps are merged into the app's names, against which `provider` and
 * `open` can be checked.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names given to `provider` in the files of pages, so a new name has to be
 * changed there too.
 */
const providers = {
  EventBooking: () => import('./events/provider').then((m) => m.EventBookingFdm),
  ChosenEvent: () => import('./booking/event-provider').then((m) => m.ChosenEventFdm),
  EventSeats: () => import('./booking/seats-provider').then((m) => m.EventSeatsFdm),
  RMIntro: () => import('./manager/provider').then((m) => m.RMIntroFdm),
  LoungeTags: () => import('./tags').then((m) => m.LoungeTagsFdm),
};
/**
 * The keys are the targets of `open` and `replace`. Entries with the same path share one module,
 * which is evaluated once. `failed` is exported by two modules, and the path tells which is meant.
 */
const pages = {
  'lvq-pg-lounge-home': () => import('./events/pages').then((m) => m.home),
  'lvq-pg-lounge-unavailable': () => import('./events/pages').then((m) => m.unavailable),
  'lvq-pg-lounge-events': () => import('./events/pages').then((m) => m.events),
  'lvq-pg-lounge-none': () => import('./events/pages').then((m) => m.none),
  'lvq-pg-lounge-seats': () => import('./booking/pages').then((m) => m.seats),
  'lvq-pg-lounge-webinar': () => import('./booking/pages').then((m) => m.webinar),
  'lvq-pg-lounge-attending': () => import('./booking/pages').then((m) => m.attending),
  'lvq-pg-lounge-attending-webinar': () => import('./booking/pages').then((m) => m.attendingWebinar),
  'lvq-pg-lounge-highlights': () => import('./booking/pages').then((m) => m.highlights),
  'lvq-pg-lounge-calling-code': () => import('./booking/pages').then((m) => m.callingCode),
  'lvq-pg-lounge-guests': () => import('./booking/pages').then((m) => m.confirmGuests),
  'lvq-pg-lounge-cancel': () => import('./booking/pages').then((m) => m.confirmCancel),
  'lvq-pg-lounge-booked': () => import('./booking/pages').then((m) => m.booked),
  'lvq-pg-lounge-cancelled': () => import('./booking/pages').then((m) => m.cancelled),
  'lvq-pg-lounge-failed': () => import('./booking/pages').then((m) => m.failed),
  'lvq-pg-lounge-manager': () => import('./manager/pages').then((m) => m.introduction),
  'lvq-pg-lounge-manager-failed': () => import('./manager/pages').then((m) => m.failed),
};

/**
 * The bodies are empty because the members come from the maps: a new entry above is known here
 * without a second declaration.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers of the premium segments find here the bank's events, and who looks after them. */
export const lounge = defineDomain({
  name: 'lounge',
  providers,
  pages,
  links: { LUMORA_LOUNGE: ['lvq-pg-lounge-home'], LUMORA_EVENTBOOKING: ['lvq-pg-lounge-events'] },
});
