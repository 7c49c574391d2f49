import type { Tag } from '#core/analytics/analytics-engine';

const segment = 'MobileApp|R47 Core|Non KRQ';
const place = `${segment}|Investment Profile`;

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

/** Of a sheet over the review. */
export const warningView = (sheet: string): Tag => ({
  ...pageView(sheet),
  site_section4: place,
  site_section5: `${place}|Review`,
  site_section6: `${place}|Review|${sheet}`,
});

/** What the customer does on a page, with the tag's label. */
export function tapped(page: string, control: string): [Tag, string] {
  const evarPageName = `${place}|${page}`;
  const eventLabel = `Non KRQ:${page}:${control}`;
  const event = { eventCategory: 'interaction', eventAction: 'click', eventLabel };
  return [{ evarPageName, pageEvent: `${evarPageName}_e:interaction-click`, ...event }, eventLabel];
}

/** The same of a control that is counted by its place, under the name of its page. */
export const clicked = (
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
