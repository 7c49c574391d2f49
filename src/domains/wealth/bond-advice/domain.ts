/*
 * Registers the bond advice domain: which names stand for its providers and pages, and which link
 * leads into it. Everything is loaded through dynamic imports, so the code of a page or provider
 * is fetched when its loader is called and not with this registration. The names are also added to
 * the types of the core, and pages refer to one another by them.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * Each loader picks the class out of its module, so renaming an exported class means a change here
 * as well.
 */
const providers = {
  EBonds: () => import('./advice-provider').then((m) => m.EBondsFdm),
  EBondsOrder: () => import('./order-provider').then((m) => m.EBondsOrderFdm),
  EBondsCalculator: () => import('./calculator-provider').then((m) => m.EBondsCalculatorFdm),
  EBondsDetail: () => import('./detail-provider').then((m) => m.EBondsDetailFdm),
};

/**
 * One loader for each module of pages. Several pages share it, but a repeated import of the same
 * module gives the one already loaded, so its code runs once.
 */
const loadAdvice = () => import('./advice-pages');
const loadOrder = () => import('./order-pages');
const loadCalculator = () => import('./calculator-pages');
const loadDetail = () => import('./detail-pages');

/**
 * The keys are the names that open and replace use, and that the detail provider lists for its
 * sections. A key can't be renamed here alone. The export's name may differ from the key, as with
 * the failed mail, whose page is notSent.
 */
const pages = {
  'lvq-pg-ebonds-summaries': () => loadAdvice().then((m) => m.summaries),
  'lvq-pg-ebonds-questions': () => loadAdvice().then((m) => m.questions),
  'lvq-pg-ebonds-unavailable': () => loadAdvice().then((m) => m.unavailable),
  'lvq-pg-ebonds-none': () => loadAdvice().then((m) => m.none),
  'lvq-pg-ebonds-hindered': () => loadAdvice().then((m) => m.hindered),
  'lvq-pg-ebonds-care': () => loadAdvice().then((m) => m.care),
  'lvq-pg-ebonds-summary': () => loadAdvice().then((m) => m.summary),
  'lvq-pg-ebonds-settlement': () => loadAdvice().then((m) => m.settlement),
  'lvq-pg-ebonds-notice': () => loadAdvice().then((m) => m.notice),
  'lvq-pg-ebonds-undo': () => loadAdvice().then((m) => m.undo),
  'lvq-pg-ebonds-late': () => loadAdvice().then((m) => m.late),
  'lvq-pg-ebonds-reject': () => loadAdvice().then((m) => m.reject),
  'lvq-pg-ebonds-refused': () => loadAdvice().then((m) => m.refused),
  'lvq-pg-ebonds-denied': () => loadAdvice().then((m) => m.denied),
  'lvq-pg-ebonds-received': () => loadAdvice().then((m) => m.received),
  'lvq-pg-ebonds-cancelled': () => loadAdvice().then((m) => m.cancelled),

  'lvq-pg-ebonds-order': () => loadOrder().then((m) => m.orderDetails),
  'lvq-pg-ebonds-nodocuments': () => loadOrder().then((m) => m.noDocuments),
  'lvq-pg-ebonds-caution': () => loadOrder().then((m) => m.caution),
  'lvq-pg-ebonds-edit': () => loadOrder().then((m) => m.edit),
  'lvq-pg-ebonds-goodtill': () => loadOrder().then((m) => m.goodTill),
  'lvq-pg-eBondsAdCalculator-500': () => loadCalculator().then((m) => m.calculator),
  'lvq-pg-eBondsAdCalculator-500-accordion': () => loadCalculator().then((m) => m.bondFacts),
  'lvq-pg-eBondsAdCalculator-600': () => loadCalculator().then((m) => m.calculated),

  'lvq-pg-ebonds-bonddetails': () => loadDetail().then((m) => m.bondDetails),
  'lvq-pg-ebonds-bonddetails-overview': () => loadDetail().then((m) => m.overview),
  'lvq-pg-ebonds-bonddetails-rating': () => loadDetail().then((m) => m.rating),
  'lvq-pg-ebonds-bonddetails-specialfeature': () => loadDetail().then((m) => m.specialFeatures),
  'lvq-pg-ebonds-bonddetails-documents': () => loadDetail().then((m) => m.documents),
  'lvq-pg-ebonds-bonddetails-words': () => loadDetail().then((m) => m.words),
  'lvq-pg-ebonds-bonddetails-warning': () => loadDetail().then((m) => m.warning),
  'lvq-pg-ebonds-bonddetails-mail': () => loadDetail().then((m) => m.mail),
  'lvq-pg-ebonds-bonddetails-mail-failed': () => loadDetail().then((m) => m.notSent),
};

/**
 * Declaration merging adds these names to the shared interfaces. They are derived from the two
 * objects above, so a page or provider added there is known to the types without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers look through the bonds that they have talked over with their advisers, and decide on them. */
export const bondAdvice = defineDomain({
  name: 'bond-advice',
  providers,
  pages,
  links: { LUMORA_EBONDS_ADVISORY: ['lvq-pg-ebonds-summaries'] },
});
