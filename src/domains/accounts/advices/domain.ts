import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Advice: () => import('./provider').then((m) => m.AdviceFdm) };
const pages = {
  'lvq-pg-eadvice-kinds': () => import('./pages').then((m) => m.kinds),
  'lvq-pg-eadvice-relationships': () => import('./pages').then((m) => m.relationships),
  'lvq-pg-eadvice-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-eadvice-years': () => import('./pages').then((m) => m.years),
  'lvq-pg-eadvice-months': () => import('./pages').then((m) => m.months),
  'lvq-pg-eadvice-unavailable': () => import('./pages').then((m) => m.unavailable),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What confirms to the customer that money has come in: on his cards, and on his accounts alone or with others. */
export const advices = defineDomain({
  name: 'advices',
  providers,
  pages,
  links: { LUMORA_EADVICES: ['lvq-pg-eadvice-kinds'] },
});
