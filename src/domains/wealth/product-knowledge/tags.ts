/*
 * Holds the analytics tags of the two screens and the functions that send them, so that the
 * screens pass a key or a flag and no tag data. addTags gets the fixed parts once, when the module
 * loads. Opening the questionnaire goes through openPage, a tap on a button through
 * triggerSiteCatalyst as an ACTION.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const pageName = 'MobileApp|R47|Investments|K&E Profile|Questionnaire';

/**
 * The button's name goes into three fields: 'Done' gives cta_name and eventAction 'Done', and
 * page_inter 'Done|Button|Footer'.
 */
const profileAction = (cta_name: string) => ({
  evarPageName: 'MobileApp|R47|Investments|K&E Profile',
  pageEvent: 'K&E Profile',
  site_name: 'Banking',
  cta_name,
  cta_type: 'Button',
  cta_position: 'Footer',
  cta_clicks: 'Click',
  page_inter: `${cta_name}|Button|Footer`,
  eventCategory: 'K&E Profile',
  eventAction: cta_name,
  eventLabel: 'Profile',
});

const tags = addTags({
  kneProfile100Update: profileAction('Update'),
  kneProfile100Done: profileAction('Done'),
  kneProfile100HandOver: profileAction('Continue'),
  kneQuestionnaire200: {
    pageName,
    pageEvent: 'K&E Questionnaire',
    eventCategory: 'K&E Profile',
    eventAction: 'View',
    eventLabel: 'Questionnaire',
    site_name: 'Banking',
    site_section1: 'MobileApp',
    site_section2: 'Investments',
    site_section3: 'K&E Profile',
    site_section4: 'Questionnaire',
    pagecat: 'Investments',
    flow_step_num: '2',
  },
  kneQuestionnaire200Cancel: {
    evarPageName: pageName,
    pageEvent: 'K&E Questionnaire',
    site_name: 'Banking',
    cta_name: 'Cancel',
    cta_type: 'Button',
    cta_position: 'Footer',
    cta_clicks: 'Click',
    page_inter: 'Cancel|Button|Footer',
    eventCategory: 'K&E Profile',
    eventAction: 'Cancel',
    eventLabel: 'Questionnaire',
  },
});

/**
 * flow_name depends on the customer, so it is added to a copy and the shared tag stays as it is.
 */
export const tellQuestionnaire = (analytics: AnalyticsEngine, isFirst: boolean): void =>
  analytics.openPage({
    ...tags.kneQuestionnaire200,
    flow_name: isFirst ? 'Create K&E Profile' : 'Update K&E Profile',
  });

export const tellCancel = (analytics: AnalyticsEngine): void =>
  analytics.triggerSiteCatalyst('ACTION', tags.kneQuestionnaire200Cancel);

/**
 * The key's type admits the three tags made by profileAction and keeps the questionnaire's out.
 */
export const tellAction = (
  analytics: AnalyticsEngine,
  key: 'kneProfile100Update' | 'kneProfile100Done' | 'kneProfile100HandOver',
): void => analytics.triggerSiteCatalyst('ACTION', tags[key]);
