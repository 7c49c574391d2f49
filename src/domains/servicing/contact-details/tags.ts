import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const tags = addTags({
  demoupdate100: { pageName: 'MobileApp|R47|View Personal Information' },
  demoupdate200: { pageName: 'MobileApp|R47|Edit Personal Information' },
  demoupdate200UpdateToggleClickAction: { evarPageName: 'MobileApp|R47|Edit Personal Information' },
});

export function tellPage(analytics: AnalyticsEngine, page: 'demoupdate100' | 'demoupdate200'): void {
  analytics.setDefaultValue(tags[page]);
  analytics.triggerSiteCatalyst('PAGELOAD', {});
}

export function tellConfirm(analytics: AnalyticsEngine): void {
  const page_inter = 'View Personal Information:Confirm|Button';
  analytics.triggerSiteCatalyst('ACTION', { page_inter }, page_inter);
}

/** The customer wants his letters at another address, or no longer. */
export function tellToggle(analytics: AnalyticsEngine, isOn: boolean): void {
  const cta_name = `Update:Edit Personal Information:Toggle:${isOn ? 'ON' : 'OFF'}`;
  const page_inter = `${cta_name}:Bottom|Button`;
  const tag = { ...tags.demoupdate200UpdateToggleClickAction, cta_name, page_inter };
  analytics.setDefaultValue(tag);
  analytics.triggerSiteCatalyst('ACTION', tag, page_inter);
}
