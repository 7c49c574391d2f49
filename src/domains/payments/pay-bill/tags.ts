/*
 * Names the bill payment pages for analytics and reports each one as it opens, with how far the
 * customer has come.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import { tagsOf } from '../shared/tags';

export const tags = tagsOf('Bill Pay');

const above = 'MobileApp|R47|Cards|Bill Pay';

const pages = addTags({
  selectOrganisation: { pageName: `${above}|Select Organisation` },
  enterOrganisationDetails: { pageName: `${above}|Enter Organisation Details` },
  billPayPaymentSuccess: { pageName: `${above}|Payment Success` },
});

/** Tells that a step of the road shows. */
export function tellStep(
  analytics: AnalyticsEngine,
  page: keyof typeof pages,
  self_serv: 'start' | 'step2' | 'complete',
  more: Readonly<Record<string, string>> = {},
): void {
  // The caller's own tags are spread last, so one with the same key replaces what is set here.
  analytics.openPage(pages[page], {
    self_serv,
    self_serv_type: 'Payment & Transfer:Bill Pay:Financial',
    ...more,
  });
}
