import { defineDomain } from '#core/domains/domain';

/** What was paid with a card. */
export const cardTransactions = defineDomain({ name: 'card-transactions' });
