/** What the bank's analytics hear of the road to health protection. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';
import { coverText } from '../shared/texts';
import { coverClick } from '../shared/tags';
import { text } from './texts';

const nameOf = (product: string) => withCountryCode(`MobileApp|Lumora|${product}`);
const landing = nameOf(text.Hdr_Product);
const on = (page: string) => `${landing}|${page}`;
const named = (what: string) => `Health Protection:${what}`;

const {
  Hdr_Benefits: benefits,
  Btn_GetStarted: start,
  Hdr_Documents: documents,
  Lnk_Summary: summary,
  Hdr_Declaration: declaration,
  Hdr_Review: review,
} = coverText;

export const clicks = {
  benefits: coverClick(landing, named(benefits), 'Link', `${benefits}|Link|Footer`),
  getStarted: coverClick(landing, named(start), 'Button', `${benefits}|Button|Footer`),
  documents: coverClick(landing, named(documents), 'Link', `${documents}|Button|Footer`),
  summaryOnPlan: coverClick(
    on('Choose Best Plan'),
    `Health Protection : ${summary}`,
    'Link',
    `${summary}|Link|Footer`,
  ),
  condition: coverClick(on('Your Health Declaration'), `${declaration}:Yes`),
  healthy: coverClick(on('Your Health Declaration'), `${declaration}:No`),
  toReview: coverClick(on('Payment Detail'), named('Proceed to Review')),
  summaryOnReview: coverClick(
    on('Review and Submit'),
    `${review}:PDF Link`,
    'Link',
    `${named(summary)}|Button|Footer`,
  ),
};

export const planChosen = (product: string, planName: string): SiteCatalystData =>
  coverClick(
    `${nameOf(product)}|Choose Best Plan`,
    named(`${planName}:Proceed to Payment Details`),
    'Button',
    `${planName}|Button|Footer`,
  );
