/*
 * Holds one set of inputs for the event card, with a picture, a text and a button.
 */
import { photo, samplesOf } from '../../../samples/sample';
import { EventSelector } from './event-selector';

export const samples = samplesOf(EventSelector, {
  Event: {
    variation: 'card',
    eventName: 'An evening on the year ahead',
    imgLink: photo,
    eventDesc: 'Our economists take your questions on 14 January at 6 pm.',
    hasButton: true,
    buttonText: 'Book a seat',
  },
});
