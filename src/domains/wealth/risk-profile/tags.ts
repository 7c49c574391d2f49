/*
 * Builds the analytics tags of the risk profile. Page views and taps start from the same prefix of
 * segment and place, so that one change there moves their names together. The fixed tags are
 * registered at once through addTags, while the review makes its own with pageView, tapped and
 * warningView, as its page names vary.
 */
import type { Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const segment = 'MobileApp|R47 Core|Non KRQ';
const place = `${segment}|Investment Profile`;
const review = `${place}|Review`;

export const pageView = (page: string): Tag => {
  const pageName = `${place}|${page}`;
  return {
    pageName,
    pageEvent: pageName,
    site_name: 'Investment',
    site_section1: 'MobileApp',
    site_section2: 'MobileApp|R47 Core',
    site_section3: segment,
    pagecat: 'wesl account services',
    flow_name: 'Investment Profile',
    flow_step_num: page,
  };
};

/** What the customer does on a page, with the tag's label. */
export function tapped(page: string, control: string): [Tag, string] {
  // For the page Age Range Disclaimer and the control Proceed, the label becomes Non KRQ:Age Range
  // Disclaimer:Proceed. It stands in the tag and again beside it, so that a caller can spread the
  // pair as two arguments.
  const evarPageName = `${place}|${page}`;
  const eventLabel = `Non KRQ:${page}:${control}`;
  const event = { eventCategory: 'interaction', eventAction: 'click', eventLabel };
  return [{ evarPageName, pageEvent: `${evarPageName}_e:interaction-click`, ...event }, eventLabel];
}

/** A tap on a control that is counted by its place, under the name of its page. */
const clicked = (
  page: string,
  cta_name: string,
  cta_type: 'Button' | 'Link',
  cta_position: 'Middle' | 'Footer',
): Tag => ({
  ...tapped(page, cta_name)[0],
  site_name: 'Investment',
  cta_name,
  cta_type,
  cta_position,
  cta_clicks: 'Click',
  page_inter: `${cta_name}|${cta_type}|${cta_position}`,
});

const next = (page: string): Tag => clicked(page, 'Next', 'Button', 'Footer');

export const tags = addTags({
  customerRelationship200: pageView('Customer Relationship'),
  riskProfile130HelpIcon: clicked('Overview', 'Help', 'Link', 'Middle'),
  riskProfile130Overview: pageView('Overview Help'),
  riskProfile130Next: next('Overview'),
  riskProfileFNA: pageView('Financial Needs Analysis'),
  riskProfile330Next: next('Question 330'),
  riskProfile360Next: next('Question 360'),
  riskProfile390Next: next('Question 390'),
  riskProfile400Next: next('Question 400'),
  riskProfile430Next: next('Question 430'),
  riskProfile460Next: next('Question 460'),
  riskProfile490Next: next('Question 490'),
  riskProfile600AgeDrawerNonKRQ: {
    ...pageView('Review'),
    pageName: place,
    site_section4: place,
    site_section5: review,
  },
  riskProfile700Show: clicked('Summary', 'Show', 'Link', 'Middle'),
  riskProfile700Hide: clicked('Summary', 'Hide', 'Link', 'Middle'),
});

/** Of a sheet over the review. */
export function warningView(sheet: string): Tag {
  // The names must follow the spread, as the tag of the age drawer has its own pageName and
  // flow_step_num, which would otherwise win. Its site sections up to the fifth are kept, and the
  // sheet adds the sixth.
  const pageName = `${place}|${sheet}`;
  return {
    ...tags.riskProfile600AgeDrawerNonKRQ,
    pageName,
    pageEvent: pageName,
    site_section6: `${review}|${sheet}`,
    flow_step_num: sheet,
  };
}
