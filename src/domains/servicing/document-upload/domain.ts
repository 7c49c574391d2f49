/*
 * Registers the feature with the app: its providers, its pages and the links by which customers
 * enter it. Both tables hold functions that import a module when they are called, so registering
 * loads neither a page nor a provider. One registration covers two flows, documents on a topic and
 * proof of identity, each with its own provider and page module.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  DocUploadTopic: () => import('./topic-provider').then((m) => m.DocUploadTopicFdm),
  STOTrailingDocument: () => import('./proof-provider').then((m) => m.STOTrailingDocumentFdm),
};
/**
 * The refused page belongs to both flows: the proof form opens 'lvq-pg-docupload-refused' as well,
 * though it comes from the topic pages.
 */
const pages = {
  'lvq-pg-docupload-topics': () => import('./topic-pages').then((m) => m.topics),
  'lvq-pg-docupload-unavailable': () => import('./topic-pages').then((m) => m.unavailable),
  'lvq-pg-docupload-accounts': () => import('./topic-pages').then((m) => m.accounts),
  'lvq-pg-docupload-files': () => import('./topic-pages').then((m) => m.files),
  'lvq-pg-docupload-refused': () => import('./topic-pages').then((m) => m.refused),
  'lvq-pg-docupload-done': () => import('./topic-pages').then((m) => m.done),
  'lvq-pg-trailingdocument-proofs': () => import('./proof-pages').then((m) => m.proofs),
  'lvq-pg-trailingdocument-unavailable': () => import('./proof-pages').then((m) => m.unavailable),
  'lvq-pg-trailingdocument-notdue': () => import('./proof-pages').then((m) => m.notDue),
  'lvq-pg-trailingdocument-form': () => import('./proof-pages').then((m) => m.form),
  'lvq-pg-trailingdocument-done': () => import('./proof-pages').then((m) => m.done),
};

/**
 * Merged from the tables by typeof, so a new key above needs no edit here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers send the bank the documents that it asks for. */
export const documentUpload = defineDomain({
  name: 'document-upload',
  providers,
  pages,
  links: {
    LUMORA_DOCUMENTUPLOAD: ['lvq-pg-docupload-topics'],
    LUMORA_TRAILINGDOCUMENT: ['lvq-pg-trailingdocument-proofs'],
  },
});
