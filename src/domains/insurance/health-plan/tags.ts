/** What the bank's analytics hear of the road to a health plan. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { coverClick } from '../shared/tags';
import type { Texts } from './texts';

/**
 * Ends with the separator, so that a page name can be appended directly.
 */
const area = 'MobileApp|Lumora|';

/**
 * Spread first into both page views, so a field set after it would win over the common one.
 */
const flow = { site_name: 'Insurance', flow_name: 'Health Insurance', product_category: 'Life Insurance' };

/** `product`: the plan's name, as the bank sells it. */
export const landingView = (product: string): SiteCatalystData => ({
  overwriteData: {
    ...flow,
    pageName: `${area}${product}`,
    product_name: product,
    flow_step_num: product,
    service_type: `Insurance:${product}:Financial`,
    service_name: 'Buy Health Insurance',
    self_serv: 'start',
  },
});

/**
 * Unlike on the landing page, the page name leaves the product out; only product_name tells which
 * plan it was.
 */
export const quoteView = (product: string): SiteCatalystData => ({
  overwriteData: {
    ...flow,
    pageName: `${area}QJV Dashoboard|Personalised Quote`,
    product_name: product,
    flow_step_num: 'Personalised Quote',
    drawer_direction: 'bottom',
    drawer_page_load: '1',
  },
});

/**
 * Builds the whole set of click tags for one product name. Several page names and labels are taken
 * from the app's texts, so rewording a title or button also changes what analytics receives.
 * Others, such as 'payment detail', are fixed here.
 */
export function clicksOn(product: string, texts: Texts) {
  const landing = `${area}${product}`;
  // For a product called "Care", on('payment detail') gives 'MobileApp|Lumora|Care|payment
  // detail'.
  const on = (page: string) => `${landing}|${page}`;
  const { benefitexlution, change_plan: plan, review, tc, chat_with_us: chat } = texts;
  const { getstartText: start } = texts.landing;
  const summary = plan.product_summary;
  // The last argument is given where the click needs a description of its own: with the start text
  // "Begin" it is 'Begin:Link:Footer'. For `frequency`, "Pay monthly" is split at the space and
  // gives 'monthly'; a title of one word is used whole.
  return {
    getStarted: coverClick(landing, start, 'Link', `${start}:Link:Footer`),
    benefitsRead: coverClick(on(benefitexlution.benefitexlutionTitle), benefitexlution.benefitexlutionText),
    summaryOnLanding: coverClick(landing, summary, 'Link'),
    healthy: coverClick(on('your health declaration'), 'medical check up required:No'),
    condition: coverClick(on('your health declaration'), 'medical check up required:Yes'),
    summaryOnPlan: coverClick(on(plan.title), summary, 'Link'),
    toPayment: coverClick(on(plan.title), plan.button, 'Button', `${plan.title}|Button|Footer`),
    toReview: coverClick(on('payment detail'), review.proceedreview),
    summaryOnReview: coverClick(on('Review and Submit'), summary, 'Link'),
    toTerms: coverClick(on(review.title), review.button),
    submit: coverClick(on(tc.title), tc.btnsub),
    ask: coverClick(on(chat.title), chat.submit),
    /** Named by the last word of what the customer taps, such as "monthly". */
    frequency: (title: string) => coverClick(on('payment detail'), title.split(' ').at(-1) ?? ''),
  };
}
