import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { WealthErrorDrawer: () => import('./provider').then((m) => m.WealthErrorDrawerFdm) };

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
}

/** Where investors' pages say what has gone wrong. Each road has a drawer of its own, by `errorDrawer`. */
export const wealthErrors = defineDomain({ name: 'error-drawer', providers });
