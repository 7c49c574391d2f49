import { provider, tell } from '#lumora/builders';
import { coverPages } from '../shared/cover-pages';
import { clicks } from './tags';
import { text } from './texts';

const sylvet = provider('Sylvet');

export const cover = coverPages(sylvet, 'sylvet', {
  title: text.Hdr_Product,
  introduction: text.Txt_Product,
  icon: 'c-shield',
  chooseFrequency: tell(sylvet.chooseFrequency),
  clicks: { ...clicks, toPayment: sylvet.getSylvetProceedPaymentSiteCatalyst },
});
