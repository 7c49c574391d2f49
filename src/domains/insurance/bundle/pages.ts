/*
 * Builds the bundle's screens from the shared enrolment pages and adds what is its own:
 * introduction, icon, the word for confirming, and the tags for views and clicks, which the
 * BundleFna provider makes.
 */
import { provider } from '#lumora/builders';
import { enrolmentPages } from '../shared/enrolment-pages';
import { text } from './texts';

const fna = provider('BundleFna');

export const bundle = enrolmentPages(fna, 'insurancebundle', {
  introduction: text.Txt_Product,
  icon: 'c-people',
  words: { confirm: text.bundle_proced },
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
