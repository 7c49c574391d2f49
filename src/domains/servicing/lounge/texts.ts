/*
 * Gives the lounge's pages and providers their words, each set picked by its key from the lounge's
 * own content, save the countries, which come from the texts of the contact details.
 */
import { contactTexts } from '#domains/servicing/contact-details/public';
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const textOf = textsIn('postlogin', content);

export const eventsText = textOf('EventBooking_100');
export const errorText = textOf('eventbookingErrorDetails');
export const bookingText = textOf('EventBooking_Guest');
export const managerText = textOf('RMIntroPage_100');

/** The countries with their calling codes. */
export const countryText = textsIn('postlogin', contactTexts)('DemographicUpdate', 'DemoUpdate_216');
