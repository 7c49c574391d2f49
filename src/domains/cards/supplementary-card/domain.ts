import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { CardPlastic: () => import('./provider').then((m) => m.CardPlasticFdm) };
const pages = { 'lvq-pg-supplementarycard-card': () => import('./pages').then((m) => m.card) };

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What the customer can do with a card that somebody else has on his account. */
export const supplementaryCard = defineDomain({ name: 'supplementary-card', providers, pages });
