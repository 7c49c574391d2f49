/*
 * Registers the pages, providers and entry links of the risk profile and the knowledge
 * questionnaire as one domain. Both tables hold functions that import a module when they are
 * called, so registering the domain loads none of the page code. Their keys are the names that
 * pages open one another by, such as `lvq-pg-irpfna-nil`, and the same tables feed the shared name
 * interfaces. A key that changes here must change wherever it is opened.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are what the pages pass to `provider(...)`: `provider('IrpFna')` there stands for the
 * class `IrpFnaFdm` here. Picking the export by name lets the type check notice a renamed class.
 */
const providers = {
  IrpFna: () => import('./provider').then((m) => m.IrpFnaFdm),
  IrpKneQuestionnaire: () => import('./questionnaire').then((m) => m.IrpKneQuestionnaireFdm),
  ProfileRating: () => import('./rating-provider').then((m) => m.ProfileRatingFdm),
};
/**
 * Several names may share a page: three of them lead to `chapter`. The pages of one module arrive
 * together, since a module is loaded once however many entries import it.
 */
const pages = {
  'lvq-pg-irpfna-relationships': () => import('./pages').then((m) => m.relationships),
  'lvq-pg-irpfna-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-irpfna-nil': () => import('./pages').then((m) => m.nil),
  'lvq-pg-irpfna-profile': () => import('./pages').then((m) => m.profile),
  'lvq-pg-irpfna-protect': () => import('./pages').then((m) => m.protect),
  'lvq-pg-irpfna-needs': () => import('./summary-pages').then((m) => m.needs),
  'lvq-pg-irpfna-not-saved': () => import('./summary-pages').then((m) => m.needsNotSaved),
  'lvq-pg-irpkne-start': () => import('./pages').then((m) => m.start),
  'lvq-pg-irpkne-proceed': () => import('./pages').then((m) => m.proceed),
  'lvq-pg-irpkne-knowledge': () => import('./pages').then((m) => m.knowledge),
  'lvq-pg-irpkne-unable': () => import('./pages').then((m) => m.unable),
  'lvq-pg-irpkne-chat': () => import('./question-pages').then((m) => m.chat),
  'lvq-pg-irpkne-amounts': () => import('./question-pages').then((m) => m.amounts),
  'lvq-pg-irpkne-question': () => import('./question-pages').then((m) => m.question),
  'lvq-pg-irpkne-summary': () => import('./summary-pages').then((m) => m.summary),
  'lvq-pg-irpkne-chapter': () => import('./summary-pages').then((m) => m.chapter),
  'lvq-pg-irpkne-confirm-summaryexpand-100': () => import('./summary-pages').then((m) => m.chapter),
  'lvq-pg-irpkne-subseq-confirm-accordion-summery-100': () =>
    import('./summary-pages').then((m) => m.chapter),
  'lvq-pg-irpkne-incomplete': () => import('./summary-pages').then((m) => m.incomplete),
  'lvq-pg-irpkne-insufficient': () => import('./summary-pages').then((m) => m.insufficient),
  'lvq-pg-irpkne-leave': () => import('./summary-pages').then((m) => m.leaving),
  'lvq-pg-irpkne-rating': () => import('./summary-pages').then((m) => m.rating),
  'lvq-pg-irpkne-lower-rating': () => import('./summary-pages').then((m) => m.lowerRating),
  'lvq-pg-irpkne-not-saved': () => import('./summary-pages').then((m) => m.notSaved),
  'lvq-pg-irpkne-done': () => import('./summary-pages').then((m) => m.done),
};

/**
 * Merges the keys of both tables into the interfaces of the core. As they are taken by `typeof`, a
 * new entry above needs no second declaration, and nothing of this remains at run time.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors find out how much risk suits them, and say what they know of products. */
export const profilePages = defineDomain({
  name: 'profile-pages',
  providers,
  pages,
  links: {
    LUMORA_IRPFNA: ['lvq-pg-irpfna-relationships'],
    // These links name what the customer is to find. The first page makes sure of that itself.
    LUMORA_IRPFNA_MULTIRELATIONSHIPS: ['lvq-pg-irpfna-relationships'],
    LUMORA_IRPFNA_FIRSTIRP: ['lvq-pg-irpfna-relationships'],
    LUMORA_IRPFNA_INQUIRY: ['lvq-pg-irpfna-relationships'],
    LUMORA_IRPKNE: ['lvq-pg-irpkne-knowledge'],
  },
});
