/*
 * Registers the dashboard's providers, widget and page as one domain. Each stands behind a dynamic
 * import, so its code loads when it is first asked for. The link LUMORA_DASHBOARD names the page
 * by its key, 'dashboardpage'.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  LumoraDashboard: () => import('./provider').then((m) => m.LumoraDashboardFdm),
  DashboardOffers: () => import('./offers').then((m) => m.DashboardOffersFdm),
};
const widgets = { 'dashboard-greeting': () => import('./greeting').then((m) => m.Greeting) };
const pages = { dashboardpage: () => import('./pages').then((m) => m.dashboard) };

/**
 * Adds the keys above to the program's typed names.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Widgets extends Loaded<typeof widgets> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The first of the design system's pages for a signed-on customer, on which its roads end. */
export const lumoraDashboard = defineDomain({
  name: 'lumora-dashboard',
  providers,
  widgets,
  pages,
  links: { LUMORA_DASHBOARD: ['dashboardpage'] },
});
