/** The phone's contacts, calendar, location, network, dialler, date picker and video players. */
import { callPage } from '../core/page';
import { type Callback, type Operation, plugin, record, type ResultCallback } from '../core/plugin';
import { to } from '../core/receivers';
import { reentered } from '../core/zone';

const contacts = plugin('OpenContact');
const calendar = plugin('CalenderPlugin');
const locator = plugin('LocationPlugin');
const messaging = plugin('MessagingPlugin');

/** Android answers with the contact; other phones with a list that has the name and numbers in its second entry. */
type PickedContact =
  | { readonly name: string; readonly number: string }
  | readonly { readonly name?: string; readonly number?: string | readonly { readonly number: string }[] }[];

interface CalendarEvent {
  readonly id: string;
  /** ISO 8601, in the customer's own time. */
  readonly start: string;
  readonly end: string;
  readonly title: string;
  readonly location: string;
}

interface Position {
  readonly latitude: string;
  readonly longitude: string;
}

export interface DateChoice {
  readonly date: Date | string;
  readonly mode: 'date';
  readonly minDate?: Date | string;
  readonly maxDate?: Date | string;
  readonly allowOldDates?: boolean;
  readonly locale?: string;
  readonly pattern?: string;
  readonly doneButtonLabel?: string;
  readonly cancelButtonLabel?: string;
}

/** The callback comes first, and hears of one and the same error whatever went wrong. */
const listing =
  <Data extends unknown[], Asked>(
    operation: Operation<[Callback<unknown>, Callback<unknown>, ...Data], Asked>,
  ): Operation<[callback: ResultCallback<unknown>, ...Data], Asked> =>
  (callback, ...data) =>
    operation(
      (list) => callback(null, list),
      () => callback(new Error('Contact fetch error')),
      ...data,
    );

/** The callback also hears of a phone that cannot be asked. */
const answering =
  <Asked>(
    operation: Operation<[callback: (value: unknown) => void], Asked>,
  ): Operation<[callback: (value: unknown) => void], Asked> =>
  (callback) => {
    try {
      operation(callback);
    } catch (error) {
      callback(error);
    }
  };

const phoneBook = <Action extends string>(action: Action) =>
  contacts(action, (query?: unknown) => [query]).legacy(to('setContactList'));

const locate = locator('gpslocation');
const changeEvent = <Action extends 'insertCalendarEvent' | 'deleteCalendarEvent'>(action: Action) =>
  reentered(calendar(action, record<CalendarEvent>).plain());
const pickDate = plugin('DatePickerPlugin')('datePicker', record<DateChoice>).r47<string>();

const askNetwork = plugin('NetworkPlugin')('getNetworkInfo').r47(
  ({ state }: { readonly state: boolean }) => state,
);
/** The page's own test, for when the phone does not know. */
const isOnline = () => window.KT?.common?.isNetworkAvailable?.() ?? navigator.onLine;

export const globals = {
  /** The phone answers by `GlobalPopmnyActivityObj.importContactCallback`. */
  importContact: contacts('open').tell(),
  /** The phone answers by `KT.mtuFlow.importContactNumberCallback`. */
  importContactNumber: contacts('openNumber').tell(),
  importContactNameNumber: contacts('openNameNumber').tell(),
  r47importContactNameNumber: contacts('openNameNumberR47').r47<PickedContact>(),
  getContactNumber: contacts('openNumberTH').tell(),
  /** Whether the app may read the contacts of an iPhone. */
  getIOSContactStatus: contacts('getContactStatus').legacy(
    to<'true' | 'false'>('KT.mtuFlow.mtuIOSContactStatusCallback'),
  ),
  getAllContacts: contacts('getAllPhoneNumbers').legacy(to('setContactList')),
  getAllContacts1: phoneBook('getAllPhoneNumbers1'),
  getAllContacts2: phoneBook('getAllPhoneNumbers2'),
  getContacts: listing(contacts('getAllPhoneNumbers3', (blikMark?: unknown) => [blikMark]).r47First()),
  getContactsWithEmail: listing(
    contacts('getMobileNumberWithEmail', (region: string, callingCode: string, isText: unknown) => [
      region,
      callingCode,
      isText,
    ]).r47First(),
  ),
  getEmailIds: listing(contacts('getAllEmailAddresses').r47First()),
  /** The phone answers by `getContactDetailCallback`, with the same code. */
  getContactDetail: plugin('AppUtilsPlugin')('pickContact', (code: unknown) => [code]).tell(),
  getContactDetailCallback: (contact: unknown, code: unknown): void =>
    callPage('setContactDetail', contact, code),

  getGeoLocationService: locate.legacy(
    to('setGeoLocationService', ({ latitude, longitude }: Position) => [latitude, longitude]),
    () => callPage('setGeoLocationService', '', ''),
  ),
  getLocationPermission: locator('getLocationPermission').tell(),
  showRouteInMap: plugin('GetDirections')(
    'getDirection',
    (toLatitude: string, toLongitude: string, fromLatitude: string, fromLongitude: string) => [
      toLatitude,
      toLongitude,
      fromLatitude,
      fromLongitude,
    ],
  ).tell(),

  /** Throws where there is no phone: launch and locator pages then make their own test. */
  CheckOnline: (pending: { resolve(isOnline: boolean): unknown }): void =>
    askNetwork(
      (state) => pending.resolve(state),
      () => pending.resolve(isOnline()),
    ),
  r47CheckOnline: reentered((callback: (isOnline: boolean) => void) => {
    const testAlone = () => callback(isOnline());
    try {
      askNetwork(callback, testAlone);
    } catch {
      testAlone();
    }
  }),
  /** "null": the phone shows a text of its own. */
  callNativeToShowNetworkErrorPopup: plugin('NetworkErrorPopupPlugin')(
    'errorPopup',
    (message?: string | null, button?: string | null) => [message ?? 'null', button ?? 'null'],
  ).tell(),

  dialNumber: plugin('PhoneDialer')('dialNumber', (number: string) => [number]).tell(),
  datePicker: {
    /** Without a date the customer chose none. */
    show: (choice: DateChoice, callback: (date?: string) => void): void =>
      pickDate(choice, callback, () => callback()),
  },
  playVideo: plugin('VideoPlugin')('playVideo', (url: string) => [url]).tell(),
  playR47Video: plugin('VideoR47Plugin')('playR47Video', (url: string) => [url]).tell(),
};

export const members = {
  /** The callbacks of both take the phone's result and its error alike. */
  insertCalendarEvent: changeEvent('insertCalendarEvent'),
  deleteCalendarEvent: changeEvent('deleteCalendarEvent'),
  getGeoLocationService: locate.member<Position>(),
  getRegisteredNumber: answering(messaging('getRegisteredNumber').plain()),
  getWhatsAppLocalRule: answering(messaging('getWhatsAppLocalRule').plain()),
};
