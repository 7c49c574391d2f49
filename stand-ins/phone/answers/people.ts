/** The phone's contacts and calendar; location and network are the browser's own. */
import { getDateString } from '#base/dates';
import type { Answers } from '#bridge/core/plugin';
import { callPage } from '#bridge/core/page';
import type { DateChoice, globals, members } from '#bridge/families/people';
import { accept } from '../accept';
import { listContacts } from '../contacts';
import { dial } from '../dial';
import { kept } from '../kept';
import { element, showPage, showSheet } from '../sheet';

/** Titles by the ids of the entries. */
const calendar = kept<Readonly<Record<string, string>>>('calendar');

async function pickContact() {
  const contacts = await listContacts();
  const name = await showSheet(
    'Choose a contact',
    [],
    contacts.map((contact) => contact.name),
  );
  const contact = contacts.find((known) => known.name === name);
  if (!contact) throw new Error('The customer chose no contact');
  return contact;
}

const position = () =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, ({ message }) => reject(new Error(message))),
  );

/** The date field of a browser knows dates as "2026-12-31". */
const day = (date?: Date | string) => (date ? getDateString(date, 'YYYY-MM-DD') : '');

const play = (url: string) => showPage('Video', url);

export const people: Answers<typeof globals & typeof members> = {
  ...accept(
    'GetDirections.getDirection',
    'LocationPlugin.getLocationPermission',
    'OpenContact.openNameNumber',
    'OpenContact.openNumberTH',
  ),
  'CalenderPlugin.insertCalendarEvent': async ({ id, start, end, title, location }) => {
    const entries = (await calendar.get()) ?? {};
    const time = `${getDateString(start, 'D MMMM YYYY, HH:mm')}–${getDateString(end, 'HH:mm')}`;
    const lines = [title, time, location].map((textContent) => element('p', { textContent }));
    const take = id in entries ? 'Replace' : 'Add';
    if ((await showSheet('Calendar', lines, [take, 'Not now'])) === take)
      await calendar.set({ ...entries, [id]: title });
  },
  'CalenderPlugin.deleteCalendarEvent': async ({ id }) => {
    const entries = Object.entries((await calendar.get()) ?? {});
    await calendar.set(Object.fromEntries(entries.filter(([known]) => known !== id)));
  },
  'OpenContact.open': async () => {
    const { name, email } = await pickContact();
    const [firstName = '', lastName = ''] = name.split(' ');
    callPage('GlobalPopmnyActivityObj.importContactCallback', { firstName, lastName, email });
  },
  'OpenContact.openNumber': async () =>
    callPage('KT.mtuFlow.importContactNumberCallback', (await pickContact()).number),
  'OpenContact.openNameNumberR47': async () => {
    const { name, number } = await pickContact();
    return window.nativeValues?.platformId === 'android'
      ? { name, number }
      : [{}, { name, number: [{ number }] }];
  },
  'AppUtilsPlugin.pickContact': async (code) =>
    callPage('getContactDetailCallback', await pickContact(), code),
  'OpenContact.getContactStatus': () => 'true',
  'OpenContact.getAllPhoneNumbers': listContacts,
  'OpenContact.getAllPhoneNumbers1': listContacts,
  'OpenContact.getAllPhoneNumbers2': listContacts,
  'OpenContact.getAllPhoneNumbers3': listContacts,
  'OpenContact.getMobileNumberWithEmail': listContacts,
  'OpenContact.getAllEmailAddresses': listContacts,

  'LocationPlugin.gpslocation': async () => {
    const { latitude, longitude } = (await position()).coords;
    return { latitude: String(latitude), longitude: String(longitude) };
  },
  'NetworkPlugin.getNetworkInfo': () => ({ state: navigator.onLine }),
  'NetworkErrorPopupPlugin.errorPopup': (message, button) =>
    showSheet(
      'No connection',
      [element('p', { textContent: message === 'null' ? 'Please try again later.' : message })],
      [button === 'null' ? 'OK' : button],
    ),

  'PhoneDialer.dialNumber': dial,
  'MessagingPlugin.getRegisteredNumber': () => '+0 800 555 0100',
  'MessagingPlugin.getWhatsAppLocalRule': () => 'false',

  'DatePickerPlugin.datePicker': async ({
    date,
    minDate,
    maxDate,
    doneButtonLabel: done = 'Done',
    cancelButtonLabel: cancel = 'Cancel',
  }: DateChoice) => {
    const input = element('input', { type: 'date', ariaLabel: 'Date', min: day(minDate), max: day(maxDate) });
    input.value = day(date);
    if ((await showSheet('Choose a date', [input], [done, cancel])) !== done)
      throw new Error('The customer chose no date');
    return input.value;
  },
  'VideoPlugin.playVideo': play,
  'VideoR47Plugin.playR47Video': play,
};
