/*
 * Registers the report pages and their provider with the app. Each one sits behind a dynamic
 * import, so its module is loaded only when it is asked for. The keys are the names by which the
 * pages open and replace one another, and the link leads to the page that stands before the list.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { AdvisorReport: () => import('./provider').then((m) => m.AdvisorReportFdm) };
const pages = {
  'lvq-pg-fhw-before': () => import('./pages').then((m) => m.before),
  'lvq-pg-fhw-reports': () => import('./pages').then((m) => m.reports),
  'lvq-pg-fhw-notice': () => import('./pages').then((m) => m.notice),
  'lvq-pg-fhw-not-shown': () => import('./pages').then((m) => m.notShown),
  'lvq-pg-fhw-generate': () => import('./new-report-pages').then((m) => m.generate),
  'lvq-pg-fhw-relationship': () => import('./new-report-pages').then((m) => m.relationship),
  'lvq-pg-fhw-date': () => import('./new-report-pages').then((m) => m.date),
  'lvq-pg-fhw-no-dates': () => import('./new-report-pages').then((m) => m.noDates),
  'lvq-pg-fhw-error': () => import('./new-report-pages').then((m) => m.error),
  'lvq-pg-fhw-requested': () => import('./new-report-pages').then((m) => m.requested),
};

/**
 * Declaration merging adds these names to the shared interfaces. They are derived with typeof, so
 * a page or provider added above needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What advisers report of the customer's portfolios. The link can name a `relationshipId`, whose reports show first. */
export const advisorReports = defineDomain({
  name: 'advisor-reports',
  providers,
  pages,
  links: { LUMORA_FHWREPORT: ['lvq-pg-fhw-before'] },
});
