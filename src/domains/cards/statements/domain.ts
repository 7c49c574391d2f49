/*
 * Registers the card statement pages and the two providers behind them under one domain name. Each
 * entry is a function around a dynamic import, so its module is loaded when the function is
 * called, not when this one is evaluated. The link LUMORA_CARDSTATEMENTS leads to the cards page,
 * where the flow begins.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  Statement: () => import('./provider').then((m) => m.StatementFdm),
  StatementDetail: () => import('./detail-provider').then((m) => m.StatementDetailFdm),
};
const pages = {
  'lvq-pg-cardstatement-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-cardstatement-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-cardstatement-years': () => import('./pages').then((m) => m.byYear),
  'lvq-pg-cardstatement-list': () => import('./pages').then((m) => m.all),
  'lvq-pg-cardstatement-year': () => import('./pages').then((m) => m.year),
  'lvq-pg-cardstatement-detail': () => import('./pages').then((m) => m.one),
  'lvq-pg-cardstatement-remaining': () => import('./pages').then((m) => m.remaining),
};

/**
 * The interfaces take their keys from the maps above, so an added provider or page needs no second
 * list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What a card's holder owes for each month. */
export const cardStatements = defineDomain({
  name: 'card-statements',
  providers,
  pages,
  links: { LUMORA_CARDSTATEMENTS: ['lvq-pg-cardstatement-cards'] },
});
