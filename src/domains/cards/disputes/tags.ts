/*
 * Holds the analytics tags for two taps in the dispute help and sends the one whose key is given.
 * The table is built once, as the module loads.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

/**
 * Leave App:Proceed as a Button gives the page_inter "Leave App:Proceed|Button|Middle".
 */
const click = (cta_name: string, cta_type: 'Button' | 'Link') => ({
  evarPageName: 'MobileApp|R47|Transaction Dispute|Help',
  site_name: 'Banking',
  cta_name,
  cta_type,
  cta_position: 'Middle',
  cta_clicks: 'click',
  page_inter: `${cta_name}|${cta_type}|Middle`,
});

const tags = addTags({
  'disputeLeaveApp-ProceedButton': click('Leave App:Proceed', 'Button'),
  'Transaction-Dispute-FAQ-ConnectUs': click('FAQ:Connect With Us', 'Link'),
});

export function siteCatalystDispute(analytics: AnalyticsEngine, key: keyof typeof tags): void {
  const tag = tags[key];
  analytics.setDefaultValue(tag);
  analytics.triggerSiteCatalyst('ACTION', tag, String(tag['page_inter']));
}
