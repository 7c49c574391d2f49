/*
 * Reports to analytics which pages of the questionnaire open and which buttons are tapped. Callers
 * hand over a bare name: one that is not in the table is dropped silently, a known one is sent
 * with its prepared fields. Pages also carry the flow, which is read from the road's state at the
 * moment of the call.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import { ckaRoad } from './road';

const site = 'MobileApp|R47|Investments|CKA';
const page = (name: string) => ({
  pageName: `${site}|${name}`,
  pageEvent: name,
  site_name: 'Banking',
  site_section1: 'MobileApp',
  site_section2: 'Investments',
  site_section3: 'CKA',
  site_section4: name,
  pagecat: 'Investments',
});
const action = (cta_name: string, name: string) => ({
  evarPageName: `${site}|${name}`,
  site_name: 'Banking',
  cta_name,
  cta_type: 'Button',
  cta_position: 'Footer',
  cta_clicks: 'Click',
  page_inter: `${cta_name}|Button|Footer`,
  eventCategory: 'CKA',
  eventAction: cta_name,
  eventLabel: name,
});
const next = (name: string) => action('Next', name);

const declared = {
  declareCka130Next: { ...next('Overview'), pageEvent: 'Overview' },
  ckaQuestionnaire230: page('Qualification'),
  ckaQuestionnaire230Next: next('Qualification'),
  ckaQuestionnaire260: page('Employment'),
  ckaQuestionnaire260Next: next('Employment'),
  declareCka600: page('Review'),
  declareCka600Next: { ...next('Review'), pageEvent: 'Review' },
  leaveCka: action('Leave', 'Leave'),
};
const tags = addTags(declared);

/**
 * Own keys only, so that an inherited name such as toString does not pass for a tag.
 */
const isTag = (name: string): name is keyof typeof declared => Object.hasOwn(declared, name);

/** Not every page is counted. */
export function tellPage(analytics: AnalyticsEngine, name: string): void {
  if (!isTag(name)) return;
  const flow_name = ckaRoad.state.isFirst ? 'New CKA Profile' : 'Update CKA Profile';
  // The flow's fields follow the spread and so win over the tag's. On a first run, declareCka600
  // gives the step "New CKA Profile: Review".
  analytics.openPage({
    ...tags[name],
    flow_name,
    flow_step_num: `${flow_name}: ${String(tags[name].pageEvent)}`,
  });
}

export function tellTap(analytics: AnalyticsEngine, name: string): void {
  if (isTag(name)) analytics.triggerSiteCatalyst('ACTION', tags[name]);
}
