/*
 * Reports to analytics which personal information page the customer opens and what he clicks
 * there. Page views take their tag straight from the table by page key. Clicks on the edit page go
 * through one helper, which joins the table's entry with names built from the control, so that
 * they share one pattern.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const tags = addTags({
  demoupdate100: { pageName: 'MobileApp|R47|View Personal Information' },
  demoupdate200: { pageName: 'MobileApp|R47|Edit Personal Information' },
  demoupdate200FindClickAction: { evarPageName: 'MobileApp|R47|Edit Personal Information' },
  demoupdate200UpdateToggleClickAction: { evarPageName: 'MobileApp|R47|Edit Personal Information' },
});

export function tellPage(analytics: AnalyticsEngine, page: 'demoupdate100' | 'demoupdate200'): void {
  analytics.openPage(tags[page]);
}

export function tellConfirm(analytics: AnalyticsEngine): void {
  const page_inter = 'View Personal Information:Confirm|Button';
  analytics.triggerSiteCatalyst('ACTION', { page_inter }, page_inter);
}

/** The customer has picked an address that the search has found. */
export const tellFind = (analytics: AnalyticsEngine): void =>
  tellClick(analytics, 'demoupdate200FindClickAction', 'Find Address');

/** He wants his letters at another address, or no longer. */
export const tellToggle = (analytics: AnalyticsEngine, isOn: boolean): void =>
  tellClick(analytics, 'demoupdate200UpdateToggleClickAction', `Toggle:${isOn ? 'ON' : 'OFF'}`);

function tellClick(
  analytics: AnalyticsEngine,
  name: 'demoupdate200FindClickAction' | 'demoupdate200UpdateToggleClickAction',
  control: string,
): void {
  // With the toggle switched on, control is "Toggle:ON", so cta_name becomes "Update:Edit Personal
  // Information:Toggle:ON" and page_inter adds ":Bottom|Button" to that.
  const cta_name = `Update:Edit Personal Information:${control}`;
  const page_inter = `${cta_name}:Bottom|Button`;
  const tag = { ...tags[name], cta_name, page_inter };
  analytics.setDefaultValue(tag);
  analytics.triggerSiteCatalyst('ACTION', tag, page_inter);
}
