/*
 * Reports the screens of the limit increase and the tap on upload to the analytics. Both ways
 * build their names through `tagOf`, so a tap carries the names of its page.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import { increase } from './application';

const page_inter = 'Upload Document|Button|Middle';

const tags = addTags({
  'pcli-300-upload-file': {
    linkTrackVars: 'contextData.page_inter,contextData.evarPageName,contextData.product_name',
    page_inter,
  },
});

const above = 'MobileApp|R47|Cards|Permanent Credit Limit Increase';

/** Tells that a screen shows. Its later tags carry the same names. */
export function tellPage(analytics: AnalyticsEngine, name: string): void {
  analytics.openPage(tagOf(name));
}

export function tellUpload(analytics: AnalyticsEngine, name: string): void {
  const { pageName: evarPageName, product_name } = tagOf(name);
  const tag = { ...tags['pcli-300-upload-file'], evarPageName, product_name };
  analytics.triggerSiteCatalyst('ACTION', tag, page_inter);
}

/**
 * For `Confirmation` the page name is the text of `above`, a bar and `Confirmation`. The account
 * is read at each call; without one, `product_name` is undefined.
 */
const tagOf = (name: string) => ({
  pageName: `${above}|${name}`,
  product_name: increase.state.account?.accountName,
});
