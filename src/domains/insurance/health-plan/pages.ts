import { provider, tagged, tell } from '#lumora/builders';
import { coverPages } from '../shared/cover-pages';
import { clicks, views } from './tags';
import { text } from './texts';

const insurance = provider('InsurancePurchase');

export const cover = coverPages(insurance, 'healthplan', {
  title: text.Hdr_Product,
  introduction: text.Txt_Product,
  icon: 'c-health',
  chooseFrequency: tagged(insurance.getpayfreqSiteCatalyst, tell(insurance.chooseFrequency)),
  views,
  clicks,
});
