import type { Tag } from '#core/analytics/analytics-engine';

const place = 'MobileApp|R47 Core|Non KRQ|Investment Profile';

export const pageView = (page: string): Tag => {
  const pageName = `${place}|${page}`;
  return { pageName, pageEvent: pageName, site_name: 'Investment' };
};

/** What the customer does on a page, with the tag's label. */
export function tapped(page: string, control: string): [Tag, string] {
  const evarPageName = `${place}|${page}`;
  const eventLabel = `Non KRQ:${page}:${control}`;
  const event = { eventCategory: 'interaction', eventAction: 'click', eventLabel };
  return [{ evarPageName, pageEvent: `${evarPageName}_e:interaction-click`, ...event }, eventLabel];
}
