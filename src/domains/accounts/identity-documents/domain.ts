import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { IAmSmartUpload: () => import('./provider').then((m) => m.IAmSmartUploadFdm) };
const pages = {
  'lvq-pg-identity-card': () => import('./picture-pages').then((m) => m.card),
  'lvq-pg-identity-selfie': () => import('./picture-pages').then((m) => m.selfie),
  'lvq-pg-identity-check': () => import('./picture-pages').then((m) => m.check),
  'lvq-pg-identity-unsupported': () => import('./picture-pages').then((m) => m.notSupported),
  'lvq-pg-identity-unfit': () => import('./picture-pages').then((m) => m.unfit),
  'lvq-pg-identity-timeout': () => import('./picture-pages').then((m) => m.timeout),
  'lvq-pg-identity-other-card': () => import('./picture-pages').then((m) => m.invalidCard),
  'lvq-pg-identity-evisa': () => import('./paper-pages').then((m) => m.eVisa),
  'lvq-pg-identity-evisa-more': () => import('./paper-pages').then((m) => m.moreOnEVisa),
  'lvq-pg-identity-address': () => import('./paper-pages').then((m) => m.address),
  'lvq-pg-identity-signature': () => import('./paper-pages').then((m) => m.signature),
  'lvq-pg-identity-wealth': () => import('./paper-pages').then((m) => m.wealth),
  'lvq-pg-identity-failed': () => import('./paper-pages').then((m) => m.failed),
  'lvq-pg-identity-almost-done': () => import('./paper-pages').then((m) => m.almostDone),
  'lvq-pg-identity-all-done': () => import('./paper-pages').then((m) => m.allDone),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Whoever applies for an account proves who he is, and sends the bank his papers. */
export const identityDocuments = defineDomain({
  name: 'identity-documents',
  providers,
  pages,
  links: { LUMORA_IDENTITYDOCUMENTS: ['lvq-pg-identity-card'] },
});
