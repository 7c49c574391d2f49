/*
 * Builds the records that the rebate pages send to analytics when they are seen or tapped. Page
 * names are paths joined by bars, and two builders, one for taps and one for drawers, fill in the
 * fields that stay the same. Most records are constants made once on loading; those for the
 * landing view and the month button are functions, because they depend on the customer's state and
 * on words that the provider hands over.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { tagging } from './texts';

const site_name = 'Banking';
const flow_name = 'Debit Mastercard Rebate Program';
const above = `MobileApp|Lumora|${tagging.QJV_TG_Title}`;

/** Pages have only the places of the words, which the provider has itself: its tags are sent as they are. */
type Words = Readonly<Record<'QJV_TG_Title' | 'QJV_TG_Landing', string>>;
/**
 * Serves both kinds of words: the places, for the constant below, and the provider's own, for the
 * records that it asks for. The page name is thus put together in the same way for both.
 */
const landingOf = ({ QJV_TG_Title, QJV_TG_Landing }: Words): string =>
  `MobileApp|Lumora|${QJV_TG_Title}|${QJV_TG_Landing}`;
const landing = landingOf(tagging);
const website = `${above}|${tagging.QJV_TG_ProceedToWeb}`;
const notQualified = `${above}|${tagging.QJV_TG_NotQualify}`;

/**
 * The order matters, since the three parts are joined as they stand.
 */
type Control = readonly [name: string, type: string, position: string];

/**
 * The control counts twice: ['View more', 'Link', 'Footer'] fills the three cta fields and also
 * gives a page_inter of 'View more|Link|Footer'. A changed spelling therefore changes both.
 */
const tapped = (
  pageName: string,
  [cta_name, cta_type, cta_position]: Control,
  action: string,
): SiteCatalystData => ({
  overwriteData: {
    pageName,
    site_name,
    cta_name,
    cta_type,
    cta_position,
    cta_clicks: 'Click',
    page_inter: [cta_name, cta_type, cta_position].join('|'),
  },
  action,
});

/**
 * Without a third argument reminder_messages is present but undefined, as it is for the question
 * before the website.
 */
const drawer = (pageName: string, flow_step_num: string, reminder_messages?: string): SiteCatalystData => ({
  overwriteData: {
    pageName,
    reminder_messages,
    site_name,
    flow_name,
    flow_step_num,
    drawer_direction: 'bottom',
    drawer_page_load: '1',
  },
});

/** The way in from a dashboard. */
export const dashboardLinkTapped = tapped(
  `MobileApp|Lumora|${tagging.QJV_TG_Abbr}|${tagging.QJV_TG_RD}`,
  [flow_name, 'Link', 'Middle'],
  `${tagging.QJV_TG_Title}:Link:Middle`,
);

export const landingView = (words: Words, isEligible: boolean): SiteCatalystData => ({
  overwriteData: {
    pageName: landingOf(words),
    reminder_messages: isEligible ? 'Eligible Customer' : 'Ineligible Customer',
    site_name,
    flow_name,
    flow_step_num: 'Landing',
  },
});

export const findOutTapped = tapped(
  landing,
  ['find out more here', 'Link', 'Middle'],
  `${tagging.QJV_TG_FindOut}:Link:Middle`,
);

/**
 * Takes the common record and then replaces cta_clicks with a small-letter 'click', which works
 * only because the spread comes first. For 'May' the action is 'May|Button|Middle', the same
 * string as page_inter.
 */
export function monthTapped(words: Words, month: string): SiteCatalystData {
  const action = `${month}|Button|Middle`;
  const { overwriteData } = tapped(landingOf(words), [month, 'Button', 'Middle'], action);
  return { overwriteData: { ...overwriteData, cta_clicks: 'click' }, action };
}

export const viewMoreTapped = tapped(
  landing,
  ['View more', 'Link', 'Footer'],
  `${tagging.QJV_TG_ViewMore}:Link:Footer`,
);

/**
 * Written out by hand because it carries page_inter without the separate cta fields that the
 * common builder would add.
 */
export const websiteTapped: SiteCatalystData = {
  overwriteData: { pageName: landing, page_inter: 'Visit website|Link|Footer' },
  action: `${tagging.QJV_TG_VisitWebsite}:Link:Footer`,
};

export const websiteView = drawer(website, 'Proceed To Website');

/** Spelt as the reports know it, here and below. */
export const proceedTapped = tapped(
  website,
  ['Proceed', 'Button', 'Bottom'],
  `${tagging.QJV_TG_Proceed}:Button:Buttom`,
);

export const notQualifiedView = drawer(notQualified, 'Not Qualified Customer', tagging.QJV_TG_NotQualify);

export const hereTapped = tapped(
  notQualified,
  ['here', 'Link', 'Bottom'],
  `${tagging.QJV_TG_Here}:Link:Buttom`,
);
