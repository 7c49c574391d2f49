/** What analytics hear of the design-system pages. Their names don't begin with the market. */
import { cta, pageView, siteOf } from '#lumora/builders';

const above = 'MobileApp|Lumora|Help and Support';
const landing = `${above}|Landing`;
const ratePage = `${above}|Rate Our App`;

const site_name = 'Banking';
/**
 * `more` is spread last so that it can replace what stands before it: `landingView` turns the step
 * `Landing` into `Help and Support:Landing`, while the page name keeps the short form.
 */
const view = (step: string, pagecat: string, more?: object) =>
  pageView(`${above}|${step}`, {
    ...siteOf(`${above}|`),
    pagecat,
    flow_name: 'Help and Support',
    flow_step_num: step,
    ...more,
  });

const fromBelow = { drawer_direction: 'Bottom' };

export const landingView = view('Landing', 'wesl account services', {
  flow_step_num: 'Help and Support:Landing',
});
/**
 * The step has to spell the same name as the end of `ratePage`, or the clicks would be reported
 * for another page than the view.
 */
export const rateView = view('Rate Our App', 'wesl account services', fromBelow);
export const cardsView = (title: string) => view(title, 'wesl content page', fromBelow);

const landingClick = (name: string, position: string) =>
  cta(landing, [name, 'Link', position], { site_name, action: landing });

export const triageClick = (title: string) =>
  landingClick(`Help and Support-Quick Actions:${title}`, 'Content Block');
export const chatClick = landingClick('Help and Support-Connect with us:Chat', 'Middle');
export const noCardChatClick = landingClick('Help and Support:Connect with us', 'Content Block');
export const otherOptionClick = (title: string) =>
  landingClick(`Help and Support-Other Options:${title}`, 'Footer');

export const rateClick = (name: 'Rate now' | 'No Thanks') =>
  cta(ratePage, [`Rate Our App:${name}`, 'Button', 'Footer'], { site_name });

/**
 * The title goes into the page name and the click alike: `Cards` gives the page
 * `MobileApp|Lumora|Help and Support|Cards` and a click that begins with `Cards:`.
 */
export const cardClick = (title: string, card: string) => {
  const page = `${above}|${title}`;
  return cta(page, [`${title}:${card}`, 'Button', 'Footer'], { site_name, action: page });
};
