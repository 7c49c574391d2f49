/*
 * Reports to the analytics how a customer goes through the documents of a certificate: a page view
 * on opening, then a click for each document and for the agreement, all under one page name and
 * site. `documentTags` calls `inject`, so it must itself run in an injection context, such as a
 * field initialiser.
 */
import { inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import type { Paper } from './road';

const page = 'MobileApp|Lumora|eCD|Review Documents';
const site = { site_name: 'Investment' } as const;

/** As the bank's analytics call them. */
const names: Readonly<Record<Paper, string>> = {
  Facts: 'Fact To Consider',
  Prospectus: 'Prospectus',
  Termsheet: 'Termsheet',
  InvRisk: 'Investment Risk',
};

/** Tells what customers read of a certificate before they order it. */
export function documentTags() {
  const analytics = inject(AnalyticsEngine);
  // The label goes out twice, inside the data and as the last argument: `read('Facts')` sends
  // 'Fact To Consider' in both places.
  const tap = (cta_name: string) =>
    analytics.triggerSiteCatalyst(
      'ACTION',
      { ...site, evarPageName: page, cta_name, cta_clicks: 'Click' },
      cta_name,
    );
  return {
    open: () => analytics.openPage({ ...site, pageName: page, flow_name: 'eCD' }),
    read: (paper: Paper) => tap(names[paper]),
    agree: () => tap('Review Documents:Agree'),
  };
}
