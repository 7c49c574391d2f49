/*
 * Configures the shared insurance pages for Sylvet, with ready-made click tags except for the step
 * to payment.
 */
import { provider, tell } from '#lumora/builders';
import { coverPages } from '../shared/cover-pages';
import { clicks } from './tags';
import { text, words } from './texts';

const sylvet = provider('Sylvet');

/**
 * toPayment comes after the spread, so the provider's version holds.
 */
export const cover = coverPages(sylvet, 'sylvet', {
  introduction: text.Txt_Product,
  words,
  icon: 'c-shield',
  chooseFrequency: tell(sylvet.chooseFrequency),
  clicks: { ...clicks, toPayment: sylvet.getSylvetProceedPaymentSiteCatalyst },
});
