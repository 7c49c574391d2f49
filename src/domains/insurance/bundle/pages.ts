import { provider } from '#lumora/builders';
import { enrolmentPages } from '../shared/enrolment-pages';
import { text } from './texts';

const fna = provider('BundleFna');

export const bundle = enrolmentPages(fna, 'insurancebundle', {
  title: text.Hdr_Product,
  introduction: text.Txt_Product,
  icon: 'c-people',
  views: {
    questions: fna.getHKBundleFAQSiteCatalyst,
    payment: fna.getContactAddLandingSiteCatalyst,
    review: fna.getReviewSubmitLandingSiteCatalyst,
    insured: fna.getHkBundleSuccessSiteCatalyst,
  },
  clicks: {
    toReview: fna.getReviewSubmitClickSiteCatalyst,
    confirm: fna.getConfirmSubmitSiteCatalyst,
  },
});
