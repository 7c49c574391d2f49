/** What the bank's analytics hear of the road to health protection. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';
import { coverClick } from '../shared/tags';
import { product, words } from './texts';

/**
 * `landing` and `planChosen` both build on this, so a change to the prefix moves the page names of
 * all the clicks here together.
 */
const nameOf = (productName: string) => withCountryCode(`MobileApp|Lumora|${productName}`);
const landing = nameOf(product);
const on = (page: string) => `${landing}|${page}`;
/**
 * No space goes round the colon: 'Proceed to Review' becomes `Health Protection:Proceed to
 * Review`. `summaryOnPlan` has spaces there, and so spells its name out instead of calling this.
 */
const named = (what: string) => `Health Protection:${what}`;

const { benefits, getStarted: start, documents, summary, declaration, review, summaryOnReview } = words;

/**
 * Built once, when the module loads, since none of these depends on what the customer picks. The
 * one that does is a function, `planChosen`.
 */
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
    `${named(summaryOnReview)}|Button|Footer`,
  ),
};

/**
 * The product's name comes from the caller here, not from `product`. A plan called Gold gives
 * `Health Protection:Gold:Proceed to Payment Details` and `Gold|Button|Footer`.
 */
export const planChosen = (productName: string, planName: string): SiteCatalystData =>
  coverClick(
    `${nameOf(productName)}|Choose Best Plan`,
    named(`${planName}:Proceed to Payment Details`),
    'Button',
    `${planName}|Button|Footer`,
  );
