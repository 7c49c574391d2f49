/*
 * Registers the statements area with the app: its providers, pages, links and routes. Providers,
 * pages and screens are imported by functions, so their code is loaded only when one of these is
 * called. Both routes demand a signed-on customer and a step of the same road.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { statementRoad } from './road';

/**
 * Each import must name a class that its module exports, as the types below are drawn from this
 * map.
 */
const providers = {
  Estatement: () => import('./provider').then((m) => m.EstatementFdm),
  RetailStatement: () => import('./current-provider').then((m) => m.RetailStatementFdm),
  StatementPdf: () => import('./pdf-provider').then((m) => m.StatementPdfFdm),
};
const pages = {
  'lvq-pg-estatement-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-estatement-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-estatement-current': () => import('./pages').then((m) => m.current),
  'lvq-pg-estatement-list': () => import('./pages').then((m) => m.statements),
  'lvq-pg-statement-download': () => import('./pages').then((m) => m.download),
  'lvq-pg-statement-no-pdf': () => import('./pages').then((m) => m.noPdf),
  'lvq-pg-statement-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Merges the two maps into the app-wide lists of names, so a new entry above needs no second
 * declaration here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The statements of all accounts and cards, also of those that are closed. */
export const statements = defineDomain({
  name: 'statements',
  providers,
  pages,
  links: {
    LUMORA_STATEMENTS: ['lvq-pg-estatement-accounts'],
    LUMORA_ESTATEMENT: ['lvq-pg-estatement-list'],
  },
  routes: [
    {
      path: 'estatements',
      data: { link: 'ESTATEMENTS' },
      canActivate: [signedOn, statementRoad.step()],
      loadComponent: () =>
        import('./screens/choose-account').then((screen) => screen.EStatementRelationshipComponent),
    },
    {
      path: 'estatements/months',
      canActivate: [signedOn, statementRoad.step(({ chosen }) => chosen)],
      // Unlike the first route, this one hands its step a condition on `chosen`.
      loadComponent: () => import('./screens/choose-month').then((screen) => screen.EStatementListComponent),
    },
  ],
});
