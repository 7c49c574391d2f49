/*
 * Registers the pages and the provider of the branch appointment under the names by which they are
 * opened and looked up. Each stands behind a dynamic import, which runs when its function is
 * called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The key is the name that pages.ts passes to provider(), so both have to change together.
 */
const providers = { BranchAppointment: () => import('./provider').then((m) => m.BranchAppointmentFdm) };
const pages = {
  'lvq-pg-branch-visit': () => import('./pages').then((m) => m.visit),
  'lvq-pg-branch-visit-customer': () => import('./pages').then((m) => m.customer),
  'lvq-pg-branch-visit-branch': () => import('./pages').then((m) => m.branches),
  'lvq-pg-branch-visit-day': () => import('./pages').then((m) => m.calendar),
  'lvq-pg-branch-visit-no-days': () => import('./pages').then((m) => m.noDays),
  'lvq-pg-branch-visit-time': () => import('./pages').then((m) => m.times),
  'lvq-pg-branch-visit-summary': () => import('./pages').then((m) => m.summary),
  'lvq-pg-branch-visit-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-branch-visit-booked': () => import('./pages').then((m) => m.booked),
  'lvq-pg-branch-visit-exit': () => import('./pages').then((m) => m.exit),
};

/**
 * Adds the names above to the shared interfaces. As the types are derived from the two objects, a
 * new entry needs no second list here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Applicants whose phone can't check their identity show themselves at a branch. */
export const branchAppointment = defineDomain({
  name: 'branch-appointment',
  providers,
  pages,
  links: { LUMORA_BRANCHAPPOINTMENT: ['lvq-pg-branch-visit'] },
});
