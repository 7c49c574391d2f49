import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { WealthStatements: () => import('./provider').then((m) => m.WealthStatementsFdm) };
const pages = {
  'lvq-pg-wealth-statement-highlights': () => import('./pages').then((m) => m.highlights),
  'lvq-pg-wealth-statement-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-wealth-statement-past': () => import('./pages').then((m) => m.past),
  'lvq-pg-wealth-statement-no-past': () => import('./pages').then((m) => m.noPast),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What the customer's wealth came to at the end of a month. The link names the relationship that holds it. */
export const wealthStatements = defineDomain({
  name: 'wealth-statements',
  providers,
  pages,
  links: { LUMORA_WEALTH_STATEMENTS: ['lvq-pg-wealth-statement-highlights'] },
});
