import type { ContactTexts } from '#domains/servicing/contact-details/public';
import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const textOf = textsIn<typeof content>('postlogin');

export const eventsText = textOf('EventBooking_100');
export const errorText = textOf('eventbookingErrorDetails');
export const bookingText = textOf('EventBooking_Guest');
export const managerText = textOf('RMIntroPage_100');

/** The countries with their calling codes. */
export const countryText = textsIn<ContactTexts>('contact-details')('DemoUpdate216');
