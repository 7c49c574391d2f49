/** What the phone does for the customer outside this page: other apps, sharing, contacts, dates, videos. */
import { map } from 'rxjs';
import { member, r47, tell, told, via } from '../operation';

/** Takes the customer to the outside wealth platform. Which fields it needs depends on the flow. */
export interface WealthRequest {
  readonly flow: string;
  readonly relayState?: string;
  readonly [field: string]: unknown;
}

/** What the picture of a shared payment shows. */
export interface ShareCard {
  readonly senderName: string;
  readonly receiverName: string;
  /** Currency, a blank, and the amount. */
  readonly amountToDisplay: string;
  readonly isEnhancedShareEnabled: boolean;
  readonly shareTransContent: unknown;
}

export interface NewContact {
  readonly contactFirstName: string;
  readonly contactLastName: string;
  readonly contactPhone: string;
  readonly contactMobile: string;
  readonly contactEmail: string;
}

/** Android answers with the contact; other phones with a list that has the name and numbers in its second entry. */
export type PickedContact =
  | { readonly name: string; readonly number: string }
  | readonly { readonly name?: string; readonly number?: string | readonly { readonly number: string }[] }[];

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

export const handOffs = {
  callTQLMF: tell<[request: WealthRequest]>('nativePlugin.callTQLMF'),
  /** Nothing in the answer: the customer did not get there. */
  callTQLMFV2: member<unknown, [request: WealthRequest]>('nativePlugin.callTQLMFV2'),
  /** An appointment on the live video channel. */
  talvaneBookAppointment: told('nativePlugin.talvaneBookAppointment'),
  /** The onboarding that the customer left unfinished. */
  pendingFCONewUrlForK: told<[application: { readonly segCode: string; readonly applicationId: string }]>(
    'nativePlugin.pendingFCONewUrlForK',
  ),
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
  /** Empty when the customer chose none. */
  getR47DatePickerWithDate: via(
    r47<string | undefined, [choice: DateChoice]>('datePicker.show'),
    map((date) => date ?? ''),
  ),
  playR47Video: told<[url: string]>('playR47Video'),
};
