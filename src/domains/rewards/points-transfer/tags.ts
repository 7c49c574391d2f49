import { inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';

type Page =
  | `Pick A Loyalty Program:${'Airline' | 'Hotel'}`
  | 'Make a Transfer'
  | 'Review & Transfer'
  | 'Miles Request Submitted';

/** What the bank's analytics hear of transfers, from a screen that is being made. */
export function transferTags() {
  const analytics = inject(AnalyticsEngine);
  const { countryCode } = inject(CommonService);
  // These say all that is to be told. What the screen before has set holds no longer.
  analytics.setDefaultValue({});
  const nameOf = (page: Page) => `${countryCode} MobileApp|Lumora|Cards|Rewards & Offers|${page}`;
  return {
    opened(page: Page, eventAction?: 'start' | 'complete'): void {
      const pageName = nameOf(page);
      analytics.triggerSiteCatalyst('PAGELOAD', {
        pageName,
        pageEvent: eventAction ? `${pageName}_e:service-${eventAction}` : pageName,
        eventCategory: eventAction ? 'service' : '',
        eventAction: eventAction ?? '',
        eventLabel: eventAction ? 'Rewards' : '',
        flow_name: 'Rewards',
      });
    },
    tapped(page: Page, eventLabel: string): void {
      const evarPageName = nameOf(page);
      const event = { eventCategory: 'interaction', eventAction: 'click', eventLabel };
      const tag = { ...event, evarPageName, pageEvent: `${evarPageName}_e:interaction-click` };
      analytics.triggerSiteCatalyst('ACTION', tag, 'click');
    },
  };
}
