/*
 * Holds one list of two cards, one with a photo and one with an icon. Each brings a `payload`, so
 * a tap on the second reports 'SAVER' and not the whole record.
 */
import { photo, samplesOf } from '../../../samples/sample';
import { FlashCardListV2 } from './flash-card-list-v2';

export const lists = samplesOf(FlashCardListV2, {
  Offers: {
    title: 'Offers for you',
    flashCards: [
      {
        imgSrc: photo,
        productCatLabel: 'Travel',
        offerTitle: 'Double miles on mountain stays',
        offerDesc: 'Book until 31 March.',
        buttonText: 'Join',
        payload: 'MILES',
      },
      {
        imgSrc: 'c-savings',
        productCatLabel: 'Savings',
        offerTitle: '3.1% for twelve months',
        buttonText: 'Open an account',
        payload: 'SAVER',
      },
    ],
  },
});
