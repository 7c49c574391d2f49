/** What is for some customers only, by their segment as the bank gives it. */
import { inject } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Only some segments hear of wealth insights. */
    wealthInsightNonVGcustomerSegmentRule: boolean;
    /** Exclusive research is for those of high net worth, too. */
    waHNWcustomerSegmentRule: boolean;
    /** All that there is to read has a hub. */
    isContentCommercializtionDigitalUISupported: boolean;
  }
}

const insighted: readonly (string | undefined)[] = ['SOLVANE', 'OSTRIMA', 'ZORV_KRQ', 'ZORV_BIZ_BLUE'];
/** They find the latest articles at once. */
const reading: readonly (string | undefined)[] = ['ZORV_KRQ', 'ZORV_HNW', 'ZORV_ZJQ', 'VELGRAVE'];

/** What the customer's segment sees on his overview. */
export function tilesForSegment() {
  const common = inject(CommonService);
  const segment = inject(AppStore).getCustomerProfile()?.customerSegment;
  const isOn = (rule: 'wealthInsightNonVGcustomerSegmentRule' | 'waHNWcustomerSegmentRule') =>
    common.getFeatureRuleByKey(rule) === true;
  return {
    hasInsights: !isOn('wealthInsightNonVGcustomerSegmentRule') || insighted.includes(segment),
    hasArticles: reading.includes(segment),
    hasResearch: segment === 'ZORV_ZJQ' || (segment === 'ZORV_HNW' && isOn('waHNWcustomerSegmentRule')),
  };
}

/** The way to all that there is to read. */
export const contentHubOf = () => ({
  link:
    inject(CommonService).getFeatureRuleByKey('isContentCommercializtionDigitalUISupported') === true
      ? 'LUMORA_CONTENTHUB'
      : 'LUMORA_CONTENTREPO',
  params: { navFrom: 'wealth_dashboard' },
});
