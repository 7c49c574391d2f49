import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  ContentCommercialization: () => import('./provider').then((m) => m.ContentCommercializationFdm),
};
const pages = {
  'lvq-pg-content-hub': () => import('./pages').then((m) => m.insights),
  'lvq-pg-content-hub-article': () => import('./pages').then((m) => m.article),
  'lvq-pg-content-hub-unavailable': () => import('./pages').then((m) => m.unavailable),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What there is to read on the markets. A market that has no hub for it yet calls it the repository. */
export const contentHub = defineDomain({
  name: 'content-hub',
  providers,
  pages,
  links: { LUMORA_CONTENTHUB: ['lvq-pg-content-hub'], LUMORA_CONTENTREPO: ['lvq-pg-content-hub'] },
});
