/*
 * Defines the `lumora` domain from its widgets and a store whose `profile` slice is imported only
 * when its loader is called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { widgets } from './widgets/registry';

const store = { profile: () => import('./stores/profile').then((slice) => slice.profile) };

declare module '#core/domains/names' {
  interface Widgets extends Loaded<typeof widgets> {}
  interface Slices extends Loaded<typeof store> {}
}

export const designSystem = defineDomain({ name: 'lumora', widgets, store });
