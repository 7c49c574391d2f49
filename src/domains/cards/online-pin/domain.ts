/*
 * Registers the online PIN feature: one provider, five pages and the link that opens on the form
 * for a new PIN. Provider and pages sit behind dynamic imports, so registering them doesn't load
 * their modules.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ThreeDsPinReset: () => import('./provider').then((m) => m.ThreeDsPinResetFdm) };
const pages = {
  'lvq-pg-onlinepin-new': () => import('./pages').then((m) => m.newPin),
  'lvq-pg-onlinepin-none': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-onlinepin-not-in-use': () => import('./pages').then((m) => m.notInUse),
  'lvq-pg-onlinepin-done': () => import('./pages').then((m) => m.done),
  'lvq-pg-onlinepin-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Derived from the objects above, so a page added there is known by name to the type checker
 * without a second edit.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

export const onlinePin = defineDomain({
  name: 'online-pin',
  providers,
  pages,
  links: { LUMORA_ONLINEPIN: ['lvq-pg-onlinepin-new'] },
});
