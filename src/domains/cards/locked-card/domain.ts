import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { LockedCard: () => import('./provider').then((m) => m.LockedCardFdm) };
const pages = { 'lvq-pg-lockedcard': () => import('./pages').then((m) => m.lockedCard) };

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** For whoever has no card that can pay because he has locked it himself. */
export const lockedCard = defineDomain({ name: 'locked-card', providers, pages });
