/*
 * Registers the applications' provider, pages and link with the app. The imports run only when one
 * is asked for, so none of this code loads before.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { MyApplication: () => import('./provider').then((m) => m.MyApplicationFdm) };
const pages = {
  'lvq-pg-myapplications-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-myapplications-one': () => import('./pages').then((m) => m.one),
};

/**
 * Adds the names above to the app's own lists of names, so that a page or provider added there is
 * known to the types without another entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** All that the customer has applied for, and how it stands. */
export const myApplications = defineDomain({
  name: 'my-applications',
  providers,
  pages,
  links: { LUMORA_MYAPPLICATIONS: ['lvq-pg-myapplications-list'] },
});
