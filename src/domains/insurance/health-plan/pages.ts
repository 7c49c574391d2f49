/*
 * Fills the shared insurance pages with what is particular to the health plan: its texts, icon and
 * analytics. The provider's methods are handed over by reference, so a tag is worked out from the
 * provider's state and not fixed here.
 */
import { provider, tagged, tell } from '#lumora/builders';
import { coverPages } from '../shared/cover-pages';
import { text, words } from './texts';

const insurance = provider('InsurancePurchase');

/**
 * Choosing a frequency does two things: chooseFrequency handles the choice, and
 * getpayfreqSiteCatalyst supplies the tag for it.
 */
export const cover = coverPages(insurance, 'healthplan', {
  introduction: text.Txt_Product,
  words,
  icon: 'c-health',
  chooseFrequency: tagged(insurance.getpayfreqSiteCatalyst, tell(insurance.chooseFrequency)),
  views: {
    landing: insurance.getInsuranceSiteCatalyst,
    quote: insurance.getPersonalisedQuoteSiteCatalyst,
  },
  clicks: {
    getStarted: insurance.getStartedSiteCatalyst,
    benefitsRead: insurance.getbenifitslinkSiteCatalyst,
    summaryOnLanding: insurance.getLandingproductSiteCatalyst,
    healthy: insurance.healthySiteCatalyst,
    condition: insurance.conditionSiteCatalyst,
    summaryOnPlan: insurance.getproductSiteCatalyst,
    toPayment: insurance.getLumorapaymentSiteCatalyst,
    toReview: insurance.getLumorareviewSiteCatalyst,
    summaryOnReview: insurance.getReviewproductSiteCatalyst,
    toTerms: insurance.getpaybuttonSiteCatalyst,
    submit: insurance.getsubmitbuttonSiteCatalyst,
    ask: insurance.LumorachatsubmitPage,
  },
});
