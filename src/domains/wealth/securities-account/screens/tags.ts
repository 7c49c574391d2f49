import { inject } from '@angular/core';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';

const account = 'MobileApp|Lumora|Investments Dashboard:Securities|Securities Account';

const landing: Tag = { pageName: account, site_name: 'Investment', pagecat: 'wesl account services' };

const taps = {
  start: [account, 'Securities Account:Get Started', 'Button', 'Footer'],
  taxForm: [`${account}|Pending Document`, 'Pending Document:Proceed to W8 BEN form', 'Link', 'Middle'],
} as const;

/** Tells what the customer sees and does on the landing, for a component that is being made. */
export function landingTags() {
  const analytics = inject(AnalyticsEngine);
  return {
    open: (): void => analytics.openPage(landing),
    tap(name: keyof typeof taps): void {
      const [evarPageName, cta_name, cta_type, cta_position] = taps[name];
      const page_inter = `${cta_name}|${cta_type}|${cta_position}`;
      const tag = { evarPageName, site_name: 'Investment', cta_name, cta_type, cta_position };
      analytics.triggerSiteCatalyst('ACTION', { ...tag, cta_clicks: 'click', page_inter }, page_inter);
    },
  };
}
