/*
 * Registers the pages on which customers look up their instalments, with the one provider behind
 * them and the link that opens the list. The question pages have ids here too, though other
 * domains open them: the booking pages lead to 'lvq-pg-instalments-plan-questions'. Modules load
 * on demand through dynamic imports.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { CardsInstalments: () => import('./provider').then((m) => m.CardsInstalmentsFdm) };
const pages = {
  'cards-instalments-100': () => import('./pages').then((m) => m.list),
  'lvq-pg-instalments-detail': () => import('./pages').then((m) => m.detail),
  'lvq-pg-instalments-schedule': () => import('./pages').then((m) => m.schedule),
  'lvq-pg-instalments-loan-questions': () => import('./pages').then((m) => m.loanQuestions),
  'lvq-pg-instalments-plan-questions': () => import('./pages').then((m) => m.planQuestions),
  'lvq-pg-instalments-paylater-questions': () => import('./pages').then((m) => m.payLaterQuestions),
  'lvq-pg-instalments-no-agreement': () => import('./pages').then((m) => m.noAgreement),
  'lvq-pg-instalments-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * Makes the provider and page names known to the shared types, derived from the constants above.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers look up what they pay back in instalments, and what is left of it. */
export const instalmentsInquiry = defineDomain({
  name: 'instalments-inquiry',
  providers,
  pages,
  links: { LUMORA_INSTALMENTS: ['cards-instalments-100'] },
});
