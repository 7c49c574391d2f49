import { provider } from '#lumora/builders';
import { enrolmentPages } from '../shared/enrolment-pages';
import { text } from './texts';

export const lifestyle = enrolmentPages(provider('LifestyleInsurance'), 'lifestyle', {
  title: text.Hdr_Lifestyle,
  introduction: text.Txt_Lifestyle,
  icon: 'c-celebration',
});

export const home = enrolmentPages(provider('ZurichPurchase'), 'homeinsurance', {
  title: text.Hdr_Home,
  introduction: text.Txt_Home,
  icon: 'c-home',
});
