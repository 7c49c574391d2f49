/*
 * One sample card with its invitation, picture, terms and button all given, handed to samplesOf as
 * Offer.
 */
import { samplesOf } from '../../../samples/sample';
import { GetCashCard } from './get-cash-card';

export const cards = samplesOf(GetCashCard, {
  Offer: {
    copyTxt: 'Turn up to USD 6,500 of your card limit into cash',
    showImage: true,
    tnCTxt: 'From 5.0% a year, paid back in 12 to 36 months. Terms apply.',
    getCashTxt: 'Get cash',
  },
});
