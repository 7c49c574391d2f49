/** What the phone does for the customer outside this page: other apps, sharing, contacts, dates, videos. */
import { map } from 'rxjs';
import type { NewContact } from '#bridge/families/customer';
import type { PendingApplication, ShareCard, WealthRequest } from '#bridge/families/hand-offs';
import type { CalendarEvent, DateChoice, PickedContact } from '#bridge/families/people';
import { member, r47, tell, told, via } from '../operation';

export const handOffs = {
  callTQLMF: tell<[request: WealthRequest]>('nativePlugin.callTQLMF'),
  /** Nothing in the answer: the customer did not get there. */
  callTQLMFV2: member<unknown, [request: WealthRequest]>('nativePlugin.callTQLMFV2'),
  /** An appointment on the live video channel. */
  talvaneBookAppointment: told('nativePlugin.talvaneBookAppointment'),
  /** The onboarding that the customer left unfinished. */
  pendingFCONewUrlForK: told<[application: PendingApplication]>('nativePlugin.pendingFCONewUrlForK'),
  /** The phone decides whether the customer is asked to rate the app. */
  invokeAppRating: tell<[subApp: string]>('nativePlugin.invokeAppRating'),

  shareTransaction: told('shareTransaction'),
  shareTransactionWithTheme: told<[card: ShareCard]>('shareTransactionWithTheme'),
  /** Answers when the customer has shared. */
  shareTransactionWithCallback: member('nativePlugin.shareTransactionWithCallback'),
  /** Lets the phone get the card's pictures before the customer shares it. */
  initSliderImageDownload: told<[card: ShareCard]>('initSliderImageDownload'),
  handleShareReferalUrl: told<[link: string]>('nativePlugin.handleShareReferalURL'),

  dialFromNative: tell<[number: string]>('nativePlugin.dialFromNative'),
  importContactNameNumber: r47<PickedContact>('r47importContactNameNumber'),
  insertContact: member<unknown, [contact: NewContact]>('nativePlugin.insertContact'),
  /** The answer does not tell a failure from a success. */
  insertCalendarEvent: r47<unknown, [event: CalendarEvent]>('nativePlugin.insertCalendarEvent'),
  /** Empty when the customer chose none. */
  getR47DatePickerWithDate: via(
    r47<string | undefined, [choice: DateChoice]>('datePicker.show'),
    map((date) => date ?? ''),
  ),
  playR47Video: told<[url: string]>('playR47Video'),
};
