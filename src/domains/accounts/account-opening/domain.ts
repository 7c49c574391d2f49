/*
 * Registers the account opening with the app: its provider, its pages by name and the link that
 * leads in. Provider and pages stand as functions that import their module when called, so that
 * code loads on demand and not with this registration. The types of the same two records are
 * merged into the shared name interfaces.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ChatAccountOpening: () => import('./provider').then((m) => m.ChatAccountOpeningFdm) };
const pages = {
  'lvq-pg-opening-start': () => import('./pages').then((m) => m.start),
  'lvq-pg-opening-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-opening-gone': () => import('./pages').then((m) => m.gone),
  'lvq-pg-opening-questions': () => import('./pages').then((m) => m.questions),
  'lvq-pg-opening-guard': () => import('./pages').then((m) => m.guard),
  'lvq-pg-opening-explained': () => import('./pages').then((m) => m.explained),
  'lvq-pg-opening-help': () => import('./pages').then((m) => m.help),
  'lvq-pg-opening-leave': () => import('./pages').then((m) => m.leaving),
  'lvq-pg-opening-ended': () => import('./pages').then((m) => m.ended),
  'lvq-pg-opening-not-saved': () => import('./pages').then((m) => m.notSaved),
  'lvq-pg-opening-terms': () => import('./end-pages').then((m) => m.terms),
  'lvq-pg-opening-username': () => import('./end-pages').then((m) => m.userName),
  'lvq-pg-opening-no-username': () => import('./end-pages').then((m) => m.noUserName),
  'lvq-pg-opening-without': () => import('./end-pages').then((m) => m.withoutUserName),
  'lvq-pg-opening-not-sent': () => import('./end-pages').then((m) => m.notSent),
  'lvq-pg-opening-doubt': () => import('./end-pages').then((m) => m.doubt),
  'lvq-pg-opening-open': () => import('./end-pages').then((m) => m.accountOpen),
  'lvq-pg-opening-sent': () => import('./end-pages').then((m) => m.sent),
};

/**
 * The types follow from the records above, so a page that is added or renamed there changes the
 * known names as well.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/**
 * The link leads to the start page alone, because its entry call sets up the state that later
 * pages ask for.
 */
export const accountOpening = defineDomain({
  name: 'account-opening',
  providers,
  pages,
  links: { LUMORA_CASACARDCHATFLOW: ['lvq-pg-opening-start'] },
});
