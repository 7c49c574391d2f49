/** What analytics hear of the statements of a customer's wealth. */
import { cta, pageView, siteOf } from '#lumora/builders';

const wealth = 'MobileApp|Lumora|Wealth';
const highlights = `${wealth}|Statement Highlights`;

/**
 * Shared by both views, which spread it first so that their own entries win.
 */
const more = {
  ...siteOf(`${wealth}|`),
  pagecat: 'wesl account services',
  flow_name: 'Wealth Statement',
  drawer_direction: 'Bottom',
};

export const highlightsView = pageView(highlights, { ...more, flow_step_num: 'Statement Highlights' });

export const pastView = pageView(`${highlights}|Past Statement`, {
  ...more,
  site_section4: `${highlights}|`,
  flow_step_num: 'Past Statement',
});

/**
 * The label is the button's text, so a button "Open" is heard as "Statement Highlights:Open". Pass
 * the text that the button shows.
 */
export const highlightsClick = (label: string) =>
  cta(highlights, [`Statement Highlights:${label}`, 'Button', 'Footer'], {
    site_name: 'Banking',
    action: '',
  });
