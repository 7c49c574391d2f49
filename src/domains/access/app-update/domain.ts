/*
 * Makes the update pages and their provider known to the app under one domain name, each behind a
 * dynamic import, so that their code is fetched only when a loader runs.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Ota: () => import('./provider').then((m) => m.OtaFdm) };
const pages = {
  'lvq-pg-ota-settings': () => import('./pages').then((m) => m.updates),
  'lvq-pg-ota-up-to-date': () => import('./pages').then((m) => m.upToDate),
  'lvq-pg-ota-information': () => import('./pages').then((m) => m.information),
};

/**
 * Declaration merging: a key added to either record above joins the shared names by itself.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** How the app updates itself, and what is new in it. */
export const appUpdate = defineDomain({
  name: 'app-update',
  providers,
  pages,
  links: { LUMORA_APPUPDATE: ['lvq-pg-ota-settings'] },
});
