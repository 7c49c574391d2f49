/** What the bank's analytics hear of the road to a health plan. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { coverText } from '../shared/texts';
import { coverClick } from '../shared/tags';
import { text } from './texts';

const product = text.Hdr_Product;
const area = 'MobileApp|Lumora|';
const landing = `${area}${product}`;

const flow = { site_name: 'Insurance', flow_name: 'Health Insurance', product_category: 'Life Insurance' };

export const views = {
  landing: {
    overwriteData: {
      ...flow,
      pageName: landing,
      product_name: product,
      flow_step_num: product,
      service_type: `Insurance:${product}:Financial`,
      service_name: 'Buy Health Insurance',
      self_serv: 'start',
    },
  },
  quote: {
    overwriteData: {
      ...flow,
      pageName: `${area}QJV Dashoboard|Personalised Quote`,
      product_name: product,
      flow_step_num: 'Personalised Quote',
      drawer_direction: 'bottom',
      drawer_page_load: '1',
    },
  },
} satisfies Record<string, SiteCatalystData>;

const on = (page: string) => `${landing}|${page}`;
const {
  Btn_GetStarted: start,
  Lnk_Summary: summary,
  Hdr_Plan: plan,
  Btn_ToPayment: toPayment,
  Hdr_Benefits: benefits,
} = coverText;

export const clicks = {
  getStarted: coverClick(landing, start, 'Link', `${start}:Link:Footer`),
  benefitsRead: coverClick(on(benefits), coverText.Btn_Done),
  summaryOnLanding: coverClick(landing, summary, 'Link'),
  healthy: coverClick(on('your health declaration'), 'medical check up required:No'),
  condition: coverClick(on('your health declaration'), 'medical check up required:Yes'),
  summaryOnPlan: coverClick(on(plan), summary, 'Link'),
  toPayment: coverClick(on(plan), toPayment, 'Button', `${plan}|Button|Footer`),
  toReview: coverClick(on('payment detail'), coverText.Btn_ToReview),
  summaryOnReview: coverClick(on('Review and Submit'), summary, 'Link'),
  toTerms: coverClick(on(coverText.Hdr_Review), coverText.Btn_ToTerms),
  submit: coverClick(on(coverText.Hdr_Terms), coverText.Btn_Submit),
  ask: coverClick(on(coverText.Hdr_Chat), coverText.Btn_Send),
};

/** Named by the last word of what the customer taps, such as "monthly". */
export const frequencyChosen = (productName: string, title: string): SiteCatalystData =>
  coverClick(`${area}${productName}|payment detail`, title.split(' ').at(-1) ?? '');
